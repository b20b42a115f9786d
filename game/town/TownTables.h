#pragma once

#include "memory/Prelude.h"
#include "world/Scene.h"

namespace police {

// The places of the town, in the order of the story: forest, supermarket, orchard, the hippo's home.
enum class TaskPlaceEnum { 森林, 超市, 果蔬园, 河马家 };

// The friends who ask for help: Mondo, the big bear, the hedgehog, the hippo.
enum class TaskRoleEnum { 蒙铎, 大笨熊, 刺猬, 河马 };

// The games of the story: repeating words, writing, matching letters, hide and seek.
enum class GameTypeEnum { 跟读, 写, 字母配对, 捉迷藏 };

struct TaskInfo {    // one step of the story
    int ID = 0, PlotPart = 0;    // both have the same value, for example 1002 for the second step at the first place
    GameTypeEnum GameType{};
    std::vector<std::string> LearnWord;
    static void Describe(Type<TaskInfo>& type);
};

// A part of the story, which happens at one place in several steps.
struct TaskConfigItem {
    std::string TaskName;
    TaskRoleEnum Role{};
    TaskPlaceEnum Place{};
    int PlaceIndex = 0;    // 1 for the first part at `Place`, 2 for the second part
    std::vector<TaskInfo> InfoList;
    static void Describe(Type<TaskConfigItem>& type);
};

class MainTaskConfigData : public Table {
public:
    std::vector<TaskConfigItem> TaskList;
    const TaskConfigItem* GetTaskConfig(TaskPlaceEnum place, int index) const;    // null if not found
    std::vector<TaskConfigItem> GetTaskConfig(TaskPlaceEnum place) const;
    const TaskInfo* GetTaskInfo(int taskid) const;                                // null if not found
    int GetTaskPlaceIndex(int taskid) const;                                      // PlaceIndex of the step; 0 if not found
    static void Describe(Type<MainTaskConfigData>& type);
};

// Letters sleep on the map of the town until the child wakes them. Part `Index` of the story at `Place` can be played once all
// letters in UnlockWords are awake.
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

// Loads the story's tables, and returns how far the child has come in the story. `index` is the number of a part at its place
// (PlaceIndex). A part that is missing in the tables counts as locked and not complete, and is logged once.
struct ConfigData {
    static std::shared_ptr<MainTaskConfigData> TaskConfig();
    static std::shared_ptr<PlaceUnlockConfigData> PlaceUnlockConfig();
    static bool IsMainTaskComplete(TaskPlaceEnum place);
    static bool IsMainTaskComplete(TaskPlaceEnum place, int index);
    static TaskPlaceEnum GetCurrentMainTaskPlace();    // the last place if the story is complete
    static bool IsPlaceUnlocked(TaskPlaceEnum place, int index);
};

}  // namespace police
