#pragma once

#include "touch/InputBases.h"
#include "ui/Graphic.h"
#include "woodcabin/BaseFurniture.h"
#include "woodcabin/Turning.h"

namespace police {

enum class GearType { four, six, eight, None };    // number of teeth

class RotaGearWood;
class CurtainTeachWood;

// The window's curtain. The machine that opens it lacks a gear. The child finds the gear that fits, and turns the crank.
class CurtainWood : public BaseFurniture {
public:
    inline static Ref<CurtainWood> Instance;
    Event<float> OnDragGearAction;         // raised when the curtain moves; argument: how far it is open, 0 to 1
    GearType gearType{};                   // the missing gear, chosen at random
    // A socket for each GearType, of which only the one for the missing gear is visible. The second child object of a socket is
    // the gear that fits into it.
    std::vector<Ref<Object>> gearObjs;
    Ref<Object> UITrans;                   // the board with the gears from which the child chooses
    Ref<Object> sunLightEffect;

    void StartDragGear();                  // call when the child picks up a gear
    void OnEndDragGear() { isOnDragGear = false; }    // call when the gear is back on the board, or in its socket
    void DragGearComplete();               // call when the missing gear is in its socket
    void OnDragGear(float z);              // call when the crank has turned to z degrees
    void RotaGear();                       // shows how to turn the crank
    void StopRotaGear();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<CurtainWood>& type);

protected:
    void OnClick() override { FlyHere("3", 0.9f); }
    void OnArrive() override { if (!isDragGearComplete) Init(); }
    void OnExit() override;

private:
    void Init();
    void OnRotaComplete();
    void TellGears(bool canDrag);

    Ref<CurtainTeachWood> curtainTeach;
    Vec3 oldUIPosi{0};                     // the board's place while the child chooses a gear
    float teachTime = 0;                   // seconds without a drag; at 5, a gear shakes as a hint
    bool isDragGearComplete = false, isOnDragGear = false, isOnLight = false;
};

// A gear on the board.
class DragGearWood : public BaseDrag {
public:
    GearType gearType{};
    Ref<Object> wrongImage;                // the mark "doesn't fit"
    bool UIMoveComplete = false;           // true: the board has slid in, and the gear can be dragged

    // Call for each gear when the child drops a gear.
    void OnReturnMain();                   // puts the gear back on the board if it is in the socket

    void OnFirstFrame() override;
    static void Describe(Type<DragGearWood>& type);

protected:
    void ResetPositionType() override { object->SetLocalPosition(localPosition); }
    void DragBegin(Ref<Object>) override;
    void OnDraging(Vec3 point) override { object->SetPosition(point); }
    void DragOver() override;

private:
    void GoHome();
    void Fit(Ref<Object> socket);
    void Jam(Ref<Object> socket);

    Ref<CurtainWood> curtain;
    Ref<Object> gear;                      // the part of this object that turns
    Vec3 localPosition{0}, oldrota{0};
    bool isComplete = false;               // true: the gear is in the socket
};

// The crank that opens the curtain. When the child has turned it far enough, the curtain opens fully by itself.
class RotaGearWood : public Component {
public:
    std::vector<Ref<Object>> colliderObjs; // the parts of the crank that can be touched
    Event<> onCompleteAction;              // raised when the crank has been turned far enough
    Ref<Animator> anima;                   // animates the curtain, which follows the crank
    Ref<Object> effect;                    // visible once the crank can be turned

    void Init();                           // call when the missing gear is in its socket: the crank can be turned

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<RotaGearWood>& type);

private:
    void DragBegin();
    void OnDrag();
    void Hold(bool on);

    Ref<CurtainWood> curtain;
    CirclingFinger finger;
    MovingSound sound{"10025转动窗户开关"};
    Vec3 size{1};
    bool isOnDrag = false, isComplete = false, isStartDrag = false;
    bool isOnTips = false;                 // true: since the last touch, an arrow has shown how to turn the crank
    float time = 0;                        // seconds without a touch; the arrow appears at 6
};

// Hints for the curtain's machine.
class CurtainTeachWood : public Component {
public:
    std::vector<Ref<Object>> startObjs;    // the gears on the board; one of them shakes, as a hint
    Ref<Object> rotaTips;                  // an arrow that shows which way to turn the crank

    void DragTeach();
    void StopDragTeach() { StopTweens("CurtainTeachWood", true); }
    void StartRotaTips() { rotaTips->SetActive(true); }
    void StopRotaTips() { rotaTips->SetActive(false); }
    static void Describe(Type<CurtainTeachWood>& type);
};

// Colours an object in the room when the scene starts.
class ShaderColorChangeWood : public Component {
public:
    Colour NoLight, NoLight2;              // colours of the object's first two materials
    bool isUseMate2 = true;                // false: the second material stays as it is
    void OnFirstFrame() override;
    static void Describe(Type<ShaderColorChangeWood>& type);
};

}  // namespace police
