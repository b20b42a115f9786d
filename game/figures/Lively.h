#pragma once

#include "parts/Singleton.h"

namespace police {

// What keeps a figure alive beyond its clips: it blinks, its eyes stay on whom it looks at while the head moves, ears and
// tail follow late and a little too far, and its mouth follows its voice. Everyone with clips of his own has one. It goes by
// the names of the joints; what somebody lacks is left out.
class Lively : public Component {
public:
    Ref<Lively> partner;       // whom it talks with: watched, with a glance at the child now and then. None: the child

    std::string voice;         // the speaker whose recordings move its mouth; its model names him

    bool watchesFinger = false;    // on the screen, and turns its whole head for it

    void OpenEyes();           // at once, for a photo

    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnLateFrame() override;
    static void Describe(Type<Lively>& type);

private:
    // A joint that is turned beyond what its clip says. The clip does not say it in every frame, nor of every joint.
    struct Joint {
        Ref<Object> object;
        Quat posed{1, 0, 0, 0}, shown{1, 0, 0, 0};
        Quat Posed();
        void Show(Quat turn);
    };
    // Its lid closes over a ball, which is pressed into the head meanwhile.
    struct Eye {
        Joint joint;
        float depth = 1;       // of its width
    };
    // An ear, or a piece of the tail: its end hangs on a spring.
    struct Limb {
        Joint joint;
        Vec3 end{0};           // from the joint, in its own space
        float beats = 3;       // a second, swinging freely
        float give = 1;        // how much of what moves it reaches it
        float most = 0.45f;    // swing, a share of its length; the pieces of a tail add up
        Vec3 at{0}, speed{0};              // where the end was, without its swing; in the world
        Vec3 behind{0}, swing{0};          // how far from there it is, and how fast that changes
    };

    void Find();
    void Speak();
    void Follow(Limb& limb, float seconds);
    void Blink(float seconds);
    void Press();
    void Look(float seconds);
    Vec2 WayTo(Vec3 place) const;          // degrees to the head's right and up

    Joint head, lids[2], gazes[2];
    Eye eyes[2];
    std::vector<Limb> limbs;
    struct { Ref<Object> object; Vec3 posed, shown; } mouths[6];    // sizes; only one is seen
    Random blinks;             // of its own, so that the game's stays as it is
    float untilBlink = 0;      // seconds; below 0 while the eyes are shut
    float watched = 0;         // seconds that it has looked at its partner, and then at the child
    Vec2 gaze{0}, turned{0};   // of the eyes and the head towards whom it looks at, degrees
    bool resting = true;       // it has just come into view: nothing swings yet
};

}  // namespace police
