#pragma once

#include "memory/Prelude.h"
#include "world/Scene.h"

namespace police {

// The places of the town, in the order in which the child gets to them.
enum class TaskPlaceEnum { 森林, 超市, 果蔬园, 河马家 };

// Who asks for help: Mondo, the big bear, the hedgehog, the hippo.
enum class TaskRoleEnum { 蒙铎, 大笨熊, 刺猬, 河马 };

// Saying after, writing, matching letters, hide and seek.
enum class GameTypeEnum { 跟读, 写, 字母配对, 捉迷藏 };

struct TaskInfo {    // one step of the story
    int ID = 0, PlotPart = 0;
    GameTypeEnum GameType{};
    std::vector<std::string> LearnWord;
    static void Describe(Type<TaskInfo>& type);
};

struct TaskConfigItem {
    std::string TaskName;
    TaskRoleEnum Role{};
    TaskPlaceEnum Place{};
    int PlaceIndex = 0;    // its number there, from 1
    std::vector<TaskInfo> InfoList;
    static void Describe(Type<TaskConfigItem>& type);
};

class MainTaskConfigData : public Table {
public:
    std::vector<TaskConfigItem> TaskList;
    const TaskConfigItem* GetTaskConfig(TaskPlaceEnum place, int index) const;    // null: none
    std::vector<TaskConfigItem> GetTaskConfig(TaskPlaceEnum place) const;
    const TaskInfo* GetTaskInfo(int taskid) const;                                // null: none
    int GetTaskPlaceIndex(int taskid) const;                                      // 0: in no group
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
    std::vector<PlaceUnlockItem> GetPlace(TaskPlaceEnum place) const;
    static void Describe(Type<PlaceUnlockConfigData>& type);
};

// What the child has reached in the town, by the two tables and the saved record. What a table doesn't know is closed,
// and told once.
struct ConfigData {
    static std::shared_ptr<MainTaskConfigData> TaskConfig();
    static std::shared_ptr<PlaceUnlockConfigData> PlaceUnlockConfig();
    static bool IsMainTaskComplete(TaskPlaceEnum place);
    static bool IsMainTaskComplete(TaskPlaceEnum place, int index);
    static TaskPlaceEnum GetCurrentMainTaskPlace();
    static bool IsPlaceUnlocked(TaskPlaceEnum place, int index);
};

}  // namespace police
