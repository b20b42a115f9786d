#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// Shows how to drive until the child does: a hand slides along the road ahead of the car. In the first visits it also
// teaches the button that shows the way.
class TeacherMap : public Singleton<TeacherMap> {
public:
    bool isDragTeach = false;                // the child drives by itself
    Ref<Animator> anima;                     // the hand on the road
    Ref<Animator> uiShouZhi;                 // the hand on the button

    void StopDragTeach();
    void StartClickTeacher();                // one of two lessons; for scene data
    void StopClick();                        // the button was tapped
    static bool isDoneClickTeachMap() { return isDoneClick(); }
    static bool isDoneClick();               // both lessons were given, in this or an earlier run
    static void SetDoneClickTeacher();

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<TeacherMap>& type);

private:
    void DragTeach();
    void Slide(std::vector<Vec3> points);    // the hand, from the first one to the second
    void ShowLesson();
    Ref<Object> shouZhi;                     // the hand on the road
    bool isDrag = false, isPlaySound = false;
    bool isClickTeach = false;               // a lesson has halted the car
    int clickIndex = 0;                      // lessons in this visit
};

}  // namespace police
