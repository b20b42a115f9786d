#pragma once

#include "foundation/Singleton.h"
#include "motion/Animator.h"

namespace police {

// Shows how to drive until the child does: a hand slides along the road ahead of the car. Whoever doesn't get on later,
// since he only taps, looks on or pushes against a barrier, is told what to do and shown the way. In the first visits it
// also teaches the button that shows the way.
class TeacherMap : public Singleton<TeacherMap> {
public:
    bool isDragTeach = false;                // the child drives by itself
    Ref<Animator> anima;                     // the hand on the road
    Ref<Animator> uiShouZhi;                 // the hand on the button

    void StopDragTeach();
    void StartClickTeacher();                // one of two lessons; for scene data
    void StopClick();                        // the button was tapped
    static bool isDoneClickTeachMap();       // both lessons were given, in this or an earlier run

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<TeacherMap>& type);

private:
    void DragTeach();
    void HelpOn();
    void ShowLesson();
    Ref<Object> shouZhi;                     // the hand on the road
    bool isDrag = false, isPlaySound = false;
    bool isAway = true;                      // something else goes on than the drive
    int clickIndex = 0;                      // lessons in this visit
    Vec3 lastPlace{0};                       // of the car, when it last got on
    float standing = 0, barred = 0;          // seconds since then, and for which it has pushed against something
};

}  // namespace police
