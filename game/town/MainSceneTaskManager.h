#pragma once

#include "parts/Singleton.h"
#include "town/TaskOffers.h"
#include "view/Camera.h"
#include "view/Particles.h"

namespace police::town {

// Tells the child again and again who needs the officer: an alarm, then whoever asks, seen at the place where it is.
class MainSceneTaskManager : public Component, public TaskOffers {
public:
    Ref<Camera> MapCamera;                            // looks at the place
    Ref<Object> MapShowTip;
    std::vector<Ref<Object>> PlaceList, RoleList;     // named as their enumerations have them
    std::vector<Ref<ParticleSystem>> TaskEffects;
    Ref<ParticleSystem> AlarmEffect;

    void StartTaskTip();                              // or, for a child who is still being shown around, what comes first
    void StopTaskTip();
    void ShowTaskImmediately();

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneTaskManager>& type);

private:
    Routine ShowTaskTip(float delayTime);
    void ShowTask(const PushTask& task);
    size_t taskTipIndex = 0;                          // of the task that is told
    bool isFirstTip = true, isCloseTip = false;
};

}  // namespace police::town
