#include "traffic/DragCarTraffic.h"

#include "soundtrack/SoundManager.h"
#include "traffic/RouteRibbon.h"
#include "traffic/TrafficGameControl.h"
#include "traffic/TrafficStory.h"
#include "traffic/VirtualLineTraffic.h"
#include "ui/Input.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

constexpr int Fine = 1000;      // samples of a road, to find its nearest point
constexpr float Speed = 4;      // metres a second

static bool IsLong(const DragCarTraffic& car) { return car.carDataConfig.carType == CarType::Truck; }

void DragCarTraffic::Describe(Type<DragCarTraffic>& type) {
    type.Base<BaseClick>();
    type.Needs("emergencyEffect", &DragCarTraffic::emergencyEffect);
    type.Needs("anima", &DragCarTraffic::anima);
    type.Field("lookAtTim", &DragCarTraffic::lookAtTim);
    type.Field("width", &DragCarTraffic::width);
    type.Field("carDataConfig", &DragCarTraffic::carDataConfig);
    type.Field("carState", &DragCarTraffic::carState);
    type.Field("isTriggerOther", &DragCarTraffic::isTriggerOther);
    type.Field("isDragTeacher", &DragCarTraffic::isDragTeacher);
    type.Property("size", [](DragCarTraffic& car) { return car.anima->object->LocalScale().x; });
}

void DragCarTraffic::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    pathEnd = roadpath->pathEndTraffic.at(size_t(carDataConfig.roadIndex));
}

void DragCarTraffic::OnFrame() {
    if (isDriving) Drive();
    if (input.touches.size() > 1 || isTriggerOther || roadpath->trafficGameState != TrafficGameState::normal) return;
    BaseClick::OnFrame();
    if (isOnMouse && input.Held()) {
        pointList.clear();
        OnDowm(input.Pointer());
    } else if (isOnMouse) {    // also if another finger is still down
        OMouseUp();
        roadpath->isIdle = true;
        VirtualLineTraffic::Instance()->Reset();
    }
    OnCarMoveEndTips();
}

// --- Driving ---

void DragCarTraffic::StartMoveCar(Ref<PathCalculate> pathCalculate, const CarDataTraffic& carData, Vec3 startPosi,
                                  int carIndex, bool isFirstWave) {
    roadpath = object->GetAbove<TrafficGameControl>();
    carDataConfig = carData;
    nowPathCalculate = pathCalculate;
    auto stand = [this](Vec3 place, Vec3 ahead) {
        object->SetPosition(place);
        object->SetRotation(LookRotation(ahead - place));
    };
    bool isLeft = carData.carDirection == CarDirection::left;
    if (isFirstWave) {
        const std::vector<Vec3>& road = pathCalculate->GetPath();
        int next = pathCalculate->NearlyIndexInPath(startPosi) + (isLeft ? -1 : 1);
        stand(startPosi, road.at(size_t(std::clamp(next, 0, int(road.size()) - 1))));
        DriveAlong(pathCalculate->GetPathByPosi(startPosi, carData.carDirection), &DragCarTraffic::OnCarDestory);
        anima->SetBool("isStop", true);
        isDriving = carIndex >= int(roadpath->pathStartTraffic.size());    // those in front stand in their gates
    } else {
        std::vector<Vec3> way = isLeft ? pathCalculate->inversePath() : pathCalculate->GetPath();
        stand(way.at(0), way.at(1));
        DriveAlong(way, &DragCarTraffic::OnCarDestory, 1);
    }
}

void DragCarTraffic::DriveAlong(std::vector<Vec3> way, void (DragCarTraffic::*then)(), float delay) {
    nowPathList = way;
    way.insert(way.begin(), object->Position());
    line = Polyline(std::move(way));
    tempo = 1;
    covered = -delay * TopSpeed();
    whenThere = then;
    isDriving = true;
}

float DragCarTraffic::TopSpeed() const { return Speed * carDataConfig.carSpeed * tempo; }

