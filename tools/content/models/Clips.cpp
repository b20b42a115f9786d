/*
 * Turns the poses and clips of a source into sampled joint movements. ReadClips merges a source
 * with the one it builds on; PoseBook resolves a pose name to a full set of properties, Course
 * blends such poses at any time of a clip, and Poser converts the blend to joints. BuildClips
 * joins them: it samples each clip at even steps and stores one track per joint. Every pose grows
 * from Rest(), so two poses have the same properties, and Mix and Flow rely on that. Arms are
 * written as for the right side; Poser::Joints applies the sign.
 */
#include "models/Clips.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/Text.h"
#include "models/Shape.h"
#include "source/Yaml.h"

namespace content {
namespace {

// A list of numbers for each property, such as "elbow R" or "gaze". Rest() has them all.
using Pose = std::map<std::string, std::vector<float>>;

struct Hand { std::vector<float> fingers, index; };    // pitch, width, length

const std::map<std::string, Hand, std::less<>> Hands = {
    {"relaxed", {{35, 0.80f, 0.95f}, {35, 0.80f, 0.95f}}}, {"open", {{0, 1, 1}, {0, 1, 1}}},
    {"flat", {{0, 0.74f, 1.05f}, {0, 0.74f, 1.05f}}},      {"fist", {{100, 0.82f, 0.62f}, {100, 0.82f, 0.62f}}},
    {"pointing", {{100, 0.82f, 0.62f}, {0, 1, 1.1f}}}};

// A pose stores a mouth as its index in this list, and Joints shows the joint with that index plus
// one: `sad` is stored as 2 and shows `mouth 3`. A new order here would swap the mouths.
const std::vector<std::string> Mouths = {"smile", "open", "sad", "thinking", "sheepish", "worried"};

// The base of every pose, with each property that a pose may have: Change rejects names that are
// missing here, and the length of each list limits how many numbers it takes over.
Pose Rest() {
    Pose rest;
    for (const char* side : {" R", " L"}) {
        auto set = [&](const char* name, std::vector<float> value) {
            rest[std::string(name) + side] = std::move(value);
        };
        set("elbow", {0.262f, 0.455f, 0.015f});    // as for the right arm; the left one is mirrored
        set("wrist", {0.30f, 0.365f, 0.055f});
        set("by head", {0});                           // 1: the wrist is measured from the head, not the body
        set("to", {0.038f, -0.09f, 0.04f});
        set("palm", {-1, 0, -0.35f});
        set("fingers", Hands.at("relaxed").fingers);
        set("index", Hands.at("relaxed").index);
        set("knee", {0.11f, 0.20f, 0});
        set("foot", {0.115f, 0.048f, 0.03f, 0, 0});    // place, pitch, roll
        set("lid", {72, 0});                           // angle of its edge: 90 up, 0 ahead; how far its outer end hangs
        set("brow", {0, 0});                           // height, extra height of the inner end
        set("ear", {0});
        set("eye", {1});                               // 0: hidden behind a face piece
    }
    rest["head"] = {0, 0, 0};
    rest["hips"] = {0, 0, 0, 0};                       // offset, roll
    rest["lean"] = {0, 0, 0};                          // of the chest: pitch, yaw, roll
    rest["happy"] = {0};                               // 1: the eyes are closed for joy
    rest["gaze"] = {0, 0};
    rest["mouth"] = {0};
    rest["tail"] = {0, 0};                             // sideways, up
    rest["whole"] = {0, 0, 0, 0, 0, 0};                // the figure: offset, pitch, yaw, roll
    return rest;
}

std::vector<float> Floats(const Data& data) {
    std::vector<float> numbers;
    if (data.IsNumber()) return {float(data.Number())};
    for (const Data& n : data.Items()) numbers.push_back(float(n.Number()));
    return numbers;
}

class PoseBook {
public:
    PoseBook(const Data& poses, std::string file) : poses(poses), file(std::move(file)) {}

