#pragma once

#include "monitor/Monitor.h"
#include "monitor/RecordingOrder.h"
#include "monitor/Walkers.h"
#include "parts/ZRKTTweens.h"
#include "view/Particles.h"

namespace police::MonitorScene {

// Plays the recordings: small live scenes in front of a picture of the street. One of them shows the lost dog. The case is
// solved when the dog has reached the end of its path.
class MonitorScreenControllerV2 : public Singleton<MonitorScreenControllerV2> {
public:
    int currentAnimationIndex = 0;                           // the recording on the screen; an index into `walkers` and `paths`
    Ref<MeshRenderer> monitorScreen;                         // shows the picture of the street
    Ref<ZRKTTweenScale> screenTweener;
    std::vector<std::shared_ptr<Texture>> monitorTexture;    // the pictures of the street
    Ref<Object> dogRunningPlane;                             // the ground on which the characters walk
    std::vector<Ref<DogController>> walkers;                 // the character in each recording
    std::vector<Ref<DogPathController>> paths;               // the character's path in each recording
    Ref<ParticleSystem> startScreenEffect;
    std::vector<Ref<Animator>> watchers;                     // those who look for the dog; they cheer as soon as they see it

    void SwitchMonitorScreen(bool state, float duration);    // shows or hides the picture within this number of seconds
    void SetMonitorScreen(const std::shared_ptr<Texture>& texture) { SetPicture(*monitorScreen, texture); }
    void SetMonitorScreen0() { SetToScreen(0); }
    void SetMonitorScreen1() { SetToScreen(1); }
    void SetMonitorScreen2() { SetToScreen(2); }
    void SetMonitorScreen3() { SetToScreen(3); }
    // Shows the recording at place `index` of the timeline, 0 to 4. If clearSound is true, stops all voices and sounds first.
    void SwitchScreenAnimation(int index, bool clearSound);

    void OnCreated() override;
    static void Describe(Type<MonitorScreenControllerV2>& type);

private:
    void RandomizeProcedure();
    void HideAllCharacters();
    void ResetAllPaths();
    void SetToScreen(int picture);
    void SetDogRunningPlaneScale(float scale) { dogRunningPlane->SetLocalScale(Vec3(scale)); }
    Routine PlaySlideAgainSound(float delay);
    Routine ScreenAnimationProcedure(int recording);
    Routine WalkAround(int recording);
    Routine FindDog();

    std::vector<int> screenAnimationIndexList;
    Reminder reminder;
};

}  // namespace police::MonitorScene
