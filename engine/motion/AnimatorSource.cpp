#include "motion/AnimatorSource.h"

#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "motion/AnimatorGraph.h"
#include "motion/Curve.h"

namespace engine {
namespace {

constexpr float MovesRate = 30;    // keys a second; smooth movements are divided into linear pieces

class Builder {
public:
    Builder(const AnimatorLinks& links, std::vector<SourceFault>& faults) : links(links), faults(faults) {}

    void Read(const Data& source) {
        Only(source, "an animator", {"extends", "figure", "parameters", "states", "ways"});
        if (source.Has("extends")) Extend(source["extends"]);
        if (source.Has("figure")) graph.figure = source["figure"].Text();
        for (const auto& [name, kind] : source["parameters"].Members()) ReadParameter(name, kind);
        for (const auto& [name, said] : source["states"].Members()) ReadState(name, said);
        std::vector<AnimatorGraph::Way> inherited = std::move(graph.ways);
        graph.ways.clear();
        for (const auto& [way, said] : source["ways"].Members()) ReadWays(way, said);
        const std::vector<AnimatorGraph::Way> own = graph.ways;
        for (AnimatorGraph::Way& way : inherited) {
            auto same = [&](const AnimatorGraph::Way& each) { return each.from == way.from && each.to == way.to; };
            if (std::none_of(own.begin(), own.end(), same)) graph.ways.push_back(std::move(way));
        }
    }

    // Checks what needs the whole graph.
    void Check(const Data& source) {
        if (graph.states.empty()) Fault(source, "an animator needs a state");
        for (size_t i = 0; i < graph.states.size(); i++) {
            std::string& clip = graph.states[i].clip;
            if (clip.empty()) continue;
            bool whole = clip.find('#') != std::string::npos;
            if (!whole && graph.figure.empty())
                Fault(*places[i], "the clip " + clip + " needs a figure: set \"figure\", or write FIGURE#" + clip);
            else if (std::string path = whole ? clip : graph.figure + "#" + clip; !links.hasClip(path))
                Fault(*places[i], "there is no clip " + path + " for the state " + graph.states[i].name);
        }
    }

    AnimatorGraph graph;

private:
    void Fault(const Data& at, std::string text) {
        if (inherited) text = "in " + inherited->Text() + ": " + text;
        faults.push_back({(inherited ? *inherited : at).line, std::move(text)});
    }

    void Only(const Data& map, const std::string& what, std::initializer_list<std::string_view> known) {
        if (!map.IsMap()) return Fault(map, what + " must be a map");
        for (const auto& [name, value] : map.Members())
            if (std::find(known.begin(), known.end(), name) == known.end())
                Fault(value, what + " has no \"" + name + "\"");
    }

    // Returns the value, or `otherwise` if it is missing. An invalid value is a fault.
    template <class T> T Value(const Data& map, std::string_view name, T otherwise) {
        const Data* said = map.Find(name);
        if (!said) return otherwise;
        try {
            Codec<T>::Read(*said, otherwise, nullptr);
        } catch (const FormatException& exception) {
            Fault(*said, std::string(name) + ": " + exception.what());
        }
        return otherwise;
    }

    void Extend(const Data& path) {
        if (std::find(extended.begin(), extended.end(), path.Text()) != extended.end())
            return Fault(path, path.Text() + " extends itself");
        extended.push_back(path.Text());
        Data source = links.animator(path.Text());
        if (source.IsNull()) return Fault(path, "there is no animator " + path.Text());
        const Data* outer = std::exchange(inherited, inherited ? inherited : &path);
        Read(source);
        inherited = outer;
        for (const Data*& place : places) place = &path;
    }

    void ReadParameter(const std::string& name, const Data& said) {
        int64_t kind;
        if (!InfoOf<AnimatorGraph::Kind>().ValueNamed(said.Text(), kind))
            return Fault(said, "a parameter is a bool, int, float or trigger");
        int known = graph.ParameterNamed(name);
        if (known < 0) graph.parameters.push_back({name, AnimatorGraph::Kind(kind)});
        else if (graph.parameters[size_t(known)].kind != AnimatorGraph::Kind(kind))
            Fault(said, name + " has another type in the extended animator");
    }

