#pragma once

#include <optional>

#include "parts/Singleton.h"
#include "ui/Pointer.h"
#include "view/Renderers.h"

namespace police {

// What shows a car's number.
class CarMessage : public Component {
public:
    Ref<MeshRenderer> m_carTexture, m_carNum;    // the body, and the plate
    void OnInitialCar(int id, std::shared_ptr<Texture> m_car, std::shared_ptr<Texture> m_num);
    static void Describe(Type<CarMessage>& type);
};

// A car of the jam. It floats under the finger, parks if it is let go over the spot of its number, and else rolls home.
class CarDrag : public Component, public PointerListener {
public:
    std::function<void()> m_action;          // when it is parked
    bool m_isCanClick = true;                // not while it rolls
    Ref<Object> reference;                   // its highest point: stays below the banner
    Ref<Object> m_effect;                    // shown when it is parked

    void OnInitial(std::function<void()> action) { m_action = std::move(action); }
    void OnCreated() override { m_orignScale = object->LocalScale(); }
    void OnPointerDown(const PointerEvent& finger) override;
    void OnPointerUp(const PointerEvent& finger) override;
    void OnDrag(const PointerEvent& finger) override;
    void OnDragEnd(const PointerEvent& finger) override;
    static void Describe(Type<CarDrag>& type);

private:
    bool IsHeldBy(const PointerEvent& finger);
    void Scale(float factor, float seconds);
    void Park(Ref<Object> spot);
    void RollHome();

    Vec3 m_orignScale{1};
    float cameraDistance = 0;                // when it was taken up
    std::optional<int> holder;               // the finger that drags it; others don't count
    CallId scaling = 0;
};

}  // namespace police
