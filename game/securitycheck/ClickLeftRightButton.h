#pragma once

#include <algorithm>

#include "parts/Singleton.h"
#include "securitycheck/Belt.h"

namespace police {

enum class MoveType { drag, click, none };          // by a finger, by a button
enum class DirState { left, right, main, none };    // what is in the middle: the left-most, the right-most, the one between

// The three suitcases on the scanner's screen. A finger slides them, or a button at either side; the nearest one comes to
// rest in the middle. Number 0 is the left-most, which has the largest x.
class ClickLeftRightButton : public Singleton<ClickLeftRightButton> {
public:
    std::vector<Ref<Object>> CupObjs;        // the suitcases, by number
    Ref<Object> MoveCup;                     // what carries them
    Ref<Object> CenterTarget;                // the middle of the screen
    Ref<Object> leftButton, rightButton;
    Ref<DragLuggageCheck> dragLuggage;
    float dragSpeed = 1;                     // metres for what a finger slides on a screen of 339 pixels
    float buttonSize = 0.35f;                // of a button: its middle from its edge

    bool isStart = false;                    // answers to fingers
    Ref<Object> centerObj;                   // the suitcase nearest the middle
    DirState dirState = DirState::right;
    MoveType moveType = MoveType::drag;      // what moved them last

    bool IsSliding() const { return isCanMove; }    // the finger now on the screen slides, or has just slid
    void StartTeacher(std::function<void()> complete);    // shows how: slides all along and back
    void hideButton();                       // one that leads nowhere from here; and shows the others
    void HideButton();                       // both
    void LeftButton(Ref<Object> obj) { SlideBy(-1, obj); }
    void RightButton(Ref<Object> obj) { SlideBy(1, obj); }

    using Objects = std::vector<Ref<Object>>;
    Ref<Object> CenterObj(const Objects& objects) const;    // nearest the middle of the screen
    static Ref<Object> LeftObj(const Objects& objects);
    static Ref<Object> RightObj(const Objects& objects);
    void MoveLeft(const Objects& objects) const;     // the right-most one goes on beyond the left-most
    void MoveRight(const Objects& objects) const;    // and back

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ClickLeftRightButton>& type);

private:
    void SlideBy(float suitcases, Ref<Object> button);
    void OnDragAreaDown();
    void OnDrag();
    void Release();
    void Follow();                           // belt, owner and middle follow the suitcases
    void ChangeState(const std::string& name);       // the suitcase of that name is in the middle
    void SetButton();                        // at once for who knows how
    bool isInArea(float x) const;
    int Middle() const { return int(std::ranges::find(CupObjs, centerObj) - CupObjs.begin()); }    // its number

    Vec2 startPosition{0};
    Vec3 originalPosi{0};
    float twoCupDis = 1;
    bool isStartDrag = false, isCanMove = false;
    CallId slide = 0;
};

}  // namespace police
