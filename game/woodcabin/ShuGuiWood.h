#pragma once

#include "woodcabin/DragOpenWood.h"

namespace police {

class OpenShuGuiWood;

// The bookcase. It has two doors, and the lost thing may lie behind either of them.
class ShuGuiWood : public BaseFurniture {
public:
    std::vector<Ref<OpenShuGuiWood>> openShuiGui;    // left, right: the order of the spots behind them

    void OnOpenComplete(const OpenShuGuiWood& door);
    void NothingHere();                              // said while the other door stands open
    void RestartTips() { tipsTime = 0; }

    void OnFrame() override;
    static void Describe(Type<ShuGuiWood>& type);

protected:
    void OnClick() override { FlyHere("0"); }
    void OnCompleteClick() override;
    void OnExit() override;

private:
    float tipsTime = 2;                              // seconds without a drag; a hint comes at 5
};

// One of its doors, dragged to its own side.
class OpenShuGuiWood : public BaseDrag {
public:
    Ref<Animator> anima;
    Ref<Object> smokeEffect;                         // dust, all that was behind it
    TipsDirection tipsDir = TipsDirection::left;     // how the hand shows it, and where
    Ref<Object> tipsPosi;
    bool isLeft = false;
    bool isComplete = false;                         // open

    void PlayTips();
    void Poke();                                     // an open one shuts, or opens once more

    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<OpenShuGuiWood>& type);

protected:
    void DragBegin(Ref<Object>) override;
    void OnDraging(Vec3) override;
    void DragOver() override;

private:
    float Way() const;                               // of the finger towards the door's side, in shares of the screen
    float Closed() const { return isLeft ? 0 : 0.1f; }
    void Over();

    Ref<ShuGuiWood> shuGui;
    Vec2 startMousePosi{0};
    float percent = 0.1f;                            // of its animation
    bool isCompleteClick = true;                     // may be poked
};

}  // namespace police
