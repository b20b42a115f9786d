#include "citymap/NpcControlMap.h"

#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/MapProps.h"
#include "memory/CaseState.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"

namespace police {

void NpcControlMap::OnFirstFrame() {
    if (obj) obj->Destroy();
    ControlMap::Instance()->showCaseAction.Add<&NpcControlMap::ShowObj>(this);
    if (ControlMap::mapState == MapState::StartAnima) CreateObj();
}

void NpcControlMap::CreateObj() {
    using enum CaseType;
    struct Stroller { const char* name; std::vector<CaseType> busy; };    // busy: the cases in which it has a part
    static const Stroller strollers[] = {{"鸟", {}},           {"狗", {LostPet}},    {"长颈鹿", {LostWay}}, {"狐狸", {Steal}},
                                         {"妮莎", {Steal, LostWay}}, {"河马", {Losthings, LostWay, LostPet}}, {"刺猬宝宝", {LostWay}}};
    CaseType now = ControlMap::Instance()->caseType();
    for (const Stroller& stroller : strollers)
        if (std::ranges::find(stroller.busy, now) == stroller.busy.end()) LoadObj(std::string("大地图/闲逛NPC/") + stroller.name);
}

void NpcControlMap::LoadObj(const std::string& name) {
    auto stroller = resources.Load<Template>(name);
    if (!stroller) return;
    listObjs.push_back(stroller->Make(object));
    listObjs.back()->SetActive(false);
}

void NpcControlMap::ShowObj() {
    for (const auto& stroller : listObjs) Appear(*stroller, CameraMap::Rest + 0.3f);    // while the camera flies away
    DebugBuild::Log("主动回收一次Resources垃圾");
}

// --- Strollers ---

void NpcPatrol::Describe(Type<NpcPatrol>& type) {
    type.Requires<NavAgent>();
    type.Field("PointsParent", &NpcPatrol::PointsParent);
    type.Field("normalAgentSpeed", &NpcPatrol::normalAgentSpeed);
    type.Field("idleTime", &NpcPatrol::idleTime);
    type.Field("cloth", &NpcPatrol::cloth);
}

void NpcPatrol::OnFirstFrame() {
    agent = Get<NavAgent>();
    animator = object->GetBelow<Animator>();
    agent->stopping = 0.5f;
    agent->speed = normalAgentSpeed;
    agent->turning = 1800;
    GotoNextPoint();
    if (cloth) {
        Utility::AddSkinnedMeshFromModle(animator->object, cloth);
        cloth->Destroy();
    }
    bool isWanted = object->Parent() && object->Parent()->name.find("狗1") != std::string::npos;
    if (isWanted && ControlMap::Instance()->caseType() == CaseType::LostWay) object->SetActive(false);
}

void NpcPatrol::GotoNextPoint() {
    nextIdleTimee = chance.Range(idleTime - 0.5f, idleTime + 1);
    if (PointsParent && PointsParent->ChildCount())
        agent->Go(PointsParent->Child(chance.Range(0, PointsParent->ChildCount()))->Position());
}

void NpcPatrol::OnFrame() {
    if (!agent->Enabled() || !agent->Arrived()) return;
    StateInfo state = animator->Current();
    if (state.IsName("跑步") && !animator->GetBool("isIdle")) {
        animator->SetBool("isIdle", true);
        Call();
    } else if (state.IsName("待机") && state.time > nextIdleTimee) {
        animator->SetBool("isIdle", false);
        GotoNextPoint();
        Call();
    }
}

void NpcPatrol::Call() {
    if (Ref<AudioSource> audio = Get<AudioSource>()) audio->PlayDelayed(float(chance.Range(0, 3)));
}

// --- Birds and sounds ---

void BirdMap::OnFirstFrame() {
    anima = object->GetBelow<Animator>();
    SetFlying(false);
    oldPosi = object->Position();
    bool isHidden = object->name.find("隐藏") != std::string::npos;
    if (isHidden && ControlMap::Instance()->caseType() == CaseType::Traffic) object->Destroy();
}

void BirdMap::OnFrame() {
    // It would fly close past the camera on its way to those who talk, or past their faces.
    const bool hides = ControlMap::mapState != MapState::Idle && (isUnseen || isFlying);
    if (std::exchange(isUnseen, hides) == hides) return;
    for (Ref<MeshRenderer> part : object->GetAllBelow<MeshRenderer>()) part->SetEnabled(!hides);
}

void BirdMap::OnTriggerEnter(Collider& other) {
    if (other.object->tag != "Player") return;
    FlyTo(anima->object->Position() + Vec3(0, 10, 0));
    delays.Cancel(back);    // startled again on its way back, it stays away longer
    back = After(RealSeconds(chance.Range(7.0f, 10.0f)), [this] { Exit(); });
    if (!isUnseen) Sounds().PlaySceneSound("CJ04_07小鸟飞起");
}

void BirdMap::Exit() {
    FlyTo(oldPosi).OnComplete(this, [this] { SetFlying(false); });
}

void BirdMap::SetFlying(bool flies) {
    isFlying = flies;
    anima->SetBool("isIdle", !flies);
    // From high up, its shadow would flit over roofs while nobody sees the bird.
    for (Ref<MeshRenderer> part : object->GetAllBelow<MeshRenderer>()) part->castsShadow = !flies;
}

Tween BirdMap::FlyTo(Vec3 place) {
    SetFlying(true);
    flight.Stop();
    return flight = MoveTo(object, place, 5);
}

void PlayNPCSoundMap::OnFrame() {
    time -= clocks.frame;
    if (time >= 0) return;
    time = float(chance.Range(5, 12));
    Get<AudioSource>()->Play();
}

}  // namespace police
