#pragma once

#include "touch/InputBases.h"
#include "woodcabin/BaseFurniture.h"

namespace police {

enum class RibbishType { Fruit, Bottle, None };

class DragRibbishTeachWood;

// A heap of rubbish with two bins beside it: peels go into one, bottles into the other. Whatever lies below comes to light.
class RubbishWood : public BaseFurniture {
public:
    Ref<ParticleSystem> clearEffect;       // all clean
    Ref<MeshRenderer> shadow;              // the dirt, which goes with the rubbish

    void OnDragRubbish();
    void DragRubbishOver() { isOnDragRubbish = false; }
    void OnDragRubbishComplete();          // one more is in its bin
    void RestartTips() { teachTime = 0; }

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<RubbishWood>& type);

protected:
    void OnClick() override { FlyHere("3", 0.9f); }
    void OnExit() override;

private:
    void RayHitFor();                      // shows the lost thing if nothing covers it any more
    void Fade(Colour to);

    Ref<DragRibbishTeachWood> dragRibbishTeach;
    int count = 0, nowCount = 0;           // pieces in all, and in their bins
    bool isOnDragRubbish = false, isDragRubbishComplete = false;
    float teachTime = 0;                   // seconds without a drag; a hint comes at 7
};

// One piece of it.
class DragRibbshWood : public BaseDrag {
public:
    float scaleFactor = 1;                 // how much it grows in the hand, beyond a tenth
    RibbishType ribbishType{};

    void OnFirstFrame() override;
    static void Describe(Type<DragRibbshWood>& type);

protected:
    void DragBegin(Ref<Object>) override;
    void OnDraging(Vec3 point) override { object->SetPosition(point); }
    void DragOver() override;

private:
    Ref<Object> BinBelow() const;          // the right one, if it is let go over that
    Routine move(Ref<Object> target);
    Ref<RubbishWood> rubbish;
};

// A hand that carries a piece to its bin, for who doesn't know what to do.
class DragRibbishTeachWood : public Component {
public:
    Ref<Object> shouZhi;
    std::vector<Ref<DragRibbshWood>> startObjs;
    std::vector<Ref<Object>> endObj;       // the bins, by RibbishType

    void DragTeach();
    void StopDragTeach();
    void OnFirstFrame() override { StopDragTeach(); }
    static void Describe(Type<DragRibbishTeachWood>& type);
};

// The bins. The one that a piece belongs into shines while it is dragged.
class TrashCanWood : public Component {
public:
    std::vector<Ref<Object>> tipsObjs;     // by RibbishType
    static void Describe(Type<TrashCanWood>& type) { type.Needs("tipsObjs", &TrashCanWood::tipsObjs); }
};

}  // namespace police
