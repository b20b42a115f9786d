#pragma once

#include <optional>

#include "parts/Singleton.h"
#include "ui/Pointer.h"
#include "view/Renderers.h"

namespace police {

// Gives a car its number, and the textures that belong to the number.
class CarMessage : public Component {
public:
    Ref<MeshRenderer> m_carTexture, m_carNum;    // `m_carTexture`: the car's body; `m_carNum`: the number plate
    void OnInitialCar(int id, std::shared_ptr<Texture> m_car, std::shared_ptr<Texture> m_num);
    static void Describe(Type<CarMessage>& type);
};

// A car in the game of the traffic jam. The child drags it. Released over the parking spot with its number, it parks;
// elsewhere, it rolls back.
class CarDrag : public Component, public PointerListener {
public:
    std::function<void()> m_action;          // called when the child has parked the car
    bool m_isCanClick = true;                // false while the car rolls back, and after it has parked
    Ref<Object> reference;                   // the car's highest point, which stays below the ad banner
    Ref<Object> m_effect;                    // shown when the car is parked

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
    float cameraDistance = 0;                // metres from the camera to the car when it was touched
    std::optional<int> holder;               // ID of the finger that drags the car; other fingers are ignored
    CallId scaling = 0;
};

}  // namespace police
