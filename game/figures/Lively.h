#pragma once

#include "parts/Singleton.h"

namespace police {

// Makes a figure look alive, in addition to its clips. It blinks, its eyes stay on a partner or on the child who plays,
// its ears and tail swing, and its mouth moves with its voice. Every figure with animation clips has this component. Joints are
// found by name; missing ones are skipped.
class Lively : public Component {
public:
    Ref<Lively> partner;       // this figure looks at its partner, and now and then at the child; null: only at the child

    std::string voice;         // name of the speaker whose recordings move its mouth; set in the model's source file

    bool watchesFinger = false;    // true: its eyes and head follow a finger on the screen

    void OpenEyes();           // ends a blink at once, for a photo

    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnLateFrame() override;
    static void Describe(Type<Lively>& type);

private:
    // A joint that Lively turns in addition to the clip. `posed` is the last rotation that the clip has set, `shown` is
    // the visible one.
    struct Joint {
        Ref<Object> object;
        Quat posed{1, 0, 0, 0}, shown{1, 0, 0, 0};
        Quat Posed();
        void Show(Quat turn);
    };
    // An eyeball, which is flattened while its lid is closed.
    struct Eye {
        Joint joint;
        float depth = 1;       // its depth as a fraction of its width
    };
    // An ear, or a piece of the tail: its end hangs on a spring.
    struct Limb {
        Joint joint;
        Vec3 end{0};           // position of the end, relative to the joint
        float frequency = 3;   // swings per second
        float response = 1;    // how strongly the figure's movement makes the limb swing; 0: not at all
        float most = 0.45f;    // largest swing, as a fraction of the limb's length
        // `at` is the point where the clip alone puts the end, in world space; `speed` is how fast `at` moves.
        Vec3 at{0}, speed{0};
        // `offset` leads from `at` to the visible end; `offsetSpeed` is how fast `offset` changes.
        Vec3 offset{0}, offsetSpeed{0};
    };

    void FindJoints();
    void Speak();
    void SwingLimb(Limb& limb, float seconds);
    void Blink(float seconds);
    void FlattenClosedEyes();
    void Look(float seconds);
    Vec2 AnglesTo(Vec3 place) const;       // direction from the head to `place` in degrees: x to the right, y up

    Joint head, lids[2], gazes[2];
    Eye eyes[2];
    std::vector<Limb> limbs;
    // The figure's mouths, of which one is visible. `posed` is the last scale that the clip has set, `shown` the visible one.
    struct { Ref<Object> object; Vec3 posed, shown; } mouths[6];
    Random blinks;             // a separate generator: blinks must not change the game's random numbers
    float untilBlink = 0;      // seconds until the next blink; 0 or less while the eyes are shut
    float watched = 0;         // seconds in the current cycle: the figure looks at its partner, then at the child
    bool speaks = false;       // true while the figure speaks; its partner then looks only at the figure
    Vec2 gaze{0}, turned{0};   // rotation towards the target, in degrees; `gaze`: of the eyes, `turned`: of the head
    bool resting = true;       // true in the first frame after it was enabled: nothing swings yet
};

// These set the figures' partners. Each argument is the object of a figure, or an object above it.
void LookAt(Ref<Object> who, Ref<Object> whom);
void LookAtEachOther(Ref<Object> one, Ref<Object> other);
void LookAtChild(Ref<Object> who);    // the child who plays

}  // namespace police
