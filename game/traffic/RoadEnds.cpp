#include "traffic/RoadEnds.h"

#include "soundtrack/SoundManager.h"
#include "traffic/TrafficGameControl.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

void SoundOnce(const std::string& key) {
    if (!Sounds().isPlay(key)) Sounds().PlaySceneSound(key);
}

void RoadStart::OnCreated() {
    constexpr float Car = 3;    // metres: half of the longest car, and a little more
    const Camera& camera = *Camera::Main();
    const Vec3 at = camera.ToScreen(object->Position());
    object->SetPosition(camera.ToWorld({screen.width, at.y, at.z}) - Vec3(Car, 0, 0));    // x grows to the left of the picture
}

// Moves an object to this x on the screen, in pixels, two metres beside its road.
static void StandBeside(Object& thing, const PathCalculate& road, float screenX, float further) {
    Camera& camera = *Camera::Main();
    Vec3 at = camera.ToScreen(thing.Position());
    Vec3 place = camera.ToWorld({screenX, at.y, at.z});
    thing.SetPosition({place.x, place.y, road.NearlyPointInPath(place, 1000).z + 2 + std::max(further, 0.0f)});
}

// --- The gate ---

void PathStartTraffic::Describe(Type<PathStartTraffic>& type) {
    type.Needs("pathCalculate", &PathStartTraffic::pathCalculate);
    type.Field("colorType", &PathStartTraffic::colorType);
    type.Needs("startEffect", &PathStartTraffic::startEffect);
    type.Needs("carIndexPosi", &PathStartTraffic::carIndexPosi);
    type.Needs("coliderStart", &PathStartTraffic::coliderStart);
    type.Needs("texture", &PathStartTraffic::texture);
    type.Needs("renderOfLight", &PathStartTraffic::renderOfLight);
    type.Needs("barrier", &PathStartTraffic::barrier);
    type.Field("targetScreenPosi", &PathStartTraffic::targetScreenPosi);
    type.Method<&PathStartTraffic::OnTrigger>("OnTrigger");
    type.Method<&PathStartTraffic::OnTriggerExit2>("OnTriggerExit2");
}

void PathStartTraffic::OnFirstFrame() {
    FitPosi();
    Light(false);
    // The triggers start when the first cars stand in the gate, and detect them then.
    coliderStart->SetActive(false);
    After(GameSeconds(1), [this] { coliderStart->SetActive(true); });
}

void PathStartTraffic::FitPosi() {
    float x = targetScreenPosi ? Camera::Main()->ToScreen(targetScreenPosi->Position()).x : 0.82f * float(screen.width);
    StandBeside(*object, *pathCalculate, x, 0);
    for (Ref<Object> place : carIndexPosi) place->SetPosition(pathCalculate->NearlyPointInPath(place->Position(), 1000));
}

void PathStartTraffic::Light(bool isRight) {
    isRightTexture = isRight;
    renderOfLight->OwnMaterial().texture = texture.at(isRight);
    startEffect->SetActive(isRight);
}

void PathStartTraffic::SeleteRoad(int roadindex, bool isTrue) {
    if (roadindex != pathCalculate->roadIndex) return;
    barrier->SetBool("open", isTrue);
    if (isTrue != isRightTexture) Light(isTrue);
}

void PathStartTraffic::OnTrigger(Ref<Collider> collider) {
    Ref<DragCarTraffic> car = CarOf(collider);
    if (!car) return;
    Light(false);
    car->StartTriggerEnter();
}

void PathStartTraffic::OnTriggerExit2(Ref<Collider> collider) {
    Ref<DragCarTraffic> car = CarOf(collider);
    if (!car) return;
    Light(false);
    if (car->carDataConfig.roadIndex == pathCalculate->roadIndex) barrier->SetBool("open", false);    // others only pass by
    car->StartTriggerExit();
}

void PathStartTraffic::OnCreate(CarDataTraffic carData) {
    if (carData.roadIndex == pathCalculate->roadIndex) startEffect->SetActive(true);
}

// --- The sign ---

void PathEndTraffic::Describe(Type<PathEndTraffic>& type) {
    type.Needs("pathCalculate", &PathEndTraffic::pathCalculate);
    type.Field("colorType", &PathEndTraffic::colorType);
    type.Needs("endPoint", &PathEndTraffic::endPoint);
    type.Needs("renderOfRoad", &PathEndTraffic::renderOfRoad);
    type.Field("road", &PathEndTraffic::road);
    type.Needs("texture", &PathEndTraffic::texture);
    type.Needs("changeEffect", &PathEndTraffic::changeEffect);
    type.Field("outSide", &PathEndTraffic::outSide);
    type.Method<&PathEndTraffic::OnTrigger>("OnTrigger");
    type.Method<&PathEndTraffic::OnCollision>("OnCollision");
}

void PathEndTraffic::OnFirstFrame() {
    object->SetLocalScale(Vec3(1.2f));
    StandBeside(*object, *pathCalculate, 0.08f * float(screen.width), outSide);
}

void PathEndTraffic::InitColorType(CarColor color) {
    colorType = color;
    if (clocks.sinceScene < 5) Paint();
    else Start(Change());
}

void PathEndTraffic::Paint() {
    renderOfRoad->ChooseType(int(colorType));
    for (Ref<MeshRenderer> lane : road) lane->OwnMaterial().texture = texture.at(size_t(colorType));
}

Routine PathEndTraffic::Change() {
    co_await GameSeconds(1);
    SoundOnce("12020指示牌变色");
    Vec3 size = object->LocalScale();
    object->SetLocalScale(Vec3(0));
    Paint();
    ScaleTo(object, size, 0.5f).With(Ease::BackOut);
    changeEffect->Play();
    ScaleTo(object, size * 0.7f, 0.5f).After(0.5f).OnComplete(this, [=, this] { ScaleTo(object, size, 0.5f); });
}

void PathEndTraffic::OnTrigger(Ref<Collider> collider) {
    Ref<DragCarTraffic> car = CarOf(collider);
    if (!car || (car->isOnAddPath && car->targetIndex() != pathCalculate->roadIndex)) return;    // it only crosses this road
    CheckCar(*car);
    car->TriggerEnd();
}

void PathEndTraffic::CheckCar(DragCarTraffic& dragCar) {
    Ref<TrafficGameControl> game = TrafficGameControl::Instance();
    if (game->trafficGameState != TrafficGameState::normal || dragCar.carState == CarState::TriggerEnd ||
        colorType != dragCar.carDataConfig.carColor)
        return;
    DebugBuild::Log("正确调度车");
    game->CheckSuccess(object->Position() + Vec3(0, 1.5f, 0));
}

void PathEndTraffic::OnCollision(Ref<Collider> collider) {
    if (CarOf(collider)) DebugBuild::Log("车到达");
}

}  // namespace police
