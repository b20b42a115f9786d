#include "figures/Lively.h"

#include <algorithm>
#include <cmath>

#include "figures/Skeleton.h"
#include "motion/Animator.h"
#include "sound/Mixer.h"
#include "ui/Input.h"
#include "view/Camera.h"

namespace police {
namespace {

constexpr float Shut = 0.13f;       // duration of a blink, seconds; the lids are never half closed, which would look sulky
constexpr float MostGaze = 15;      // degrees
constexpr float Damping = 0.22f;    // of a limb

// How many seconds a figure looks at its partner, and then at the child.
struct Turns {
    float atPartner, atChild;
};
constexpr Turns Silent{2.8f, 1}, Speaking{1.1f, 1.4f};

// How a figure looks at a target: not if it is more than `limit` degrees away. The head turns by the fraction `share` of the
// angle, at most by `most` degrees.
struct Interest {
    float limit, share, most;
};
constexpr Interest InChild{75, 0, 0};
constexpr Interest InPartner{120, 0.6f, 9};    // in a talk, mostly the eyes turn
constexpr Interest InFinger{140, 0.7f, 52};

Vec2 AtMost(Vec2 way, float most) {
    float length = glm::length(way);
    return length > most ? way * (most / length) : way;
}

Quat Towards(Vec2 way) { return FromEuler({-way.y, way.x, 0}); }

}  // namespace

void Lively::Describe(Type<Lively>& type) {
    type.Field("partner", &Lively::partner);
    type.Field("voice", &Lively::voice);
    type.Field("watchesFinger", &Lively::watchesFinger);
}

Quat Lively::Joint::Posed() {
    if (Quat now = object->LocalRotation(); now != shown) posed = now;
    return posed;
}

void Lively::Joint::Show(Quat turn) {
    shown = turn;
    if (object->LocalRotation() != turn) object->SetLocalRotation(turn);
}

void Lively::OnFirstFrame() {
    static uint64_t count = 0;
    blinks.Seed(++count);
    untilBlink = blinks.Range(0.6f, 3.6f);
    FindJoints();
}

void Lively::OnEnabled() { resting = true; }

void Lively::OpenEyes() {
    if (untilBlink <= 0) untilBlink = 3;
    for (Joint& lid : lids)
        if (lid.object) lid.Show(lid.Posed());
    FlattenClosedEyes();
}

// Takes the first joint of each name. A figure on its shoulder has the same names, but comes later.
void Lively::FindJoints() {
    auto joint = [&](std::string_view name) {
        Joint joint;
        object->ForAll([&](Object& part) {
            if (!joint.object && part.name == name) joint = {&part, part.LocalRotation(), part.LocalRotation()};
        });
        return joint;
    };
    head = joint(Skeleton::Head);
    const char* sides[] = {"R", "L"};
    for (int side = 0; side < 2; side++) {
        lids[side] = joint(std::string("lid ") + sides[side]);
        gazes[side] = joint(std::string("gaze ") + sides[side]);
        if (Joint eye = joint(std::string("eye ") + sides[side]); eye.object && eye.object->LocalScale().x > 0)
            eyes[side] = {eye, eye.object->LocalScale().z / eye.object->LocalScale().x};
        Joint ear = joint(std::string("ear ") + sides[side]);
        if (!ear.object) continue;
        Vec3 away = Normalized(ear.object->LocalPosition()) * 0.16f;    // from the head's middle
        limbs.push_back({ear, glm::inverse(ear.posed) * away, 2.8f, 1.4f});
    }
    for (size_t i = 0; i < std::size(mouths); i++)
        if ((mouths[i].object = joint("mouth " + std::to_string(i + 1)).object))
            mouths[i].posed = mouths[i].shown = mouths[i].object->LocalScale();
    Joint tail = joint("tail 1");
    for (int piece = 2; tail.object && piece <= 6; piece++) {
        Joint next = piece < 6 ? joint("tail " + std::to_string(piece)) : tail;
        if (!next.object) break;
        limbs.push_back({tail, next.object->LocalPosition(), 2.0f, 0.6f, 0.12f});
        tail = next;
    }
}

void Lively::OnLateFrame() {
    Ref<Animator> animator = Get<Animator>();
    float seconds = animator && animator->inRealTime ? clocks.realFrame : clocks.frame;
    seconds = std::min(seconds, 0.1f);
    Look(seconds);
    Blink(seconds);
    Speak();
    for (Limb& limb : limbs) SwingLimb(limb, seconds);
    resting = false;
}

// A spring pulls the end to its place in the clip, and lets it swing beyond. Only a change of speed or direction makes it
// swing.
void Lively::SwingLimb(Limb& limb, float seconds) {
    Object& joint = *limb.joint.object;
    const Mat4& above = joint.Parent()->Matrix();
    const Quat posed = limb.joint.Posed();
    const Vec3 way = posed * limb.end;
    const Vec3 at = Vec3(above * Vec4(joint.LocalPosition() + way, 1));
    const float size = glm::length(Vec3(above[1])), length = glm::length(way) * size;
    if (length <= 0) return;
    if (resting) limb.at = at, limb.speed = limb.offset = limb.offsetSpeed = Vec3(0);
    if (seconds > 0) {
        const Vec3 speed = (at - limb.at) / seconds, push = speed - limb.speed;
        limb.at = at;
        limb.speed = speed;
        // A larger push means that the figure was placed elsewhere.
        if (glm::length(push) < 30 * length) limb.offsetSpeed -= push * limb.response;
        const float beat = 2 * Pi * limb.frequency;
        limb.offsetSpeed = (limb.offsetSpeed - limb.offset * (beat * beat * seconds)) /
                     (1 + 2 * Damping * beat * seconds + beat * beat * seconds * seconds);
        limb.offset += limb.offsetSpeed * seconds;
        if (float far = glm::length(limb.offset); far > limb.most * length) limb.offset *= limb.most * length / far;
    }
    const Vec3 swung = way + glm::transpose(glm::mat3(above)) * limb.offset / (size * size);
    limb.joint.Show(FromTo(Normalized(way), Normalized(swung)) * posed);
}

void Lively::Blink(float seconds) {
    untilBlink -= seconds;
    // Eyes that a clip has replaced, such as eyes closed for joy, return as after a blink.
    if (std::ranges::all_of(eyes, [](const Eye& eye) { return eye.joint.object && eye.joint.object->LocalScale().x == 0; }))
        untilBlink = 0;
    if (untilBlink < -Shut) untilBlink = blinks.Range(3.0f, 5.0f);
    for (Joint& lid : lids) {
        if (!lid.object) continue;
        const Quat posed = lid.Posed();
        lid.Show(untilBlink <= 0 ? AngleAxis(122, {1, 0, 0}) : posed);
    }
    FlattenClosedEyes();
}

// Opens the mouth as far as the voice is loud, and closes it between words. It speaks with a smile only if its clip
// smiles or laughs.
void Lively::Speak() {
    enum { Smile, Laughing, Worried = 5 };
    constexpr float Quiet = 0.12f;     // fraction of the loudest moment
    constexpr Vec3 Hidden(0, 0, 1);    // differs from the 0 0 0 with which a clip hides a mouth
    if (!mouths[Worried].object) return;
    const std::optional<float> loudness = voice.empty() ? std::nullopt : mixer.LoudnessOf(voice);
    if (loudness && !speaks) watched = 0;    // it begins to speak
    speaks = loudness.has_value();
    size_t posed = Smile;
    for (size_t i = 0; i < std::size(mouths); i++) {
        if (Vec3 now = mouths[i].object->LocalScale(); now != mouths[i].shown) mouths[i].posed = now;
        if (mouths[i].posed.x > 0.5f) posed = i;
    }
    const bool smiles = posed == Smile || posed == Laughing, opens = loudness > Quiet;
    const size_t speaking = opens ? (smiles ? Laughing : Worried) : smiles ? Smile : posed;
    const Vec3 opened(1, 1, opens ? 0.4f + 0.8f * *loudness : 1);
    for (size_t i = 0; i < std::size(mouths); i++) {
        mouths[i].shown = !loudness ? mouths[i].posed : i == speaking ? opened : Hidden;
        if (mouths[i].object->LocalScale() != mouths[i].shown) mouths[i].object->SetLocalScale(mouths[i].shown);
    }
}

// Flattens closed eyes, so that no ball stands out from the face.
void Lively::FlattenClosedEyes() {
    for (int side = 0; side < 2; side++) {
        Joint& eye = eyes[side].joint;
        if (!eye.object || !lids[side].object) continue;
        const float shut = Clamp01((Angle(lids[side].shown, Quat(1, 0, 0, 0)) - 60) / 80);
        const Quat posed = eye.Posed();
        const Vec3 outwards = Normalized(eye.object->LocalPosition());    // from the head's middle
        eye.Show(shut > 0 ? Slerp(posed, FromTo(posed * Vec3(0, 0, 1), outwards) * posed, shut) : posed);
        Vec3 size = eye.object->LocalScale();
        size.z = size.x * eyes[side].depth * (1 - 0.72f * shut);
        if (size != eye.object->LocalScale()) eye.object->SetLocalScale(size);
    }
}

Vec2 Lively::AnglesTo(Vec3 place) const {
    const Vec3 way = glm::inverse(head.object->Rotation()) * (place - head.object->Position());
    return {Degrees(std::atan2(way.x, way.y)), Degrees(std::atan2(-way.z, glm::length(Vec2(way.x, way.y))))};
}

// The eyes lead, the head follows. If a clip turns the eyes, they stay there.
void Lively::Look(float seconds) {
    if (!head.object || !gazes[0].object || !gazes[1].object) return;
    Ref<Camera> child = Camera::Main();
    const Turns turns = speaks ? Speaking : Silent;
    watched = std::fmod(watched + seconds, turns.atPartner + turns.atChild);
    const bool atPartner =
        partner && partner->IsActive() && partner->head.object && (watched < turns.atPartner || partner->speaks || !child);

    const Quat posed = head.Posed();
    head.Show(posed);    // AnglesTo measures from there
    Interest interest = watchesFinger ? InFinger : partner ? InPartner : InChild;
    Vec2 way{0};
    if (atPartner) {
        interest = InPartner;
        way = AnglesTo(partner->head.object->Position());
    } else if (child) {
        const Vec3 eyes = child->object->Position();
        const bool isLed = watchesFinger && input.Held();
        way = AnglesTo(isLed ? child->ToWorld({input.Pointer(), glm::distance(eyes, head.object->Position()) * 0.75f}) : eyes);
    }
    if (glm::length(way) > interest.limit) way = Vec2(0);

    const float headStep = resting ? 1 : 1 - std::exp(-5 * seconds), eyeStep = resting ? 1 : 1 - std::exp(-30 * seconds);
    turned = glm::mix(turned, AtMost(way * interest.share, interest.most), headStep);
    if (glm::length(turned) > 0.01f) head.Show(Towards(turned) * posed);
    gaze = glm::mix(gaze, AtMost(way - turned, MostGaze), eyeStep);
    for (Joint& eye : gazes) {
        const Quat own = eye.Posed();
        const float free = Clamp01(1 - Angle(own, Quat(1, 0, 0, 0)) / 4);
        eye.Show(Slerp(own, Towards(gaze), free));
    }
}

void LookAt(Ref<Object> who, Ref<Object> whom) { who->GetBelow<Lively>()->partner = whom->GetBelow<Lively>(); }
void LookAtEachOther(Ref<Object> one, Ref<Object> other) {
    LookAt(one, other);
    LookAt(other, one);
}
void LookAtChild(Ref<Object> who) { who->GetBelow<Lively>()->partner = nullptr; }

}  // namespace police
