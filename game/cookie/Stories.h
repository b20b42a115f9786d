#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "sound/AudioClip.h"
#include "view/Renderers.h"

namespace police {

// A talk between Officer Tavik and Nisha, whose keys were stolen. It starts with the scene; at the end both walk away.
class TalkCookie : public Component {
public:
    Ref<Animator> tavik, nimsa;    // with the triggers "speak", "idle" and "walk"
    Ref<Object> endPoint;          // the place to which both walk
    static void Describe(Type<TalkCookie>& type);

protected:
    Routine Say(Ref<Animator> speaker, std::string voice, float pause);
    void WalkOff(float tavikTime, float nimsaTime);    // seconds that each needs to walk away
};

// Before the game: Nisha says that her keys are gone.
class StartAnimaCookie : public TalkCookie {
public:
    Event<> onComplete;            // raised when Tavik and Nisha begin to walk away
    Ref<Object> weiQun;            // Nisha's apron
    void OnFirstFrame() override;
    static void Describe(Type<StartAnimaCookie>& type);

private:
    Routine Talk();
};

// After the game: the two talk about the clues and three suspects, and go on to the subway station.
class EndAnimaCookie : public TalkCookie {
public:
    Ref<Object> tavikPoint, nimsaPoint;            // where the two stand
    std::shared_ptr<AudioClip> backgroundSound;    // music for the talk; the main camera's AudioSource plays it
    std::vector<Ref<SpriteRenderer>> spriteObjs;   // pictures of the clues that the child found in the shop
    void PlayEndAnima() {}

    void OnFirstFrame() override;
    static void Describe(Type<EndAnimaCookie>& type);

private:
    void InitSprite();
    Routine Talk();
};

// The thought bubble that shows the three suspects, one after the other.
class CluesDialogCookie : public Component {
public:
    Ref<Object> camera, backGround;                // activated when the bubble appears
    std::vector<Ref<Object>> prisonerObjs;         // pictures of the suspects
    Ref<Object> startPoint;                        // where the bubble comes from

    Routine ShowPrisoner();

    void OnFirstFrame() override;
    static void Describe(Type<CluesDialogCookie>& type);

private:
    Vec3 oldPosi{0}, oldScale{1};
};

}  // namespace police
