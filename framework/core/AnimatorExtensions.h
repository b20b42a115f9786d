/*
 * Passes one animation command on to a whole list of animators, and sets a graphic's colour from
 * separate numbers. The animator functions keep no state: they make the same call on each entry in
 * list order, and an empty list does nothing. Entries are used without a null check, and an
 * exception from one keeps the command from those after it.
 */
#pragma once

#include <string>
#include <vector>

#include "motion/Animator.h"
#include "ui/Graphic.h"

namespace quillo {

using namespace engine;

// Several animators moved as one, in their order.
struct AnimatorExtensions {
    using Animators = std::vector<Ref<Animator>>;
    using Name = const std::string&;    // of a state or a parameter

    static void CrossFade(const Animators& all, Name state, float transitionDuration, float normalizedTime = 0) {
        for (const auto& each : all) each->CrossFade(state, transitionDuration, normalizedTime);
    }
    // The two fixed-time functions go to Animator methods with other names: this one to
    // CrossFadeIn(), PlayInFixedTime() to PlayFrom().
    static void CrossFadeInFixedTime(const Animators& all, Name state, float transitionDuration, float fixedTime = 0) {
        for (const auto& each : all) each->CrossFadeIn(state, transitionDuration, fixedTime);
    }
    static void Play(const Animators& all, Name state, float normalizedTime = 0) {
        for (const auto& each : all) each->Play(state, normalizedTime);
    }
    static void PlayInFixedTime(const Animators& all, Name state, float fixedTime = 0) {
        for (const auto& each : all) each->PlayFrom(state, fixedTime);
    }
    static void SetBool(const Animators& all, Name name, bool value) {
        for (const auto& each : all) each->SetBool(name, value);
    }
    static void SetFloat(const Animators& all, Name name, float value) {
        for (const auto& each : all) each->SetFloat(name, value);
    }
    static void SetInteger(const Animators& all, Name name, int value) {
        for (const auto& each : all) each->SetInt(name, value);
    }
    static void SetTrigger(const Animators& all, Name name) {
        for (const auto& each : all) each->SetTrigger(name);
    }
    static void ResetTrigger(const Animators& all, Name name) {
        for (const auto& each : all) each->ResetTrigger(name);
    }
};

struct GraphicExtension {
    // Replaces all four channels. Leaving out `a` makes the graphic opaque, even if it was
    // translucent before.
    static void SetColor(Graphic& graphic, float r, float g, float b, float a = 1) { graphic.colour = {r, g, b, a}; }
};

}  // namespace quillo