    // Starts from the pose named by `from`, else from a mirrored copy of the one named by
    // `mirrors`, else from rest, and then applies the pose's own entries, which therefore win. An
    // entry called `rest` in the source is not read. `line` is the place that asked for the pose,
    // so an error points to the user of a wrong name.
    Pose Get(const std::string& name, int line) const {
        if (name == "rest") return Rest();
        const Data* said = poses.Find(name);
        if (!said) throw SourceError(file, line, "there is no pose " + name);
        Pose pose = said->Has("from")      ? Get((*said)["from"].Text(), said->line)
                    : said->Has("mirrors") ? Mirrored(Get((*said)["mirrors"].Text(), said->line))
                                           : Rest();
        Change(pose, *said);
        return pose;
    }
    void Change(Pose& pose, const Data& said) const {
        for (const auto& [name, value] : said.Members()) {
            if (name == "from" || name == "mirrors") continue;
            if (name == "right" || name == "arms") Arm(pose, value, " R");
            if (name == "left" || name == "arms") Arm(pose, value, " L");
            if (name == "right" || name == "left" || name == "arms") continue;
            if (name == "mouth") {
                auto known = std::find(Mouths.begin(), Mouths.end(), value.Text());
                if (known == Mouths.end())
                    throw SourceError(file, value.line, "there is no mouth " + value.Text() + "; use " + Join(Mouths, ", "));
                pose["mouth"] = {float(known - Mouths.begin())};
                continue;
            }
            // A bare name such as `lid` changes both sides, a full one such as `lid R` only that
            // side.
            bool pair = pose.count(name + " R");
            if (!pair && !pose.count(name)) throw SourceError(file, value.line, "a pose has no " + name);
            for (const std::string& key :
                 pair ? std::vector<std::string>{name + " R", name + " L"} : std::vector<std::string>{name}) {
                std::vector<float> given = Floats(value);
                // A short list leaves the remaining numbers as they were: `head: [5]` sets the
                // pitch and keeps yaw and roll. Numbers beyond the property's own length are
                // dropped.
                for (size_t i = 0; i < given.size() && i < pose[key].size(); i++) pose[key][i] = given[i];
            }
        }
    }

