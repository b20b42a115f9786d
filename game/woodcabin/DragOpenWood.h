#pragma once

#include "touch/InputBases.h"
#include "woodcabin/BaseFurniture.h"
#include "woodcabin/OverlayWood.h"

namespace police {

enum class DragType { left, right, up, down };

// Lets the child drag open the door of the BaseFurniture on the same object. The door follows the finger. It shuts if released
// too early, and opens by itself once the finger has moved far enough.
class DragOpenWood : public BaseDrag {
public:
    Event<> OnComplete;                  // raised when the finger has moved far enough; the door then opens by itself
    Ref<BoxCollider> boxCollider;        // the part that can be dragged
    Ref<Animator> anima;
    DragType dragType = DragType::left;
    TipsDirection tipsDir = TipsDirection::left;
    Ref<Object> tipsPosi;                // where a hand shows the direction, as a hint
    float openPercent = 0.3f;            // how far the finger must move; fraction of the screen's width (up, down: height)

    void StartDrag() { boxCollider->SetEnabled(true); }    // call when the camera has arrived: the door can be dragged
    void Exit();                         // call when the camera leaves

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
    float percent = 0;                   // progress of the opening animation, 0 to 1
    float tipsTime = 3;                  // seconds without a drag; at 7, a hand shows how to open the door
};

// How a kind of DoorWood behaves.
struct DoorManner {
    const char *sound, *log;
    // searched: seconds from the opening of the door until the piece counts as searched.
    // found: seconds from the opening of the door until the lost thing is shown.
    float searched, found;
    const char* inside = "";             // name of the camera view into the piece; "": the camera stays
    // One of the room's five places for furniture, by its name, such as "3". The furniture at this place is hidden, because it
    // would block the view; "" hides none.
    const char* inTheWay = "";
};

// Furniture with a door to drag open: fridge, toy box, medicine box, rice cooker.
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
