#pragma once

#include "station/UIControlWood.h"
#include "ui/Button.h"
#include "ui/Graphic.h"
#include "ui/Input.h"
#include "woodcabin/CameraWood.h"

namespace police {

// "Nothing here": a mark that comes over an empty piece, shakes, and fades.
class ClickWrongWood : public Component {
public:
    Ref<Image> tipsImageTrans;
    void ShowWrongImage(Vec3 worldPos);
    void Hide();
    void OnFirstFrame() override { Hide(); }
    static void Describe(Type<ClickWrongWood>& type);
};

// The corner button. In the room it leads to the police station, at a piece back to the room.
class OverlayWood : public UIControlWood {
public:
    Event<> OnButtonClick;
    std::vector<Ref<Object>> UIObjs;    // its two pictures: to the station, back to the room
    Ref<ClickWrongWood> clickWrong;

    void OnClick() override;
    void DisableButton();               // for good
    bool GetPoliceImageIsActive() const { return UIObjs[0]->ActiveSelf(); }
    void SetImage(int index);           // slides out and comes back with that picture

    void OnFirstFrame() override;
    static void Describe(Type<OverlayWood>& type);

private:
    void Show(int index);
    Ref<Button> button;
    Vec3 startPosi{0};
};

// The two arrows at the sides of the screen: to the left or right half of the room, and back to its middle.
class LeftRightButtonWood : public Component {
public:
    Ref<Object> leftButton, rightButton;
    bool isCanClick = false;
    float movetime = 0.6f;              // seconds from one view to the next

    void Init();                        // they come in, and the search begins
    void Hide();
    void ReturnMain(bool isNeedCallBack);    // back to the view that the child came from

    void OnFirstFrame() override;
    static void Describe(Type<LeftRightButtonWood>& type);

private:
    void Click(bool left);
    void Move(bool left);
    void ShowFor(CameraStateWood view);
};

enum class TipsDirection { up, right, left, down };    // down: the hand only points

// A hand that shows which way to drag.
class TeachControlWood : public Singleton<TeachControlWood> {
public:
    Ref<Object> tipsImage;              // fingers down
    void StartTips(TipsDirection dir, Vec3 worldPos, float moveDis = 1, int count = 7);    // metres, half rounds
    void StopTips();
    void OnFirstFrame() override { StopTips(); }
    static void Describe(Type<TeachControlWood>& type);
};

// One finger is enough here: others are not felt while this scene lasts.
class GlobalWoodOperator : public Component {
public:
    void OnFirstFrame() override { isHasChangeState = std::exchange(input.multiTouch, false); }
    void OnDestroyed() override { if (isHasChangeState) input.multiTouch = true; }

private:
    bool isHasChangeState = false;
};

}  // namespace police