void DragCarTraffic::Drive() {
    Brake();
    int before = line.PiecesWithin(covered);
    covered += TopSpeed() * pace * clocks.frame;
    object->SetPosition(line.At(covered));
    if (roadMeshObj)
        RouteRibbon::Stack(*roadMeshObj->Get<MeshRenderer>()->mesh, turn, line.At(covered - 0.1f), line.At(covered));
    if (int now = line.PiecesWithin(covered); now > before) OnChange(now - 1);
    if (covered < line.Length()) return;
    isDriving = false;
    (this->*whenThere)();
}

// Brakes softly for other cars. Drives on after a while, so that cars never wait for each other forever.
void DragCarTraffic::Brake() {
    constexpr float Most = 2.5f, Braking = 5, Starting = 2.5f;    // seconds; fractions of its speed per second
    const bool isBlocked = IsOnItsWay() && std::ranges::any_of(roadpath->carList, [this](Ref<DragCarTraffic> other) {
        return other.Get() != this && other->IsOnItsWay() && MustWaitFor(*other);
    });
    patience = isBlocked ? patience + clocks.frame : 0;
    const bool waits = isBlocked && patience < Most;
    pace = std::clamp(pace + (waits ? -Braking : Starting) * clocks.frame, 0.0f, 1.0f);
}

bool DragCarTraffic::MustWaitFor(const DragCarTraffic& other) const {
    constexpr float Length = 2.7f, Gap = Length / 2, Broad = 1.9f, Sight = 1.6f, Step = 0.1f;    // metres; seconds
    const Vec3 there = other.object->Position(), way = there - object->Position();
    if (glm::dot(way, object->Forward()) < 0) return false;    // behind this car: it brakes itself
    const bool isInItsGate = other.isOnAddPath && other.covered < Gap;    // others can pass it there
    for (float ahead = 0; !isInItsGate && ahead < Length + Gap; ahead += 0.3f)
        if (glm::distance(line.At(covered + ahead), there) < Broad) return true;
    if (turn < other.turn) return false;
    for (float time = Step; time < Sight; time += Step) {
        const Vec3 here = line.At(covered + TopSpeed() * time);
        const Vec3 his = other.line.At(other.covered + other.TopSpeed() * other.pace * time);
        if (glm::distance(here, his) < Length) return true;
    }
    return false;
}

// Turns towards the point two ahead of the one just reached.
void DragCarTraffic::OnChange(int index) {
    Vec3 ahead = nowPathList[std::min(size_t(index) + 2, nowPathList.size() - 1)], place = object->Position();
    if (Same(ahead, oldLookAtPosi) || Same(ahead, place)) return;
    oldLookAtPosi = ahead;
    if (auto truck = Get<TruckRotaTraffic>()) truck->HeadRota(ahead - place, lookAtTim);
    Tween(turning).Stop();
    turning = RotateTo(object, LookRotation(ahead - place), lookAtTim * (IsLong(*this) ? 3 : 1))
                  .With(Ease::QuadOut)    // continues the previous turn smoothly
                  .Named("LookAt")
                  .Id();
}

void DragCarTraffic::Pause() {
    isDriving = false;
    anima->SetBool("isStop", true);
}

void DragCarTraffic::CarStop() {
    isStop = true;
    Pause();
    StopTweens("LookAt");
}

void DragCarTraffic::CarReStart() {
    if (!whenThere || carState == CarState::TriggerStart || roadpath->trafficGameState == TrafficGameState::lost) return;
    isStop = false;
    isDriving = true;
    StopRoutines("wait");
    anima->SetBool("isStop", false);
}

Routine DragCarTraffic::WaitLong() {
    co_await GameSeconds(5);
    emergencyEffect->SetActive(true);
    co_await GameSeconds(2);
    if (isTriggerOther) co_return;
    emergencyEffect->SetActive(false);
    isStop = false;
    isDriving = true;
}

void DragCarTraffic::OnOver(Vec3 point) {
    if (std::exchange(isTriggerOther, true)) return;
    LetGo();
    StopRoutines();
    emergencyEffect->SetActive(false);
    if (clocks.scale > 0) clocks.scale = 1;
    for (Ref<DragCarTraffic> car : FindAll<DragCarTraffic>()) car->CarStop();
    whenThere = nullptr;
    if (roadMeshObj) roadMeshObj->Destroy();
    Tumble(object->Right() + Vec3(0, 11, 0), point);
}

