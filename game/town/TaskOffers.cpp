#include "town/TaskOffers.h"

#include <algorithm>

#include "parts/Utility.h"
#include "town/PlayerStorageData.h"

namespace police::town {
namespace {

using enum TaskPlaceEnum;

TaskOffers::PushTask ShoppingTrip() {
    TaskRoleEnum role = Utility::RandomEnum<TaskRoleEnum>();
    if (role == TaskRoleEnum::大笨熊) role = TaskRoleEnum::刺猬;    // the bear keeps the shop
    CommonData::SuperMarketRole = role;
    return {0, false, 超市, role};
}

TaskOffers::PushTask OrchardDay() {
    CommonData::PlantGameIndex = Utility::RandomEnum<PlantGameCombition>();
    return {0, false, 果蔬园, TaskRoleEnum::刺猬};
}

}  // namespace

bool TaskOffers::IsAllMainTaskComplete() {
    return std::ranges::all_of(std::array{森林, 超市, 果蔬园, 河马家}, [](TaskPlaceEnum place) {
        return ConfigData::IsMainTaskComplete(place);
    });
}

bool TaskOffers::IsMainTaskPlace(TaskPlaceEnum place) {
    auto there = std::ranges::find(TaskList, place, &PushTask::Place);
    return there != TaskList.end() && there->IsMainTask;
}

int TaskOffers::GetMainTaskPlaceIndex() {
    auto story = std::ranges::find(TaskList, true, &PushTask::IsMainTask);
    return story == TaskList.end() ? 0 : ConfigData::TaskConfig()->GetTaskPlaceIndex(story->TaskID);
}

void TaskOffers::GetATask() {
    if (TaskList.size() > 1) return;
    const bool hasStory = std::ranges::count(TaskList, true, &PushTask::IsMainTask) > 0;
    if (hasStory || IsAllMainTaskComplete()) {
        if (!PlayerStorageData::UnlockedWords().empty()) TaskList.push_back(GetBranchTask());
        return;
    }
    TaskList.push_back(GetCurrentMainTask());
    CommonData::MainTaskID = MastTaskPlotPart(TaskList.back().TaskID);
}

TaskOffers::PushTask TaskOffers::GetCurrentMainTask() {
    const auto groups = ConfigData::TaskConfig()->GetTaskConfig(ConfigData::GetCurrentMainTaskPlace());
    const auto& done = PlayerStorageData::CompletedMainTask();
    for (const TaskConfigItem& group : groups)
        for (const TaskInfo& step : group.InfoList)
            if (std::ranges::count(done, step.ID) == 0) return {step.ID, true, groups[0].Place, groups[0].Role};
    return {};
}

TaskOffers::PushTask TaskOffers::GetBranchTask() {
    if (auto other = std::ranges::find(TaskList, false, &PushTask::IsMainTask); other != TaskList.end()) {
        if (other->Place == 果蔬园) return ShoppingTrip();
        const PushTask task = OrchardDay();
        DebugBuild::Log("plant combidition  " + Utility::GetEnumDescription(CommonData::PlantGameIndex));
        return task;
    }
    if (chance.Range(0, 100) % 2) {
        const PushTask task = OrchardDay();
        return IsMainTaskPlace(果蔬园) ? ShoppingTrip() : task;
    }
    return IsMainTaskPlace(超市) ? OrchardDay() : ShoppingTrip();
}

bool TaskOffers::IsTrouble(const PushTask& task) {
    using enum PlantGameCombition;
    const bool hasBugs = CommonData::PlantGameIndex == 灭虫和水果装箱 || CommonData::PlantGameIndex == 灭虫与水果装箱与包装和售卖;
    return task.IsMainTask || task.Place == 河马家 || (task.Place == 果蔬园 && hasBugs);
}

TaskOffers::Voice TaskOffers::VoiceOf(const PushTask& task) {
    using enum GuideSoundEnum;
    static const struct {
        bool isMain;
        TaskPlaceEnum place;
        int which;    // story: 1 for the first of its place, else 0; game: TaskRoleEnum or PlantGameCombition
        Voice voice;
    } voices[] = {
        {true, 森林, 1, {呼叫呼叫超人塔维我需要你的帮助, 呼叫呼叫仙女妮莎我需要你的帮助}},
        {true, 森林, 0, {超人塔维有字母掉进陷阱了快来看看吧, 仙女妮莎有字母掉进陷阱了快来看看吧}},
        {true, 超市, 1, {哎呀有捣蛋的字母闯进超市啦塔维, 哎呀有捣蛋的字母闯进超市啦妮莎}},
        {true, 超市, 0, {超人塔维又有字母来超市捣乱了人家该怎么办, 仙女妮莎又有字母来超市捣乱了人家该怎么办}},
        {true, 果蔬园, 1, {字母在果园里遇到了危险我救不了他们塔维, 字母在果园里遇到了危险我救不了他们妮莎}},
        {true, 果蔬园, 0, {小小超人割草机自己动起来了快帮帮我吧, 小小仙女割草机自己动起来了快帮帮我吧}},
        {true, 河马家, 1, {小小超人我家好像进了小偷快来帮帮我, 小小超人我家好像进了小偷快来帮帮我}},
        {true, 河马家, 0, {超人塔维字母打起来了快来阻止他们, 超人塔维字母打起来了快来阻止他们}},
        {false, 超市, int(TaskRoleEnum::河马), {河马塔维帮我买点东西吧, 河马妮莎帮我买点东西吧}},
        {false, 超市, int(TaskRoleEnum::刺猬), {刺猬塔维帮我买点东西吧, 刺猬妮莎帮我买点东西吧}},
        {false, 超市, int(TaskRoleEnum::蒙铎), {蒙铎塔维帮我买点东西吧, 蒙铎妮莎帮我买点东西吧}},
        {false, 果蔬园, 0, {超人塔维来帮我种果树吧, 仙女妮莎来帮我种果树吧}},
        {false, 果蔬园, 1, {超人塔维我家果树长了好多虫子呀快来帮帮我吧, 仙女妮莎我家果树长了好多虫子呀快来帮帮我吧}},
        {false, 果蔬园, 2, {超人塔维我刚摘了好多水果帮我卖一下吧, 仙女妮莎我刚摘了好多水果帮我卖一下吧}},
        {false, 果蔬园, 3, {超人塔维又到了种果树的季节了来帮帮我吧, 仙女妮莎又到了种果树的季节了来帮帮我吧}},
        {false, 果蔬园, 4, {超人塔维来果园帮我灭虫卖水果吧, 仙女妮莎来果园帮我灭虫卖水果吧}},
    };
    const int which = task.IsMainTask         ? GetMainTaskPlaceIndex() == 1
                      : task.Place == 果蔬园 ? int(CommonData::PlantGameIndex)
                                              : int(task.Role);
    for (const auto& row : voices)
        if (row.isMain == task.IsMainTask && row.place == task.Place && row.which == which) return row.voice;
    return {};
}

}  // namespace police::town
