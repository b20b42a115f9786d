#pragma once

#include "chase/Buffs.h"
#include "chase/RunnerThings.h"
#include "physics/CharacterController.h"
#include "world/Tween.h"

namespace police::chase {

enum class GameOver { 胜利2, 失败 };      // 胜利2: the robber is caught; 失败: he has escaped

// The robber. He runs a short distance ahead of the officer and avoids obstacles. The callback of Init() is called when he is
// caught or has escaped.
class ParkourWord : public Component {
public:
    Ref<Animator> Anim;
    Ref<Object> Body;                     // his visible part
    float Speed = 0;                      // metres a second
    float GravityValue = -20, JumpForce = 7;    // JumpForce is his upward speed at the start of a jump, in metres a second
    Ref<ColliderTrigger> CatchTrigger;    // the robber is caught when the officer enters this zone
    Ref<Object> ShadowPlane;
    std::string Word;                     // his name
    float m_distance = 12;                // his largest lead over the officer, metres

    void Init(const std::string& word, float speed, Thing* owner, std::function<void(GameOver)> callback);
    bool IsTired() const { return isEnterBeCatchStatge; }    // true: he has given up and will be caught
    void SetPace(float speed) { if (!IsTired()) Speed = speed; }
    void Jump();
    void Roll();
    void Turn(int dir) { MoveAside(1.5f * float(dir), 0.3f); }    // moves him to a lane: -1 left, 0 middle, 1 right
    void TurnSide();                      // moves him to a neighbouring lane, around an obstacle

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
    bool isfreeInRoad = false;            // false: the last thing that he touched was an obstacle
};

// Makes the robber faster for a moment, because the officer has knocked something over.
class RobSpeedUp : public BaseBuff {
public:
    static void Give();                   // adds the buff to the scene's robber and starts it
    void Begin() override;
    void Exit() override;
    static void Describe(Type<RobSpeedUp>& type) { type.Base<BaseBuff>(); }
};

// A zone on the street that steers the robber. The name of the zone's object decides how he moves: "Up" is a jump, "Down" a
// roll, "Left" a move to the left lane. Other names do nothing.
class GuildCollider : public Component {
public:
    void OnCreated() override;
    static void Describe(Type<GuildCollider>&) {}

private:
    void RobCallBack(const Collider& other);
};

}  // namespace police::chase
