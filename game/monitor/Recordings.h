#pragma once

#include "monitor/RecordingOrder.h"
#include "monitor/Walkers.h"
#include "parts/ZRKTTweens.h"
#include "view/Particles.h"

namespace police::MonitorScene {

// Plays the recordings: small live scenes in front of a picture of the street. Once the dog has run all its way, the case is
// solved.
class MonitorScreenControllerV2 : public Singleton<MonitorScreenControllerV2> {
public:
    int currentAnimationIndex = 0;                           // the recording on show
    Ref<MeshRenderer> monitorScreen;                         // the street
    Ref<ZRKTTweenScale> screenTweener;
    std::vector<std::shared_ptr<Texture>> monitorTexture;    // its pictures
    Ref<Object> dogRunningPlane;                             // the ground on which they walk
    std::vector<Ref<DogController>> walkers;                 // one for each recording, as their paths
    std::vector<Ref<DogPathController>> paths;
    Ref<ParticleSystem> startScreenEffect;

    void SwitchMonitorScreen(bool state, float duration);    // the picture grows or shrinks
    void SwitchScreenAnimation(int index, bool clearSound);  // shows what lies at that place of the timeline

    void OnCreated() override;
    static void Describe(Type<MonitorScreenControllerV2>& type);

private:
    void HideAllCharacters();
    void SetMonitorScreen(int recording);
    Routine PlaySlideAgainSound(float delay);
    Routine ScreenAnimationProcedure(int recording);
    Routine WalkAround(int recording);
    Routine FindDog();

    std::vector<int> screenAnimationIndexList;
    Reminder reminder;
};

}  // namespace police::MonitorScene
