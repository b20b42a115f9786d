#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// The map's tutorial. It shows how to drive: a hand slides along the road ahead of the car until the child drives. Two
// lessons, given only once, explain the button that shows the way.
class TeacherMap : public Singleton<TeacherMap> {
public:
    bool isDragTeach = false;                // true: the child has driven
    Ref<Animator> anima;                     // the hand on the road
    Ref<Animator> uiShouZhi;                 // the hand on the button

    void StopDragTeach();                    // ends the lesson in driving: the child has driven
    void StartClickTeacher();                // begins the next lesson; called by triggers on the road
    void StopClick();                        // ends the lesson; call when the button is tapped
    static bool isDoneClickTeachMap() { return isDoneClick(); }
    static bool isDoneClick();               // true: both lessons were given, now or in an earlier visit
    static void SetDoneClickTeacher();       // saves that both lessons were given

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<TeacherMap>& type);

private:
    void DragTeach();
    void Slide(std::vector<Vec3> points);    // moves the hand from the first point to the second
    void ShowLesson();
    Ref<Object> shouZhi;                     // the hand on the road; the object that has `anima`
    bool isDrag = false, isPlaySound = false;
    bool isClickTeach = false;               // true while a lesson stops the car
    int clickIndex = 0;                      // number of lessons given in this visit
};

}  // namespace police
