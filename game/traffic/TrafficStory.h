#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "traffic/RoadEnds.h"

namespace police {

// Shows the officer before and after the game, in front of a layer that covers the streets.
class StoryControlTraffic : public Singleton<StoryControlTraffic> {
public:
    Ref<Object> zheZhao;                     // the layer
    Ref<Animator> anima;
    Ref<Object> addCamera, successCamera;    // for the officer; for the confetti
    Ref<Object> successeffect;

    void StartAnima(Thing* owner, std::function<void()> complete);    // he whistles before the game
    void LostGame();
    void SuccessEffect();

    void OnFirstFrame() override;
    static void Describe(Type<StoryControlTraffic>& type);

private:
    void Show(bool isShown);
    void HideWhistle();
    std::vector<Ref<Object>> cloths;
};

// The tutorial: a hand slides from a car to the sign of its colour.
class TeacherTraffic : public Singleton<TeacherTraffic> {
public:
    Ref<Animator> shouZhi;                   // the hand
    Ref<Object> clickShouZhi;                // a tapping hand, or null

    void StartDragTeach(Vec3 startPoint, Vec3 endPoint);
    void ScalePathEnd(std::vector<Ref<PathEndTraffic>> pathEndTraffic) { Start(Scale(pathEndTraffic)); }
    void StopMove();                         // hides the hand
    void StopDragTeach();                    // ends the tutorial
    void StartClickTeach(Ref<Object>) {}
    void StopClickTeacher() { HideClickShouZhi(); }
    void HideClickShouZhi() { if (clickShouZhi) clickShouZhi->SetActive(false); }

    void OnFirstFrame() override { shouZhi->object->SetActive(false); }
    static void Describe(Type<TeacherTraffic>& type);

private:
    Routine Scale(std::vector<Ref<PathEndTraffic>> signs);
};

}  // namespace police
