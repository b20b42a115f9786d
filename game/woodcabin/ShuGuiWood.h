#pragma once

#include "woodcabin/DragOpenWood.h"

namespace police {

class OpenShuGuiWood;

// The bookcase. It has two doors, and the lost thing may lie behind either of them.
class ShuGuiWood : public BaseFurniture {
public:
    // 0: the left door, 1: the right door. InitLostThingWood must list the spots behind the doors in the same order.
    std::vector<Ref<OpenShuGuiWood>> openShuiGui;

    void OnOpenComplete(const OpenShuGuiWood& door); // call when the child has opened `door`
    void NothingHere();                              // if a door is open, a voice says that there is nothing here
    void RestartTips() { tipsTime = 0; }             // delays the next hint

    void OnFrame() override;
    static void Describe(Type<ShuGuiWood>& type);

protected:
    void OnClick() override { FlyHere("0"); }
    void OnCompleteClick() override;
    void OnExit() override;

private:
    float tipsTime = 2;                              // seconds without a drag; at 5, a hand shows how to open a door
};

// A door of the bookcase. The child drags the left door to the left to open it, the right door to the right.
class OpenShuGuiWood : public BaseDrag {
public:
    Ref<Animator> anima;
    Ref<Object> smokeEffect;                         // dust, shown when the door opens, unless the lost thing is behind it
    TipsDirection tipsDir = TipsDirection::left;     // direction in which a hand moves, as a hint
    Ref<Object> tipsPosi;                            // where the hand of the hint appears
    bool isLeft = false;
    bool isComplete = false;                         // true: the child has opened the door, at least once

    void PlayTips();                                 // a hand shows how to drag the door open
    void Poke();    // call when the child taps this door: once it has been opened, a tap shuts it or opens it again

    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<OpenShuGuiWood>& type);

protected:
    void DragBegin(Ref<Object>) override;
    void OnDraging(Vec3) override;
    void DragOver() override;

private:
    float Way() const;    // how far the finger has moved towards the door's side, in fractions of the screen's width
    float Closed() const { return isLeft ? 0 : 0.1f; }
    void Over();

    Ref<ShuGuiWood> shuGui;
    Vec2 startMousePosi{0};
    float percent = 0.1f;                            // progress of the opening animation
    bool isCompleteClick = true;                     // true: a tap shuts or opens the door; false for 1.5 s after each tap
};

}  // namespace police
