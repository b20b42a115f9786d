#pragma once

#include "motion/Animator.h"
#include "town/ClothConfigData.h"

namespace police::town {

// The officer as a small figure on the map of the town. He walks from point to point. The officer and the points must have the
// same parent object.
class MainSceneMapPlayer : public Component {
public:
    Ref<Animator> PlayerAnim;
    float Speed = 15;                                 // his walking speed, units a second
    Ref<Object> CapeParent;
    std::vector<Ref<Object>> HideObject;              // parts of his model to hide under an outfit
    std::shared_ptr<ClothConfigData> ClothConfig;
    std::shared_ptr<Template> ChangeClothEffect;
    Ref<Object> PositionEffect;                       // marks his position; hidden during the tutorial

    void Init();                                      // puts on the outfit that was unlocked last
    void ChangeCloth(const std::string& cloth);       // changes the outfit without an effect
    void ChangeCloth(PlayerClothEnum cloth);          // changes the outfit and plays ChangeClothEffect
    // Starts walking after delayTime seconds. Calls moveUpdate in each frame of the walk, and callBack on arrival.
    void MoveToPosition(std::vector<Ref<Object>> positions, Thing* owner, std::function<void()> callBack,
                        std::function<void()> moveUpdate, float delayTime);
    void Stop();                                      // ends the walk where he is, without calling callBack

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneMapPlayer>& type);

private:
    Routine Walk(float delayTime);
    void NextStep();

    std::vector<Ref<Object>> pathTransform;
    size_t pathIndex = 0;                             // index of the next point
    Event<> completeCallback, moveUpdateCallback;
    std::string worn;
    Ref<Object> cape;
};

}  // namespace police::town