// It turns over once, and lands on its wheels.
void DragCarTraffic::Tumble(Vec3 push, Vec3 point) {
    constexpr float Gravity = 9.81f;
    const float flight = 2 * push.y / Gravity;
    const Vec3 start = object->Position(), axis = glm::cross(point - start, push);
    const float turn = axis == Vec3(0) ? 0 : 360;
    auto fly = [=, this, straight = object->Rotation()](float time) {
        object->SetPosition(start + push * time - Vec3(0, Gravity / 2 * time * time, 0));
        object->SetRotation(AngleAxis(turn * time / flight, axis) * straight);
    };
    TweenTo(this, [] { return 0.0f; }, fly, flight, flight).With(Ease::Linear);
}

void DragCarTraffic::StartTriggerEnter() {
    if (carState != CarState::NotTriggerStart) return;
    carState = CarState::TriggerStart;
    Pause();
    StopTweens("LookAt");
}

void DragCarTraffic::StartTriggerExit() { roadpath->OnCarMoveOut(carDataConfig.roadIndex); }

void DragCarTraffic::OnCarMoveOut(int roadIndex) {
    if (roadIndex == carDataConfig.roadIndex && carState == CarState::NotTriggerStart)
        After(GameSeconds(1), [this] { CarReStart(); });
}

void DragCarTraffic::HeadTriggerEnter(DragCarTraffic& ahead) {
    if (ahead.pathEnd == pathEnd && !isOnAddPath && !ahead.isOnAddPath) Pause();
}

void DragCarTraffic::HeadTriggerEnterBridge() {
    Pause();
    StopTweens("LookAt");
}

// A car on its route drives on when the car ahead has gone. The queue at a gate waits until the gate is free.
void DragCarTraffic::HeadTriggerExit() {
    if (!isDriving && !isStop && IsOnItsWay()) CarReStart();
}

void DragCarTraffic::OnCarDestory() { roadpath->OnCarDetory(*this); }

void DragCarTraffic::AddPathMoveComplete() {
    isOnAddPath = false;
    float delay = IsLong(*this) ? 1.0f : 0.3f;
    if (roadMeshObj) {
        constexpr float Fade = 0.3f;
        TweenTo(roadMeshObj.Get(), roadMeshObj->Get<MeshRenderer>()->OwnMaterial().colour.a, 0, Fade).After(delay - Fade);
        roadMeshObj->Destroy(GameSeconds(delay));
    }
    DriveAlong(newPathList, &DragCarTraffic::OnCarDestory);
    nowPathCalculate = targetPathCalculate;
    // The game owns this delay, because the car may be destroyed by then.
    delays.After(roadpath.Get(), GameSeconds(delay), [game = roadpath, car = Ref(object)] {
        game->OnCarMoveAddpathover(car);
    });
}

// --- Signs ---

void DragCarTraffic::TriggerEnd() {
    if (carState == CarState::TriggerEnd) return;
    LetGo();
    isTriggerOther = true;
    CheckTargetColorType();
    carState = CarState::TriggerEnd;
}

void DragCarTraffic::CheckTargetColorType() {
    if (targetPathCalculate) pathEnd = roadpath->pathEndTraffic.at(size_t(targetPathCalculate->roadIndex));
    if (pathEnd->colorType == carDataConfig.carColor || isTriggerOther) emergencyEffect->SetActive(false);
}

void DragCarTraffic::OnCarMoveEndTips() {
    if (!isStop && pathEnd->colorType != carDataConfig.carColor &&
        glm::distance(object->Position(), pathEnd->endPoint->Position()) < 7.5f)
        emergencyEffect->SetActive(true);
}

// --- The finger ---

void DragCarTraffic::ScaleTips() {
    ScaleTo(anima->object, Vec3(1.2f), 0.5f).Loops(4, true).Named("ScaleTips").OnComplete(this, [this] {
        anima->object->SetLocalScale(Vec3(1));
    });
}

