#pragma once

#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "view/Particles.h"
#include "woodcabin/InteractWood.h"

namespace police {

// A piece of furniture in which the lost thing may be hidden. When the child taps it, the camera flies to it. Its subclass
// decides how the child opens it there. If it is empty, a voice says so and the camera returns to the room.
class BaseFurniture : public Component {
public:
    FurnitureType type = FurnitureType::WeiBoLu;
    std::vector<Ref<Object>> meshCollider;    // touch areas: the whole piece; then its inside, once it is open
    Ref<ParticleSystem> tipsEffect;           // sparkles, as a hint
    Ref<Object> wrongImagePosi;               // position of the mark "nothing here"
    Ref<Object> ScaleTrans;                   // shrinks a little when the piece is tapped
    Ref<Animator> anima;                      // its door, or null; the state "打开" opens it
    Ref<Object> smokeEffect;                  // dust, if it is empty
    bool isOncomplete = false;                // it has been searched
    bool isOnInteract = false;                // the camera is at this piece
    bool isLostThingIn = false;

    void OnReturnMain();                      // call when the camera returns to the room
    void PlayTipsBy();

    void OnFirstFrame() override;
    void OnFrame() override;                  // a swipe over an empty piece leaves it; some subclasses replace this
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<BaseFurniture>& type);

protected:
    virtual void OnTips() { tipsEffect->Play(); }
    virtual void OnExit() {}                  // the camera leaves
    virtual void OnClick() { FlyHere(); }     // tapped, not yet found empty
    virtual void OnArrive() {}                // the camera has arrived, still to be searched
    virtual void OnArriveOpen() { ShowLostThing(); }    // arrived again; the lost thing is still in it
    virtual void OnCompleteClick();           // tapped, already found empty

    void FlyHere(const char* inTheWay = "", float squeeze = 0.85f);    // hides the furniture at the place inTheWay
    void Opened();                            // call when it opens; with the lost thing in it, the child can't leave
    void OnComplete();                        // call when all of it has been searched
    void ShowLostThing();                     // does nothing if it is elsewhere
    void Swing(const char* sound);            // shuts an open door, or opens it again
    void Later(float seconds, std::function<void()> call) { Cabin().UntilReturn(this, seconds, std::move(call)); }
    static InteractWood& Cabin() { return *InteractWood::Instance(); }

private:
    void Click(Ref<Object> obj);
    void onDowmWhenComplete();
    void Poke();
    void ReturnImmediately();

    Ref<Collider> boxCollider;                // covers the whole piece; disabled during a visit
    bool isOpen = false;
    std::string animaName;                    // state of the door when the piece was hidden
    bool isCompleteClick = true;              // an empty piece reacts to taps; false for 2 s after one
    bool isOnMouse = false;                   // a finger is on the empty piece: a swipe may follow
    Vec2 startMouse{0};
    double timeClick = -3;                    // real time of the last tap, seconds
};

Vec2 FingerShare();                           // finger position, in fractions of the screen

// Shows one of its children, chosen at random: the furniture that stands at one place.
class RandomSwitchWood : public Component {
public:
    std::vector<Ref<Object>> objs;
    void OnCreated() override;
};

}  // namespace police
