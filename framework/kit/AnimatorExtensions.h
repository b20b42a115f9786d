#pragma once

#include <string>
#include <vector>

#include "motion/Animator.h"
#include "ui/Graphic.h"

namespace quillo {

using namespace engine;

// Controls several animators together, in list order.
struct AnimatorExtensions {
    using Animators = std::vector<Ref<Animator>>;

    // A state or parameter, given by name or by AnimatorHash of its name.
    class Name {
    public:
        Name(const char* name) : name(name) {}
        Name(std::string name) : name(std::move(name)) {}
        Name(int hash) : hash(hash) {}
        std::string State(const Animator& of, int layer) const;    // the state's name; throws if `layer` is above 0
        std::string Parameter(const Animator& of) const;

    private:
        std::string name;
        int hash = 0;
    };

    static void CrossFade(const Animators& all, const Name& state, float transitionDuration, int layer = 0,
                          float normalizedTime = 0) {
        for (const auto& each : all) each->CrossFade(state.State(*each, layer), transitionDuration, normalizedTime);
    }
    static void CrossFadeInFixedTime(const Animators& all, const Name& state, float transitionDuration, int layer = 0,
                                     float fixedTime = 0) {
        for (const auto& each : all) each->CrossFadeIn(state.State(*each, layer), transitionDuration, fixedTime);
    }
    static void Play(const Animators& all, const Name& state, int layer = 0, float normalizedTime = 0) {
        for (const auto& each : all) each->Play(state.State(*each, layer), normalizedTime);
    }
    static void PlayInFixedTime(const Animators& all, const Name& state, int layer = 0, float fixedTime = 0) {
        for (const auto& each : all) each->PlayFrom(state.State(*each, layer), fixedTime);
    }
    static void SetBool(const Animators& all, const Name& name, bool value) {
        for (const auto& each : all) each->SetBool(name.Parameter(*each), value);
    }
    static void SetFloat(const Animators& all, const Name& name, float value) {
        for (const auto& each : all) each->SetFloat(name.Parameter(*each), value);
    }
    static void SetInteger(const Animators& all, const Name& name, int value) {
        for (const auto& each : all) each->SetInt(name.Parameter(*each), value);
    }
    static void SetTrigger(const Animators& all, const Name& name) {
        for (const auto& each : all) each->SetTrigger(name.Parameter(*each));
    }
    static void ResetTrigger(const Animators& all, const Name& name) {
        for (const auto& each : all) each->ResetTrigger(name.Parameter(*each));
    }
};

struct GraphicExtension {
    static void SetColor(Graphic& graphic, float r, float g, float b, float a = 1) { graphic.colour = {r, g, b, a}; }
};

}  // namespace quillo
