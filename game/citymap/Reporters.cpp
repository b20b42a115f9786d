#include "citymap/Reporters.h"

#include <algorithm>

#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/Doors.h"
#include "citymap/TavikControlMap.h"
#include "parts/LineRenderer.h"

namespace police {

// --- Reporters who talk ---

void CallerMap::OnFirstFrame() {
    ReporterMap::OnFirstFrame();
    anima->SetBool("招手", true);
    if (manner.wavesAfter > 0) After(RealSeconds(manner.wavesAfter), [this] { Wave(); });
}

void CallerMap::OnCarArrived() {
    anima->SetBool("招手", false);
    After(RealSeconds(manner.greetsAfter), [this] {
        if (!manner.greeting.empty()) Sounds().PlayVoice(manner.greeting);
        Wave();
    });
}

void CallerMap::BeginTalk(int line) {
    if (size_t(line) >= manner.lines.size()) return;
    if (!manner.called.empty()) DebugBuild::Log(manner.called + "的话");
    if (Ref<ThoughtMap> thought = object->GetBelow<ThoughtMap>(); thought && line == 0) thought->ShowClues();
    sound = Sounds().PlayVoice(Line(line));
}

void CallerMap::EndTalk(int) {
    if (!manner.called.empty()) DebugBuild::Log(manner.called + "说话");
    if (Ref<ThoughtMap> thought = object->GetBelow<ThoughtMap>()) thought->Hide();
}

void CallerMap::TurnHalfToChild() {
    Face(NPC, Lerp(talkPoint->Position(), cameraObjs.at(1)->object->Position(), 0.62f), 2).After(5);
}

void NimsaMap::OnCarArrived() {
    ControlMap::Instance()->ShowSkyMask(true);
    CallerMap::OnCarArrived();
    TurnHalfToChild();
}
void NimsaMap::MoveTo() { Find<DoorMap>()->openDoor(); }

void LoseEventInMap::OnCarArrived() {
    CallerMap::OnCarArrived();
    TurnLocalTo(NPC, {0, 12, 0}, 0.5f);    // until now she has looked along the street for the officer
}

std::string LosthingsMap::Line(int number) const {
    static const char* const lost[] = {"13001_2", "13001_1", "13001_3", ""};    // by LostThingType
    return number == 0 ? lost[int(LostThingData::lostThingType)] : CallerMap::Line(number);
}

void LosthingsMap::BeginTalk(int line) {
    anima->SetInt("lost", int(LostThingData::lostThingType));    // he feels for it where he wears it
    CallerMap::BeginTalk(line);
}

void TrifficMap::SoundCars(int count) {
    for (int i = 0; i < count; i++)
        Sounds().PlaySceneSound("12004_" + std::to_string(chance.Range(1, 4)) + "汽车开动音效", chance.Range(0.0f, i * 0.5f));
}
void TrifficMap::OnFirstFrame() {
    CallerMap::OnFirstFrame();
    After(RealSeconds(2.5), [this] { SoundCars(8); });
}
void TrifficMap::OnCarArrived() {
    CallerMap::OnCarArrived();
    TurnHalfToChild();
    SoundCars(10);
}
void TrifficMap::BeginTalk(int line) {
    CallerMap::BeginTalk(line);
    if (line == 0) SoundCars(std::clamp(int(sound->Length()), 6, 15));
}

void StationEvent::BeginTalk(int line) {
    if (line == 0) object->GetBelow<SpawnLoseThings>()->ShowBag();
    CallerMap::BeginTalk(line);
}

// --- The robber ---

void RobMap::Describe(Type<RobMap>& type) {
    type.Base<ReporterMap>();
    type.Needs("curve", &RobMap::curve);
    type.Needs("purse", &RobMap::purse);
    type.Needs("scareEffect", &RobMap::scareEffect);
    type.Needs("goldEffect", &RobMap::goldEffect);
    type.Field("runTime", &RobMap::runTime);
    type.Field("falltime", &RobMap::falltime);
}

void RobMap::OnFirstFrame() {
    ReporterMap::OnFirstFrame();
    NPC->SetPosition(curve->Child(0)->Position());
}

void RobMap::OnCarArrived() {
    TavikControlMap::Instance()->tavikAnima->SetBool("robber", true);
    Find<BankDoorMap>()->openDoor();
    Start(Flee());
}

Routine RobMap::Flee() {
    co_await GameSeconds(1);
    Sounds().PlaySceneSound("09005蜂猴跑出来");
    anima->SetTrigger("走路");
    const ZRKTPath way = ZRKTPath::Through(*curve);
    for (float share = 0; share < falltime; share += clocks.frame / runTime) {
        WalkAlong(*NPC, way, share);
        co_await NextFrame();
    }
    anima->SetTrigger("fall");
    purse->SetTrigger("fall");
    co_await StateEntered(anima, "猴子跌倒");
    Sounds().PlaySceneSound("09006蜂猴摔倒吓一跳");
    goldEffect->SetActive(true);
    After(RealSeconds(3), [this] { scareEffect->SetActive(true); });    // the officer is after him
    co_await StateLeft(anima, "猴子跌倒");
    CameraMap::Instance()->MoveTo(cameraObjs.at(1), 1);
    co_await StateLeft(anima, "猴子惊吓");
    Face(NPC, way.Evaluate(1), 0.5f);
    engine::MoveTo(NPC, way.Evaluate(1), 3);
}

}  // namespace police
