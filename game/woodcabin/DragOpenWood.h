#pragma once

#include "touch/InputBases.h"
#include "woodcabin/BaseFurniture.h"
#include "woodcabin/OverlayWood.h"

namespace police {

enum class DragType { left, right, up, down };

// A door that is dragged open, on the piece that it belongs to. It follows the finger, falls shut when it is let go too soon,
// and swings open by itself from a third of the screen on.
class DragOpenWood : public BaseDrag {
public:
    Event<> OnComplete;
    Ref<BoxCollider> boxCollider;        // what the finger takes hold of
    Ref<Animator> anima;
    DragType dragType = DragType::left;
    TipsDirection tipsDir = TipsDirection::left;
    Ref<Object> tipsPosi;                // where the hand shows how
    float openPercent = 0.3f;            // of the screen

    void StartDrag() { boxCollider->SetEnabled(true); }
    void Exit();

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DragOpenWood>& type);

protected:
    void DragBegin(Ref<Object>) override;
    void OnDraging(Vec3) override;
    void DragOver() override;

private:
    void Over();
    void Close();
    void Hint();

    Ref<BaseFurniture> baseFurniture;
    Vec2 startMousePosi{0};
    bool isComplete = false;
    float percent = 0;                   // how far it is open, as a share of its animation
    float tipsTime = 3;                  // seconds without a drag; the hand comes at 7
};

struct DoorManner {
    const char *sound, *log;
    float searched, found;               // seconds from the open door until it counts, and until the lost thing shows
    const char* inside = "";             // the view into it, where it takes one
    const char* inTheWay = "";           // the place of what stands before it
};

// A piece with such a door: fridge, toy box, medicine box, rice cooker.
class DoorWood : public BaseFurniture {
public:
    void OnFirstFrame() override;
    static void Describe(Type<DoorWood>& type) { type.Base<BaseFurniture>(); }

protected:
    explicit DoorWood(const DoorManner& manner) : manner(manner) {}
    void OnClick() override { FlyHere(manner.inTheWay); }
    void OnArrive() override { dragOpen->StartDrag(); }
    void OnArriveOpen() override;
    void OnCompleteClick() override { Swing(manner.sound); }
    void OnExit() override;

private:
    void OpenComplete();
    const DoorManner manner;
    Ref<DragOpenWood> dragOpen;
};

struct BingXiangWood : DoorWood {
    BingXiangWood();
    static void Describe(Type<BingXiangWood>& type) { type.Base<DoorWood>(); }
};
struct WanJuWood : DoorWood {
    WanJuWood();
    static void Describe(Type<WanJuWood>& type) { type.Base<DoorWood>(); }
};
struct YaoXiangWood : DoorWood {
    YaoXiangWood();
    static void Describe(Type<YaoXiangWood>& type) { type.Base<DoorWood>(); }
};
struct DianFanGuoWood : DoorWood {
    DianFanGuoWood();
    static void Describe(Type<DianFanGuoWood>& type) { type.Base<DoorWood>(); }
};

}  // namespace police