    // Left and right swap their values. For single parts, the sideways numbers change their sign.
    static Pose Mirrored(const Pose& pose) {
        // The positions of the numbers that change sign, such as yaw and roll of the head. Pairs
        // need no change of sign, since both sides are stored as for the right one.
        static const std::map<std::string, std::vector<size_t>> sideways = {
            {"head", {1, 2}}, {"hips", {0, 3}}, {"lean", {1, 2}}, {"gaze", {0}}, {"tail", {0}}, {"whole", {0, 4, 5}}};
        Pose mirrored;
        for (const auto& [name, value] : pose) {
            bool right = name.ends_with(" R"), left = name.ends_with(" L");
            auto& other = mirrored[right || left ? name.substr(0, name.size() - 1) + (right ? "L" : "R") : name];
            other = value;
            if (auto found = sideways.find(name); found != sideways.end())
                for (size_t i : found->second) other[i] = -other[i];
        }
        return mirrored;
    }

private:
    void Arm(Pose& pose, const Data& arm, const char* side) const {
        for (const auto& [name, value] : arm.Members()) {
            if (name == "by") {
                if (value.Text() != "head") throw SourceError(file, value.line, "by can only be head, not " + value.Text());
                pose[std::string("by head") + side] = {1};
            } else if (name == "hand") {
                auto form = Hands.find(value.Text());
                if (form == Hands.end())
                    throw SourceError(file, value.line, "there is no hand " + value.Text() +
                                                            "; use relaxed, open, flat, fist or pointing");
                pose[std::string("fingers") + side] = form->second.fingers;
                pose[std::string("index") + side] = form->second.index;
            } else if (name == "elbow" || name == "wrist" || name == "to" || name == "palm") {
                pose[name + side] = Floats(value);
            } else {
                throw SourceError(file, value.line, "an arm has no " + name + "; use elbow, wrist, hand, to, palm or by");
            }
        }
        // With a new wrist but no `to`, the hand goes on in the direction of the forearm. The
        // numbers of rest show it: wrist (0.30, 0.365, 0.055) minus elbow (0.262, 0.455, 0.015) is
        // its `to`, (0.038, -0.09, 0.04). This comes after the loop so that the order of the
        // entries doesn't matter.
        if (arm.Has("wrist") && !arm.Has("to"))
            for (size_t i = 0; i < 3; i++)
                pose[std::string("to") + side][i] =
                    pose[std::string("wrist") + side][i] - pose[std::string("elbow") + side][i];
    }
    const Data& poses;
    std::string file;
};

Pose Mix(const Pose& a, const Pose& b, float share) {
    Pose mixed = a;
    for (auto& [name, value] : mixed) {
        const auto& to = b.at(name);
        // A mouth is an index, so a value between 0 and 3 would show a mouth that belongs to
        // neither pose. It changes at the middle instead.
        if (name == "mouth") {
            if (share > 0.5f) value = to;
            continue;
        }
        for (size_t i = 0; i < value.size(); i++) value[i] = Lerp(value[i], to[i], share);
    }
    return mixed;
}

// A pose between b and c, on a smooth curve through a, b, c and d: the movement does not stop at a key.
Pose Flow(const Pose& a, const Pose& b, const Pose& c, const Pose& d, float share) {
    Pose mixed = Mix(b, c, share);
    for (auto& [name, value] : mixed) {
        if (name == "mouth") continue;
        for (size_t i = 0; i < value.size(); i++)
            value[i] = Along({a.at(name)[i], b.at(name)[i], c.at(name)[i], d.at(name)[i]}, (1 + share) / 3);
    }
    return mixed;
}

// Calculates the joints of a figure in a pose, each relative to its parent.
class Poser {
public:
    Poser(const Skeleton& skeleton, const std::string& file) : skeleton(skeleton), file(file) {}