    void ReadState(const std::string& name, const Data& said) {
        AnimatorGraph::State state;
        state.name = name;
        if (!said.IsNull()) Only(said, "a state", {"clip", "length", "speed", "once", "report", "moves", "calls"});
        state.clip = said["clip"].Text();
        state.length = Value(said, "length", 0.0f);
        state.speed = Value(said, "speed", 1.0f);
        state.loop = !Value(said, "once", false);
        state.report = Value(said, "report", false);
        if (state.speed <= 0) Fault(said["speed"], "speed must be above 0");
        if (state.length < 0) Fault(said["length"], "length must be above 0");
        if (state.length > 0 && !state.clip.empty())
            Fault(said["length"], "a state with a clip takes its length from the clip: remove \"length\"");

        float moving = 0;
        for (const auto& [target, channels] : said["moves"].Members()) {
            Only(channels, "a movement", {"at", "turn", "size", "shown"});
            for (const auto& [channel, keys] : channels.Members()) moving = std::max(moving, LastKey(keys));
        }
        if (state.length <= 0) state.length = moving > 0 ? moving : 1;
        for (const auto& [target, channels] : said["moves"].Members())
            for (const auto& [channel, keys] : channels.Members()) ReadMove(state, target, channel, keys);

        for (const Data& call : said["calls"].Items()) {
            if (!call[0].IsNumber() || !call[1].IsText())
                Fault(call, "a call is [seconds, method] or [seconds, method, text]");
            else if (!IsMethod(call[1].Text())) Fault(call, "no component has a method " + call[1].Text());
            state.calls.push_back({float(call[0].Number()), call[1].Text(), call[2].IsNull() ? "" : ToText(call[2])});
        }

        int known = graph.StateNamed(name);
        if (known < 0) {
            graph.states.push_back(std::move(state));
            places.push_back(&said);
        } else {
            graph.states[size_t(known)] = std::move(state);
            places[size_t(known)] = &said;
        }
    }

    static bool IsMethod(const std::string& name) {
        return std::any_of(types.All().begin(), types.All().end(),
                           [&](const TypeInfo* type) { return type->Method(name); });
    }

    static float LastKey(const Data& keys) {
        double last = 0, time;
        for (const auto& [key, value] : keys.Members())
            if (ParseNumber(key, time)) last = std::max(last, time);
        return float(last);
    }

    void ReadMove(AnimatorGraph::State& state, const std::string& target, const std::string& channel,
                  const Data& keys) {
        Clip::Track track{target, Clip::Channel::Position, {}, {}, true};
        if (channel == "turn") track.channel = Clip::Channel::Rotation;
        else if (channel == "size") track.channel = Clip::Channel::Scale;
        else if (channel == "shown") track.channel = Clip::Channel::Shown;

        const char* allowed = track.channel == Clip::Channel::Shown      ? "SECONDS: true or false"
                              : track.channel == Clip::Channel::Position ? "SECONDS: [x, y, z]"
                                                                         : "SECONDS: a number or [x, y, z]";
        std::vector<std::pair<float, Vec3>> read;
        for (const auto& [key, value] : keys.Members()) {
            double time;
            Vec3 v(float(value.Number(value.Bool())));
            if (track.channel == Clip::Channel::Rotation && value.IsNumber()) v = {0, v.y, 0};
            bool isValid = track.channel == Clip::Channel::Shown      ? value.IsBool()
                           : track.channel == Clip::Channel::Position ? value.Size() == 3
                                                                      : value.IsNumber() || value.Size() == 3;
            if (value.IsList() && value.Size() == 3) detail::ReadNumbers(value, &v[0], 3, "three numbers");
            if (!ParseNumber(key, time) || time < 0 || !isValid)
                Fault(value, "\"" + channel + "\" takes " + allowed + ", not " + key + ": " + ToText(value));
            else read.emplace_back(float(time), v);
        }
        if (read.empty()) return Fault(keys, "\"" + channel + "\" of " + target + " has no keys");
        std::stable_sort(read.begin(), read.end(), [](const auto& a, const auto& b) { return a.first < b.first; });

        if (track.channel == Clip::Channel::Shown) {
            for (const auto& [time, v] : read) track.times.push_back(time), track.values.emplace_back(v, 0);
        } else {
            Curve curves[3];
            for (int c = 0; c < 3; c++) curves[c] = Ease(read, c, state.loop);
            float first = read.front().first, span = read.back().first - first;
            int pieces = int(std::ceil(span * MovesRate));
            for (int i = 0; i <= pieces; i++) {
                float time = pieces ? first + span * float(i) / float(pieces) : first;
                Vec3 v(curves[0].At(time), curves[1].At(time), curves[2].At(time));
                Quat q = FromEuler(v);
                track.times.push_back(time);
                track.values.push_back(track.channel == Clip::Channel::Rotation ? Vec4(q.x, q.y, q.z, q.w)
                                                                                : Vec4(v, 0));
            }
        }
        state.moves.push_back(std::move(track));
    }

