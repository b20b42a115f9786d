#include "lostway/CarManager.h"

#include "base/Random.h"
#include "lostway/CarDrag.h"
#include "lostway/CollierManager.h"
#include "memory/LeagueTotal.h"
#include "soundtrack/SoundManager.h"

namespace police {

void CarManager::Describe(Type<CarManager>& type) {
    type.Needs("m_spawnPos", &CarManager::m_spawnPos);
    type.Needs("referencePoint", &CarManager::referencePoint);
    type.Needs("m_carTexture", &CarManager::m_carTexture);
    type.Needs("m_carNum", &CarManager::m_carNum);
    type.Needs("m_car", &CarManager::m_car);
    type.Needs("friends", &CarManager::friends);
    type.Needs("m_otherCamera", &CarManager::m_otherCamera);
    type.Field("m_count", &CarManager::m_count);
    type.Method<&CarManager::OnInitialScene>("OnInitialScene");
}

void CarManager::OnInitialScene() {
    LeagueTotal::SendEventByNoLabel("zqmpl022");
    // All four cars are visible on narrower screens, too.
    m_otherCamera->fieldOfView *= std::max(1.0f, 16.0f / 9 / Camera::Main()->Aspect());
    const size_t count = m_spawnPos.size(), first = size_t(chance.Range(0, int(count)));
    for (size_t k = 0; k < count; k++) {
        Ref<Object> car = m_car->Make(m_spawnPos[k].Get());
        car->SetLocalPlace(Vec3(0), FromEuler({0, -90, 0}), Vec3(1));
        car->Child("Root")->SetLocalPosition(referencePoint.at(k));
        car->Child("Root")->GetBelow<Animator>(true)->Play("等", float(k) / float(count));    // they hop one by one
        car->Get<CarDrag>()->OnInitial([this] { JudgeSuccess(); });
        const size_t number = (first + k) % count;
        car->Get<CarMessage>()->OnInitialCar(int(number), m_carTexture.at(number), m_carNum.at(number));
    }
}

void CarManager::JudgeSuccess() {
    if (++m_count < int(m_spawnPos.size())) return;
    for (const auto& glad : friends) glad->CrossFade("高兴", 0.2f);
    LeagueTotal::SendEventByNoLabel("zqmpl023");
    Ref<CollierManager> events = CollierManager::Instance();
    events->isCarEventOver = true;
    events->Celebrate(*this, [first = m_callBack, then = m_callBacks] {
        first();
        if (then) then();
    });
}

void CarManager::OnDestroyed() { Sounds().DestorySound("11014", true); }

}  // namespace police
