#pragma once

#include "touch/InputBases.h"
#include "ui/Graphic.h"
#include "woodcabin/BaseFurniture.h"
#include "woodcabin/Turning.h"

namespace police {

enum class GearType { four, six, eight, None };    // by their teeth

class RotaGearWood;
class CurtainTeachWood;

// The window's curtain, drawn by a small machine that lacks a gear. The child finds the gear that fits, and turns the crank.
class CurtainWood : public BaseFurniture {
public:
    inline static Ref<CurtainWood> Instance;
    Event<float> OnDragGearAction;         // how far it is open, 0 to 1
    GearType gearType{};                   // that fits; drawn for each visit
    std::vector<Ref<Object>> gearObjs;     // the sockets, by GearType; child 1 is the gear in it
    Ref<Object> UITrans;                   // the board with the gears to choose from
    Ref<Object> sunLightEffect;

    void StartDragGear();
    void OnEndDragGear() { isOnDragGear = false; }
    void DragGearComplete();               // the right one is in
    void OnDragGear(float z);              // the crank stands so
    void RotaGear();                       // shows how to turn it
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
    Vec3 oldUIPosi{0};                     // where the board rests
    float teachTime = 0;                   // seconds without a drag; a hint comes at 5
    bool isDragGearComplete = false, isOnDragGear = false, isOnLight = false;
};

// A gear on the board.
class DragGearWood : public BaseDrag {
public:
    GearType gearType{};
    Ref<Object> wrongImage;                // it doesn't fit
    bool UIMoveComplete = false;           // the board has come

    void OnReturnMain();                   // back to the board, if it is shaking in the socket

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
    Ref<Object> gear;                      // the part that turns
    Vec3 localPosition{0}, oldrota{0};
    bool isComplete = false;               // in the socket
};

// The crank. Turned far enough, it runs on by itself.
class RotaGearWood : public Component {
public:
    std::vector<Ref<Object>> colliderObjs;
    Event<> onCompleteAction;
    Ref<Animator> anima;                   // the curtain, which follows it
    Ref<Object> effect;

    void Init();                           // the gear is in: it can be turned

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
    bool isOnTips = false;                 // the hint has been given since the last touch
    float time = 0;                        // seconds without a touch; the hint comes at 6
};

// How the curtain's machine hints at what to do.
class CurtainTeachWood : public Component {
public:
    std::vector<Ref<Object>> startObjs;    // the gears: one of them shakes
    Ref<Object> rotaTips;                  // which way the crank turns

    void DragTeach();
    void StopDragTeach() { StopTweens("CurtainTeachWood", true); }
    void StartRotaTips() { rotaTips->SetActive(true); }
    void StopRotaTips() { rotaTips->SetActive(false); }
    static void Describe(Type<CurtainTeachWood>& type);
};

// Something in the room, coloured as it is whether the curtain is drawn or not.
class ShaderColorChangeWood : public Component {
public:
    Colour NoLight, NoLight2;              // of its first two materials
    bool isUseMate2 = true;
    void OnFirstFrame() override;
    static void Describe(Type<ShaderColorChangeWood>& type);
};

}  // namespace police
