#pragma once

#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police {

// Offers the pointer events of its object for subscription.
class EventTriggerListener : public Component, public PointerListener {
public:
    using VoidDelegate = Event<Ref<Object>>;    // with the object that carries the listener
    VoidDelegate onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect;
    VoidDelegate onDrag, onDragEnd;             // never raised: use BaseDrag

    static EventTriggerListener& Get(Ref<Object> go);    // added if there is none

    void OnPointerClick(const PointerEvent&) override { onClick.Raise(object); }
    void OnPointerDown(const PointerEvent&) override { onDown.Raise(object); }
    void OnPointerEnter(const PointerEvent&) override { onEnter.Raise(object); }
    void OnPointerExit(const PointerEvent&) override { onExit.Raise(object); }
    void OnPointerUp(const PointerEvent&) override { onUp.Raise(object); }
    void OnSelect(const PointerEvent&) override { onSelect.Raise(object); }
    void OnUpdateSelected(const PointerEvent&) override { onUpdateSelect.Raise(object); }
};

// Base of things that react to taps on themselves or on other objects.
class BaseClick : public Component {
public:
    std::vector<Ref<Object>> meshCollider;    // to tap; empty: its own object
    bool RaycastAll = false;                  // taps also count behind other objects

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<BaseClick>& type);

protected:
    virtual void OnMouseDowm(Ref<Object>) {}
    virtual void OnMouseUp() {}
    virtual void OnClick() {}

private:
    Ref<Object> nowClickObj;
};

// Base of things that a finger drags. A second finger on the screen pauses the drag.
class BaseDrag : public Component {
public:
    bool raycastAll = false;
    Ref<Object> meshCollider;                 // the handle that takes the press; missing: the object itself
    Ref<Object> referenceTransform;           // stays below the advertising banner; missing: the object itself
    Vec2 mouseStartPosi{0};                   // screen position of the press

    void SetDragObjLayer(const std::string& layeName);
    void RestPosition();                      // back to the saved pose
    void Scale(float scale = 1.2f);           // relative to the saved size
    void SavePosi();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<BaseDrag>& type);

protected:
    virtual void ResetPositionType();
    virtual void DragBegin(Ref<Object>) {}
    virtual void DragOver() {}
    virtual void OnDraging(Vec3) {}           // world position of the finger

    bool isDrag = false, isCanDrag = true;
    Vec3 oldScale{1};

private:
    void Press(Ref<Object> obj);
    Vec3 oldPosi{0};
    Quat oldRota{1, 0, 0, 0};
    float cameraDistance = 0;
};

enum class BaseDragDiretionEnum { up, left, down, right };

// Base of things that react to swipes. Direction is called in each frame in which the finger moves.
class BaseDragDirection : public BaseDrag {
public:
    BaseDragDiretionEnum direction = BaseDragDiretionEnum::up;    // the last one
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
