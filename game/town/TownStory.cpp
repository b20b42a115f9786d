#include "town/TownStory.h"

#include <algorithm>

#include "town/PlayerStorageData.h"

namespace police::town {

bool TownStory::CanPlay(const TaskOffers::PushTask& task) {
    if (!task.IsMainTask) return true;
    return ConfigData::IsPlaceUnlocked(task.Place, ConfigData::TaskConfig()->GetTaskPlaceIndex(task.TaskID));
}

std::vector<std::string> TownStory::AsleepFor(const TaskOffers::PushTask& task) {
    const int part = ConfigData::TaskConfig()->GetTaskPlaceIndex(task.TaskID);
    const PlaceUnlockItem* needed = ConfigData::PlaceUnlockConfig()->GetPlace(task.Place, part);
    std::vector<std::string> letters = needed ? needed->UnlockWords : std::vector<std::string>();
    std::erase_if(letters, PlayerStorageData::HasBought);
    return letters;
}

TaskOffers::PushTask TownStory::TaskOf(TaskRoleEnum role) {
    std::vector<TaskOffers::PushTask> his = TaskOffers::TaskList;
    std::erase_if(his, [role](const auto& task) { return task.Role != role; });
    auto playable = std::ranges::find_if(his, CanPlay);
    return playable != his.end() ? *playable : his.at(0);
}

void TownStory::EnterTaskMap() {
    if (!PlayerStorageData::HasGuideFirstTaskBefore) PlayerStorageData::HasFirstEnterTaskMap = true;
    else if (!PlayerStorageData::HasGuideSecondTaskBefore) PlayerStorageData::HasSecondEnterTaskMap = true;
}

ProjectSceneEnum TownStory::GoTo(const TaskOffers::PushTask& task) {
    if (!CanPlay(task)) {
        CommonData::ChangeToMainSceneShowMap = true;
        return ProjectSceneEnum::主场景;
    }
    switch (task.Place) {
        case TaskPlaceEnum::森林: return ProjectSceneEnum::剧情森林跑酷;
        case TaskPlaceEnum::超市: return task.IsMainTask ? ProjectSceneEnum::剧情超市 : ProjectSceneEnum::超市;
        case TaskPlaceEnum::果蔬园: return task.IsMainTask ? ProjectSceneEnum::剧情果蔬园 : ProjectSceneEnum::果蔬园;
        case TaskPlaceEnum::河马家: return ProjectSceneEnum::剧情河马家;
    }
    return ProjectSceneEnum::主场景;
}

int TownStory::StepAt(TaskPlaceEnum place) {
    const TaskOffers::PushTask task = TaskOffers::GetCurrentMainTask();
    return task.IsMainTask && task.Place == place && CanPlay(task) ? task.TaskID : 0;
}

std::vector<std::string> TownStory::LettersOf(int step) {
    const TaskInfo* info = ConfigData::TaskConfig()->GetTaskInfo(step);
    return info ? info->LearnWord : std::vector<std::string>();
}

void TownStory::Complete(TaskPlaceEnum place) {
    const int step = StepAt(place);
    if (step == 0) return;
    PlayerStorageData::CompleteMainTask(step);
    if (!PlayerStorageData::HasGuideFirstTaskBefore) PlayerStorageData::HasGuideFirstTaskBefore = true;
    else PlayerStorageData::HasGuideSecondTaskBefore = true;
}

}  // namespace police::town
