#pragma once

#include "parts/Singleton.h"
#include "ui/Graphic.h"

namespace police {

// The tutorial: explains the lever, and then the suitcases on the screen. Each is explained once until the app ends. After
// that, the lever only shakes now and then.
class TeacherCheck : public Singleton<TeacherCheck> {
public:
    Ref<Object> center;                      // centre of the spotlight on the screen
    Ref<Object> posiOfMask;                  // centre of the spotlight on the lever
    Ref<Object> shouZhi, jianTou;            // a hand on the screen, an arrow at the lever
    bool isStartTeach2 = false;              // the screen is being explained
    bool isIdle = true;                      // nobody holds the lever
    inline static bool isTeach1 = false, isTeach2 = false;    // lever, screen: already explained

    void Teach1();
    void Stop();                             // call when the lever is held
    void Restart() { isIdle = true; }        // call when it is released
    void StopTeach1();                       // call when the child has pulled the lever
    void dragComplete() { delays.Cancel(hints); }

    void OnFirstFrame() override;
    static void Describe(Type<TeacherCheck>& type);

private:
    void TipsRepeat();
    void IdleTeachCheck();                   // a hint, unless the lever is held
    void StartCheckTeach();
    void StopTeach2();
    CallId hints = 0;
};

// Markers for building a scene. SweetCheck hides its object in the game.
class SweetCheck : public Component {
public:
    void OnFirstFrame() override { object->SetActive(false); }
};
class DirControlCheck : public Component {};

// The overlay: ticks on the found clues, and the back button.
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
