#pragma once

#include "station/UIControlWood.h"
#include "ui/Button.h"
#include "ui/Graphic.h"
#include "ui/Input.h"
#include "woodcabin/CameraWood.h"

namespace police {

// The mark "nothing here". It appears over an empty piece of furniture, shakes and fades.
class ClickWrongWood : public Component {
public:
    Ref<Image> tipsImageTrans;
    void ShowWrongImage(Vec3 worldPos);
    void Hide();
    void OnFirstFrame() override { Hide(); }
    static void Describe(Type<ClickWrongWood>& type);
};

// The corner button. It leads from a piece of furniture back to the room, and from the room to the police station.
class OverlayWood : public UIControlWood {
public:
    Event<> OnButtonClick;
    std::vector<Ref<Object>> UIObjs;    // pictures on the button: 0 leads to the police station, 1 back to the room
    Ref<ClickWrongWood> clickWrong;

    void OnClick() override;
    void DisableButton();               // the button ignores taps until the scene ends
    bool GetPoliceImageIsActive() const { return UIObjs[0]->ActiveSelf(); }
    void SetImage(int index);           // slides the button out, and back in with the picture of this index

    void OnFirstFrame() override;
    static void Describe(Type<OverlayWood>& type);

private:
    void Show(int index);
    Ref<Button> button;
    Vec3 startPosi{0};
};

// The two arrows at the sides of the screen. They turn the camera to the left or right half of the room, and back.
class LeftRightButtonWood : public Component {
public:
    Ref<Object> leftButton, rightButton;
    bool isCanClick = false;            // true: the arrows react to taps
    float movetime = 0.6f;              // seconds from one view to the next

    void Init();                        // shows the arrows, and lets the child tap furniture
    void Hide();
    // Flies the camera back to the last view of the room. isNeedCallBack: true lets the child tap furniture again.
    void ReturnMain(bool isNeedCallBack);

    void OnFirstFrame() override;
    static void Describe(Type<LeftRightButtonWood>& type);

private:
    void Click(bool left);
    void Move(bool left);
    void ShowFor(CameraStateWood view);
};

// Direction in which the hand of TeachControlWood moves. With `down`, the hand stands still and points down.
enum class TipsDirection { up, right, left, down };

// A hand that shows which way to drag.
class TeachControlWood : public Singleton<TeachControlWood> {
public:
    Ref<Object> tipsImage;              // the hand; unrotated it points down
    // The hand moves `count` times by `moveDis` metres; there and back are two moves.
    void StartTips(TipsDirection dir, Vec3 worldPos, float moveDis = 1, int count = 7);
    void StopTips();
    void OnFirstFrame() override { StopTips(); }
    static void Describe(Type<TeachControlWood>& type);
};

// Turns multi-touch off for this scene.
class GlobalWoodOperator : public Component {
public:
    void OnFirstFrame() override { isHasChangeState = std::exchange(input.multiTouch, false); }
    void OnDestroyed() override { if (isHasChangeState) input.multiTouch = true; }
    static void Describe(Type<GlobalWoodOperator>& type) { type.FullName("Quillo.Police.GlobalWoodOperator"); }

private:
    bool isHasChangeState = false;
};

}  // namespace police
