/*
 * Answers how far the child has got in the town by comparing two configuration tables with the
 * saved player record. The Describe functions tell the type system which fields a table row has,
 * so that the tables can be read from data files. ConfigData loads each table on first use and
 * keeps it. Its questions then find the matching rows by place and index, and check their task
 * numbers or words against the lists in PlayerStorageData. Nothing here writes to the record.
 */
#include "foundation/TownTables.h"

#include <algorithm>

#include "base/Text.h"
#include "data/Resources.h"
#include "foundation/PlayerStorageData.h"

namespace police {

// The names stand in the order of the enumerators in the header, so a place inserted in one list
// needs the same position in the other.
void Describe(EnumType<TaskPlaceEnum>& type) { type.Values({"森林", "超市", "果蔬园", "河马家"}); }
void TaskInfo::Describe(Type<TaskInfo>& type) {
    type.Field("ID", &TaskInfo::ID);
    type.Field("PlotPart", &TaskInfo::PlotPart);
    type.Field("LearnWord", &TaskInfo::LearnWord);
}
void TaskConfigItem::Describe(Type<TaskConfigItem>& type) {
    type.Field("TaskName", &TaskConfigItem::TaskName);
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

// The pointer leads into TaskList itself, so it holds only while the table lives and the list
// stays unchanged. Of two rows with the same place and index, the first wins.
const TaskConfigItem* MainTaskConfigData::GetTaskConfig(TaskPlaceEnum place, int index) const {
    for (const TaskConfigItem& item : TaskList)
        if (item.Place == place && item.PlaceIndex == index) return &item;
    return nullptr;
}

std::vector<TaskConfigItem> MainTaskConfigData::GetTaskConfig(TaskPlaceEnum place) const {
    std::vector<TaskConfigItem> found;
    std::ranges::copy_if(TaskList, std::back_inserter(found), [&](const auto& item) { return item.Place == place; });
    return found;
}

const PlaceUnlockItem* PlaceUnlockConfigData::GetPlace(TaskPlaceEnum place, int index) const {
    for (const PlaceUnlockItem& item : PlaceList)
        if (item.Place == place && item.Index == index) return &item;
    return nullptr;
}

// --- ConfigData ---

namespace {

// There is one static table for each T, not for each path: a second path with the same T would get
// the first table. A failed load isn't kept, so the next call tries again.
template <class T> std::shared_ptr<T> Loaded(const char* path) {
    static std::shared_ptr<T> table;
    if (!table) table = resources.Load<T>(path);
    return table;
}

// An item without tasks counts as complete, since all_of is true for an empty list.
bool IsComplete(const TaskConfigItem& item) {
    const std::vector<int>& done = PlayerStorageData::CompletedMainTask();
    return std::ranges::all_of(item.InfoList, [&](const TaskInfo& task) { return std::ranges::count(done, task.ID) > 0; });
}

}  // namespace

std::shared_ptr<MainTaskConfigData> ConfigData::TaskConfig() {
    return Loaded<MainTaskConfigData>("DataAsset/MainTaskConfig");
}
std::shared_ptr<PlaceUnlockConfigData> ConfigData::PlaceUnlockConfig() {
    return Loaded<PlaceUnlockConfigData>("DataAsset/PlaceUnlockConfig");
}

// A missing table gives false, but a place without rows in a loaded table gives true.
// GetCurrentMainTaskPlace therefore passes over such a place.
bool ConfigData::IsMainTaskComplete(TaskPlaceEnum place) {
    auto config = TaskConfig();
    return config && std::ranges::all_of(config->GetTaskConfig(place), IsComplete);
}

bool ConfigData::IsMainTaskComplete(TaskPlaceEnum place, int index) {
    auto config = TaskConfig();
    const TaskConfigItem* item = config ? config->GetTaskConfig(place, index) : nullptr;
    return item && IsComplete(*item);
}

// The first unfinished place in this order wins, even if a later one is already done. The last
// place is the answer once the other three are complete, so its own tasks aren't asked about.
TaskPlaceEnum ConfigData::GetCurrentMainTaskPlace() {
    for (TaskPlaceEnum place : {TaskPlaceEnum::森林, TaskPlaceEnum::超市, TaskPlaceEnum::果蔬园})
        if (!IsMainTaskComplete(place)) return place;
    return TaskPlaceEnum::河马家;
}

bool ConfigData::IsPlaceUnlocked(TaskPlaceEnum place, int index) {
    auto config = PlaceUnlockConfig();
    const PlaceUnlockItem* item = config ? config->GetPlace(place, index) : nullptr;
    const std::vector<std::string>& bought = PlayerStorageData::BoughtWords();
    // Only the table's word is lowered: "Tree" is looked up as "tree". An entry without words is
    // open, a place without an entry is closed.
    return item && std::ranges::all_of(item->UnlockWords, [&](const std::string& word) {
        return std::ranges::count(bought, Lower(word)) > 0;    // bought words are kept in lower case
    });
}

}  // namespace police
