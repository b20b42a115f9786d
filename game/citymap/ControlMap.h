#pragma once

#include "memory/CaseState.h"
#include "memory/MapState.h"
#include "parts/Singleton.h"
#include "sound/AudioSource.h"

namespace police {

class CameraMap;
class TeacherMap;

// The city map: the drive to the reporter of a case, and the story at its end. Objects on the map check mapState in every
// frame. The child can drive only while it is Idle.
class ControlMap : public Singleton<ControlMap>, public MapMemory {
public:
    Ref<CameraMap> cameraMap;
    Ref<TeacherMap> teacherMap;
    Ref<Object> mask;                          // a cloud in the sky, shown behind Nisha while she talks
    Ref<Object> screen;                        // the buttons for the drive
    CaseType testCase = CaseType::Steal;       // for scenes opened without a case
    bool isStopAllSayHiVoice = false;          // silences the characters who call out by the road
    Event<> showCaseAction;                    // the opening flight has reached the case
    Event<> KaiChangEndAction;                 // the opening is over

    CaseType casetype{};                       // overwritten at each call of caseType()
    CaseType caseType();                       // the case being played, or testCase
    void caseType(CaseType value) { casetype = value; }
    void KaiChang();                           // the opening: the camera shows the case while the officer boards his car
    void ShowCase() { showCaseAction.Raise(); }
    void KaiChangEnd();
    void ShowSkyMask(bool isShow) { mask->SetActive(isShow); }
    void HideScreen();                         // call when the case is solved

    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<ControlMap>& type);

private:
    bool isStartAnima = false;                 // the map was opened to begin a case
};

class UIControlMap : public Component {
public:
    void LoadScene();                          // back to the station
    static void Describe(Type<UIControlMap>& type);
};

enum class AnimalType { rabbit, hema };
// A character by the road who calls out to the officer when he drives past.
class OnSceneManage : public Component {
public:
    AnimalType animType = AnimalType::rabbit;
    void PlayRelevant();

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<OnSceneManage>& type);

private:
    void Leave();
    bool m_canPlay = false;
    Ref<AudioSource> m_audio;                  // the last call
    float sourceLength = 0, m_time = 0;        // playback position when it began; seconds since then
};

}  // namespace police
