#pragma once

#include "touch/InputBases.h"
#include "woodcabin/BaseFurniture.h"

namespace police {

enum class RibbishType { Fruit, Bottle, None };

class DragRibbishTeachWood;

// A heap of rubbish with two bins beside it: fruit peels go into one, bottles into the other. The hippo's lost thing may lie
// below the heap.
class RubbishWood : public BaseFurniture {
public:
    Ref<ParticleSystem> clearEffect;       // plays when all rubbish is in the bins
    Ref<MeshRenderer> shadow;              // the dirt, which fades as the rubbish goes

    void OnDragRubbish();                  // call when the child picks up a piece
    void DragRubbishOver() { isOnDragRubbish = false; }    // call when the child lets go of a piece
    void OnDragRubbishComplete();          // call when a piece is in its bin
    void RestartTips() { teachTime = 0; }  // delays the next hint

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
    int count = 0, nowCount = 0;           // count: all pieces; nowCount: pieces that are in their bins
    bool isOnDragRubbish = false, isDragRubbishComplete = false;
    float teachTime = 0;                   // seconds without a drag; at 7, a hand shows a piece and its bin
};

// A piece of rubbish.
class DragRibbshWood : public BaseDrag {
public:
    float scaleFactor = 1;                 // a dragged piece grows to 1.1 * scaleFactor times its normal size
    RibbishType ribbishType{};

    void OnFirstFrame() override;
    static void Describe(Type<DragRibbshWood>& type);

protected:
    void DragBegin(Ref<Object>) override;
    void OnDraging(Vec3 point) override { object->SetPosition(point); }
    void DragOver() override;

private:
    Ref<Object> BinBelow() const;          // returns the bin for this piece if the piece is over that bin; otherwise null
    Routine move(Ref<Object> target);
    Ref<RubbishWood> rubbish;
};

// A hint: a hand that moves from a piece of rubbish to its bin.
class DragRibbishTeachWood : public Component {
public:
    Ref<Object> shouZhi;
    std::vector<Ref<DragRibbshWood>> startObjs;    // the pieces of rubbish
    std::vector<Ref<Object>> endObj;       // the bins, by RibbishType

    void DragTeach();
    void StopDragTeach();
    void OnFirstFrame() override { StopDragTeach(); }
    static void Describe(Type<DragRibbishTeachWood>& type);
};

// The bins. While a piece is dragged, its bin shines.
class TrashCanWood : public Component {
public:
    std::vector<Ref<Object>> tipsObjs;     // the shine of each bin, by RibbishType
    static void Describe(Type<TrashCanWood>& type) { type.Needs("tipsObjs", &TrashCanWood::tipsObjs); }
};

}  // namespace police
