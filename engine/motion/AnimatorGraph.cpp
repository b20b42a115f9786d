#include "motion/AnimatorGraph.h"

#include "base/Files.h"
#include "data/Json.h"

namespace engine {

void AnimatorGraph::Parameter::Describe(Type<Parameter>& type) {
    type.Field("name", &Parameter::name);
    type.Field("kind", &Parameter::kind);
}

void AnimatorGraph::Condition::Describe(Type<Condition>& type) {
    type.Field("parameter", &Condition::parameter);
    type.Field("test", &Condition::test);
    type.Field("value", &Condition::value);
}

void AnimatorGraph::Way::Describe(Type<Way>& type) {
    type.Field("from", &Way::from);
    type.Field("to", &Way::to);
    type.Field("when", &Way::when);
    type.Field("end", &Way::end);
    type.Field("fade", &Way::fade);
}

void AnimatorGraph::State::Describe(Type<State>& type) {
    type.Field("name", &State::name);
    type.Field("clip", &State::clip);
    type.Field("moves", &State::moves);
    type.Field("calls", &State::calls);
    type.Field("length", &State::length);
    type.Field("speed", &State::speed);
    type.Field("loop", &State::loop);
    type.Field("report", &State::report);
}

void AnimatorGraph::Describe(Type<AnimatorGraph>& type) {
    type.Field("figure", &AnimatorGraph::figure);
    type.Field("parameters", &AnimatorGraph::parameters);
    type.Field("states", &AnimatorGraph::states);
    type.Field("ways", &AnimatorGraph::ways);
}

namespace {

template <class Named> int Find(const std::vector<Named>& all, std::string_view name) {
    for (size_t i = 0; i < all.size(); i++)
        if (all[i].name == name) return int(i);
    return -1;
}

}  // namespace

int AnimatorGraph::StateNamed(std::string_view name) const { return Find(states, name); }
int AnimatorGraph::ParameterNamed(std::string_view name) const { return Find(parameters, name); }

std::shared_ptr<Asset> AnimatorGraph::Read(const std::string& file, const std::string&) {
    auto graph = std::make_shared<AnimatorGraph>();
    ReadFields(InfoOf<AnimatorGraph>(), ParseJson(ReadFile(file)), graph.get());
    if (graph->states.empty()) throw FormatException("an animator needs a state");
    return graph;
}

}  // namespace engine
