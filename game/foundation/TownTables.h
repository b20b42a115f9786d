#pragma once

#include "foundation/Prelude.h"
#include "world/Scene.h"

namespace police {

// The places of the town, in the order in which the child gets to them.
enum class TaskPlaceEnum { 森林, 超市, 果蔬园, 河马家 };
void Describe(EnumType<TaskPlaceEnum>& type);

struct TaskInfo {
    int ID = 0, PlotPart = 0;
    std::vector<std::string> LearnWord;
    static void Describe(Type<TaskInfo>& type);
};

struct TaskConfigItem {
    std::string TaskName;
    TaskPlaceEnum Place{};
    int PlaceIndex = 0;
    std::vector<TaskInfo> InfoList;
    static void Describe(Type<TaskConfigItem>& type);
};

class MainTaskConfigData : public Table {
public:
    std::vector<TaskConfigItem> TaskList;
    const TaskConfigItem* GetTaskConfig(TaskPlaceEnum place, int index) const;    // null: none
    std::vector<TaskConfigItem> GetTaskConfig(TaskPlaceEnum place) const;
    static void Describe(Type<MainTaskConfigData>& type);
};

struct PlaceUnlockItem {
    TaskPlaceEnum Place{};
    int Index = 0;
    std::vector<std::string> UnlockWords;
    static void Describe(Type<PlaceUnlockItem>& type);
};

class PlaceUnlockConfigData : public Table {
public:
    std::vector<PlaceUnlockItem> PlaceList;
    const PlaceUnlockItem* GetPlace(TaskPlaceEnum place, int index) const;        // null: none
    static void Describe(Type<PlaceUnlockConfigData>& type);
};

// What the child has reached in the town, by the two tables and the saved record. What a table doesn't know is closed.
struct ConfigData {
    static std::shared_ptr<MainTaskConfigData> TaskConfig();
    static std::shared_ptr<PlaceUnlockConfigData> PlaceUnlockConfig();
    static bool IsMainTaskComplete(TaskPlaceEnum place);
    static bool IsMainTaskComplete(TaskPlaceEnum place, int index);
    static TaskPlaceEnum GetCurrentMainTaskPlace();
    static bool IsPlaceUnlocked(TaskPlaceEnum place, int index);
};

}  // namespace police
