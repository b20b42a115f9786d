#include "citymap/TavikControlMap.h"

#include <algorithm>

#include "citymap/Arrivals.h"
#include "citymap/ControlMap.h"
#include "citymap/ReporterMap.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"
#include "station/Dressed.h"
#include "world/Tween.h"

namespace police {

// --- Cars and the officer's shadow ---

void CarControlMap::Describe(Type<CarControlMap>& type) {
    type.Needs("lightsEffect", &CarControlMap::lightsEffect);
}

void IdleCarPosiMap::Describe(Type<IdleCarPosiMap>& type) { type.Needs("carPosi", &IdleCarPosiMap::carPosi); }
void IdleCarPosiMap::SetCar(Ref<Object> obj) {
    if (index >= carPosi.size()) return;
    obj->SetActive(true);
    obj->SetParent(object);
    obj->SetRotation(carPosi[index]->Rotation());
    obj->SetPosition(carPosi[index++]->Position());
}

void TavikShadowMap::Describe(Type<TavikShadowMap>& type) { type.Needs("shadowTavik", &TavikShadowMap::shadowTavik); }
void TavikShadowMap::OnFirstFrame() {
    render = shadowTavik->Get<ContactBlob>();
    oldStrength = render->strength;
    oldLocal = shadowTavik->LocalPosition();
}
void TavikShadowMap::Fade(float to, float time) { TweenTo(render.Get(), render->strength, to, time); }
void TavikShadowMap::Hide() { Fade(0, 0.5f); }
void TavikShadowMap::Show() {
    shadowTavik->SetLocalPosition(oldLocal);
    shadowTavik->SetLocalScale(Vec3(0));
    ScaleTo(shadowTavik, Vec3(1), 1);
    Fade(oldStrength, 1);
}

// --- The officer and his car ---

// The car of each case (index in treeCar), and by how many metres the officer's seat is raised.
struct CarOfCase {
    CaseType type;
    size_t number;
    float lift;
};
constexpr CarOfCase Cars[] = {
    {CaseType::Steal, 0, 0.15f},
    {CaseType::Rob, 1, 0.1f},
    {CaseType::Losthings, 2, 0.2f},
    {CaseType::LostWay, 1, 0.2f},
    {CaseType::Traffic, 2, 0.2f},
    {CaseType::LostPet, 2, 0.2f},
    {CaseType::Station, 0, 0.2f},
    {CaseType::None, 0, 0},
};
static const CarOfCase& CarFor(CaseType type) { return *std::ranges::find(Cars, type, &CarOfCase::type); }

void TavikControlMap::Describe(Type<TavikControlMap>& type) {
    type.Needs("curve", &TavikControlMap::curve);
    type.Needs("treeCar", &TavikControlMap::treeCar);
    type.Needs("tavikAnimators", &TavikControlMap::tavikAnimators);
    type.Needs("Tavik", &TavikControlMap::Tavik);
    type.Needs("idleCar", &TavikControlMap::idleCar);
    type.Needs("navTavik", &TavikControlMap::navTavik);
    type.Field("reporter", &TavikControlMap::reporter);
}

void TavikControlMap::OnCreated() {
    Singleton::OnCreated();
    size_t number = CarFor(ControlMap::Instance()->caseType()).number;
    for (size_t i = 0; i < treeCar.size(); i++)
        if (i != number) idleCar->SetCar(treeCar[i]);
    treeCar.at(number)->SetActive(true);
    carAnima = treeCar[number]->GetBelow<Animator>(true);
    carControl = carAnima->Get<CarControlMap>();
    tavikAnima = Tavik->Get<Animator>();
    tavikAnima->graph = tavikAnimators.at(number);
    agent = Get<NavAgent>();
}

void TavikControlMap::OnFirstFrame() {
    CaseType now = ControlMap::Instance()->caseType();
    tavikShdow = object->GetBelow<TavikShadowMap>();
    Dressed::DressCaseCloths(Tavik, now);
    Utility::OnStateEnterAction.Add<&TavikControlMap::OnStateEnter>(this);
    Utility::OnStateExitAction.Add<&TavikControlMap::OnStateExit>(this);
    baseMoveToMap = AddArrival(*object, now);
    Ref<Object> seat = curve->Child(curve->ChildCount() - 1);
    seat->SetPosition(seat->Position() + Vec3(0, CarFor(now).lift, 0));
}

void WalkAlong(Object& walker, const ZRKTPath& way, float share) {
    walker.SetPosition(way.Evaluate(share));
    Vec3 ahead = way.Evaluate(share + 0.01f) - walker.Position();
    ahead.y = 0;
    if (share >= 0.95f || ahead == Vec3(0)) return;
    Quat wanted = LookRotation(ahead);
    walker.SetRotation(share < 0.4f ? Slerp(walker.Rotation(), wanted, Clamp01(clocks.frame * 3)) : wanted);
}

void TavikControlMap::KaiChang() { Start(Board()); }

Routine TavikControlMap::Board() {
    tavikAnima->SetTrigger("走路");
    Sounds().PlaySceneSound("CJ04_01塔维跑向停车场");
    After(GameSeconds(1.65), [this] { tavikAnima->CrossFadeIn("跳上车", 0.1f); });    // where his way leads up to the seat
    const ZRKTPath way = ZRKTPath::Through(*curve);
    for (float share = 0; share < 1; share += clocks.frame / 3) {
        WalkAlong(*Tavik, way, share);
        co_await NextFrame();
    }
    Ref<Object> seat = curve->Child(curve->ChildCount() - 1);
    MoveTo(Tavik, seat->Position(), 0.3f);
    RotateTo(Tavik, seat->Rotation(), 0.3f);
    co_await GameSeconds(0.4);
    if (Ref<ReporterMap> caller = ReporterMap::OfVisit()) {    // he points at him
        const Vec3 there = Tavik->ToLocal(caller->NPC->Position());
        tavikAnima->SetBool("behind", -there.z > std::abs(there.x));
    }
    tavikAnima->CrossFadeIn("上车3", 0.1f);
    carAnima->CrossFadeIn("上车", 0.1f);
    co_await GameSeconds(3);
    TakeWheel();
}

void TavikControlMap::TakeWheel() {
    carAnima->object->SetParent(object);
    agent->SetEnabled(true);
    if (!carControl) return;
    carControl->SetActiLight();
    carControl->CloseNavMesh();
}

void TavikControlMap::MoveToReporter(Ref<Object>, Ref<Object>) {
    reporter = ReporterMap::OfVisit();
    ControlMap::mapState = MapState::Talk;
    TurnLocalTo(object, reporter->endPoint->Euler(), 1).With(Ease::QuadOut);    // the car rolls to a stop
    MoveTo(object, reporter->endPoint->Position(), 1).With(Ease::QuadOut).OnComplete(this, [this] {
        if (carAnima->object->name.find("警车") != std::string::npos) {
            bool getsOff = !baseMoveToMap || baseMoveToMap->GetsOffAtOnce();
            tavikAnima->SetBool("Getoff", getsOff);
            carAnima->SetBool("getoff", getsOff);
        }
        tavikAnima->CrossFadeIn("到达3", 0.2f);
        carAnima->CrossFadeIn("到达", 0.2f);
        carAnima->object->SetParent(nullptr);
        SoundManager& sounds = Sounds();
        sounds.DestorySound("CJ04_04警车开动", true);
        if (!sounds.isPlay("CJ04_05警车刹车")) sounds.PlaySceneSound("CJ04_05警车刹车");
        if (carControl) carControl->HideLight();
    });
}

// The officer hops over the bonnet to the reporter's side: behind the car, the child wouldn't see him.
void TavikControlMap::OnStateEnter(Animator& anima, const StateInfo& info) {
    if (tavikAnima.Get() != &anima) return;
    if (info.IsName("上车3")) tavikShdow->Hide();
    if (info.IsName("下车3") && carControl && reporter) Hop(Tavik, Beside(reporter->talkPoint->Position()));
}

Vec3 TavikControlMap::Beside(Vec3 place) const {
    constexpr float Step = 0.5f;        // metres; he walks at least this far
    constexpr float Farthest = 1.5f;    // metres ahead of the car's middle
    const Object& car = *carAnima->object;
    const Vec3 there = car.ToLocal(place);
    return car.ToWorld({there.x, 0, std::min(there.z - Step, Farthest)});
}

void Hop(Ref<Object> who, Vec3 to) {
    Vec3 from = who->Position();
    TweenTo(who.Get(), [] { return 0.0f; }, [=](float share) {
        who->SetPosition(Lerp(from, to, share) + Vec3(0, 2.4f * share * (1 - share), 0));
    }, 1, 0.6f);
}

void TavikControlMap::OnStateExit(Animator& anima, const StateInfo& info) {
    if (!info.IsName("下车3") || tavikAnima.Get() != &anima || !reporter) return;
    agent->SetEnabled(false);
    if (carControl) carControl->OpenNavMesh();
    navTavik->SetEnabled(true);
    navTavik->Go(reporter->talkPoint->Position());
    tavikShdow->Show();
    if (baseMoveToMap) baseMoveToMap->GetOff(reporter);
}

}  // namespace police
