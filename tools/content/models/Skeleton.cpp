/*
 * Turns the parsed source of a skeleton into joints with positions and rotations in world space,
 * and derives matrices from them. The reader fills in the formulas of each block, places its
 * joints in AddBlock, and gives them rotations in Turn once all blocks are placed. Both passes
 * follow the order of definition, so a joint can rely on the finished rotation of an earlier one.
 * Names with "±" yield a right and a left joint, the left one mirrored at x = 0.
 */
#include "models/Skeleton.h"

#include <set>

#include "source/Yaml.h"

namespace content {

float Number(const Data& data, float otherwise) { return float(data.Number(otherwise)); }

Vec3 Triple(const Data& data, Vec3 otherwise) {
    if (data.IsNumber()) return Vec3(Number(data));
    if (data.Size() != 3) return otherwise;
    return {Number(data[0]), Number(data[1]), Number(data[2])};
}

// Each new rotation is multiplied on the left, which keeps the axes fixed. Other keys are skipped,
// so the whole map of a joint can be passed.
Quat ReadTurn(const Data& said) {
    Quat turn(1, 0, 0, 0);
    for (const auto& [name, angle] : said.Members()) {
        if (name == "pitch") turn = AngleAxis(Number(angle), {1, 0, 0}) * turn;
        if (name == "yaw") turn = AngleAxis(Number(angle), {0, 1, 0}) * turn;
        if (name == "roll") turn = AngleAxis(Number(angle), {0, 0, 1}) * turn;
    }
    return turn;
}

std::string OfSide(std::string name, float side) {
    size_t sign = name.find("±");
    // The sign may take several bytes, so its length comes from the string and not from a count of
    // characters. Only the first sign is replaced.
    return sign == std::string::npos ? name : name.replace(sign, std::string("±").size(), side > 0 ? "R" : "L");
}

Quat Limb(Vec3 along, Vec3 look) {
    Vec3 y = Normalized(along), x = Normalized(glm::cross(y, look));
    // A usable x has length 1. If `look` is parallel to `along`, the cross product has no
    // direction, and a fixed slanted direction replaces `look`.
    if (glm::dot(x, x) < 0.5f) x = Normalized(glm::cross(y, Vec3(0.1f, 0.2f, 1)));
    return glm::normalize(glm::quat_cast(glm::mat3(x, y, glm::cross(x, y))));
}

Head ReadHead(const Data& said) {
    Head head;
    head.axes = Triple(said["axes"], head.axes);
    head.power = Number(said["power"], head.power);
    head.cheeks = Number(said["cheeks"], head.cheeks);
    for (const Data& ruff : said["ruffs"].Items())
        head.ruffs.push_back({Number(ruff[0]), Number(ruff[1]), Number(ruff[2])});
    return head;
}

int Skeleton::Find(std::string_view name) const {
    for (size_t i = 0; i < joints.size(); i++)
        if (joints[i].name == name) return int(i);
    return -1;
}

Mat4 Skeleton::Rest(int joint) const {
    Vec3 size(1);
    // Positions and rotations are already in world space, so only the scales are gathered up the
    // chain: sizes 0.5 and 2 give 1.
    for (int at = joint; at >= 0; at = joints[size_t(at)].parent) size *= joints[size_t(at)].size;
    return Placement(joints[size_t(joint)].at, joints[size_t(joint)].turn, size);
}

Local Skeleton::FromParent(int joint) const {
    const Joint& own = joints[size_t(joint)];
    if (own.parent < 0) return {own.at, own.turn, own.size};
    // The parent's matrix includes its scale, so the offset is divided by it: a joint at x = 3
    // under an unturned parent at x = 1 with size 2 gets x = 1.
    return {Vec3(glm::inverse(Rest(own.parent)) * Vec4(own.at, 1)),
            glm::inverse(joints[size_t(own.parent)].turn) * own.turn, own.size};
}

bool Skeleton::Alternatives(int a, int b) const {
    if (a == b || joints.empty()) return false;
    const std::string& choice = joints[size_t(a)].choice;
    return !choice.empty() && choice == joints[size_t(b)].choice;
}

namespace {

// Keys that a joint may have; any other stops the reading with an error, so a misspelt key is
// noticed. A new key must be added here too.
const std::set<std::string, std::less<>> Known = {"in",    "at",   "on",    "as",     "sunk", "pitch",  "yaw",   "roll",
                                                  "along", "look", "ahead", "beyond", "size", "choice", "called"};

// Positions come before rotations, because a limb may point to a later joint.
class SkeletonReader {
public:
    SkeletonReader(const std::string& file, const Values& values) : file(file), values(values) {}

    Skeleton Read(const Data& source) {
        for (const auto& [name, block] : source.Members())
            if (name != "parameters") AddBlock(values.Fill(block, file));
        for (const Waiting& joint : waiting) Turn(joint);
        skeleton.body = Triple(values["body"], Vec3(1));
        skeleton.head = Number(values["head"], 1);
        return std::move(skeleton);
    }

private:
    // What Turn needs later. The joint is kept by number because the list of joints still grows,
    // which can move its items in memory.
    struct Waiting { size_t number; Data said; float side; Vec3 size; Head head; };

    [[noreturn]] void Fail(const Data& at, const std::string& what) const { throw SourceError(file, at.line, what); }

