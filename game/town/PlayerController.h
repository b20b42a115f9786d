#pragma once

#include "town/ClothConfigData.h"
#include "town/PlayerAnimationController.h"

namespace police::town {

// The officer at home. He answers taps, shows what he lacks, and goes out to his tasks in his outfit.
class PlayerController : public Component {
public:
    Ref<Object> ClickTrigger;
    Ref<PlayerAnimationController> AnimController;
    std::shared_ptr<ClothConfigData> ClothConfig;
    Ref<Object> CapeParent;
    std::vector<Ref<Object>> HideObject;              // what an outfit covers

    bool IsFullAttribute() const;                     // he lacks nothing at all
    void PlayerOnCick(Ref<Object>);
    void PlaySpecialIdle();
    void PlayeAppearAnim();                           // he shows up and introduces himself
    void SetIntroduceStateEndCallback(Thing* owner, std::function<void()> callback) {
        AnimController->SetIntroduceStateEndCallback(owner, std::move(callback));
    }
    void PlayLostAttributeAnim(PlayerAttributeTypeEnum type);
    void PlayRecoverAttributeAnim(PlayerAttributeTypeEnum type);
    void TurnToTaskPlaceAndTalk();

    // Puts on his outfit, the first time after it has hatched, and walks from point to point.
    void ChangeClothAndMoveTo(std::vector<Vec3> path, Thing* owner, std::function<void()> callback);
    void ChangeCloth();

    void OnFirstFrame() override;
    static void Describe(Type<PlayerController>& type);

private:
    void PlanSpecialIdle(float seconds);
    void TurnTo(float yaw, float seconds);
    void StartChange();
    void DropCape();
    void RecoverAttributeEnd();
    void TalkingEnd() { TurnTo(0, 0.2f); }
    void MoveTo();
    void WalkAlongPath();

    bool isRecovering = false;
    std::vector<Vec3> movePath;
    Event<> moveEndCallback;
};

}  // namespace police::town
