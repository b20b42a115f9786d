#pragma once

#include "parts/Singleton.h"
#include "town/TaskOffers.h"
#include "view/Camera.h"
#include "view/Particles.h"

namespace police::town {

// Repeatedly shows the child who needs the officer: an alarm, then the caller at the place of the task.
class MainSceneTaskManager : public Component, public TaskOffers {
public:
    Ref<Camera> MapCamera;                            // shows the place of the task
    Ref<Object> MapShowTip;
    std::vector<Ref<Object>> PlaceList, RoleList;     // names as in TaskPlaceEnum and TaskRoleEnum
    std::vector<Ref<ParticleSystem>> TaskEffects;
    Ref<ParticleSystem> AlarmEffect;

    void StartTaskTip();                              // during the tutorial, shows its next step instead
    void StopTaskTip();
    void ShowTaskImmediately();

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneTaskManager>& type);

private:
    Routine ShowTaskTip(float delayTime);
    void ShowTask(const PushTask& task);
    size_t taskTipIndex = 0;                          // index of the task shown
    bool isFirstTip = true, isCloseTip = false;
};

}  // namespace police::town