    // Finds the joint of the same side, so "±" in a reference leads a left joint to a left one.
    int Named(const Data& name, float side) const {
        int found = skeleton.Find(OfSide(name.Text(), side));
        if (found < 0) Fail(name, "there is no joint " + name.Text());
        return found;
    }

    void AddBlock(const Data& block) {
        Vec3 origin = Triple(block["at"], Vec3(0)), size = Triple(block["size"], Vec3(1));
        Head head = ReadHead(block["surface"]);
        for (const auto& [name, said] : block["joints"].Members()) {
            for (const auto& [word, value] : said.Members())
                if (!Known.count(word)) Fail(value, "a joint has no \"" + word + "\"");
            bool pair = name.find("±") != std::string::npos;
            for (float side : {1.0f, -1.0f}) {
                if (side < 0 && !pair) continue;
                Joint joint;
                joint.name = OfSide(name, side);
                joint.called = said.Has("called") ? said["called"].Text() : joint.name;
                if (skeleton.Find(joint.name) >= 0) Fail(said, "the joint " + joint.name + " is defined twice");
                // The parent must be defined earlier, otherwise Named fails. So a parent's index
                // is below its child's, and the walk up the parents ends.
                if (said.Has("in")) joint.parent = Named(said["in"], side);
                joint.choice = OfSide(said["choice"].Text(), side);
                // The joint isn't in the list yet, so the first one of a choice finds no other and
                // stays visible.
                for (const Joint& other : skeleton.joints)
                    joint.hidden |= !joint.choice.empty() && other.choice == joint.choice;
                // The block's size counts only for a joint with a `size` of its own: block size 2
                // and joint size 0.5 give 1, and without `size` the scale is also 1.
                joint.size = Triple(said["size"], Vec3(1)) * (said.Has("size") ? size : Vec3(1));
                Vec3 at = Triple(said["at"], Vec3(0));
                if (said.Has("on")) at += head.At(Number(said["on"][0]), Number(said["on"][1]));
                if (said.Has("sunk"))
                    at -= Vec3(head.Frame(Number(said["on"][0]), Number(said["on"][1]))[2]) * Number(said["sunk"]);
                // With origin (0, 1, 0), size 2 and at (0.1, 0.2, 0), the right joint lands at
                // (0.2, 1.4, 0) and the left one at (-0.2, 1.4, 0).
                joint.at = origin + at * size;
                joint.at.x *= side;
                // A copied position is already on its own side, so this must follow the mirroring
                // above.
                if (said.Has("as")) joint.at = skeleton.joints[size_t(Named(said["as"], side))].at;
                else if (!said.Has("at") && !said.Has("on") && joint.parent >= 0)
                    joint.at = skeleton.joints[size_t(joint.parent)].at;
                waiting.push_back({skeleton.joints.size(), said, side, size, head});
                skeleton.joints.push_back(joint);
            }
        }
    }

    // Works out the rotation as for the right side, then mirrors it. `along` replaces the rotation
    // from the angles, and `ahead` replaces both.
    void Turn(const Waiting& joint) {
        const Data& said = joint.said;
        Joint& own = skeleton.joints[joint.number];
        Quat turn = ReadTurn(said);
        if (const Data* along = said.Find("along")) {
            Vec3 way = along->IsList() ? Triple(*along, {0, 1, 0}) * joint.size
                                       : skeleton.joints[size_t(Named(*along, joint.side))].at - own.at;
            // Positions of left joints are already mirrored, so this turns the direction back to
            // the right side; the mirroring below would otherwise apply twice.
            if (!along->IsList()) way.x *= joint.side;    // written for the right side
            turn = Limb(way, Triple(said["look"], {0, 0, 1}));
        }
        if (said.Has("ahead")) {    // between straight ahead and the surface's direction
            float ahead = Number(said["ahead"]);
            Vec3 out(joint.head.Frame(Number(said["on"][0]), Number(said["on"][1]))[2]);
            // 1 looks along +z, 0 along the surface's direction; 0.25 mixes three parts of the
            // surface's direction with one part of +z.
            turn = LookRotation(Normalized(out * (1 - ahead) + Vec3(0, 0, ahead)));
        }
        // Pitch keeps its sign, while yaw and roll change theirs.
        if (joint.side < 0) turn = Quat(turn.w, turn.x, -turn.y, -turn.z);    // the left side mirrors the right one
        bool follows = said.Has("as") || (own.parent >= 0 && !said.Has("at") && !said.Has("on"));
        int model = said.Has("as") ? Named(said["as"], joint.side) : own.parent;
        // A joint that takes over another's position also turns with it, unless `along` already
        // gave a direction in world space. `model` is -1 only if `follows` is false.
        own.turn = follows && !said.Has("along") ? skeleton.joints[size_t(model)].turn * turn : turn;
        // Moves the joint along its own y axis, so the rotation must be final. Joints that copied
        // its position in AddBlock keep the unmoved one.
        own.at += own.turn * Vec3(0, Number(said["beyond"]), 0);
    }

    const std::string& file;
    const Values& values;
    Skeleton skeleton;
    std::vector<Waiting> waiting;
};

}  // namespace

Skeleton ReadSkeleton(const Data& source, const std::string& file, const Values& values) {
    return SkeletonReader(file, values).Read(source);
}

}  // namespace content
