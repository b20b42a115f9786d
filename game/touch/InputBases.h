#pragma once

#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police {

// Raises an event for each kind of touch on its object, so that other components can react to it.
class EventTriggerListener : public Component, public PointerListener {
public:
    using VoidDelegate = Event<Ref<Object>>;    // the argument is the touched object
    VoidDelegate onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect;
    VoidDelegate onDrag, onDragEnd;             // never raised; use BaseDrag for drags

    static EventTriggerListener& Get(Ref<Object> go);    // returns the listener of `go`; adds it if missing

    void OnPointerClick(const PointerEvent&) override { onClick.Raise(object); }
    void OnPointerDown(const PointerEvent&) override { onDown.Raise(object); }
    void OnPointerEnter(const PointerEvent&) override { onEnter.Raise(object); }
    void OnPointerExit(const PointerEvent&) override { onExit.Raise(object); }
    void OnPointerUp(const PointerEvent&) override { onUp.Raise(object); }
    void OnSelect(const PointerEvent&) override { onSelect.Raise(object); }
    void OnUpdateSelected(const PointerEvent&) override { onUpdateSelect.Raise(object); }
};

// Base of components that react to taps on their own object or on other objects.
class BaseClick : public Component {
public:
    std::vector<Ref<Object>> meshCollider;    // the objects that can be tapped; empty: the component's own object
    bool RaycastAll = false;                  // true: taps also reach an object behind others

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<BaseClick>& type);

protected:
    virtual void OnMouseDowm(Ref<Object>) {}  // called with the pressed object
    virtual void OnMouseUp() {}               // not called if RaycastAll is true
    virtual void OnClick() {}                 // called when the finger is lifted from the object that it pressed

private:
    Ref<Object> nowClickObj;
};

// Base of components that let the child drag their object with a finger. A second finger on the screen pauses the drag.
class BaseDrag : public Component {
public:
    bool raycastAll = false;                  // true: a press also reaches meshCollider behind other objects
    Ref<Object> meshCollider;                 // the part to press for a drag; null: the object itself
    Ref<Object> referenceTransform;           // the part that must stay below the advertising banner; null: the object itself
    Vec2 mouseStartPosi{0};                   // where on the screen the drag began

    void SetDragObjLayer(const std::string& layeName);    // moves the object and all its child objects to this layer
    void RestPosition();                      // returns to the position, rotation and size saved by SavePosi
    void Scale(float scale = 1.2f);           // changes to `scale` times the size saved by SavePosi
    void SavePosi();                          // also called automatically in the first frame

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<BaseDrag>& type);

protected:
    virtual void ResetPositionType();         // restores only the position; called by RestPosition
    virtual void DragBegin(Ref<Object>) {}
    virtual void DragOver() {}
    virtual void OnDraging(Vec3) {}           // called in each frame of a drag, with the finger's world position

    bool isDrag = false, isCanDrag = true;    // isDrag: true during a drag; isCanDrag: false prevents new drags
    Vec3 oldScale{1};

private:
    void Press(Ref<Object> obj);
    Vec3 oldPosi{0};
    Quat oldRota{1, 0, 0, 0};
    float cameraDistance = 0;
};

enum class BaseDragDiretionEnum { up, left, down, right };

// Base of components that react to swipes over their object. `Direction` is called in each frame in which the finger moves.
class BaseDragDirection : public BaseDrag {
public:
    BaseDragDiretionEnum direction = BaseDragDiretionEnum::up;    // direction of the finger's last movement
    float distan = 0.1f;                                          // not used
    static void Describe(Type<BaseDragDirection>& type) { type.Base<BaseDrag>(); }

protected:
    virtual void Direction(BaseDragDiretionEnum) {}
    void DragBegin(Ref<Object>) override;
    void OnDraging(Vec3) override;

private:
    Vec2 startMousPosi{0};
};

}  // namespace police
