#include "citymap/ReporterMap.h"

#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/MapProps.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/TavikControlMap.h"
#include "data/Preferences.h"
#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "view/Glow.h"

namespace police {

void ReporterMap::Describe(Type<ReporterMap>& type) {
    type.Needs("NPC", &ReporterMap::NPC);
    type.Needs("cameraObjs", &ReporterMap::cameraObjs);
    type.Needs("endPoint", &ReporterMap::endPoint);
    type.Needs("talkPoint", &ReporterMap::talkPoint);
    type.Needs("doorPoint", &ReporterMap::doorPoint);
    type.Field("showEffect", &ReporterMap::showEffect);
}

Ref<ReporterMap> ReporterMap::OfVisit() { return ReporterMannageMap::Instance()->object->GetBelow<ReporterMap>(true); }

void ReporterMap::OnFirstFrame() {
    nav = NPC->Get<NavAgent>();
    anima = NPC->GetBelow<Animator>();
    Ref<AudioSource> call = showEffect ? showEffect->GetBelow<AudioSource>() : nullptr;
    if (!call) return;
    // While the opening flight shows him, his sound is as loud as if he were near.
    float line = Sounds().GetClipLength("06001");
    After(RealSeconds(1.5), [call] { call->spatialBlend = 0; });
    After(RealSeconds(line + 3), [call] { call->spatialBlend = 1; });
}

void ReporterMap::OnTrigger(const std::string&) {
    Ref<TavikControlMap> officer = TavikControlMap::Instance();
    if (officer->reporter.Get() == this) return;    // the parking car may leave the trigger area and enter again
    officer->MoveToReporter(endPoint, talkPoint);
    OnCarArrived();
    CameraMap::Instance()->MoveToReporter(cameraObjs.at(0));
    if (showEffect) showEffect->SetActive(false);
    CameraMap::Instance()->Get<Glow>()->SetEnabled(false);    // only leads the child to him
    RoadTipsMap::Instance()->Hide();
    if (CaseType now = DataManage::Instance().NowCaseType; now != CaseType::LostWay)
        LeagueTotal::SendEvent("zqmpl007", LeagueTotal::CaseMessage(now));
}

float ReporterMap::Talk() {
    BeginTalk(soundIndex);
    soundLen = sound->Length();
    Start(SpeakLine());
    return soundLen;
}

Routine ReporterMap::SpeakLine() {
    DebugBuild::Log("播放NPC说话");
    anima->SetTrigger("speak");
    co_await GameSeconds(soundLen);
    anima->SetTrigger("idle");
    EndTalk(soundIndex++);
}

bool IsOfficersCar(const Collider& collider) {
    return collider.object->tag == "Player" && collider.object->name.find("塔维") != std::string::npos;
}

void OnTriggerMap::OnTriggerEnter(Collider& other) {
    if (IsOfficersCar(other)) object->GetAbove<ReporterMap>()->OnTrigger(other.object->name);
}

// --- Loading the reporter ---

void ReporterMannageMap::Describe(Type<ReporterMannageMap>& type) { type.Field("reporterObj", &ReporterMannageMap::reporterObj); }

void ReporterMannageMap::OnFirstFrame() {
    Ref<ControlMap> map = ControlMap::Instance();
    map->showCaseAction.Add<&ReporterMannageMap::show>(this);
    if (ControlMap::mapState == MapState::StartAnima) LoadObj("大地图/报案人/" + NameOf(map->caseType()));
}

void ReporterMannageMap::LoadObj(const std::string& path) {
    auto reporter = resources.Load<Template>(path);
    if (!reporter) return DebugBuild::LogError("没有报案人: " + path);
    reporterObj = reporter->Make(object);
    reporterObj->SetActive(false);
}

void ReporterMannageMap::show() {
    if (reporterObj) Appear(*reporterObj);
}

void ReporterMannageMap::SpawnMapThings(int id) {
    while (object->ChildCount()) {
        Ref<Object> child = object->Child(0);
        child->SetParent(nullptr);    // OfVisit() must not find him any more
        child->Destroy();
    }
    SpawnObject(id);
}

int ReporterMannageMap::NextPlace() {
    if (!nextPlace) nextPlace = preferences.HasKey("sj") ? preferences.GetInt("sj") == 0 : chance.Range(0, 2);
    return *nextPlace;
}

void ReporterMannageMap::SpawnObject(int) {
    randomId = NextPlace();
    nextPlace.reset();
    preferences.SetInt("sj", randomId);
    auto father = resources.Load<Template>("LostWay/FindFather" + std::to_string(randomId));
    if (!father) return DebugBuild::LogError("----");
    Appear(*father->Make(object));
    CameraMap::Instance()->Get<Glow>()->SetEnabled(true);
}

}  // namespace police