    // Starts from the joints at rest and overwrites those that the pose moves, so the others, such
    // as the shoulders, keep their places. The keys are relative to the parent, while RestAt and
    // AtWorld give values in the space of the whole figure.
    std::vector<Local> Joints(const Pose& pose) {
        keys.clear();
        for (size_t i = 0; i < skeleton.joints.size(); i++) keys.push_back(skeleton.FromParent(int(i)));
        auto at = [&](const std::string& name) -> const std::vector<float>& { return pose.at(name); };

        const auto& whole = at("whole");
        Key("figure") = {Vec3(whole[0], whole[1], whole[2]), FromEuler({whole[3], whole[4], whole[5]}), Vec3(1)};
        const auto& hips = at("hips");
        Key("hips").at += Vec3(hips[0], hips[1], hips[2]) * skeleton.body;
        Key("hips").turn = FromEuler({0, 0, hips[3]});
        const auto& lean = at("lean");
        Key("chest").turn = FromEuler({lean[0], lean[1], lean[2]});
        const auto& turn = at("head");
        Quat head = AngleAxis(turn[1], {0, 1, 0}) * AngleAxis(turn[2], {0, 0, 1}) * AngleAxis(turn[0], {1, 0, 0});
        const std::string headJoint = "head";
        Key(headJoint).turn = head * Key(headJoint).turn;

        for (float side : {1.0f, -1.0f}) {
            std::string s = side > 0 ? " R" : " L";
            auto point = [&](const char* name) { const auto& v = at(name + s); return Vec3(v[0] * side, v[1], v[2]); };
            Vec3 shoulder = RestAt("shoulder" + s), elbow = point("elbow") * skeleton.body,
                 wrist = point("wrist") * skeleton.body;
            Vec3 head(0, 0.60f * skeleton.body.y + 0.30f * skeleton.head, 0);
            // At `by head` 1 the wrist keeps its distance from the head, measured in head sizes.
            // With a body height of 1 and a head of 1.2, the head is at 0.96, and a wrist at 1.00
            // moves to 0.96 + 0.10 * 1.2 = 1.08. Values between 0 and 1, from blended poses, move
            // it gradually.
            wrist = Lerp(wrist, head + (point("wrist") - Vec3(0, 0.90f, 0)) * skeleton.head, at("by head" + s)[0]);
            Vec3 restElbow = RestAt("elbow" + s), restWrist = RestAt("hand" + s);
            // Sleeves follow the shoulder without twisting.
            Quat upper = FromTo(Normalized(restElbow - shoulder), Normalized(elbow - shoulder)),
                 lower = FromTo(upper * Normalized(restWrist - restElbow), Normalized(wrist - elbow)) * upper;
            Key("upper arm" + s).turn = upper * AtWorld("upper arm" + s);
            // The sleeve is stretched to the new length, so that it still ends at the elbow: 0.16
            // instead of 0.133 gives a scale of 1.2.
            Key("upper arm" + s).size.y = glm::length(elbow - shoulder) / glm::length(restElbow - shoulder);
            Key("elbow" + s).at = elbow - shoulder;
            Key("forearm" + s).turn = lower * AtWorld("forearm" + s);
            Key("forearm" + s).size.y = glm::length(wrist - elbow) / glm::length(restWrist - restElbow);
            Key("wrist" + s) = {wrist - elbow, lower, Vec3(1)};
            Key("hand" + s) = {wrist - elbow, Limb(point("to"), point("palm")), Vec3(1)};
            for (const char* finger : {"fingers", "index"}) {
                const auto& f = at(finger + s);
                Key(finger + s).turn = AngleAxis(f[0], {1, 0, 0});
                Key(finger + s).size = {f[1], f[2], 1};
            }
            // The knees follow the hips half of the way while the feet stay where the pose puts
            // them, so the legs bend: hips 0.04 lower put the knees 0.02 lower.
            Vec3 lift = Vec3(hips[0], hips[1], hips[2]) * 0.5f;
            Key("knee" + s).at = (point("knee") + lift) * skeleton.body;
            const auto& foot = at("foot" + s);
            Key("foot" + s) = {point("foot") * skeleton.body, FromEuler({foot[3], 0, foot[4] * side}), Vec3(1)};

            const auto& lid = at("lid" + s);
            // Figure::BuildEye makes the lid with its edge at 72 degrees, so 72 means no turn here
            // and 0 brings the edge down to the front. Both places must keep the same number.
            Key("lid" + s).turn = AngleAxis(-lid[1] * side, {0, 0, 1}) * AngleAxis(72 - lid[0], {1, 0, 0});
            const auto& brow = at("brow" + s);
            // The head joint is turned at rest, so its children have tilted axes. This turns an
            // offset or a rotation given in the figure's upright axes into those of the joint.
            Quat unturned = glm::inverse(AtWorld(headJoint));
            Key("brow" + s).at += unturned * Vec3(0, brow[0] * 0.006f * skeleton.head, 0);
            Key("brow" + s).turn =
                unturned * AngleAxis(-brow[1] * 5 * side, {0, 0, 1}) * AtWorld(headJoint) * Key("brow" + s).turn;
            Key("ear" + s).turn = Key("ear" + s).turn * AngleAxis(-at("ear" + s)[0] * side, {0, 0, 1});
            bool happy = at("happy")[0] > 0.5f;
            Key("eye" + s).size *= happy ? 0 : at("eye" + s)[0];
            Key("happy" + s).size *= happy ? 1 : 0;
            const auto& gaze = at("gaze");
            Key("gaze" + s).turn = FromEuler({-gaze[1] * 20, gaze[0] * 20, 0});
        }
        for (size_t i = 0; i < Mouths.size(); i++) {
            bool shown = size_t(at("mouth")[0]) == i;
            Key("mouth " + std::to_string(i + 1)).size = Vec3(shown ? 1 : 0);
        }
        // The tail's upward number is a roll, whose direction depends on the side to which the
        // tail leaves the body. The five turns add up along the chain: 10 degrees at each joint
        // make 50 at the tip.
        float tailSide = RestAt("tail 2").x < 0 ? -1.0f : 1.0f;
        for (int i = 1; i <= 5; i++)
            Key("tail " + std::to_string(i)).turn = FromEuler({0, at("tail")[0], at("tail")[1] * tailSide});
        return keys;
    }

private:
    size_t Number(const std::string& name) const {
        int joint = skeleton.Find(name);
        if (joint < 0)
            throw SourceError(file, 1, "poses move the joint " + name + ", which the skeleton does not have");
        return size_t(joint);
    }
    Local& Key(const std::string& name) { return keys[Number(name)]; }
    Vec3 RestAt(const std::string& name) const { return skeleton.joints[Number(name)].at; }
    Quat AtWorld(const std::string& name) const { return skeleton.joints[Number(name)].turn; }
    const Skeleton& skeleton;
    const std::string& file;
    std::vector<Local> keys;
};

// The movement of a clip: its pose at any time.
class Course {
public:
    Course(const std::string& name, const Data& said, bool isMirrored, const PoseBook& book, const std::string& file)
        : said(said) {
        for (const Data& key : said["keys"].Items()) {
            Pose pose = book.Get(key[1].Text(), key.line);
            if (key[2].IsMap()) book.Change(pose, key[2]);
            keys.push_back({float(key[0].Number()), isMirrored ? PoseBook::Mirrored(pose) : std::move(pose)});
        }
        if (keys.empty()) throw SourceError(file, said.line, "the clip " + name + " has no keys");
        length = std::max(keys.back().time, 1 / Rate);
        // Equal poses at both ends make a loop, except when that pose is rest: a salute that
        // starts and ends at rest is treated as a single movement.
        goesRound = keys.front().pose == keys.back().pose && keys.front().pose != Rest();
    }

