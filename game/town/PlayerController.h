#pragma once

#include "town/ClothConfigData.h"
#include "town/PlayerAnimationController.h"

namespace police::town {

// The officer at home. He reacts to taps, shows his needs, and goes to his tasks in his outfit.
class PlayerController : public Component {
public:
    Ref<Object> ClickTrigger;
    Ref<PlayerAnimationController> AnimController;
    std::shared_ptr<ClothConfigData> ClothConfig;
    Ref<Object> CapeParent;
    std::vector<Ref<Object>> HideObject;              // parts of his model to hide under an outfit

    bool IsFullAttribute() const;                     // true if all his needs are at 100
    void PlayerOnCick(Ref<Object>);
    void PlaySpecialIdle();
    void PlayeAppearAnim();                           // he appears and introduces himself
    void SetIntroduceStateEndCallback(Thing* owner, std::function<void()> callback) {
        AnimController->SetIntroduceStateEndCallback(owner, std::move(callback));
    }
    void PlayLostAttributeAnim(PlayerAttributeTypeEnum type);
    void PlayRecoverAttributeAnim(PlayerAttributeTypeEnum type);
    void Listen(bool isCalled);                       // to somebody who calls for help
    // Until Listen(false), he looks at the door, at the map, or shows how hungry he is.
    void LookAtDoor() { Get<Animator>()->SetInt("Called", 1); }
    void LookAtMap() { Get<Animator>()->SetInt("Called", 2); }
    void AskForFood();
    void TurnToTaskPlaceAndTalk();

    // Puts on his outfit, walks along `path` (in world coordinates) and then calls `callback`. If he has no outfit yet, he
    // first gets a superhero's outfit.
    void ChangeClothAndMoveTo(std::vector<Vec3> path, Thing* owner, std::function<void()> callback);
    void ChangeCloth();

    void OnFirstFrame() override;
    static void Describe(Type<PlayerController>& type);

private:
    void PlanSpecialIdle(float seconds);
    void TurnTo(float yaw, float seconds);
    void StartChange();
    void RecoverAttributeEnd();
    void TalkingEnd() { TurnTo(0, 0.2f); }
    void MoveTo();

    bool isRecovering = false;
    std::vector<Vec3> movePath;
    Event<> moveEndCallback;
};

// Moves a figure along `path` at constant speed. Before each corner it turns to where it goes next.
void RunAlong(Ref<Object> runner, const std::vector<Vec3>& path, float seconds);

}  // namespace police::town