    // A smooth curve that never swings past a key. It begins and ends at rest, or continues smoothly if the state loops.
    static Curve Ease(const std::vector<std::pair<float, Vec3>>& keys, int axis, bool loop) {
        Curve curve;
        size_t last = keys.size() - 1;
        auto steepness = [&](size_t i) {
            return (keys[i + 1].second[axis] - keys[i].second[axis]) /
                   std::max(keys[i + 1].first - keys[i].first, 1e-4f);
        };
        for (size_t i = 0; i <= last; i++) {
            float before = i > 0 ? steepness(i - 1) : loop && last ? steepness(last - 1) : 0;
            float after = i < last ? steepness(i) : loop && last ? steepness(0) : 0;
            float slope = before * after > 0 ? 2 * before * after / (before + after) : 0;
            curve.Add({keys[i].first, keys[i].second[axis], slope, slope});
        }
        return curve;
    }

    void ReadWays(const std::string& way, const Data& said) {
        size_t arrow = way.find("->");
        if (arrow == std::string::npos) return Fault(said, "a way reads \"A -> B\", not \"" + way + "\"");
        auto state = [&](std::string_view name, bool any) {
            int found = graph.StateNamed(name);
            if (found < 0 && !(any && name == "any")) Fault(said, "there is no state \"" + std::string(name) + "\"");
            return found;
        };
        AnimatorGraph::Way made;
        made.from = state(Trim(std::string_view(way).substr(0, arrow)), true);
        made.to = state(Trim(std::string_view(way).substr(arrow + 2)), false);
        for (const Data& one : said.IsList() ? said.Items() : Data::List{said})
            ReadWay(made, one, one.line ? one : said);
    }

    void ReadWay(AnimatorGraph::Way way, const Data& said, const Data& at) {
        if (said.IsMap()) Only(said, "a way", {"when", "fade"});
        way.fade = said.IsMap() ? Value(said, "fade", 0.2f) : 0.2f;
        std::string when = said.IsMap() ? said["when"].Text() : said.Text();
        if (Trim(when).empty()) return Fault(at, "a way needs a condition");
        for (const std::string& condition : Split(Replace(when, " and ", "\n"), '\n'))
            ReadCondition(way, condition, at);
        graph.ways.push_back(std::move(way));
    }

    void ReadCondition(AnimatorGraph::Way& way, const std::string& text, const Data& at) {
        std::vector<std::string> words = Split(text, ' ');
        std::erase(words, "");
        double number = 1;
        if (!words.empty() && words[0] == "end" && (words.size() > 1 || graph.ParameterNamed("end") < 0)) {
            if (words.size() > 2 || (words.size() == 2 && (!ParseNumber(words[1], number) || number < 0)))
                return Fault(at, "\"" + text + "\": after \"end\" only a number from 0 on is allowed");
            way.end = float(number);
            return;
        }
        AnimatorGraph::Condition condition;
        bool isNot = words.size() == 2 && words[0] == "not";
        if (isNot) words.erase(words.begin());
        if (words.size() != 1 && words.size() != 3)
            return Fault(at, "\"" + text + "\" is not a condition: write P, not P, P > 2, P < 2, P = 2 or end");
        condition.parameter = graph.ParameterNamed(words[0]);
        if (condition.parameter < 0) return Fault(at, "there is no parameter \"" + words[0] + "\"");
        AnimatorGraph::Kind kind = graph.parameters[size_t(condition.parameter)].kind;
        bool counts = kind == AnimatorGraph::Kind::Int || kind == AnimatorGraph::Kind::Float;
        if (counts != (words.size() == 3))
            return Fault(at, words[0] + (counts ? " is a number: write a comparison, such as " + words[0] + " > 2"
                                                : " can't be compared: write " + words[0] + " or not " + words[0]));
        if (isNot) condition.test = AnimatorGraph::Test::IfNot;
        if (counts) {
            int64_t test;
            if (!InfoOf<AnimatorGraph::Test>().ValueNamed(words[1], test) || words[1].size() > 1 ||
                !ParseNumber(words[2], number))
                return Fault(at, "\"" + text + "\": after " + words[0] + " comes >, < or =, and a number");
            condition.test = AnimatorGraph::Test(test);
            condition.value = float(number);
        }
        way.when.push_back(condition);
    }

    const AnimatorLinks& links;
    std::vector<SourceFault>& faults;
    std::vector<const Data*> places;       // where each state is written
    std::vector<std::string> extended;
    const Data* inherited = nullptr;       // the "extends" whose animator is being read
};

}  // namespace

Data BuildAnimator(const Data& source, const AnimatorLinks& links, std::vector<SourceFault>& faults) {
    Builder builder(links, faults);
    builder.Read(source);
    builder.Check(source);
    return WriteFields(InfoOf<AnimatorGraph>(), &builder.graph);
}

}  // namespace engine