    Pose At(float time) const {
        // Seconds by which eyes and hips are ahead of the keys; negative: head, hands and tail are late.
        static const std::map<std::string, float> Ahead = {{"gaze", 0.12f},   {"hips", 0.04f},    {"head", -0.05f},
                                                           {"to R", -0.07f},  {"to L", -0.07f},   {"palm R", -0.07f},
                                                           {"palm L", -0.07f}, {"tail", -0.10f}};
        Pose pose = Between(time);
        // Without a loop the shift fades out within 0.2 seconds of either end, so the clip starts
        // and ends at its keys. At 0.05 seconds `inside` is 0.25, and the gaze is 0.03 seconds
        // ahead instead of 0.12.
        const float inside = Clamp01(std::min(time, length - time) / 0.2f);
        for (const auto& [name, ahead] : Ahead) {
            const float moment = goesRound ? std::fmod(time + ahead + length, length) : time + ahead * inside;
            pose[name] = Between(moment).at(name);
        }
        Breathe(pose, time);
        return pose;
    }

    static constexpr float Rate = 15;    // poses per second
    float length;

private:
    struct Key { float time; Pose pose; };

    Pose Between(float time) const {
        if (keys.size() == 1) return keys[0].pose;
        size_t next = 1, last = keys.size() - 1;
        while (next < last && keys[next].time < time) next++;
        const Key &a = keys[next - 1], &b = keys[next];
        float share = Clamp01((time - a.time) / std::max(b.time - a.time, 1e-4f));
        if (!said["steady"].Bool()) return Mix(a.pose, b.pose, share * share * (3 - 2 * share));
        // Does not stop at keys or between loops, as in walking.
        const Key &before = keys[next > 1 ? next - 2 : last - 1], &after = keys[next < last ? next + 1 : 1];
        // In a loop the first and the last key hold the same pose. So the key before the first
        // interval is the last but one, and the key after the last interval is the second; taking
        // the repeated pose instead would make the figure stop for a moment where the loop closes.
        return Flow(before.pose, a.pose, b.pose, after.pose, share);
    }

