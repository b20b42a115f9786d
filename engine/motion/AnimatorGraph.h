#pragma once

#include "motion/Clip.h"

namespace engine {

// The states of a figure or thing and the ways between them, shared by all animators that use it. Written as
// X.animator.yaml; see AnimatorSource.h.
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
        int parameter = 0;
        Test test = Test::If;
        float value = 0;
        static void Describe(Type<Condition>& type);
    };
    struct Way {
        int from = -1, to = 0;           // -1: from any other state
        std::vector<Condition> when;     // all must hold
        float end = -1;                  // open from this share of the state's length on; below 0: at any time
        float fade = 0;                  // seconds
        static void Describe(Type<Way>& type);
    };
    struct State {
        std::string name;
        std::string clip;                // its name in the figure, or a whole path; "": none
        std::vector<Clip::Track> moves;  // movements of its own
        std::vector<Clip::Call> calls;
        float length = 1;                // seconds, where no clip tells it
        float speed = 1;
        bool loop = true;
        bool report = false;             // its entries and exits are told game-wide
        static void Describe(Type<State>& type);
    };

    std::string figure;                  // whose clips these are, unless the animator says otherwise
    std::vector<Parameter> parameters;
    std::vector<State> states;           // the first one is where it starts
    std::vector<Way> ways;               // of several open ones the first is taken

    int StateNamed(std::string_view name) const;    // -1: none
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
