#pragma once

#include "parts/Singleton.h"

// Flat shadows that stay on the ground.
namespace police {

// A shadow that isn't part of its figure `_obj`. Follows the figure, but not up or down.
class TavikShadow : public Component {
public:
    Ref<Object> _obj;
    void OnFirstFrame() override {
        _origin = object->Position().y;
        offset = object->Position() - _obj->Position();
    }
    void OnLateFrame() override {
        Vec3 place = _obj->Position() + offset;
        object->SetPosition({place.x, _origin, place.z});
    }
    static void Describe(Type<TavikShadow>& type) { type.Needs("_obj", &TavikShadow::_obj); }

private:
    float _origin = 0;
    Vec3 offset{0};
};

// A shadow that is part of its figure. Stays flat on the ground when the figure jumps or turns.
class FollowerShadow : public Component {
public:
    void OnFirstFrame() override { _originY = object->Position().y; }
    void OnLateFrame() override {
        Vec3 place = object->Position();
        object->SetPosition({place.x, _originY, place.z});
        object->SetEuler(Vec3(0));
    }

private:
    float _originY = 0;
};

// Keeps a shadow at the world height `height`, also when its figure moves up or down.
class LockShadow : public Component {
public:
    float height = 0;
    void OnLateFrame() override {
        Vec3 place = object->Position();
        object->SetPosition({place.x, height, place.z});
    }
    static void Describe(Type<LockShadow>& type) { type.Field("height", &LockShadow::height); }
};

}  // namespace police