    // A whole number of breaths, so that the loop has no jump.
    void Breathe(Pose& pose, float time) const {
        // A clip of 5 seconds gets 2 breaths, and a clip of 1 second still gets one. The waves are
        // 0 at the start and the end, and At adds them after its time shifts, so that these can't
        // move them.
        float breath = float(said["breath"].Number(1)), rounds = std::max(1.0f, std::round(length / 2.4f));
        float lung = breath * std::sin(2 * Pi * rounds * time / length);
        pose["hips"][1] += 0.004f * lung;
        pose["lean"][0] += 0.8f * lung;
        pose["head"][0] -= 0.9f * lung;
        pose["tail"][0] += 5 * breath * std::sin(2 * Pi * time / length);
    }

    const Data& said;
    std::vector<Key> keys;
    bool goesRound;              // a loop; others begin and end exactly with their keys
};

// Reads the base named by `from` first, which may have a base of its own, and lays the source's
// own poses and clips over it. Poses are looked up by name only afterwards, so a replaced pose
// also changes the inherited clips that use it.
Data ReadClips(const std::string& file, const FindSource& find) {
    Data own = ReadYaml(file);
    if (!own.Has("from")) return own;
    Data all = ReadClips(find(own["from"].Text() + ".clip"), find);
    for (const char* kind : {"poses", "clips"})
        for (const auto& [name, value] : std::as_const(own)[kind].Members()) all.Find(kind)->Set(name, value);
    return all;
}

// Speed of the figure, in metres per second: that of the lower foot, which goes backwards.
float PaceOf(const BuiltClip& clip, const Skeleton& skeleton) {
    // In a clip that walks on the spot, a foot on the ground slides back as fast as the figure
    // advances. For each step the foot with the smaller sum of heights counts: a way from z 0.1 to
    // -0.1 in half a second makes 0.4 metres per second.
    const auto &right = clip.joints[size_t(skeleton.Find("foot R"))], &left = clip.joints[size_t(skeleton.Find("foot L"))];
    float way = 0;
    for (size_t f = 1; f < clip.times.size(); f++) {
        const auto& lower = right[f - 1].at.y + right[f].at.y < left[f - 1].at.y + left[f].at.y ? right : left;
        way += lower[f - 1].at.z - lower[f].at.z;
    }
    return way / clip.times.back();
}

}  // namespace

std::vector<BuiltClip> BuildClips(const std::string& file, const Skeleton& skeleton, const FindSource& find) {
    Data source = ReadClips(file, find);
    std::vector<BuiltClip> clips;
    PoseBook book(source["poses"], file);
    Poser poser(skeleton, file);
    const Data& all = source["clips"];
    for (const auto& [name, own] : all.Members()) {
        // A mirrored clip takes all but its name from the original, including `steady`, `walks`
        // and `calls`; Course mirrors the poses.
        const std::string original = own["mirrors"].Text();
        if (!original.empty() && !all.Has(original)) throw SourceError(file, own.line, "there is no clip " + original);
        const Data& said = original.empty() ? own : all[original];
        Course course(name, said, !original.empty(), book, file);
        BuiltClip& clip = clips.emplace_back();
        clip.name = name;
        clip.joints.resize(skeleton.joints.size());
        // Rounded up, with one pose more than steps so that the last lies at the very end: 1.7
        // seconds give 26 steps and 27 poses.
        int frames = std::max(2, int(std::ceil(course.length * Course::Rate)) + 1);
        for (int f = 0; f < frames; f++) {
            clip.times.push_back(course.length * float(f) / float(frames - 1));
            auto joints = poser.Joints(course.At(clip.times.back()));
            for (size_t j = 0; j < joints.size(); j++) clip.joints[j].push_back(joints[j]);
        }
        if (said["walks"].Bool()) clip.pace = PaceOf(clip, skeleton);
        for (const Data& call : said["calls"].Items())
            clip.calls.push_back({float(call[0].Number()), call[1].Text(), call[2].Text()});
    }
    return clips;
}

}  // namespace content