void DragCarTraffic::OnMouseDowm(Ref<Object>) {
    if (carState != CarState::TriggerStart || isTriggerOther || !roadpath->isIdle) return;    // one car at a time
    isOnMouse = true;
    StopTweens(anima->object);             // a hint on this car: continue from its size;
    StopTweens("ScaleTips", true);         // hints on other cars: end them
    Get<CreateTipsRoadTraffic>()->StopTwinkle();
    ScaleTo(anima->object, Vec3(1.2f), 0.5f);
    roadpath->ClearTipsTime();
    roadpath->isIdle = false;
}

// The route leads from the car to the road under the finger, and then along that road.
void DragCarTraffic::OnDowm(Vec2 screenPoint) {
    TrafficGameControl& game = *roadpath;
    CarDirection direction = carDataConfig.carDirection;
    Vec3 place = object->Position();
    Ref<PathCalculate> target = game.NearlyPath(place);
    for (const RayHit& hit : engine::RaycastAll(Camera::Main()->RayThrough(screenPoint))) {
        if (hit.collider->object->name.find("Plane") == std::string::npos) continue;
        VirtualLineTraffic::Instance()->SetPosi(place, hit.point);
        target = game.NearlyPath(hit.point);
        Vec3 first = nowPathCalculate->NearlyPointInPath(place + object->Forward() * 0.5f, Fine);
        auto ahead = [&](Vec3 point) {
            bool isRight = direction == CarDirection::right;
            point.x = isRight ? std::min(point.x, first.x - width) : std::max(point.x, first.x + width);
            return point;
        };
        Vec3 second = ahead(target->NearlyPointInPath(ahead(hit.point), Fine));
        pointList.insert(pointList.end(), {first, second});
        std::vector<Vec3> rest = target->GetPathByPosi(second, direction);
        pointList.insert(pointList.end(), rest.begin(), rest.end() - 2);
        bool isFitting = game.pathStartTraffic.at(size_t(target->roadIndex))->colorType == carDataConfig.carColor;
        for (Ref<PathStartTraffic> gate : game.pathStartTraffic) gate->SeleteRoad(carDataConfig.roadIndex, isFitting);
    }
    if (pointList.size() < 2) return game.lineDrawer->ClearMesh();

    addPathList.clear();
    targetPathCalculate = target;
    if (!game.brigdeTraffic.empty()) {
        Vec3 shore = game.brigdeTraffic.at(size_t(targetIndex()))->endPoint->Position();
        pointList = {nowPathCalculate->NearlyPointInPath(place, Fine),
                     game.brigdeTraffic.at(size_t(carDataConfig.roadIndex))->startPoint->Position(), shore};
        std::vector<Vec3> rest = target->GetPathByPosi(shore, direction);
        pointList.insert(pointList.end(), rest.begin(), rest.end() - 2);
    }
    game.lineDrawer->CreateMeshByPoint(pointList, nowPathCalculate, target, direction, addPathList, true);
    if (isDragTeacher) TeacherTraffic::Instance()->StopMove();
    if (std::exchange(oldTargetIndex, target->roadIndex) != target->roadIndex) SoundOnce("12005操作变轨音效");
}

void DragCarTraffic::OMouseUp() {
    isOnMouse = false;
    ScaleTo(anima->object, Vec3(1), 0.5f);
    if (pointList.size() < 2 || isOnAddPath) return;
    Tween(shakeRota).Stop(true);
    bool isRight = roadpath->pathEndTraffic.at(size_t(targetIndex()))->colorType == carDataConfig.carColor;
    if (isRight) CreateMeshOnMouseUp();
    else Get<CreateTipsRoadTraffic>()->TwinkleMesh(roadpath->lineDrawer->RoadMesh());
    roadpath->lineDrawer->OnMouseUp();
    if (isRight) return;
    ShakeNo();
    SoundOnce("12022汽车调度错误");
    if (isDragTeacher) Sounds().DestorySound("14003", true);
    else if (++roadpath->dragErrorCount < 2) return;
    else roadpath->dragErrorCount = 0;
    Sounds().PlayVoice("14004");
}

