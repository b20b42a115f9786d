#include "lostway/CollierManager.h"

namespace police {

void Describe(EnumType<ColliderType>& type) {
    type.Value("车厢1", ColliderType::车厢1);
    type.Value("车厢2", ColliderType::车厢2);
    type.Value("车舒缓1", ColliderType::车舒缓1);
    type.Value("车舒缓2", ColliderType::车舒缓2);
    type.Value("交通灯", ColliderType::交通灯);
}

void CollidersTrigger::Describe(Type<CollidersTrigger>& type) { type.Needs("m_collidertype", &CollidersTrigger::m_collidertype); }

void CollierManager::Describe(Type<CollierManager>&) {}

}  // namespace police
