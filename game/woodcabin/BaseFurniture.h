#pragma once

#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "view/Particles.h"
#include "woodcabin/InteractWood.h"

namespace police {

// A piece of furniture that something may be hidden in. Tapped in the room, it brings the child to it; what opens it there
// is its own affair. An open one without the lost thing says so, and sends the child back.
class BaseFurniture : public Component {
public:
    FurnitureType type = FurnitureType::WeiBoLu;
    std::vector<Ref<Object>> meshCollider;    // what is tapped: the whole piece; its inside, once it is open
    Ref<ParticleSystem> tipsEffect;           // a hint: look here
    Ref<Object> wrongImagePosi;               // where the mark comes that says: nothing here
    Ref<Object> ScaleTrans;                   // gives way a little when it is tapped
    Ref<Animator> anima;                      // its door, if it has one of its own: "打开" opens it
    Ref<Object> smokeEffect;                  // dust, all that was in it
    bool isOncomplete = false;                // it has been opened
    bool isOnInteract = false;                // the child is at it
    bool isLostThingIn = false;

    void OnReturnMain();                      // the child goes back to the room
    void PlayTipsBy();

    void OnFirstFrame() override;
    void OnFrame() override;                  // watches for the swipe; a piece that can't be swiped away has its own
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<BaseFurniture>& type);

protected:
    virtual void OnTips() { tipsEffect->Play(); }
    virtual void OnExit() {}                  // the child leaves
    virtual void OnClick() { FlyHere(); }     // tapped, and not known to be empty
    virtual void OnArrive() {}                // the child is here, and it is shut
    virtual void OnArriveOpen() { ShowLostThing(); }    // the child left it open, with the thing in it
    virtual void OnCompleteClick();           // tapped, but known to be empty

    void FlyHere(const char* inTheWay = "", float squeeze = 0.85f);    // inTheWay: the place of what stands before it
    void Opened();                            // from here on there is no way back from the lost thing
    void OnComplete();                        // has been searched
    void ShowLostThing();                     // if it is in here
    void Swing(const char* sound);            // a poked door shuts, or opens once more
    void Later(float seconds, std::function<void()> call) { Cabin().UntilReturn(this, seconds, std::move(call)); }
    static InteractWood& Cabin() { return *InteractWood::Instance(); }

private:
    void Click(Ref<Object> obj);
    void onDowmWhenComplete();
    void Poke();
    void ReturnImmediately();

    Ref<Collider> boxCollider;                // covers the whole piece while the room is seen
    bool isOpen = false;
    std::string animaName;                    // how the door stood when the piece was hidden
    bool isCompleteClick = true;              // may be poked; rests for two seconds after it
    bool isOnMouse = false;                   // a finger on the open piece, which may swipe it away
    Vec2 startMouse{0};
    double timeClick = -3;                    // when it was tapped last, seconds
};

Vec2 FingerShare();                           // where the finger is, in shares of the screen

// Of the furniture that may stand at one place, shows another piece on each visit.
class RandomSwitchWood : public Component {
public:
    std::vector<Ref<Object>> objs;
    void OnCreated() override;
};

}  // namespace police
