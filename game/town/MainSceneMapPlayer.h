#pragma once

#include "motion/Animator.h"
#include "town/ClothConfigData.h"

namespace police::town {

// The officer as a small figure on the map. He walks from point to point; they stand in the same parent as he does.
class MainSceneMapPlayer : public Component {
public:
    Ref<Animator> PlayerAnim;
    float Speed = 15;                                 // units a second
    Ref<Object> CapeParent;
    std::vector<Ref<Object>> HideObject;              // what an outfit covers
    std::shared_ptr<ClothConfigData> ClothConfig;
    std::shared_ptr<Template> ChangeClothEffect;
    Ref<Object> PositionEffect;                       // shows who he is, once the child may roam

    void Init();                                      // dresses him as the child last did
    void ChangeCloth(const std::string& cloth);
    void ChangeCloth(PlayerClothEnum cloth);          // with an effect
    // Sets out after a while. The owner hears of each step and of the arrival.
    void MoveToPosition(std::vector<Ref<Object>> positions, Thing* owner, std::function<void()> callBack,
                        std::function<void()> moveUpdate, float delayTime);
    void Stop();                                      // where he is; nobody hears of it

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneMapPlayer>& type);

private:
    Routine Walk(float delayTime);
    void NextStep();

    std::vector<Ref<Object>> pathTransform;
    size_t pathIndex = 0;                             // of the next point
    Event<> completeCallback, moveUpdateCallback;
    std::string worn;
    Ref<Object> cape;
};

}  // namespace police::town
