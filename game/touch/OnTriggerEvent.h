#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"

namespace police {

// Passes contacts of its object on to what the scene binds.
class OnTriggerEvent : public Component, public ContactListener {
public:
    Event<Ref<Collider>> OnTrigger, OnTriggerStayEven, OnTriggerExitEven, OnCollisionEnterEven;
    void OnTriggerEnter(Collider& other) override { OnTrigger.Raise(&other); }
    void OnTriggerStay(Collider& other) override { OnTriggerStayEven.Raise(&other); }
    void OnTriggerExit(Collider& other) override { OnTriggerExitEven.Raise(&other); }
    void OnCollisionEnter(Collider& other) override { OnCollisionEnterEven.Raise(&other); }
    static void Describe(Type<OnTriggerEvent>& type);
};

// Marks things of scenes that were made for it. Nothing falls by itself.
class UseGravity : public Component {};

}  // namespace police
