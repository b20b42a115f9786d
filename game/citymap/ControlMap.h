#pragma once

#include "memory/CaseState.h"
#include "memory/MapState.h"
#include "parts/Singleton.h"
#include "sound/AudioSource.h"

namespace police {

class CameraMap;
class TeacherMap;

// The city map. Here the child drives the officer to the reporter, the character who called the police, and sees how a case
// ends. A case begins with an opening: the camera flies to the place of the case and back, and the officer gets into his car.
// `mapState` tells the current stage. The child can drive only while it is MapState::Idle.
class ControlMap : public Singleton<ControlMap>, public MapMemory {
public:
    Ref<CameraMap> cameraMap;
    Ref<TeacherMap> teacherMap;
    Ref<Object> mask;                          // a cloud in the sky, shown when the car reaches the candy shop
    Ref<Object> screen;                        // the buttons that the child needs while driving
    CaseType testCase = CaseType::Steal;       // the case to play if none has been chosen
    bool isStopAllSayHiVoice = false;          // true: characters by the road don't call out
    Event<> showCaseAction;                    // raised when the camera's opening flight reaches the place of the case
    Event<> KaiChangEndAction;                 // raised when the opening is over

    CaseType casetype{};                       // set by caseType(value), but never read
    CaseType caseType();                       // returns the chosen case; testCase if none is chosen
    void caseType(CaseType value) { casetype = value; }
    void KaiChang();                           // starts the opening
    void ShowCase() { showCaseAction.Raise(); }
    void KaiChangEnd();
    void ShowSkyMask(bool isShow) { mask->SetActive(isShow); }
    void HideScreen();                         // hides `screen`; call when the case is solved

    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<ControlMap>& type);

private:
    bool isStartAnima = false;                 // true: the map was opened to begin a case
};

class UIControlMap : public Component {
public:
    void LoadScene();                          // leaves the map for the police station
    static void Describe(Type<UIControlMap>& type);
};

enum class AnimalType { rabbit, hema };    // hema: hippo
// A character by the road who calls out to the officer when he drives past.
class OnSceneManage : public Component {
public:
    AnimalType animType = AnimalType::rabbit;
    void PlayRelevant();                   // calls out, unless the officer's car is far away

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<OnSceneManage>& type);

private:
    void Leave();
    bool m_canPlay = false;
    Ref<AudioSource> m_audio;                  // the sound of the character's last call
    // m_time: seconds that the character has waited to call again. He calls after sourceLength + 8 seconds.
    // sourceLength: despite its name, the playback position at which the last sound started, in seconds; normally 0.
    float sourceLength = 0, m_time = 0;
};

}  // namespace police
