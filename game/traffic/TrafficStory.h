#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "traffic/RoadEnds.h"

namespace police {

// The officer before the game and after it, in front of a veil over the streets.
class StoryControlTraffic : public Singleton<StoryControlTraffic> {
public:
    Ref<Object> zheZhao;                     // the veil
    Ref<Animator> anima;
    Ref<Object> addCamera, successCamera;    // see the officer, and the confetti
    Ref<Object> successeffect;

    void StartAnima(Thing* owner, std::function<void()> complete);    // he whistles: here we go
    void LostGame();
    void SuccessEffect();

    void OnFirstFrame() override;
    static void Describe(Type<StoryControlTraffic>& type);

private:
    void Show(bool isShown);
    void HideWhistle();
    std::vector<Ref<Object>> cloths;
};

// Shows a child how it is done: a hand slides from a car to the sign of its colour.
class TeacherTraffic : public Singleton<TeacherTraffic> {
public:
    Ref<Animator> shouZhi;                   // the hand
    Ref<Object> clickShouZhi;                // one that taps, where a scene has it

    void StartDragTeach(Vec3 startPoint, Vec3 endPoint);
    void ScalePathEnd(std::vector<Ref<PathEndTraffic>> pathEndTraffic) { Start(Scale(pathEndTraffic)); }
    void StopMove();                         // the hand is gone
    void StopDragTeach();                    // so is the whole lesson
    void StartClickTeach(Ref<Object>) {}
    void StopClickTeacher() { HideClickShouZhi(); }
    void HideClickShouZhi() { if (clickShouZhi) clickShouZhi->SetActive(false); }

    void OnFirstFrame() override { shouZhi->object->SetActive(false); }
    static void Describe(Type<TeacherTraffic>& type);

private:
    Routine Scale(std::vector<Ref<PathEndTraffic>> signs);
};

}  // namespace police
