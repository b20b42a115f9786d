#pragma once

#include "chase/Buffs.h"
#include "chase/RunnerThings.h"
#include "physics/CharacterController.h"
#include "world/Tween.h"

namespace police::chase {

enum class GameOver { 胜利2, 失败 };      // the robber is caught, or away; also the names of the cut scenes

// The robber. He runs ahead, never far, finds his own way around things, and tells once how it ended.
class ParkourWord : public Component {
public:
    Ref<Animator> Anim;
    Ref<Object> Body;                     // all that is seen of him
    float Speed = 0;                      // metres a second
    float GravityValue = -20, JumpForce = 7;    // as the officer's
    Ref<ColliderTrigger> CatchTrigger;    // who comes in here has him
    Ref<Object> ShadowPlane;
    std::string Word;                     // his name
    float m_distance = 12;                // metres; further ahead he is brought back

    void Init(const std::string& word, float speed, Thing* owner, std::function<void(GameOver)> callback);
    bool IsTired() const { return isEnterBeCatchStatge; }    // nothing saves him any more
    void SetPace(float speed) { if (!IsTired()) Speed = speed; }
    void Jump();
    void Roll();
    void Turn(int dir) { MoveAside(1.5f * float(dir), 0.3f); }    // to a lane: -1, 0, 1
    void TurnSide();                      // around what is in his way

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Type<ParkourWord>& type);

private:
    void Run();
    void FallBack(float z);
    void Escape(float ahead);
    void BeginCapture();
    void CatchWord(const Collider& other);
    void BeCaught();
    void MoveAside(float x, float seconds) { MoveLocalTo(object, Axis::X, x, seconds); }

    Ref<CharacterController> playrController;
    Event<GameOver> catchCallback;
    float factor = 1, fallSpeed = 0;
    bool beCatched = false, isEnterBeCatchStatge = false;
    bool isfreeInRoad = false;            // the last thing that he met was no obstacle
};

// He runs faster for a moment: the officer has knocked something over.
class RobSpeedUp : public BaseBuff {
public:
    static void Give();                   // to the scene's robber
    void Begin() override;
    void Exit() override;
    static void Describe(Type<RobSpeedUp>& type) { type.Base<BaseBuff>(); }
};

// A place on the street that tells him what to do. Its object's name says what: "Up", "Down" or "Left".
class GuildCollider : public Component {
public:
    void OnCreated() override;
    static void Describe(Type<GuildCollider>&) {}

private:
    void RobCallBack(const Collider& other);
};

}  // namespace police::chase
