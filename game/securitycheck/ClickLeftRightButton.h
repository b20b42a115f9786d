#pragma once

#include <algorithm>

#include "parts/Singleton.h"
#include "securitycheck/Belt.h"

namespace police {

enum class MoveType { drag, click, none };    // how the child has moved the suitcases: by dragging, by a button
// The suitcase in the middle of the screen: `left` is suitcase 0, `main` suitcase 1, and `right` suitcase 2.
enum class DirState { left, right, main, none };

// The three suitcases on the scanner's screen. The child taps a button to see the next suitcase, or drags the suitcases: then
// the nearest one slides to the middle. The suitcases are numbered 0, 1, 2 from left to right. The world's x grows to the left.
class ClickLeftRightButton : public Singleton<ClickLeftRightButton> {
public:
    std::vector<Ref<Object>> CupObjs;        // the suitcases, by number
    Ref<Object> MoveCup;                     // parent object of the suitcases; it slides
    Ref<Object> CenterTarget;                // the middle of the screen
    Ref<Object> leftButton, rightButton;
    Ref<DragLuggageCheck> dragLuggage;
    float dragSpeed = 1;                     // a drag across the whole screen moves the suitcases 339 * dragSpeed metres
    float buttonSize = 0.35f;                // metres from a button's centre to its edge

    bool isStart = false;                    // true: the suitcases react to touches
    Ref<Object> centerObj;                   // the suitcase nearest the middle
    DirState dirState = DirState::right;
    MoveType moveType = MoveType::drag;      // how the suitcases were moved last

    bool IsSliding() const { return isCanMove; }    // true if the last touch was a drag, not a tap
    void StartTeacher(std::function<void()> complete);    // the tutorial: slides from suitcase 2 to suitcase 0 and back
    void hideButton();                       // hides a button if there is no further suitcase in its direction
    void HideButton();                       // hides both buttons
    void LeftButton(Ref<Object> obj) { SlideBy(-1, obj); }    // call when the left button `obj` is tapped
    void RightButton(Ref<Object> obj) { SlideBy(1, obj); }    // call when the right button `obj` is tapped

    using Objects = std::vector<Ref<Object>>;
    Ref<Object> CenterObj(const Objects& objects) const;    // the object nearest the middle of the screen
    static Ref<Object> LeftObj(const Objects& objects);
    static Ref<Object> RightObj(const Objects& objects);
    void MoveLeft(const Objects& objects) const;     // puts the rightmost object left of the others
    void MoveRight(const Objects& objects) const;    // puts the leftmost object right of the others

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ClickLeftRightButton>& type);

private:
    void SlideBy(float suitcases, Ref<Object> button);
    void OnDragAreaDown();
    void OnDrag();
    void Release();
    // Updates everything that depends on the position of the suitcases: the belt, centerObj, dirState, and the face of the
    // passenger whose suitcase is in the middle.
    void Follow();
    void ChangeState(const std::string& name);       // sets dirState; `name` is the name of the suitcase in the middle
    void SetButton();                        // shows the buttons, unless the child has yet to see the tutorial
    bool isInArea(float x) const;
    // Number of the suitcase in the middle.
    int Middle() const { return int(std::ranges::find(CupObjs, centerObj) - CupObjs.begin()); }

    Vec2 startPosition{0};
    Vec3 originalPosi{0};
    float twoCupDis = 1;
    bool isStartDrag = false, isCanMove = false;
    CallId slide = 0;
};

}  // namespace police
