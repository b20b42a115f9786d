#pragma once

#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "view/Particles.h"
#include "woodcabin/InteractWood.h"

namespace police {

// A piece of furniture in the hippo's cabin. One piece hides the thing that the hippo has lost. When the child taps a piece,
// the camera flies to it, and the child opens it; each subclass has its own way to open. If the piece is empty, a voice says so
// and the camera returns to the room.
class BaseFurniture : public Component {
public:
    static constexpr const char* NothingHere = "10005";    // voice: the piece is empty

    FurnitureType type = FurnitureType::WeiBoLu;
    // Touch areas. Element 0: the whole piece; element 1, if any: its inside, which can be touched once the piece is open.
    std::vector<Ref<Object>> meshCollider;
    Ref<ParticleSystem> tipsEffect;           // sparkles, as a hint
    Ref<Object> wrongImagePosi;               // position of the mark "nothing here"
    Ref<Object> ScaleTrans;                   // shrinks a little when the piece is tapped
    // Animates the door; null if the piece has no door. The animator's state "打开" opens the door.
    Ref<Animator> anima;
    Ref<Object> smokeEffect;                  // dust, shown if the piece opens and is empty
    bool isOncomplete = false;                // true: the child has searched this piece
    bool isOnInteract = false;                // true: the camera is at this piece
    bool isLostThingIn = false;

    void OnReturnMain();                      // call when the camera returns to the room
    void PlayTipsBy();                        // plays tipsEffect, as a hint

    void OnFirstFrame() override;
    void OnFrame() override;                  // returns to the room if the child swipes over an empty piece
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<BaseFurniture>& type);

protected:
    virtual void OnTips() { tipsEffect->Play(); }
    virtual void OnExit() {}                  // called when the camera leaves this piece
    virtual void OnClick() { FlyHere(); }     // called when the piece is tapped, unless it is known to be empty
    virtual void OnArrive() {}                // called when the camera has arrived, if the piece isn't searched yet
    // Called instead of OnArrive if this piece has been searched and holds the lost thing.
    virtual void OnArriveOpen() { ShowLostThing(); }
    virtual void OnCompleteClick();           // called when a piece that is known to be empty is tapped

    // Flies the camera to this piece.
    // inTheWay: one of the room's five places for furniture, by its name, such as "3". The furniture at this place is hidden,
    // because it would block the view; "" hides none.
    // squeeze: before the flight, this piece shrinks for a moment to this fraction of its size.
    void FlyHere(const char* inTheWay = "", float squeeze = 0.85f);
    void Opened();    // call when the piece opens; if the lost thing is in it, the child can't leave any more
    void OnComplete();                        // call when the whole piece has been searched
    void ShowLostThing();                     // shows that the lost thing is found; does nothing if it is in another piece
    void Swing(const char* sound);            // closes the door if it is open; otherwise opens the door and plays `sound`
    // Calls `call` after `seconds`, unless the child leaves this piece first.
    void Later(float seconds, std::function<void()> call) { Cabin().UntilReturn(this, seconds, std::move(call)); }
    static InteractWood& Cabin() { return *InteractWood::Instance(); }

private:
    void Click(Ref<Object> obj);
    void onDowmWhenComplete();
    void Poke();
    void ReturnImmediately();

    Ref<Collider> boxCollider;                // touch area of the whole piece; disabled while the camera is at this piece
    bool isOpen = false;
    std::string animaName;                    // the door's animator state, saved while this piece is hidden
    bool isCompleteClick = true;              // true: an empty piece reacts to taps; false for 2 s after each tap
    bool isOnMouse = false;                   // true: a finger went down on this empty piece, and hasn't swiped yet
    Vec2 startMouse{0};
    double timeClick = -3;                    // real time of the last tap, seconds
};

Vec2 FingerShare();                           // finger position, in fractions of the screen

// One of the five places for furniture in the cabin. The object's name is the place's number, "0" to "4". Its child objects are
// pieces of furniture. One of these pieces, chosen at random, is visible.
class RandomSwitchWood : public Component {
public:
    std::vector<Ref<Object>> objs;            // the pieces of furniture at this place
    void OnCreated() override;
};

}  // namespace police
