#include "citymap/Stories.h"

#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/Doors.h"
#include "citymap/Reporters.h"
#include "citymap/TavikControlMap.h"
#include "figures/Lively.h"
#include "parts/SceneLoader.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"
#include "station/ControlWarn.h"
#include "station/Dressed.h"
#include "world/Tween.h"

namespace police {

void LostInitMap::OnFirstFrame() {
    using enum MapState;
    static const std::map<MapState, const char*> stories = {
        {LostThingsComplete, "Losthings"}, {TrafficComplete, "Traffic"}, {LosePetComplete, "LosePet"}, {StealComplete, "Steal"}};
    if (auto story = stories.find(ControlMap::mapState); story != stories.end())
        Load(std::string("大地图/剧情/") + story->second);
}

Ref<Object> LostInitMap::Load(const std::string& path) {
    auto story = resources.Load<Template>(path);
    if (!story) {
        DebugBuild::LogError("没有剧情: " + path);
        return nullptr;
    }
    Ref<Object> made = story->Make(object);
    object->Add<InitWarn>()->InitObj();
    After(RealSeconds(1), [] { DebugBuild::Log("主动回收一次Resources垃圾"); });
    return made;
}

// --- Common to all stories ---

void StoryMap::Describe(Type<StoryMap>& type) { type.Needs("tavik", &StoryMap::tavik); }

void StoryMap::OnCreated() {
    Dressed::DressCaseCloths(tavik->object, caseType);
    CameraFollowMap::Instance()->SetEnabled(false);
    ControlMap::Instance()->HideScreen();
    Start(PlayAnima());
}

Routine StoryMap::Say(std::string voice) { co_await GameSeconds(Sounds().PlayVoice(voice)->Length()); }

void StoryMap::LookFrom(Ref<Camera> view, float time) { CameraMap::Instance()->MoveTo(view, time); }

void StoryMap::Pass(Ref<Object> thing, Ref<Object> to, float time) {
    thing->SetParent(to.Get());
    MoveLocalTo(thing, Vec3(0), time);
    TurnLocalTo(thing, Vec3(0), time);
    ScaleTo(thing, Vec3(1), time);
}

void StoryMap::Reward(MedalType medal) {
    DebugBuild::Log("加载叮嘱");
    ControlWarn::Show(medal);
}

MedalType StoryMap::OneBetter() const {
    return MedalType(std::min(int(DataManage::GetMedalType(caseType)) + 1, int(MedalType::Gold)));
}

// --- The stories ---

void LosthingsAnimaMap::Describe(Type<LosthingsAnimaMap>& type) {
    type.Base<StoryMap>();
    type.Needs("startCamera", &LosthingsAnimaMap::startCamera);
    type.Needs("heMa", &LosthingsAnimaMap::heMa);
    type.Needs("lostThing", &LosthingsAnimaMap::lostThing);
    type.Needs("hippoHand", &LosthingsAnimaMap::hippoHand);
    type.Needs("worn", &LosthingsAnimaMap::worn);
    type.Field("lostThingType", &LosthingsAnimaMap::lostThingType);
    type.Needs("curve", &LosthingsAnimaMap::curve);
    type.Field("effectCamera", &LosthingsAnimaMap::effectCamera);
    type.Needs("woodHouseEndCamera", &LosthingsAnimaMap::woodHouseEndCamera);
    type.Method<&LosthingsAnimaMap::PlayMonitor>("PlayMonitor");
}

Routine LosthingsAnimaMap::PlayAnima() {
    if (LostThingData::lostThingType != LostThingType::None) lostThingType = LostThingData::lostThingType;
    for (size_t i = 0; i < lostThing.size(); i++) lostThing[i]->SetActive(i == size_t(lostThingType));
    Ref<Object> things = lostThing.at(0)->Parent();
    things->SetActive(false);
    if (ControlMap::mapState != MapState::LostThingsComplete) {
        DebugBuild::LogError("错误");
        co_return;
    }
    LookFrom(startCamera.at(1));
    co_await GameSeconds(0.5);

    things->SetActive(true);
    heMa->SetInt("lost", int(lostThingType));    // he puts it on where he wears it
    tavik->SetTrigger("giveBack");
    heMa->SetTrigger("giveBack");
    SoundManager& sounds = Sounds();
    sounds.PlaySceneSound("10035塔维归还物品");
    Start(PutOn(things));
    Start(Thank());
    co_await GameSeconds(6.2);
    sounds.PlaySceneSound("01001塔维敬礼");
    tavik->CrossFadeIn("敬礼", 0.1f);
    heMa->SetTrigger("photo");
    Face(tavik->object, startCamera.at(1)->object->Position(), 0.4f);
    for (const auto& photographed : {tavik, heMa}) LookAtChild(photographed->object);
    co_await GameSeconds(0.5);
    Reward(OneBetter());
    co_await GameSeconds(1);
    things->Destroy();
}

Routine LosthingsAnimaMap::PutOn(Ref<Object> things) {
    co_await StateEntered(heMa, "拿住");
    Pass(things, hippoHand, 0.2f);
    co_await StateLeft(heMa, "拿住");
    Pass(things, worn.at(size_t(lostThingType)), 0.4f);
}

Routine LosthingsAnimaMap::Thank() {
    co_await GameSeconds(2);
    co_await Say("10006");
    heMa->CrossFade(lostThingType == LostThingType::QianBao ? "捧着" : "待机", 0.2f);
    co_await GameSeconds(0.5);
    tavik->SetTrigger("speak");
    Sounds().PlayVoice("10007");
}

Routine LosthingsAnimaMap::RunToWoodHouse() {
    if (effectCamera) effectCamera->object->SetActive(false);
    tavik->SetTrigger("speak");
    co_await Say("09001");
    tavik->SetTrigger("idle");
    co_await GameSeconds(0.5);
    tavik->SetTrigger("走路");
    Sounds().PlaySceneSound("10016塔维跑向小木屋");
    CameraMap::Instance()->MoveTo(woodHouseEndCamera.at(0), 4, nullptr, 1);
    After(RealSeconds(3.5), [] { Find<WoodHouseDoorMap>()->OpenDoor(); });
    const ZRKTPath way = ZRKTPath::Through(*curve);
    for (float share = 0; share < 1; share += clocks.frame / 5) {
        WalkAlong(*tavik->object, way, share);
        co_await NextFrame();
    }
    DebugBuild::Log("进入小木屋场景");
    ControlMap::mapState = MapState::LostThingsComplete;
    SceneLoader::Instance().LoadScene("小木屋");
}

void TrifficCompleteMap::Describe(Type<TrifficCompleteMap>& type) {
    type.Base<StoryMap>();
    type.Needs("startCamera", &TrifficCompleteMap::startCamera);
    type.Needs("songShu", &TrifficCompleteMap::songShu);
}

Routine TrifficCompleteMap::PlayAnima() {
    LookFrom(startCamera.at(0));
    const Ref<Object> both[] = {tavik->object, songShu->object};
    const Vec3 facing[] = {both[0]->LocalEuler(), both[1]->LocalEuler()};
    for (const auto& one : both) one->SetLocalEuler({0, 12, 0});    // they wave while the cars pass
    Sounds().PlaySceneSound("12018拥堵的汽车散开");
    co_await GameSeconds(3);
    LookFrom(startCamera.at(1), 1);
    for (int i = 0; i < 2; i++) TurnLocalTo(both[i], facing[i], 1);
    co_await GameSeconds(1);
    songShu->CrossFade("答谢", 0.2f);
    co_await Say("12003");
    songShu->SetTrigger("idle");
    co_await GameSeconds(0.5);
    tavik->CrossFade("说话", 0.2f);
    co_await Say("12004");
    Sounds().PlaySceneSound("01001塔维敬礼");
    tavik->CrossFade("敬礼", 0.2f);
    songShu->CrossFade("开心", 0.2f);
    for (const auto& photographed : both) Face(photographed, startCamera.at(1)->object->Position(), 0.6f);
    co_await GameSeconds(1);
    Reward(OneBetter());
}

void LosePetOver::Describe(Type<LosePetOver>& type) {
    type.Base<StoryMap>();
    type.Needs("m_gg", &LosePetOver::m_gg);
    type.Needs("m_cjl", &LosePetOver::m_cjl);
    type.Needs("m_takePhoto", &LosePetOver::m_takePhoto);
    type.Needs("leadEnd", &LosePetOver::leadEnd);
    type.Needs("rabbitHand", &LosePetOver::rabbitHand);
}

Routine LosePetOver::PlayAnima() {
    LookFrom(m_takePhoto);
    co_await GameSeconds(0.1);
    Sounds().PlaySceneSound("CJ04_09小狗叫声");
    co_await Say("08013");
    co_await GameSeconds(0.15);
    m_cjl->CrossFade("待机", 0.2f);
    m_gg->CrossFade("待机", 0.2f);
    tavik->CrossFade("说话", 0.2f);
    After(GameSeconds(0.6), [this] { Pass(leadEnd, rabbitHand, 0.15f); });
    co_await Say("08014");
    tavik->CrossFade("走路", 0.2f);
    Face(tavik->object, m_takePhoto->object->Position(), 1);
    for (const auto& photographed : {tavik, m_cjl}) LookAtChild(photographed->object);
    co_await GameSeconds(1);
    m_cjl->CrossFade("开心", 0.2f);
    m_gg->CrossFade("开心", 0.2f);
    Sounds().PlaySceneSound("CJ04_09小狗叫声");
    tavik->CrossFade("敬礼", 0.2f);
    Sounds().PlaySceneSound("01001塔维敬礼");
    co_await GameSeconds(1.2);
    Reward(MedalType::Bronze);
}

void StealCompleteStory::Describe(Type<StealCompleteStory>& type) {
    type.Base<StoryMap>();
    type.Needs("nimsaAnima", &StealCompleteStory::nimsaAnima);
    type.Needs("nowCamera", &StealCompleteStory::nowCamera);
    type.Field("clothsWeiQun", &StealCompleteStory::clothsWeiQun);
}

Routine StealCompleteStory::PlayAnima() {
    if (clothsWeiQun) Utility::AddSkinnedMeshFromModle(nimsaAnima->object, clothsWeiQun);
    LookFrom(nowCamera);
    Start(show());
    co_await GameSeconds(0.5);
    Sounds().PlaySceneSound("10035塔维归还物品", 0.25f);
    co_await Say("03019");
    co_await GameSeconds(0.5);
    tavik->CrossFade("说话", 0.2f);
    co_await Say("03020");
    tavik->CrossFade("待机", 0.2f);
    nimsaAnima->CrossFade("答谢", 0.2f);
    co_await Say("03021");
    for (const auto& photographed : {tavik, nimsaAnima}) {
        Face(photographed->object, nowCamera->object->Position(), 0.4f);
        photographed->CrossFade("欢呼", 0.2f);
    }
}

Routine StealCompleteStory::show() {
    co_await GameSeconds(7.4);
    DebugBuild::Log(std::to_string(int(CookieMemory::oldLevel)));
    Reward(MedalType(CookieMemory::oldLevel));
}

}  // namespace police
