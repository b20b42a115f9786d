#include "chase/ParkourObstacle.h"

#include "chase/ParkourPlayerController.h"
#include "chase/ParkourRoad.h"
#include "chase/ParkourWord.h"
#include "parts/Effects.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"

namespace police::chase {

void Node::Describe(Type<Node>& type) {
    type.Field("name", &Node::name);
    type.Field("value", &Node::value);
    type.Field("list", &Node::list);
}

void ParkourObstacle::Describe(Type<ParkourObstacle>& type) {
    type.FullName("Vurodu.VivEr.ParkourObstacle");
    type.Needs("ObstacleObject", &ParkourObstacle::ObstacleObject);
    type.Property("type", [](ParkourObstacle& it) { return int(it.type); });
}

void ParkourObstacle::InitialGenerator(const Node& node) {
    object->SetLocalPosition(node.value);
    type = node.name;
    for (const auto& piece : ObstacleObject->Children()) piece->Destroy();
    std::shared_ptr<Template> prefab = DataController::Instance()->ChooseGeneratorPrefabs(type);
    for (int lane = 0; lane < ChaseRules::Lanes; lane++) {
        HitTrigger[lane] = nullptr;
        if (!prefab || !node.Fills(lane)) continue;
        Ref<Object> piece = Utility::InstantiateLocalGO(prefab, ObstacleObject, lane - 1);
        HitTrigger[lane] = piece->Get<ColliderTrigger>();
        HitTrigger[lane]->SetEnterCallBack(this, [this](Collider& other) { OnPlayerHit(other); });
    }
}

void ParkourObstacle::Init(Thing* owner, std::function<void(ParkourObstacle&)> hit) {
    hitCallback.Clear();
    hitCallback.Add(owner, [hit = std::move(hit)](Ref<ParkourObstacle> obstacle) { hit(*obstacle); });
    ObstacleObject->SetActive(true);
    object->SetActive(true);
}

void ParkourObstacle::OnPlayerHit(const Collider& other) {
    if (other.object->tag == Runner) MeetRunner(*other.object);
    if (other.object->tag == Robber) MeetRobber(*other.object);
}

int ParkourObstacle::GetId(Vec3 position) {
    constexpr float Middle = 1.4f;    // metres to either side
    return position.x > Middle ? 2 : position.x < -Middle ? 0 : 1;
}

void ParkourObstacle::MeetRunner(const Object& runner) {
    const int id = GetId(runner.Position());
    if (!HitTrigger[id]) return;    // between two lanes, he has touched the neighbour's thing
    if (runner.Get<Defend>()) {
        BuffSystem::Instance()->ReleaseBuff(BUFFType::盾);
        EffectPlay::Instance()->Play("盾破");
        return HitTrigger[id]->object->SetActive(false);
    }
    switch (type) {
        case ObstacleType::蓝色高栏:
        case ObstacleType::红色高栏: return BlueFence(id);
        case ObstacleType::红色底栏:
        case ObstacleType::黄色低栏: return BlueLowFence(id);
        case ObstacleType::箱子: return BoxTrigger(id);
        case ObstacleType::盾: return Take(id, BUFFType::盾);
        case ObstacleType::飞行器: return Take(id, BUFFType::助推器);
        case ObstacleType::none: return;
    }
}

bool ParkourObstacle::IsCleared() const {
    return ChaseRules::Clears(type, ParkourPlayerController::Instance()->CurrentAnimState());
}

void ParkourObstacle::BlueFence(int id) {
    if (!IsCleared()) KnockOver(id, "09018路障倒下");
}

void ParkourObstacle::BoxTrigger(int id) {
    if (IsCleared()) HitTrigger[id]->TriggerTrue(true);    // he lands on it
    else KnockOver(id, "09017木箱消失");
}

void ParkourObstacle::KnockOver(int id, const char* sound) {
    HitTrigger[id]->TriggerTrue(false);
    Sounds().PlaySceneSound(sound);
    ParkourPlayerController::Instance()->Hit();
    hitCallback.Raise(this);
}

void ParkourObstacle::Take(int id, BUFFType gift) {
    BuffSystem::Instance()->InvokeCallBack(gift, 0);
    HitTrigger[id]->TriggerTrue(false);
}

void ParkourObstacle::MeetRobber(const Object& feeler) {
    ParkourWord& robber = *feeler.GetAbove<ParkourWord>();
    switch (type) {
        case ObstacleType::红色底栏:
        case ObstacleType::黄色低栏:
        case ObstacleType::盾:
        case ObstacleType::飞行器: return robber.Jump();
        case ObstacleType::蓝色高栏:
        case ObstacleType::红色高栏: return robber.Roll();
        default: return robber.TurnSide();
    }
}

// --- Reactions to being touched ---

void AddForceEffect::AddForce(bool) {
    object->Child(1)->SetActive(false);
    if (Ref<BoxCollider> zone = Get<BoxCollider>()) Destroy(*zone);
    RotateTo(object, FromEuler({90, 0, 0}), 0.3f).OnComplete(this, [this] {
        After(RealSeconds(0.1), [this] { object->SetActive(false); });
    });
    RobSpeedUp::Give();
}

void AddDisEffect::Describe(Type<AddDisEffect>& type) {
    type.Needs("_explosion", &AddDisEffect::_explosion);
    type.Needs("_box", &AddDisEffect::_box);
    type.Needs("_boxCollider", &AddDisEffect::_boxCollider);
    type.Field("_shadow", &AddDisEffect::_shadow);
}

void AddDisEffect::AddForce(bool isAdd) {
    if (isAdd) return _boxCollider->SetActive(true);
    if (_shadow) _shadow->SetActive(false);
    _explosion->SetActive(true);
    _box->SetActive(false);
    RobSpeedUp::Give();
    object->Destroy(GameSeconds(2));
}

}  // namespace police::chase
