#include "chase/ParkourObstacle.h"

#include "chase/ParkourPlayerController.h"
#include "chase/ParkourRoad.h"
#include "chase/ParkourWord.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"

namespace police::chase {

void Node::Describe(Type<Node>& type) {
    type.Field("name", &Node::name);
    type.Field("value", &Node::value);
    type.Field("list", &Node::list);
}

void ParkourObstacle::Describe(Type<ParkourObstacle>& type) {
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
        if (!node.Fills(lane)) continue;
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

void ParkourObstacle::MeetRunner(const Object& runner) {
    Ref<ColliderTrigger> piece = HitTrigger[ChaseRules::LaneOf(runner.Position().x)];
    if (!piece) return;    // between two lanes he has brushed the next one's
    BuffSystem& buffs = *BuffSystem::Instance();
    if (runner.Get<Defend>()) {
        buffs.ReleaseBuff(BUFFType::盾);
        piece->object->SetActive(false);
        return;
    }
    if (type == ObstacleType::盾 || type == ObstacleType::飞行器) {
        buffs.InvokeCallBack(type == ObstacleType::盾 ? BUFFType::盾 : BUFFType::助推器, 0);
        piece->TriggerTrue(false);
        return;
    }
    ParkourPlayerController& officer = *ParkourPlayerController::Instance();
    const bool isBox = type == ObstacleType::箱子;
    if (ChaseRules::Clears(type, officer.CurrentAnimState())) {
        if (isBox) piece->TriggerTrue(true);    // he lands on it
        return;
    }
    piece->TriggerTrue(false);
    SoundManager::Instance().PlaySceneSound(isBox ? "09017木箱消失" : "09018路障倒下");
    officer.Hit();
    hitCallback.Raise(this);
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

// --- How they give way ---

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
