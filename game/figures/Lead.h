#pragma once

#include "parts/Singleton.h"

namespace police {

// A dog's lead between its collar and a hand. Its model is one metre long, along z.
class Lead : public Component {
public:
    Ref<Object> collar, hand;
    void OnLateFrame() override {
        const Vec3 way = hand->Position() - collar->Position();
        object->SetPosition(collar->Position());
        object->SetRotation(LookRotation(way));
        object->SetLocalScale({1, 1, glm::length(way)});
    }
    static void Describe(Type<Lead>& type) {
        type.Needs("collar", &Lead::collar);
        type.Needs("hand", &Lead::hand);
    }
};

}  // namespace police
