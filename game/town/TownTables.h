#pragma once

#include "memory/Prelude.h"
#include "world/Scene.h"

namespace police {

// The places of the town, in the order of the story.
enum class TaskPlaceEnum { 森林, 超市, 果蔬园, 河马家 };

// Who asks for help: Mondo, the big bear, the hedgehog, the hippo.
enum class TaskRoleEnum { 蒙铎, 大笨熊, 刺猬, 河马 };

// Repeating words, writing, matching letters, hide and seek.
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
    int PlaceIndex = 0;    // number of the story at this place, from 1
    std::vector<TaskInfo> InfoList;
    static void Describe(Type<TaskConfigItem>& type);
};

class MainTaskConfigData : public Table {
public:
    std::vector<TaskConfigItem> TaskList;
    const TaskConfigItem* GetTaskConfig(TaskPlaceEnum place, int index) const;    // null if not found
    std::vector<TaskConfigItem> GetTaskConfig(TaskPlaceEnum place) const;
    const TaskInfo* GetTaskInfo(int taskid) const;                                // null if not found
    int GetTaskPlaceIndex(int taskid) const;                                      // 0 if not found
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
    const PlaceUnlockItem* GetPlace(TaskPlaceEnum place, int index) const;        // null if not found
    std::vector<PlaceUnlockItem> GetPlace(TaskPlaceEnum place) const;
    static void Describe(Type<PlaceUnlockConfigData>& type);
};

// Combines the two tables with the child's saved progress. A place that a table lacks counts as closed and is logged once.
struct ConfigData {
    static std::shared_ptr<MainTaskConfigData> TaskConfig();
    static std::shared_ptr<PlaceUnlockConfigData> PlaceUnlockConfig();
    static bool IsMainTaskComplete(TaskPlaceEnum place);
    static bool IsMainTaskComplete(TaskPlaceEnum place, int index);
    static TaskPlaceEnum GetCurrentMainTaskPlace();
    static bool IsPlaceUnlocked(TaskPlaceEnum place, int index);
};

}  // namespace police
