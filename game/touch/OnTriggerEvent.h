#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"

namespace police {

// Raises events when its object touches another. The argument is the collider of the other object. Scene files bind
// methods to the events.
class OnTriggerEvent : public Component, public ContactListener {
public:
    Event<Ref<Collider>> OnTrigger, OnTriggerStayEven, OnTriggerExitEven, OnCollisionEnterEven;
    void OnTriggerEnter(Collider& other) override { OnTrigger.Raise(&other); }
    void OnTriggerStay(Collider& other) override { OnTriggerStayEven.Raise(&other); }
    void OnTriggerExit(Collider& other) override { OnTriggerExitEven.Raise(&other); }
    void OnCollisionEnter(Collider& other) override { OnCollisionEnterEven.Raise(&other); }
    static void Describe(Type<OnTriggerEvent>& type);
};

// Has no effect. Scene files may contain it.
class UseGravity : public Component {};

}  // namespace police