void DragCarTraffic::LetGo() {
    if (!std::exchange(isOnMouse, false)) return;
    ScaleTo(anima->object, Vec3(1), 0.5f);
    roadpath->lineDrawer->ClearMesh();
    VirtualLineTraffic::Instance()->Reset();
    roadpath->isIdle = true;
}

void DragCarTraffic::ShakeNo() {
    Quat straight = object->Rotation();
    auto turn = [=, this](float over) {
        object->SetRotation(straight * AngleAxis(33 * (1 - over) * std::sin(over * 10 * Pi), {0, 1, 0}));
    };
    shakeRota = TweenTo(this, [] { return 0.0f; }, turn, 1, 1).With(Ease::Linear).Id();
}

void DragCarTraffic::CreateMeshOnMouseUp() {
    TrafficGameControl& game = *roadpath;
    CarDirection direction = carDataConfig.carDirection;
    carState = CarState::Normal;
    if (std::exchange(isDragTeacher, false)) {
        for (const char* lesson : {"14007", "14003"}) Sounds().DestorySound(lesson, true);
        delays.Cancel(teaching);
        Sounds().PlayVoice("14006");
        game.StopDragTeacher();
    }
    bool isOverWater = !game.brigdeTraffic.empty();
    if (isOverWater) pointList.erase(pointList.begin());    // from shore to shore
    pointList.resize(2);
    addPathList.clear();
    game.lineDrawer->CreateMeshByPoint(pointList, nowPathCalculate, targetPathCalculate, direction, addPathList, false);
    float delay = isOverWater ? 0.5f : 0;
    Sounds().PlaySceneSound("12019汽车进入变化轨道", delay);
    Sounds().PlaySceneSound("12004_" + std::to_string(chance.Range(1, 4)) + "汽车开动音效", delay);

    newPathList = targetPathCalculate->GetPathByPosi(addPathList.back(), direction);
    if (addPathList.size() >= 4) {    // cuts off the ends, which lie on the roads
        addPathList.erase(addPathList.begin(), addPathList.begin() + 2);
        addPathList.resize(addPathList.size() - 2);
    }
    addPathList.insert(addPathList.end(), newPathList.begin(), newPathList.begin() + 2);
    newPathList.erase(newPathList.begin(), newPathList.begin() + 2);

    game.OnCarMoveAddpath(addPathList, object);
    isOnAddPath = true;
    DriveAlong(addPathList, &DragCarTraffic::AddPathMoveComplete);
    CarReStart();
    if ((roadMeshObj = game.lineDrawer->RoadMesh())) roadMeshObj->SetParent(nullptr);
    object->GetBelow<InitCarColorTraffic>()->ChangeQueue(game.queueOfMesh);
    turn = game.queueOfMesh += 5;
    CheckTargetColorType();
}

void DragCarTraffic::ClickTeach() {
    isTriggerOther = false;
    tempo = 0.5f;
    Sounds().PlayVoice("14005");
    TeacherTraffic::Instance()->StartClickTeach(object);
}

void DragCarTraffic::DragTeach() {
    isDragTeacher = true;
    CarStop();
    TeacherTraffic::Instance()->ScalePathEnd(roadpath->pathEndTraffic);
    float length = Sounds().PlayVoice("14007")->Length();
    teaching = After(GameSeconds(length + 0.5), [this] {
        Sounds().PlayVoice("14003");
        isTriggerOther = false;
        Ref<PathCalculate> blue = roadpath->pathCalculates.at(0);
        Vec3 place = object->Position(), end = roadpath->pathEndTraffic.at(0)->endPoint->Position();
        end.x = (end.x + place.x) / 2;
        TeacherTraffic::Instance()->StartDragTeach(place, end);
        std::vector<Vec3> way = blue->GetPathByPosi(end, carDataConfig.carDirection);
        way.resize(way.size() - 2);
        way.insert(way.begin(), {place, end});
        roadpath->lineDrawer->CreateMeshByPoint(way, nowPathCalculate, blue, carDataConfig.carDirection, addPathList, true);
    });
}

}  // namespace police
