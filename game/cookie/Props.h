#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "world/Tween.h"

namespace police {

// Shakes a cookie every two seconds, so that the child notices its prop: a bonus such as more time or a blast.
class ShakeDaoju : public Component {
public:
    void OnEnabled() override { Start(Shake()); }

private:
    Routine Shake() {
        while (true) {
            co_await GameSeconds(2);
            if (Ref<Animator> cookie = object->GetAbove<Animator>()) cookie->SetTrigger("shake");
        }
    }
};

// The effect of a row or column blast. Its animation can call DestroySelf.
class RowAndColumn : public Component {
public:
    void DestroySelf() { object->Destroy(); }
    static void Describe(Type<RowAndColumn>& type) { type.Method<&RowAndColumn::DestroySelf>("DestroySelf"); }
};

// The effect of a bomb: one blast flies to the left, another to the right.
class BoomPosi : public Component {
public:
    Ref<Object> left, right;
    float time = 0.5f;    // seconds for which the blasts fly
    void OnFirstFrame() override {
        MoveTo(left, left->Position() - Vec3(15, 0, 0), time);
        MoveTo(right, right->Position() + Vec3(15, 0, 0), time);
    }
    static void Describe(Type<BoomPosi>& type) {
        type.Needs("left", &BoomPosi::left);
        type.Needs("right", &BoomPosi::right);
        type.Field("time", &BoomPosi::time);
    }
};

}  // namespace police
