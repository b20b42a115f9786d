#include "traffic/GPoolManger.h"

namespace police {

void GPoolManger::Describe(Type<GPoolManger>& type) {
    type.Field("game", &GPoolManger::game);
    type.Method<&GPoolManger::ChooseType>("ChooseType");
}

void GPoolManger::ChooseType(int id) {
    if (id < 0 || id >= int(game.size())) return DebugBuild::LogError(object->name + " has no thing " + std::to_string(id));
    for (Ref<Object> thing : game) thing->SetActive(false);
    game[size_t(id)]->SetActive(true);
}

}  // namespace police
