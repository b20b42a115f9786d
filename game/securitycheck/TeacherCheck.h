#pragma once

#include "parts/Singleton.h"
#include "ui/Graphic.h"

namespace police {

// The tutorial of the security check: explains the lever, and then the suitcases on the scanner's screen. Meanwhile, the game
// is dark except for a bright circle around the explained thing. The tutorial explains each thing only once while the app runs.
// In later games the lever just shakes now and then, as a hint.
class TeacherCheck : public Singleton<TeacherCheck> {
public:
    Ref<Object> center;                      // centre of the bright circle on the scanner's screen
    Ref<Object> posiOfMask;                  // centre of the bright circle on the lever
    Ref<Object> shouZhi, jianTou;            // `shouZhi`: a hand on the scanner's screen; `jianTou`: an arrow at the lever
    bool isStartTeach2 = false;              // true while the tutorial explains the scanner's screen
    bool isIdle = true;                      // true: nobody holds the lever
    // isTeach1: the lever has been explained. isTeach2: the scanner's screen has been explained.
    inline static bool isTeach1 = false, isTeach2 = false;

    void Teach1();                           // explains the lever
    void Stop();                             // pauses the hints of later games; call when the child takes hold of the lever
    void Restart() { isIdle = true; }        // continues the hints; call when the child lets go of the lever
    void StopTeach1();                       // ends the explanation of the lever; call when the child has pulled the lever
    void dragComplete() { delays.Cancel(hints); }    // ends the hints; call when the lever swings by itself

    void OnFirstFrame() override;
    static void Describe(Type<TeacherCheck>& type);

private:
    void TipsRepeat();
    void IdleTeachCheck();                   // gives a hint, unless the lever is held
    void StartCheckTeach();
    void StopTeach2();
    CallId hints = 0;
};

// Hides its object when the game starts. For objects that only mark a place for the scene's author.
class SweetCheck : public Component {
public:
    void OnFirstFrame() override { object->SetActive(false); }
};
class DirControlCheck : public Component {};    // does nothing; scene files may still name it

// The overlay of the security check: ticks on the found clues, and the back button.
class UIControlCheck : public Singleton<UIControlCheck> {
public:
    std::vector<Ref<Image>> rightUI;         // the ticks
    Ref<Object> back;                        // the button that leads back to the police station

    void RightImage(Ref<Object> target);     // puts the next tick on this object
    void HideUI();                           // hides the ticks
    void LoadScene();                        // call when the back button is tapped

    void OnFirstFrame() override { HideUI(); }
    static void Describe(Type<UIControlCheck>& type);
};

}  // namespace police
