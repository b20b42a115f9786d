#include <fmt/format.h>

#include <algorithm>

#include "base/Text.h"
#include "motion/Animator.h"

namespace engine {
namespace {

[[noreturn]] void Fail(const Data& at, const std::string& what) { throw FormatException(fmt::format("line {}: {}", at.line, what)); }

std::shared_ptr<Clip> ReadMoves(const Data& moves, float& length) {
    auto clip = std::make_shared<Clip>();
    for (const auto& [target, channels] : moves.Members())
        for (const auto& [what, keys] : channels.Members()) {
            Clip::Track track{target, Clip::Track::Position, {}, {}, true};
            if (what == "turn") track.what = Clip::Track::Rotation;
            else if (what == "size") track.what = Clip::Track::Scale;
            else if (what == "active") track.what = Clip::Track::Active;
            else if (what != "at") Fail(keys, "a movement has at, turn, size and active, not " + what);
            for (const auto& [time, value] : keys.Members()) {
                double seconds;
                if (!ParseNumber(time, seconds)) Fail(value, time + " is no time");
                Vec3 v(float(value.Number(value.Bool() ? 1 : 0)));
                if (value.IsList()) Codec<Vec3>::Read(value, v, nullptr);
                Quat q = FromEuler(v);
                track.times.push_back(float(seconds));
                track.values.push_back(track.what == Clip::Track::Rotation ? Vec4(q.x, q.y, q.z, q.w) : Vec4(v, 0));
                clip->length = std::max(clip->length, float(seconds));
            }
            clip->tracks.push_back(std::move(track));
        }
    if (length > 0) clip->length = length;
    return clip;
}

}  // namespace

std::shared_ptr<AnimatorGraph> AnimatorGraph::Read(const Data& source) {
    auto graph = std::make_shared<AnimatorGraph>();
    for (const auto& [name, value] : source.Members())
        if (name != "figure" && name != "parameters" && name != "states" && name != "ways") Fail(value, "an animator has no " + name);
    graph->figure = source["figure"].Text();
    for (const auto& [name, kind] : source["parameters"].Members()) {
        static const std::vector<std::string> kinds = {"bool", "int", "float", "trigger"};
        auto known = std::find(kinds.begin(), kinds.end(), kind.Text());
        if (known == kinds.end()) Fail(kind, "a parameter is a bool, int, float or trigger");
        graph->parameters.emplace_back(name, Parameter(known - kinds.begin()));
    }
    for (const auto& [name, said] : source["states"].Members()) {
        State state;
        state.name = name;
        for (const auto& [key, value] : said.Members()) {
            if (key == "clip") state.clip = value.Text();
            else if (key == "once") state.loop = !value.Bool();
            else if (key == "report") state.reported = value.Bool();
            else if (key == "speed") state.speed = float(value.Number());
            else if (key == "length") state.length = float(value.Number());
            else if (key != "move" && key != "calls") Fail(value, "a state has no " + key);
        }
        if (said.Has("move") || said.Has("calls")) {
            state.own = ReadMoves(said["move"], state.length = float(said["length"].Number()));
            state.length = state.own->length;
        }
        for (const Data& call : said["calls"].Items())
            state.own->calls.push_back({float(call[0].Number()), call[1].Text(), call[2].Text()});
        graph->states.push_back(std::move(state));
    }
    if (graph->states.empty()) Fail(source, "an animator needs a state");

    for (const auto& [way, said] : source["ways"].Members()) {
        size_t arrow = way.find("->");
        if (arrow == std::string::npos) Fail(said, "a way reads \"A -> B\"");
        std::string from(Trim(way.substr(0, arrow))), to(Trim(way.substr(arrow + 2)));
        for (const Data& one : said.IsList() ? said.Items() : Data::List{said}) {
            Transition transition;
            transition.from = from == "any" ? -1 : graph->StateNamed(from);
            transition.to = graph->StateNamed(to);
            if ((transition.from < 0 && from != "any") || transition.to < 0) Fail(said, "there is no such state: " + way);
            const std::string& when = one.IsMap() ? one["when"].Text() : one.Text();
            transition.seconds = float(one["fade"].Number(0.15));
            for (const std::string& part : Split(Replace(when, " and ", ","), ',')) {
                std::vector<std::string> words;
                for (const std::string& word : Split(std::string(Trim(part)), ' '))
                    if (!word.empty()) words.push_back(word);
                if (words.empty()) Fail(one, "a way needs a condition");
                double number = 1;
                if (words[0] == "end") {
                    if (words.size() > 1 && !ParseNumber(words[1], number)) Fail(one, "end takes a share of the clip");
                    transition.exitTime = float(number);
                    continue;
                }
                Condition condition;
                if (words[0] == "not") condition.test = Condition::IfNot, words.erase(words.begin());
                condition.parameter = graph->ParameterNamed(words[0]);
                if (condition.parameter < 0) Fail(one, "there is no parameter " + words[0]);
                if (words.size() == 3) {
                    if (!ParseNumber(words[2], number)) Fail(one, words[2] + " is no number");
                    condition.test = words[1] == ">" ? Condition::Greater : words[1] == "<" ? Condition::Less : Condition::Equals;
                    condition.value = float(number);
                }
                transition.when.push_back(condition);
            }
            graph->transitions.push_back(std::move(transition));
        }
    }
    return graph;
}

int AnimatorGraph::StateNamed(std::string_view name) const {
    for (size_t i = 0; i < states.size(); i++)
        if (states[i].name == name) return int(i);
    return -1;
}

int AnimatorGraph::ParameterNamed(std::string_view name) const {
    for (size_t i = 0; i < parameters.size(); i++)
        if (parameters[i].first == name) return int(i);
    return -1;
}

}  // namespace engine
