#include "motion/Clip.h"

#include <algorithm>
#include <cmath>

#include "data/Glb.h"

namespace engine {

void Clip::Track::Describe(Type<Track>& type) {
    type.Field("target", &Track::target);
    type.Field("channel", &Track::channel);
    type.Field("times", &Track::times);
    type.Field("values", &Track::values);
    type.Field("relative", &Track::relative);
}

void Clip::Call::Describe(Type<Call>& type) {
    type.Field("time", &Call::time);
    type.Field("method", &Call::method);
    type.Field("text", &Call::text);
}

namespace {

// The slope of a curve between two steps. Next to a held pose it is 0, so that nothing overshoots and feet stay on the ground.
Vec4 SlopeBetween(Vec4 before, Vec4 after) {
    const Vec4 most = 2.0f * glm::min(glm::abs(before), glm::abs(after));
    return glm::clamp((before + after) / 2.0f, -most, most);
}

}  // namespace

Vec4 Clip::Track::At(float time) const {
    size_t last = times.size() - 1;
    if (time <= times[0]) return values[0];
    if (time >= times[last]) return values[last];
    // Starts near the right key: most keys are evenly spaced.
    size_t key = std::min(size_t(float(last) * (time - times[0]) / (times[last] - times[0])), last - 1);
    while (times[key] > time) key--;
    while (times[key + 1] <= time) key++;

    if (channel == Channel::Shown) return values[key];
    Vec4 from = values[key], to = values[key + 1];
    float share = (time - times[key]) / (times[key + 1] - times[key]);
    auto isFar = [&](Vec4 value, Vec4 from) { return channel == Channel::Rotation && glm::dot(value, from) < 0; };
    if (isFar(to, from)) to = -to;    // the short way round
    const Vec4 step = to - from;
    Vec4 value = from + step * share;
    if (smooth) {
        const bool goesRound = values[0] == values[last];
        Vec4 before = key > 0 ? values[key - 1] : goesRound ? values[last - 1] : from - step;
        Vec4 after = key + 2 <= last ? values[key + 2] : goesRound ? values[1] : to + step;
        if (isFar(before, from)) before = -before;
        if (isFar(after, to)) after = -after;
        const Vec4 leaves = SlopeBetween(from - before, step) - step, comes = SlopeBetween(step, after - to) - step;
        value += share * (1 - share) * ((1 - share) * leaves - share * comes);
    }
    return channel == Channel::Rotation ? glm::normalize(value) : value;
}

namespace {

// Converts glTF's other two interpolations, steps and cubic splines, into linear pieces.
void Straighten(const std::string& joined, std::vector<float>& times, std::vector<Vec4>& values) {
    std::vector<float> newTimes;
    std::vector<Vec4> newValues;
    auto add = [&](float time, Vec4 value) { newTimes.push_back(time), newValues.push_back(value); };
    for (size_t i = 0; i < times.size(); i++) {
        float span = i + 1 < times.size() ? times[i + 1] - times[i] : 0;
        if (joined == "STEP") {
            add(times[i], values[i]);
            if (span > 2e-4f) add(times[i + 1] - 1e-4f, values[i]);
            continue;
        }
        int pieces = std::max(1, int(std::ceil(span * 30)));    // each key is: slope in, value, slope out
        for (int p = 0; p < pieces; p++) {
            float t = float(p) / float(pieces), t2 = t * t, t3 = t2 * t;
            Vec4 value = values[3 * i + 1];
            if (p) value = (2 * t3 - 3 * t2 + 1) * value + (t3 - 2 * t2 + t) * span * values[3 * i + 2] +
                           (3 * t2 - 2 * t3) * values[3 * i + 4] + (t3 - t2) * span * values[3 * i + 3];
            add(times[i] + t * span, value);
        }
    }
    times = std::move(newTimes);
    values = std::move(newValues);
}

Clip::Track ReadTrack(const Glb& glb, const Data& animation, const Data& channel) {
    Clip::Track track;
    const Data& target = channel["target"];
    const Data& sampler = animation["samplers"][size_t(channel["sampler"].Integer())];
    track.target = glb.json["nodes"][size_t(target["node"].Integer(-1))]["name"].Text();
    const std::string &path = target["path"].Text(), &joined = sampler["interpolation"].Text();
    if (track.target.empty() || (path != "translation" && path != "rotation" && path != "scale")) return {};

    track.channel = path == "rotation" ? Clip::Channel::Rotation
                    : path == "scale"  ? Clip::Channel::Scale
                                       : Clip::Channel::Position;
    track.times = glb.Floats(sampler["input"].Integer());
    std::vector<float> n = glb.Floats(sampler["output"].Integer());
    size_t width = track.channel == Clip::Channel::Rotation ? 4 : 3;
    for (size_t i = 0; i + width <= n.size(); i += width) {
        if (track.channel == Clip::Channel::Rotation) {
            Quat q = FromGltf(Quat(n[i + 3], n[i], n[i + 1], n[i + 2]));
            track.values.emplace_back(q.x, q.y, q.z, q.w);
        } else {
            Vec3 v(n[i], n[i + 1], n[i + 2]);
            track.values.emplace_back(track.channel == Clip::Channel::Scale ? v : FromGltf(v), 0);
        }
    }
    bool cubic = joined == "CUBICSPLINE";
    if (track.times.empty() || track.values.size() != track.times.size() * (cubic ? 3 : 1))
        throw FormatException("the movement of " + track.target + " has a different number of values and times");
    track.smooth = !cubic && joined != "STEP";
    if (!track.smooth) Straighten(joined, track.times, track.values);
    return track;
}

}  // namespace

std::shared_ptr<Asset> Clip::Read(const std::string& file, const std::string& name) {
    auto glb = Glb::Open(file);
    for (const Data& animation : glb->json["animations"].Items()) {
        if (animation["name"].Text() != name) continue;
        auto clip = std::make_shared<Clip>();
        for (const Data& channel : animation["channels"].Items()) {
            Track track = ReadTrack(*glb, animation, channel);
            if (track.times.empty()) continue;    // morph weights are not supported
            clip->length = std::max(clip->length, track.times.back());
            clip->tracks.push_back(std::move(track));
        }
        const Data& extras = animation["extras"];    // a clip may be longer than its movements
        clip->length = float(extras["length"].Number(clip->length));
        clip->pace = float(extras["pace"].Number());
        Codec<std::vector<Call>>::Read(extras["calls"], clip->calls, nullptr);
        return clip;
    }
    return nullptr;
}

}  // namespace engine
