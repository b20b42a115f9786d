#include "kit/AnimatorExtensions.h"

namespace quillo {

std::string AnimatorExtensions::Name::State(const Animator& of, int layer) const {
    if (layer > 0) throw ArgumentOutOfRangeException("the animator of " + of.object->name + " has only layer 0");
    if (of.graph && name.empty())
        for (const AnimatorGraph::State& state : of.graph->states)
            if (AnimatorHash(state.name) == hash || AnimatorHash("Base Layer." + state.name) == hash) return state.name;
    return name;
}

std::string AnimatorExtensions::Name::Parameter(const Animator& of) const {
    if (of.graph && name.empty())
        for (const AnimatorGraph::Parameter& parameter : of.graph->parameters)
            if (AnimatorHash(parameter.name) == hash) return parameter.name;
    return name;
}

}  // namespace quillo
