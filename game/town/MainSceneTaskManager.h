#pragma once

#include "parts/Singleton.h"
#include "town/TaskOffers.h"
#include "view/Camera.h"
#include "view/Particles.h"

namespace police::town {

// Reminds the child at the officer's home, again and again, that a friend needs help: an alarm flashes and the friend calls.
// The first time, a screen also shows the friend at the place of the task.
class MainSceneTaskManager : public Component, public TaskOffers {
public:
    Ref<Camera> MapCamera;                            // films the place of the task for the screen in the home
    Ref<Object> MapShowTip;
    std::vector<Ref<Object>> PlaceList, RoleList;     // places and friends, named as in TaskPlaceEnum and TaskRoleEnum
    std::vector<Ref<ParticleSystem>> TaskEffects;
    Ref<ParticleSystem> AlarmEffect;

    void StartTaskTip();                              // starts the reminders after a delay
    void StopTaskTip();
    void ShowTaskImmediately();                       // starts the reminders without a delay

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneTaskManager>& type);

private:
    Routine ShowTaskTip(float delayTime);
    void ShowTask(const PushTask& task);
    size_t taskTipIndex = 0;                          // index in TaskList of the task that is shown
    bool isFirstTip = true, isCloseTip = false;
};

}  // namespace police::town
