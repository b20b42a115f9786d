#pragma once

#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police {

// Passes the pointer events of its object on to whoever asks.
class EventTriggerListener : public Component, public PointerListener {
public:
    using VoidDelegate = Event<Ref<Object>>;    // with the object that carries the listener
    VoidDelegate onClick, onDown, onEnter, onExit, onUp, onSelect, onUpdateSelect;
    VoidDelegate onDrag, onDragEnd;             // never raised: drags are BaseDrag's

    static EventTriggerListener& Get(Ref<Object> go);    // added if there is none

    void OnPointerClick(const PointerEvent&) override { onClick.Raise(object); }
    void OnPointerDown(const PointerEvent&) override { onDown.Raise(object); }
    void OnPointerEnter(const PointerEvent&) override { onEnter.Raise(object); }
    void OnPointerExit(const PointerEvent&) override { onExit.Raise(object); }
    void OnPointerUp(const PointerEvent&) override { onUp.Raise(object); }
    void OnSelect(const PointerEvent&) override { onSelect.Raise(object); }
    void OnUpdateSelected(const PointerEvent&) override { onUpdateSelect.Raise(object); }
};

// A thing that is tapped: on itself or on the objects named as its colliders.
class BaseClick : public Component {
public:
    std::vector<Ref<Object>> meshCollider;    // none: its own object
    bool RaycastAll = false;                  // looks through whatever lies in front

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

// A thing that is dragged. One finger at a time: a second one on the screen halts it.
class BaseDrag : public Component {
public:
    bool raycastAll = false;
    Ref<Object> meshCollider;                 // the handle that takes the press; missing: the object itself
    Ref<Object> referenceTransform;
    Vec2 mouseStartPosi{0};                   // where the finger was at the press, on the screen

    void SetDragObjLayer(const std::string& layeName);
    void RestPosition();                      // back to the saved pose
    void Scale(float scale = 1.2f);           // to that share of the saved size
    void SavePosi();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<BaseDrag>& type);

protected:
    virtual void ResetPositionType();
    virtual void DragBegin(Ref<Object>) {}
    virtual void DragOver() {}
    virtual void OnDraging(Vec3) {}           // where the finger is in the world

    bool isDrag = false, isCanDrag = true;
    Vec3 oldScale{1};

private:
    void Press(Ref<Object> obj);
    Vec3 oldPosi{0};
    Quat oldRota{1, 0, 0, 0};
    float cameraDistance = 0;
};

enum class BaseDragDiretionEnum { up, left, down, right };

// A thing that is swiped: hears where the finger goes in each frame in which it moves.
class BaseDragDirection : public BaseDrag {
public:
    BaseDragDiretionEnum direction = BaseDragDiretionEnum::up;    // the last one
    float distan = 0.1f;
    static void Describe(Type<BaseDragDirection>& type) { type.Base<BaseDrag>(); }

protected:
    virtual void Direction(BaseDragDiretionEnum) {}
    void DragBegin(Ref<Object>) override;
    void OnDraging(Vec3) override;

private:
    Vec2 startMousPosi{0};
};

}  // namespace police
