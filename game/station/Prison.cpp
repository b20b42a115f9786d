#include "station/Prison.h"

#include "figures/Lively.h"
#include "memory/CaseMemory.h"
#include "memory/StaticManager.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"
#include "station/ControlWarn.h"
#include "station/Dressed.h"
#include "station/StolenThings.h"
#include "station/Suspects.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

// --- The officer ---

void TavikcontrolPrison::Describe(Type<TavikcontrolPrison>& type) {
    type.Needs("endPoint", &TavikcontrolPrison::endPoint);
    type.Needs("endPoint2", &TavikcontrolPrison::endPoint2);
    type.Needs("endPoint3", &TavikcontrolPrison::endPoint3);
    type.Needs("door", &TavikcontrolPrison::door);
    type.Field("caseType", &TavikcontrolPrison::caseType);
    type.Needs("tutu", &TavikcontrolPrison::tutu);
    type.Needs("duckling", &TavikcontrolPrison::duckling);
    type.Needs("luoBo", &TavikcontrolPrison::luoBo);
    type.Needs("tutuPoint", &TavikcontrolPrison::tutuPoint);
    type.Needs("thanksView", &TavikcontrolPrison::thanksView);
}

void TavikcontrolPrison::OnCreated() {
    Singleton::OnCreated();
    SceneLoader::won = this;
    CaseType now = DataManage::Instance().NowCaseType;
    if (now != CaseType::None) caseType = now;
    Dressed::DressCaseCloths(object, caseType);
    const bool subway = caseType == CaseType::Station;
    if (subway) {
        endPoint2->SetPosition(endPoint3->Position());
        endPoint2->SetRotation(endPoint3->Rotation());
    }
    owner = subway ? tutu : duckling;
}

void TavikcontrolPrison::OnFirstFrame() {
    anima = Get<Animator>();
    agent = Get<NavAgent>();
    agent->Go(endPoint->Position());
    object->Add<InitWarn>()->InitObj();
    Sounds().PlaySceneSound("CJ07_02塔维走路");
}

void TavikcontrolPrison::OnFrame() {
    if (!agent->Enabled() || !agent->Arrived()) return;
    if (!std::exchange(isMove2Point2, true)) {
        MoveLocalTo(door, door->LocalPosition() + Vec3(0.75f, 0, 0), 1).With(Ease::Linear);    // as fast as he walks
        anima->CrossFadeIn("关门", 0.2f);
        agent->Go(endPoint2->Position());
        LookAt(object, owner->object);
        FetchOwner(owner, tutuPoint, 1.4f);
        Sounds().PlaySceneSound("CJ07_01牢门关上");
        return;
    }
    agent->SetEnabled(false);
    anima->CrossFadeIn("走路", 0.3f);
    Ref<Object> camera = Camera::Main()->object;
    MoveTo(camera, thanksView->Position(), 1.6f);
    RotateTo(camera, thanksView->Rotation(), 1.6f);
    Quat facing = FromTo(object->Forward(), endPoint2->Forward()) * object->Rotation();
    RotateTo(object, facing, 1).OnComplete(this, [this] { Conplete(); });
}

void TavikcontrolPrison::Conplete() {
    owner->SetTrigger("giveBack");
    luoBo->object->SetActive(true);
    if (caseType == CaseType::Station) {
        anima->SetTrigger("giveBack");
        Start(Talk());
        Sounds().PlaySceneSound("10035塔维归还物品");
        After(RealSeconds(7.6), [this] { Show(); });
        return;
    }
    Sounds().PlaySceneSound("07001塔维牢门边待机");
    anima->SetTrigger("idle");
    Sounds().PlaySceneSound("01001塔维敬礼", 4.1f);
    After(GameSeconds(4.1), [this] { PoseForPhoto(); });
    After(RealSeconds(5), [this] { Show(); });
}

Routine TavikcontrolPrison::Talk() {
    for (const char* line : {"04010", "04011", "04012"}) {
        Sounds().PlayVoice(line);
        co_await GameSeconds(Sounds().GetClipLength(line));
    }
    PoseForPhoto();
}

void TavikcontrolPrison::PoseForPhoto() {
    for (const auto& photographed : {anima, owner}) {
        Face(photographed->object, thanksView->Position(), 0.4f);
        LookAtChild(photographed->object);
    }
    anima->CrossFade("敬礼", 0.2f);
    owner->CrossFade("欢呼", 0.2f);
}

void TavikcontrolPrison::Show() {
    DebugBuild::Log("开始叮嘱");
    int grade = caseType == CaseType::Station ? int(SecurityCheckMemory::levelType()) : StaticManager::grade;
    ControlWarn::Show(MedalType(grade));    // the harder, the better
}

// --- The thief ---

void NpcControlPrison::Describe(Type<NpcControlPrison>& type) {
    type.Field("npc", &NpcControlPrison::npc);
    type.Needs("endPoint", &NpcControlPrison::endPoint);
    type.Field("npcType", &NpcControlPrison::npcType);
}

void NpcControlPrison::OnFirstFrame() {
    CaseType now = TavikcontrolPrison::Instance()->caseType;
    if (now == CaseType::Station && SecurityCheckMemory::Prisoner != NPCType::None) npcType = SecurityCheckMemory::Prisoner;
    if (now == CaseType::Rob) npcType = NPCType::Monkey;

    const Suspect* thief = SuspectOf(npcType);
    for (Ref<Object> one : npc) one->SetActive(thief && one->name == thief->name);
    if (!thief) return;
    nowTransform = object->Child(thief->name);
    agent = nowTransform->Get<NavAgent>();
    agent->SetEnabled(true);
    anima = nowTransform->GetBelow<Animator>();
    agent->Go(endPoint->Position());
    Sounds().PlaySceneSound(thief->walking, 1);
}

void NpcControlPrison::OnFrame() {
    if (!agent || !agent->Enabled() || !agent->Arrived() || !anima->IsIn("走路")) return;
    agent->SetEnabled(false);
    RotateTo(nowTransform, endPoint->Rotation(), 0.8f).OnComplete(this, [this] { Complete(); });
}

void NpcControlPrison::Complete() {
    const Suspect& thief = *SuspectOf(npcType);
    anima->SetTrigger("idle");
    Sounds().PlaySceneSound(thief.sad, thief.sadDelay);
    if (npcType != NPCType::Mouse) return;
    // He lets himself drop; his shadow stays under him.
    MoveTo(anima->object, anima->object->Position() - Vec3(0, 0.22f, 0), 0.4f).After(0.3f);
    Ref<Object> shadow = anima->object->Child("影子");
    if (!shadow) return;
    Ref<ShadowFollowRoot> ground = shadow->Get<ShadowFollowRoot>();
    TweenTo(ground.Get(), ground->oldY, ground->oldY - 0.03f, 0.5f).After(0.3f);
}

void ShadowFollowRoot::Describe(Type<ShadowFollowRoot>& type) {
    type.Needs("target", &ShadowFollowRoot::target);
    type.Field("isKeepY", &ShadowFollowRoot::isKeepY);
    type.Field("isUseOldQua", &ShadowFollowRoot::isUseOldQua);
}

void ShadowFollowRoot::OnFirstFrame() {
    offset = object->Position() - target->Position();
    oldY = object->Position().y;
    oldQua = object->Rotation();
}

void ShadowFollowRoot::OnLateFrame() {
    Vec3 now = target->Position() + offset;
    if (isKeepY) now.y = oldY;
    object->SetPosition(now);
    if (isUseOldQua) object->SetRotation(oldQua);
}

}  // namespace police
