#include "traffic/TrafficGameControl.h"

#include "memory/LeagueTotal.h"
#include "memory/MapState.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"
#include "traffic/ControlUITraffic.h"
#include "traffic/TrafficStory.h"

namespace police {

constexpr const char* Page = "场景时长-交通拥堵案页面";

void TrafficGameControl::Describe(Type<TrafficGameControl>& type) {
    type.Needs("lineDrawer", &TrafficGameControl::lineDrawer);
    type.Needs("pathCalculates", &TrafficGameControl::pathCalculates);
    type.Needs("pathStartTraffic", &TrafficGameControl::pathStartTraffic);
    type.Needs("pathEndTraffic", &TrafficGameControl::pathEndTraffic);
    type.Field("brigdeTraffic", &TrafficGameControl::brigdeTraffic);
    type.Field("trafficGameState", &TrafficGameControl::trafficGameState);
    type.Field("isStart", &TrafficGameControl::isStart);
    type.Field("time", &TrafficGameControl::time);
    type.Field("allSuccessCarCount", &TrafficGameControl::allSuccessCarCount);
    type.Field("levelCarCount", &TrafficGameControl::levelCarCount);
}

void TrafficGameControl::SetTrafficGameControlLevel(int level) {
    if (level == int(LevelType::None)) DebugBuild::LogError("空的");
    else PlayerPrefsDataManage::SetInt("TrafficGameControl", level);
}

// --- The beginning ---

void TrafficGameControl::OnCreated() {
    Singleton::OnCreated();
    const auto own = std::ranges::find(Scenes, scenes.Active());
    level = own == std::end(Scenes) ? levelType() : LevelType(own - Scenes);
    std::string folder = "Traffic/ConfigData/" + InfoOf<LevelType>().NameOf(int(level));
    for (int i = 0; i < 3; i++)
        if (auto wave = resources.Load<GameDataTraffic>(folder + "/CarDataConfig" + std::to_string(i))) {
            gameDataTraffic.push_back(*wave);
            levelCarCount += int(wave->carDataConfig.size());
        }
    ChangeColor();
    if (level == LevelType::Easy) gameDataTraffic.at(0).carDataConfig.at(0).carDataTraffic.carColor = CarColor::blue;
}

void TrafficGameControl::ChangeColor() {
    RandomCarDataTraffic lots(level, chance);
    const std::vector<CarColor>& road = lots.GetRandomRoadIndex();
    for (size_t i = 0; i < pathStartTraffic.size(); i++) {
        pathStartTraffic[i]->colorType = road.at(i);
        pathEndTraffic[i]->InitColorType(road.at(i));
    }
    lots.RandomOfCar(gameDataTraffic);
}

void TrafficGameControl::OnFirstFrame() {
    LeagueTotal::SendEvent("zqmpl029", LeagueTotal::LevelMessage(int(level)));
    LeagueTotal::SendTotalTimeBegin(Page);
    queueOfMesh = 0;
    StoryControlTraffic::Instance()->zheZhao->SetActive(true);
    ControlUV::Ins()->StartTavikAnima(UVAnimaType::Out, this, [this] {
        trafficGameState = TrafficGameState::none;
        StoryControlTraffic::Instance()->StartAnima(this, [this] { Begin(); });
    });
    Start(CreateFirstCars());
    ControlUITraffic::Instance()->successUI->Init(allSuccessCarCount, levelCarCount);
}

// Waits two frames, until the gates are in position.
Routine TrafficGameControl::CreateFirstCars() {
    co_await NextFrame();
    co_await NextFrame();
    for (size_t i = 0; i < gameDataTraffic.at(0).carDataConfig.size(); i++) CreateCar(int(i));
    if (level == LevelType::Easy)
        for (Ref<DragCarTraffic> car : carList) car->isTriggerOther = true;
}

void TrafficGameControl::Begin() {
    DebugBuild::Log(InfoOf<TrafficGameState>().NameOf(int(trafficGameState)));
    trafficGameState = TrafficGameState::normal;
    if (level == LevelType::Easy) carList.at(0)->DragTeach();
    else isStart = true;
}

void TrafficGameControl::StopDragTeacher() {
    if (level != LevelType::Easy) return;
    for (Ref<DragCarTraffic> car : carList) car->isTriggerOther = false;
    TeacherTraffic::Instance()->StopDragTeach();
    isStart = true;
}

// --- Cars ---

void TrafficGameControl::CreateCar(int index) {
    const CarDataTraffic& data = gameDataTraffic.at(nowGameDataIndex).carDataConfig.at(size_t(index)).carDataTraffic;
    auto car = resources.Need<Template>("Traffic/car/" + InfoOf<CarType>().NameOf(int(data.carType)));
    Ref<DragCarTraffic> made = car->Make(object)->Get<DragCarTraffic>();
    size_t road = size_t(data.roadIndex);
    bool isInSecondPlace = index >= int(pathStartTraffic.size());
    made->StartMoveCar(pathCalculates.at(road), data, pathStartTraffic.at(road)->GetIndexPosi(isInSecondPlace), index,
                       nowGameDataIndex < 1);
    carList.push_back(made);
    OnCreateCarAction.Raise(data);
}

Routine TrafficGameControl::CreateCarDelay() {
    for (size_t i = 0; i < gameDataTraffic.at(nowGameDataIndex).carDataConfig.size(); i++) {
        if (trafficGameState == TrafficGameState::normal) CreateCar(int(i));    // not once time is up
        co_await GameSeconds(1);
    }
}

void TrafficGameControl::OnCarMoveOut(int index) {
    for (Ref<DragCarTraffic> car : carList) car->OnCarMoveOut(index);
}

void TrafficGameControl::OnCarDetory(DragCarTraffic& car) {
    std::erase(carList, Ref(&car));
    car.object->Destroy();
}

Ref<PathCalculate> TrafficGameControl::NearlyPath(Vec3 posi) const {
    Ref<PathCalculate> best = pathCalculates.at(0);
    float nearest = 100;
    for (Ref<PathCalculate> road : pathCalculates)
        if (float distance = glm::distance(road->NearlyPointInPath(posi, 100), posi); distance < nearest) {
            nearest = distance;
            best = road;
        }
    return best;
}

int TrafficGameControl::GetPathCalculateIndex(Ref<PathCalculate> targetPathCalculate) const {
    const auto road = std::ranges::find(pathCalculates, targetPathCalculate);
    if (road != pathCalculates.end()) return int(road - pathCalculates.begin());
    DebugBuild::LogError("错误");
    return -1;
}

// --- The clock, and hints ---

void TrafficGameControl::OnFrame() {
    if (!isStart || trafficGameState != TrafficGameState::normal) return;
    time += clocks.frame;
    ControlUITraffic::Instance()->timeBar->SetTimeBar((gameTotalTime - time) / gameTotalTime);
    if (time > gameTotalTime) return GameOver();
    if (time > gameTotalTime * 0.75f && !std::exchange(isPlayTimeTipsSound, true)) {
        Sounds().PlayVoice("14009");
        Sounds().PlaySceneSound(TimeBarTraffic::Ticking, 0, true);
    }
    if (isIdle) IdleTimeTips();
}

void TrafficGameControl::ClearTipsTime() { idleTime = float(chance.Range(5, 7)); }

void TrafficGameControl::IdleTimeTips() {
    if (idleTime > 0) {
        idleTime -= clocks.frame;
        return;
    }
    ClearTipsTime();
    GetFirstCar();
}

void TrafficGameControl::GetFirstCar() {
    std::vector<Ref<DragCarTraffic>> waiting;
    for (Ref<DragCarTraffic> car : carList)
        if (car->carState == CarState::TriggerStart) waiting.push_back(car);
    if (!waiting.empty()) waiting[size_t(chance.Range(0, int(waiting.size())))]->ScaleTips();
}

// --- The end ---

void TrafficGameControl::CheckSuccess(Vec3 posi) {
    successCarCount++;
    if (successCarCount >= int(gameDataTraffic.at(nowGameDataIndex).carDataConfig.size())) {
        successCarCount = 0;
        const bool isLast = ++nowGameDataIndex == gameDataTraffic.size();
        StoryControlTraffic::Instance()->conductor->SetTrigger(isLast ? "won" : "clear");
        if (!isLast) {
            ChangeColor();
            queueOfMesh = 0;
            Start(CreateCarDelay());
        } else {
            DebugBuild::Log("游戏成功");
            Success();
        }
    }
    allSuccessCarCount++;
    ControlUITraffic::Instance()->successUI->SetText(posi, allSuccessCarCount, levelCarCount);
}

void TrafficGameControl::End(TrafficGameState state, int levelStep) {
    trafficGameState = state;
    isStart = false;
    for (Ref<DragCarTraffic> car : FindAll<DragCarTraffic>()) car->LetGo();
    lineDrawer->ClearMesh();    // the other routes
    ControlUITraffic::Instance()->timeBar->HideClock();
    SetTrafficGameControlLevel(std::clamp(GetLevle() + levelStep, int(LevelType::Easy), int(LevelType::Hard)));
}

void TrafficGameControl::Success() {
    for (const char* event : {"zqmpl030", "zqmpl031"}) LeagueTotal::SendEvent(event, LeagueTotal::LevelMessage(int(level)));
    for (Ref<DragCarTraffic> car : FindAll<DragCarTraffic>()) car->OnGameSuccess();
    Sounds().DestorySound("14009", true);
    End(TrafficGameState::success, 1);
    SceneLoader::won = this;
    TeacherTraffic::Instance()->ScalePathEnd(pathEndTraffic);    // the signs are glad, until the officer comes
    After(GameSeconds(2.5), [] { StoryControlTraffic::Instance()->SuccessEffect(); });
    After(GameSeconds(6.5), [] {
        MapMemory::mapState = MapState::TrafficComplete;
        SceneLoader::Instance().LoadScene("大场景");
    });
}

void TrafficGameControl::GameOver() {
    if (trafficGameState == TrafficGameState::lost) return;
    LeagueTotal::SendEvent("zqmpl030", LeagueTotal::LevelMessage(int(level)));
    for (Ref<DragCarTraffic> car : carList) car->CarStop();
    End(TrafficGameState::lost, -1);
    After(GameSeconds(1), [this] {
        StoryControlTraffic::Instance()->LostGame();
        float length = Sounds().PlayVoice("14001")->Length();
        After(GameSeconds(length + 0.5), [] { SceneLoader::Instance().LoadScene(SceneLoader::PoliceScene); });
    });
}

void TrafficGameControl::OnDestroyed() {
    LeagueTotal::SendTotalTimeEnd(Page);
    Singleton::OnDestroyed();
}

}  // namespace police
