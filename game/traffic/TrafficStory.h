#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "traffic/RoadEnds.h"

namespace police {

// Shows Officer Tavik before and after the traffic game: he leaps from his podium to the middle of the screen, in front of a
// layer that covers the streets, and back.
class StoryControlTraffic : public Singleton<StoryControlTraffic> {
public:
    Ref<Object> zheZhao;                     // the layer that covers the streets
    Ref<Animator> anima;                     // the officer in the middle of the screen
    Ref<Animator> conductor;                 // the officer on his podium beside the streets
    // addCamera: the camera that draws the officer. successCamera: the camera that draws the confetti.
    Ref<Object> addCamera, successCamera;
    Ref<Object> successeffect;               // the confetti

    // Shows the officer, who blows his whistle. Calls `complete` after 4 seconds, unless `owner` has been destroyed by then.
    void StartAnima(Thing* owner, std::function<void()> complete);
    void LostGame();                         // shows the officer after a loss
    void SuccessEffect();                    // shows the officer and the confetti after a win

    void OnFirstFrame() override;
    static void Describe(Type<StoryControlTraffic>& type);

private:
    struct Place { Vec3 at; float size; };
    Place Podium() const;                    // where addCamera sees the conductor, at the officer's distance
    void Show(bool isShown);
    // Moves the officer to this place in 0.3 seconds, and darkens the streets to `shade`, after `delay` seconds.
    void Leap(Place to, float shade, float delay = 0);
    void HideWhistle();
    std::vector<Ref<Object>> cloths;
    Vec3 middle{0};                          // where the officer stands before addCamera
};

// The tutorial of the traffic game: a hand slides from a car to the sign of the same colour.
class TeacherTraffic : public Singleton<TeacherTraffic> {
public:
    Ref<Animator> shouZhi;                   // the hand
    Ref<Object> clickShouZhi;                // a hand that taps, or null

    void StartDragTeach(Vec3 startPoint, Vec3 endPoint);    // slides the hand from one point to the other, again and again
    // Makes the signs grow and shrink, one after the other.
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
