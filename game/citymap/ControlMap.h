#pragma once

#include "memory/CaseState.h"
#include "memory/MapState.h"
#include "parts/Singleton.h"
#include "sound/AudioSource.h"

namespace police {

class CameraMap;
class TeacherMap;

// The city map: brings the officer to whoever has called, and shows how a case ended. All that lives on the map asks its
// state in every frame; the child drives only while it is Idle.
class ControlMap : public Singleton<ControlMap>, public MapMemory {
public:
    Ref<CameraMap> cameraMap;
    Ref<TeacherMap> teacherMap;
    Ref<Object> mask;                          // in the sky behind who talks
    Ref<Object> screen;                        // buttons and the like, for who drives
    CaseType testCase = CaseType::Steal;       // where no case is being played
    bool isStopAllSayHiVoice = false;          // nobody by the road calls out: something else is on
    Event<> showCaseAction;                    // the opening flight has come to the case
    Event<> KaiChangEndAction;                 // the opening is over

    CaseType casetype{};                       // as it was last told
    CaseType caseType();
    void caseType(CaseType value) { casetype = value; }
    void KaiChang();                           // the opening: the camera shows the case while the officer boards his car
    void ShowCase() { showCaseAction.Raise(); }
    void KaiChangEnd();
    void ShowSkyMask(bool isShow) { mask->SetActive(isShow); }
    void HideScreen();                         // the case is won

    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<ControlMap>& type);

private:
    bool isStartAnima = false;                 // came in to begin a case
};

class UIControlMap : public Component {
public:
    void LoadScene();                          // back to the station
    static void Describe(Type<UIControlMap>& type);
};

// Somebody who calls out when the officer drives by and he is in view.
enum class AnimalType { rabbit, hema };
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
    Ref<AudioSource> m_audio;                  // of the last call
    float sourceLength = 0, m_time = 0;        // where that had got to when it began; seconds since
};

}  // namespace police
