#include "town/TownTables.h"

#include <algorithm>

#include "data/Resources.h"
#include "memory/DebugBuild.h"
#include "town/PlayerStorageData.h"

namespace police {

void TaskInfo::Describe(Type<TaskInfo>& type) {
    type.Field("ID", &TaskInfo::ID);
    type.Field("PlotPart", &TaskInfo::PlotPart);
    type.Field("GameType", &TaskInfo::GameType);
    type.Field("LearnWord", &TaskInfo::LearnWord);
}
void TaskConfigItem::Describe(Type<TaskConfigItem>& type) {
    type.Field("TaskName", &TaskConfigItem::TaskName);
    type.Field("Role", &TaskConfigItem::Role);
    type.Field("Place", &TaskConfigItem::Place);
    type.Field("PlaceIndex", &TaskConfigItem::PlaceIndex);
    type.Field("InfoList", &TaskConfigItem::InfoList);
}
void MainTaskConfigData::Describe(Type<MainTaskConfigData>& type) {
    type.Base<Table>();
    type.Field("TaskList", &MainTaskConfigData::TaskList);
}
void PlaceUnlockItem::Describe(Type<PlaceUnlockItem>& type) {
    type.Field("Place", &PlaceUnlockItem::Place);
    type.Field("Index", &PlaceUnlockItem::Index);
    type.Field("UnlockWords", &PlaceUnlockItem::UnlockWords);
}
void PlaceUnlockConfigData::Describe(Type<PlaceUnlockConfigData>& type) {
    type.Base<Table>();
    type.Field("PlaceList", &PlaceUnlockConfigData::PlaceList);
}

namespace {

template <class Item, class Which> std::vector<Item> AllOf(const std::vector<Item>& list, Which which) {
    std::vector<Item> found;
    std::ranges::copy_if(list, std::back_inserter(found), which);
    return found;
}

template <class Item, class Which> const Item* FirstOf(const std::vector<Item>& list, Which which) {
    auto found = std::ranges::find_if(list, which);
    return found == list.end() ? nullptr : &*found;
}

const TaskInfo* StepOf(const TaskConfigItem& group, int taskid) {
    return FirstOf(group.InfoList, [taskid](const TaskInfo& step) { return step.ID == taskid; });
}

}  // namespace

const TaskConfigItem* MainTaskConfigData::GetTaskConfig(TaskPlaceEnum place, int index) const {
    return FirstOf(TaskList, [=](const TaskConfigItem& item) { return item.Place == place && item.PlaceIndex == index; });
}
std::vector<TaskConfigItem> MainTaskConfigData::GetTaskConfig(TaskPlaceEnum place) const {
    return AllOf(TaskList, [place](const TaskConfigItem& item) { return item.Place == place; });
}
const TaskInfo* MainTaskConfigData::GetTaskInfo(int taskid) const {
    const TaskConfigItem* group = FirstOf(TaskList, [taskid](const auto& item) { return StepOf(item, taskid); });
    return group ? StepOf(*group, taskid) : nullptr;
}
int MainTaskConfigData::GetTaskPlaceIndex(int taskid) const {
    const TaskConfigItem* group = FirstOf(TaskList, [taskid](const auto& item) { return StepOf(item, taskid); });
    return group ? group->PlaceIndex : 0;
}

const PlaceUnlockItem* PlaceUnlockConfigData::GetPlace(TaskPlaceEnum place, int index) const {
    return FirstOf(PlaceList, [=](const PlaceUnlockItem& item) { return item.Place == place && item.Index == index; });
}
std::vector<PlaceUnlockItem> PlaceUnlockConfigData::GetPlace(TaskPlaceEnum place) const {
    return AllOf(PlaceList, [place](const PlaceUnlockItem& item) { return item.Place == place; });
}

// --- ConfigData ---

namespace {

template <class T> std::shared_ptr<T> Loaded(const char* path) {
    static std::shared_ptr<T> table;
    if (!table) table = resources.Load<T>(path);
    return table;
}

bool IsComplete(const TaskConfigItem& item) {
    const std::vector<int>& done = PlayerStorageData::CompletedMainTask();
    return std::ranges::all_of(item.InfoList, [&](const TaskInfo& task) { return std::ranges::count(done, task.ID) > 0; });
}

bool IsMissing(const char* table, TaskPlaceEnum place, int index) {
    DebugBuild::LogOnce(std::string(table) + " has no " + InfoOf<TaskPlaceEnum>().NameOf(int(place)) + " " + std::to_string(index));
    return false;
}

}  // namespace

std::shared_ptr<MainTaskConfigData> ConfigData::TaskConfig() {
    return Loaded<MainTaskConfigData>("DataAsset/MainTaskConfig");
}
std::shared_ptr<PlaceUnlockConfigData> ConfigData::PlaceUnlockConfig() {
    return Loaded<PlaceUnlockConfigData>("DataAsset/PlaceUnlockConfig");
}

bool ConfigData::IsMainTaskComplete(TaskPlaceEnum place) {
    auto config = TaskConfig();
    return config && std::ranges::all_of(config->GetTaskConfig(place), IsComplete);
}

bool ConfigData::IsMainTaskComplete(TaskPlaceEnum place, int index) {
    auto config = TaskConfig();
    const TaskConfigItem* item = config ? config->GetTaskConfig(place, index) : nullptr;
    return item ? IsComplete(*item) : IsMissing("MainTaskConfig", place, index);
}

TaskPlaceEnum ConfigData::GetCurrentMainTaskPlace() {
    for (TaskPlaceEnum place : {TaskPlaceEnum::森林, TaskPlaceEnum::超市, TaskPlaceEnum::果蔬园})
        if (!IsMainTaskComplete(place)) return place;
    return TaskPlaceEnum::河马家;
}

bool ConfigData::IsPlaceUnlocked(TaskPlaceEnum place, int index) {
    auto config = PlaceUnlockConfig();
    const PlaceUnlockItem* item = config ? config->GetPlace(place, index) : nullptr;
    if (!item) return IsMissing("PlaceUnlockConfig", place, index);
    return std::ranges::all_of(item->UnlockWords, PlayerStorageData::HasBought);
}

}  // namespace police
