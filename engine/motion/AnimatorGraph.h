#pragma once

#include "motion/Clip.h"

namespace engine {

// The states of an Animator, and the transitions between them, called ways. Several animators may share a graph. Its source is
// a file X.animator.yaml; see AnimatorSource.h.
class AnimatorGraph : public Asset {
public:
    enum class Kind { Bool, Int, Float, Trigger };
    struct Parameter {
        std::string name;
        Kind kind = Kind::Bool;
        static void Describe(Type<Parameter>& type);
    };
    enum class Test { If, IfNot, Above, Below, Equal };
    struct Condition {
        int parameter = 0;               // index in `parameters`
        Test test = Test::If;
        float value = 0;
        static void Describe(Type<Condition>& type);
    };
    struct Way {
        int from = -1, to = 0;           // indices in `states`; `from` is -1: from any other state
        std::vector<Condition> when;     // all must hold
        float end = -1;                  // begins when the old state reaches this fraction of its length; below 0: at any time
        float fade = 0;                  // duration of the transition, seconds
        static void Describe(Type<Way>& type);
    };
    struct State {
        std::string name;
        std::string clip;                // "wave" in the model file `figure`, or a full path "common/tavik#wave"; "": none
        std::vector<Clip::Track> moves;  // movements in addition to the clip
        std::vector<Clip::Call> calls;
        float length = 1;                // seconds; not used if the state has a clip
        float speed = 1;
        bool loop = true;
        bool report = false;             // true: animatorReports raises an event when the state is entered or left
        static void Describe(Type<State>& type);
    };

    std::string figure;                  // model file with the clips, "common/tavik", unless Animator::figure names another
    std::vector<Parameter> parameters;
    std::vector<State> states;           // an animator starts in the first one
    std::vector<Way> ways;               // if the conditions of several hold, the first one is taken

    int StateNamed(std::string_view name) const;    // -1 if not found
    int ParameterNamed(std::string_view name) const;

    static std::shared_ptr<Asset> Read(const std::string& file, const std::string& part);
    static void Describe(Type<AnimatorGraph>& type);
};

inline void Describe(EnumType<AnimatorGraph::Kind>& type) {
    type.Value("bool", AnimatorGraph::Kind::Bool);
    type.Value("int", AnimatorGraph::Kind::Int);
    type.Value("float", AnimatorGraph::Kind::Float);
    type.Value("trigger", AnimatorGraph::Kind::Trigger);
}

inline void Describe(EnumType<AnimatorGraph::Test>& type) {
    type.Value("if", AnimatorGraph::Test::If);
    type.Value("not", AnimatorGraph::Test::IfNot);
    type.Value(">", AnimatorGraph::Test::Above);
    type.Value("<", AnimatorGraph::Test::Below);
    type.Value("=", AnimatorGraph::Test::Equal);
}

}  // namespace engine
