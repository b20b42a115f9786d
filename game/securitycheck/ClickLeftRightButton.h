#pragma once

#include <algorithm>

#include "parts/Singleton.h"
#include "securitycheck/Belt.h"

namespace police {

enum class MoveType { drag, click, none };          // by dragging, by a button
enum class DirState { left, right, main, none };    // which suitcase is in the middle

// The three suitcases on the scanner's screen. The child drags them, or taps the button at either side. The nearest one stops
// in the middle. Number 0 is the left one, with the largest x.
class ClickLeftRightButton : public Singleton<ClickLeftRightButton> {
public:
    std::vector<Ref<Object>> CupObjs;        // the suitcases, by number
    Ref<Object> MoveCup;                     // their parent, which slides
    Ref<Object> CenterTarget;                // the middle of the screen
    Ref<Object> leftButton, rightButton;
    Ref<DragLuggageCheck> dragLuggage;
    float dragSpeed = 1;                     // metres for each 1/339 of the screen's width
    float buttonSize = 0.35f;                // metres from a button's centre to its edge

    bool isStart = false;                    // reacts to touches
    Ref<Object> centerObj;                   // the suitcase nearest the middle
    DirState dirState = DirState::right;
    MoveType moveType = MoveType::drag;      // what moved them last

    bool IsSliding() const { return isCanMove; }    // the current or last touch was a drag, not a tap
    void StartTeacher(std::function<void()> complete);    // slides to the last suitcase and back, as a demonstration
    void hideButton();                       // hides the button that leads nowhere, shows the others
    void HideButton();                       // hides both
    void LeftButton(Ref<Object> obj) { SlideBy(-1, obj); }
    void RightButton(Ref<Object> obj) { SlideBy(1, obj); }

    using Objects = std::vector<Ref<Object>>;
    Ref<Object> CenterObj(const Objects& objects) const;    // nearest the middle of the screen
    static Ref<Object> LeftObj(const Objects& objects);
    static Ref<Object> RightObj(const Objects& objects);
    void MoveLeft(const Objects& objects) const;     // puts the rightmost one left of the others
    void MoveRight(const Objects& objects) const;    // the reverse

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ClickLeftRightButton>& type);

private:
    void SlideBy(float suitcases, Ref<Object> button);
    void OnDragAreaDown();
    void OnDrag();
    void Release();
    void Follow();                           // updates belt, owner's picture and centerObj
    void ChangeState(const std::string& name);       // name of the suitcase in the middle
    void SetButton();                        // shows the buttons, unless the tutorial follows
    bool isInArea(float x) const;
    int Middle() const { return int(std::ranges::find(CupObjs, centerObj) - CupObjs.begin()); }    // its number

    Vec2 startPosition{0};
    Vec3 originalPosi{0};
    float twoCupDis = 1;
    bool isStartDrag = false, isCanMove = false;
    CallId slide = 0;
};

}  // namespace police
