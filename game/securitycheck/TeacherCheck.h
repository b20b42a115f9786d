#pragma once

#include "parts/Singleton.h"
#include "ui/Graphic.h"

namespace police {

// Shows the lever and the suitcases on the screen, each once a run. Later on the lever only gives a hint now and then.
class TeacherCheck : public Singleton<TeacherCheck> {
public:
    Ref<Object> center;                      // of the light on the screen
    Ref<Object> posiOfMask;                  // of the light on the lever
    Ref<Object> shouZhi, jianTou;            // a hand on the screen, an arrow at the lever
    bool isStartTeach2 = false;              // the screen is being shown
    bool isIdle = true;                      // nobody holds the lever
    inline static bool isTeach1 = false, isTeach2 = false;    // lever and screen have been shown

    void Teach1();
    void Stop();                             // a finger has taken the lever
    void Restart() { isIdle = true; }        // and has let go
    void StopTeach1();                       // it knows how
    void dragComplete() { delays.Cancel(hints); }

    void OnFirstFrame() override;
    static void Describe(Type<TeacherCheck>& type);

private:
    void TipsRepeat();
    void IdleTeachCheck();                   // not while the lever is held
    void StartCheckTeach();
    void StopTeach2();
    CallId hints = 0;
};

// Marks that help to build a scene; the first is hidden in the game.
class SweetCheck : public Component {
public:
    void OnFirstFrame() override { object->SetActive(false); }
};
class DirControlCheck : public Component {};

// What lies over the picture: ticks on the clues that are found, and the way back.
class UIControlCheck : public Singleton<UIControlCheck> {
public:
    std::vector<Ref<Image>> rightUI;         // the ticks
    Ref<Object> back;                        // the button

    void RightImage(Ref<Object> target);
    void HideUI();
    void LoadScene();

    void OnFirstFrame() override { HideUI(); }
    static void Describe(Type<UIControlCheck>& type);
};

}  // namespace police
