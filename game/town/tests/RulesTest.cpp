#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "base/Threads.h"
#include "data/Preferences.h"
#include "parts/Utility.h"
#include "town/EnergyManager.h"
#include "town/PlayerAttributeValuesManager.h"
#include "town/TimeSteps.h"
#include "town/TownStory.h"
#include "world/Start.h"

using namespace police;
using namespace police::town;
using Record = PlayerStorageData;
using testing::ElementsAre;
using testing::IsEmpty;
using enum TaskPlaceEnum;
using enum TaskRoleEnum;

namespace {

constexpr int64_t Noon = 1'700'000'000'000;

class TownRules : public testing::Test {
protected:
    TownRules() {
        static bool started = (StartWorld(), types.Add<MainTaskConfigData>(), types.Add<PlaceUnlockConfigData>(), true);
        (void)started;
        engineLog.printing = false;
        preferences.DeleteAll();
        EnglishDataTool::Load();
        clocks.milliseconds = Noon;
        TaskOffers::TaskList.clear();
        CommonData::ChangeToMainSceneShowMap = false;

        std::filesystem::create_directories(folder / "resources/DataAsset");
        std::ofstream(folder / "resources/DataAsset/MainTaskConfig.table.json") << R"({"type": "MainTaskConfigData", "TaskList": [
            {"Role": "蒙铎", "Place": "森林", "PlaceIndex": 1, "InfoList": [{"ID": 1001, "LearnWord": ["a", "b"]}]},
            {"Role": "河马", "Place": "森林", "PlaceIndex": 2, "InfoList": [{"ID": 1002}, {"ID": 1003}]},
            {"Role": "大笨熊", "Place": "超市", "PlaceIndex": 1, "InfoList": [{"ID": 2001}, {"ID": 1003}]}]})";
        std::ofstream(folder / "resources/DataAsset/PlaceUnlockConfig.table.json") << R"({"type": "PlaceUnlockConfigData",
            "PlaceList": [{"Place": "森林", "Index": 1, "UnlockWords": ["a", "b"]}, {"Place": "森林", "Index": 2, "UnlockWords": ["c"]},
                          {"Place": "超市", "Index": 1, "UnlockWords": []}]})";
        resources.folder = folder;
    }
    ~TownRules() override {
        world.Close();
        FinishWorkers();
        std::filesystem::remove_all(folder);
    }

    static Date Ago(int64_t seconds) { return Date::FromUnixMilliseconds(Noon - seconds * 1000); }
    static int64_t SecondsAgo(const Saved<Date>& since) { return Noon / 1000 - Date(since).Unix(); }
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("town-test-" + std::to_string(getpid()));
};

