#pragma once

#include <functional>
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
        Each(all, &Animator::CrossFade, state, transitionDuration, normalizedTime);
    }
    static void CrossFadeInFixedTime(const Animators& all, Name state, float transitionDuration, float fixedTime = 0) {
        Each(all, &Animator::CrossFadeIn, state, transitionDuration, fixedTime);
    }
    static void Play(const Animators& all, Name state, float normalizedTime = 0) {
        Each(all, &Animator::Play, state, normalizedTime);
    }
    static void PlayInFixedTime(const Animators& all, Name state, float fixedTime = 0) {
        Each(all, &Animator::PlayFrom, state, fixedTime);
    }
    static void SetBool(const Animators& all, Name name, bool value) { Each(all, &Animator::SetBool, name, value); }
    static void SetFloat(const Animators& all, Name name, float value) { Each(all, &Animator::SetFloat, name, value); }
    static void SetInteger(const Animators& all, Name name, int value) { Each(all, &Animator::SetInt, name, value); }
    static void SetTrigger(const Animators& all, Name name) { Each(all, &Animator::SetTrigger, name); }
    static void ResetTrigger(const Animators& all, Name name) { Each(all, &Animator::ResetTrigger, name); }

private:
    static void Each(const Animators& all, auto operation, const auto&... arguments) {
        for (const auto& animator : all) std::invoke(operation, *animator, arguments...);
    }
};

struct GraphicExtension {
    static void SetColor(Graphic& graphic, float r, float g, float b, float a = 1) { graphic.colour = {r, g, b, a}; }
};

}  // namespace quillo
