#include "chase/Buffs.h"

#include "chase/ParkourPlayerController.h"
#include "chase/ParkourWord.h"
#include "core/BasicEntry.h"
#include "parts/Effects.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"

namespace police::chase {
namespace {

ParkourPlayerController& Officer() { return *ParkourPlayerController::Instance(); }

}  // namespace

// --- Common to all buffs ---

void BaseBuff::Describe(Type<BaseBuff>& type) {
    type.Field("lifeTime", &BaseBuff::lifeTime);
    type.Field("isDestroy", &BaseBuff::isDestroy);
}

void BaseBuff::Begin() {
    isBegin = true;
    lastTime = lifeTime;
}

void BaseBuff::Exit() {
    if (std::exchange(isBegin, false)) lifeTime = lastTime;    // it may not have begun
    if (isDestroy) engine::Destroy(*this);
}

void BaseBuff::OnFrame() {
    if (!isBegin) return;
    lifeTime -= clocks.frame;
    if (lifeTime < 0) Exit();
}

void Buff::Describe(Type<Buff>& type) {
    type.Field("buffType", &Buff::buffType);
    type.Needs("callBack", &Buff::callBack);
}

void BuffSystem::Describe(Type<BuffSystem>& type) {
    type.Field("buffChoose", &BuffSystem::buffChoose);
    type.Needs("_buffSystem", &BuffSystem::_buffSystem);
}

Ref<BaseBuff> BuffSystem::Find(BUFFType buffType) const {
    auto buff = std::ranges::find(_buffSystem, buffType, &Buff::buffType);
    return buff == _buffSystem.end() ? nullptr : buff->callBack->Get<BaseBuff>();
}

void BuffSystem::InvokeCallBack(BUFFType buffType, float delayTime) {
    After(GameSeconds(delayTime), [this, buffType] {
        Ref<BaseBuff> buff = Find(buffType);
        if (!buff) return;
        DebugBuild::Log(InfoOf<BUFFType>().NameOf(int64_t(buffType)));
        Sounds().PlaySceneSound("09026塔维吃道具");
        buff->Begin();
    });
}

bool BuffSystem::ReleaseBuff(BUFFType buffType) {
    Ref<BaseBuff> buff = Find(buffType);
    if (buff) buff->Exit();
    return bool(buff);
}

void BuffSystem::OnFrame() {
    if (!BasicEntry::IsDebugBuild()) return;
    if (input.KeyPressed("space")) InvokeCallBack(buffChoose, 0);
    if (input.KeyPressed("a")) MoveLocalTo(Officer().object, Axis::X, 1.5f, 0.2f);
    if (input.KeyPressed("d")) MoveLocalTo(Officer().object, Axis::X, -1.5f, 0.2f);
}

// --- The flying device ---

void SpeedBuff::Describe(Type<SpeedBuff>& type) {
    type.Base<BaseBuff>();
    type.Needs("camera", &SpeedBuff::camera);
}

void SpeedBuff::Begin() {
    BaseBuff::Begin();
    Sounds().PlaySceneSound("09024塔维飞起");
    Sounds().PlaySceneSound("09025飞行器飞行");
    MoveLocalTo(camera, Axis::Y, 2.9f, 0.4f);
    ParkourPlayerController& officer = Officer();
    officer.Speed *= 1.2f;
    engine::Find<ParkourWord>()->SetPace(7.2f);
    officer.FlyUp(1.578f);
    officer.AnimController->flyRobot->object->SetActive(true);
    officer.HitFlyRobot();
}

void SpeedBuff::Exit() {
    BaseBuff::Exit();
    MoveLocalTo(camera, Axis::Y, 2.375f, 0.6f);
    ParkourPlayerController& officer = Officer();
    officer.Player->SetEnabled(true);
    officer.Speed /= 1.2f;
    After(RealSeconds(1), [] { engine::Find<ParkourWord>()->SetPace(5.7f); });
    officer.isFlyMode = false;
    officer.AnimController->flyRobot->object->SetActive(false);
    EffectPlay::Instance()->Play("飞走");
    After(RealSeconds(0.7), [] {
        Sounds().PlaySceneSound("09015塔维落地_" + std::to_string(chance.Range(1, 4)));
        EffectPlay::Instance()->Play("落地");
    });
    BuffSystem::Instance()->InvokeCallBack(BUFFType::免疫, 0.5f);
}

// --- Shields ---

void Defend::OnEnabled() { EffectPlay::Instance()->Play("盾"); }
void Defend::OnDisabled() {
    if (Ref<EffectPlay> effects = EffectPlay::Instance()) effects->Stop("盾");
}

void SubDefend::Begin() {
    BaseBuff::Begin();
    Officer().Player->object->Add<Defend>();
}

void SubDefend::Exit() {
    BaseBuff::Exit();
    Ref<Defend> defend = Officer().Player->Get<Defend>();
    if (!defend) return;
    engine::Destroy(*defend);
    EffectPlay::Instance()->Play("盾散");
}

void DefendBuff::Begin() {
    DebugBuild::Log("Has Begin");
    SubDefend::Begin();
    After(GameSeconds(5.2), [this] {
        if (!isHasBeenDestroy) EffectPlay::Instance()->Play("盾消失");
    });
}

void DefendBuff::Exit() {
    isHasBeenDestroy = true;
    DebugBuild::Log("Has Complete");
    EffectPlay::Instance()->Stop("盾");
    SubDefend::Exit();
}

void CommonBuff::Begin() {
    BaseBuff::Begin();
    Officer().Hit();
}

}  // namespace police::chase