TEST_F(TownRules, NeedsFallWithTimeAndKeepTheRemainder) {
    struct Case {
        int64_t away;                       // seconds since each of the three was counted
        std::array<int, 3> left;            // of 100
        std::array<int64_t, 3> rest;
    };
    for (const Case& test : {Case{0, {100, 100, 100}, {0, 0, 0}}, Case{150, {80, 90, 100}, {30, 30, 150}},
                             Case{450, {30, 70, 80}, {30, 90, 90}}, Case{3600, {0, 0, 0}, {0, 0, 0}},
                             Case{-86400, {100, 100, 100}, {0, 0, 0}}, Case{63'000'000'000, {0, 0, 0}, {0, 0, 0}}}) {
        for (auto need : {&Record::PlayerHungerValue, &Record::PlayerHealthValue, &Record::PlayerMoodValue}) *need = 100;
        const std::array since{&Record::LastLostHungerTime, &Record::LastLostHealthTime, &Record::LastLostMoodTime};
        for (auto time : since) *time = Ago(test.away);
        PlayerAttributeValuesManager::Instance()->StartRunning();
        EXPECT_THAT((std::array<int, 3>{Record::PlayerHungerValue, Record::PlayerHealthValue, Record::PlayerMoodValue}), test.left) << test.away;
        for (size_t i = 0; i < 3; i++) EXPECT_EQ(SecondsAgo(*since[i]), test.rest[i]) << test.away;
    }
}

TEST_F(TownRules, EnergyBallsReturnUpToSix) {
    struct Case {
        int held;
        int64_t away;
        int now;
        int64_t rest;
    };
    for (const Case& test : {Case{3, 1540, 5, 340}, Case{5, 599, 5, 599}, Case{2, 3 * 86400 + 61, 6, 61}, Case{4, -50'000, 4, 0}}) {
        Record::EnergyBoll = test.held;
        Record::LastGetEnergyTime = Ago(test.away);
        EnergyManager::Instance()->OnFirstFrame();
        EXPECT_EQ(Record::EnergyBoll, test.now);
        EXPECT_EQ(SecondsAgo(Record::LastGetEnergyTime), test.rest);
    }
    EnglishDataTool::SetInt("EnergyBoll", -3);    // invalid saved value
    EXPECT_EQ(Record::EnergyBoll, 0);
}

TEST_F(TownRules, OffersTheStoryThenGames) {
    TaskOffers::GetATask();
    TaskOffers::GetATask();
    ASSERT_EQ(TaskOffers::TaskList.size(), 1u);    // no game before the first story is told
    EXPECT_EQ(TaskOffers::GetMainTaskPlaceIndex(), 1);
    EXPECT_EQ(TaskOffers::VoiceOf(TaskOffers::TaskList[0]).nisha, GuideSoundEnum::呼叫呼叫仙女妮莎我需要你的帮助);

    Record::CompleteMainTask(1001);
    for (int i = 0; i < 50; i++) {
        TaskOffers::TaskList.clear();
        for (int n = 0; n < 3; n++) TaskOffers::GetATask();
        ASSERT_EQ(TaskOffers::TaskList.size(), 2u);
        const auto& [story, game] = std::pair(TaskOffers::TaskList[0], TaskOffers::TaskList[1]);
        EXPECT_TRUE(story.TaskID == 1002 && story.IsMainTask && story.Role == 蒙铎);    // of the place's first story
        EXPECT_EQ(CommonData::MainTaskID, MastTaskPlotPart::主线一剧情二);
        EXPECT_TRUE(!game.IsMainTask && game.Role != 大笨熊 && (game.Place == 超市 || game.Place == 果蔬园));
        EXPECT_NE(TaskOffers::VoiceOf(game).tavik, GuideSoundEnum::Null);
    }

    for (int task : {1002, 1003, 2001}) Record::CompleteMainTask(task);
    TaskOffers::TaskList.clear();
    for (int n = 0; n < 2; n++) TaskOffers::GetATask();
    EXPECT_NE(TaskOffers::TaskList.at(0).Place, TaskOffers::TaskList.at(1).Place);
    EXPECT_EQ(TaskOffers::GetMainTaskPlaceIndex(), 0);
}

TEST_F(TownRules, TablesFindEntriesByPlaceAndByStep) {
    auto tasks = ConfigData::TaskConfig();
    EXPECT_EQ(tasks->GetTaskPlaceIndex(1003), 2);    // it stands in two groups
    EXPECT_EQ(tasks->GetTaskPlaceIndex(7), 0);
    EXPECT_THAT(tasks->GetTaskInfo(1001)->LearnWord, ElementsAre("a", "b"));
    EXPECT_EQ(tasks->GetTaskConfig(河马家, 1), nullptr);
    EXPECT_THAT(tasks->GetTaskConfig(河马家), IsEmpty());
    EXPECT_EQ(ConfigData::PlaceUnlockConfig()->GetPlace(森林).size(), 2u);
}

TEST_F(TownRules, PlacesOpenWithTheirTasksAndWords) {
    for (int task : {1002, 1003}) {
        EXPECT_FALSE(ConfigData::IsMainTaskComplete(森林, 2));
        EXPECT_THAT(Record::UnlockedWords(), IsEmpty());
        Record::CompleteMainTask(task);
    }
    EXPECT_TRUE(ConfigData::IsMainTaskComplete(森林, 2));
    EXPECT_THAT(Record::UnlockedWords(), ElementsAre("c"));
    EXPECT_EQ(ConfigData::GetCurrentMainTaskPlace(), 森林);
    Record::CompleteMainTask(1001);
    EXPECT_EQ(ConfigData::GetCurrentMainTaskPlace(), 超市);
    Record::CompleteMainTask(2001);
    EXPECT_EQ(ConfigData::GetCurrentMainTaskPlace(), 河马家);

    preferences.DeleteAll();
    EnglishDataTool::Load();
    Record::BuyNewWord("A");
    EXPECT_FALSE(ConfigData::IsPlaceUnlocked(森林, 1));
    Record::BuyNewWord("B");
    EXPECT_TRUE(ConfigData::IsPlaceUnlocked(森林, 1));
    EXPECT_FALSE(ConfigData::IsPlaceUnlocked(河马家, 9));
}

// From the first call until the child may go anywhere.
TEST_F(TownRules, StoryStepsNeedTheirLettersAwake) {
    auto call = [] { return TaskOffers::GetCurrentMainTask(); };
    TownStory::EnterTaskMap();
    EXPECT_TRUE(Record::HasFirstEnterTaskMap && !Record::HasSecondEnterTaskMap);
    EXPECT_EQ(TownStory::GoTo(call()), ProjectSceneEnum::主场景);
    for (TaskRoleEnum shopper : {河马, 蒙铎}) {    // the latter asks for both
        TaskOffers::TaskList = {call(), {0, false, 超市, shopper}};
        EXPECT_EQ(TownStory::TaskOf(蒙铎).IsMainTask, shopper != 蒙铎);
    }
    EXPECT_TRUE(CommonData::ChangeToMainSceneShowMap);
    TownStory::Complete(森林);
    EXPECT_THAT(Record::CompletedMainTask(), IsEmpty());

    for (const char* letter : {"a", "B"}) Record::BuyNewWord(letter);
    EXPECT_EQ(TownStory::GoTo(call()), ProjectSceneEnum::剧情森林跑酷);
    EXPECT_THAT(TownStory::LettersOf(TownStory::StepAt(超市)), IsEmpty());
    EXPECT_THAT(TownStory::LettersOf(TownStory::StepAt(森林)), ElementsAre("a", "b"));
    TownStory::Complete(森林);
    EXPECT_THAT(Record::CompletedMainTask(), ElementsAre(1001));
    EXPECT_TRUE(Record::HasGuideFirstTaskBefore && !Record::HasGuideSecondTaskBefore);

    TownStory::EnterTaskMap();
    EXPECT_TRUE(Record::HasSecondEnterTaskMap);
    TownStory::Complete(森林);
    EXPECT_FALSE(Record::HasGuideSecondTaskBefore);
    Record::BuyNewWord("c");
    TownStory::Complete(森林);
    EXPECT_TRUE(Record::HasGuideSecondTaskBefore);
}

TEST_F(TownRules, VoicesAreDescribedByTheirClips) {
    EXPECT_EQ(int(GuideSoundEnum::Z妮莎), 52);
    EXPECT_EQ(int(GuideSoundEnum::_08006_M), 210);
    EXPECT_EQ(Utility::GetEnumDescription(GuideSoundEnum::A塔维), "01102_QA");
    EXPECT_EQ(Utility::GetEnumDescription(GuideSoundEnum::快来唤醒EFG吧), "00042");
    EXPECT_EQ(Utility::GetEnumDescription(GuideSoundEnum::Null), "Null");
    EXPECT_EQ(Utility::GetEnumDescription(GuideSoundEnum(999)), "999");
}

}  // namespace
