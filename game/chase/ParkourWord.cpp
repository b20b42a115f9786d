#include "chase/ParkourWord.h"

#include "chase/ParkourGameController.h"
#include "chase/ParkourInputManager.h"
#include "parts/SceneLoader.h"

namespace police::chase {

void ParkourWord::Describe(Type<ParkourWord>& type) {
    type.FullName("Vurodu.VivEr.ParkourWord");
    type.Needs("Anim", &ParkourWord::Anim);
    type.Needs("Body", &ParkourWord::Body);
    type.Field("Speed", &ParkourWord::Speed);
    type.Field("GravityValue", &ParkourWord::GravityValue);
    type.Field("JumpForce", &ParkourWord::JumpForce);
    type.Needs("CatchTrigger", &ParkourWord::CatchTrigger);
    type.Needs("ShadowPlane", &ParkourWord::ShadowPlane);
    type.Field("m_distance", &ParkourWord::m_distance);
    type.Field("beCatched", &ParkourWord::beCatched);
}

void ParkourWord::OnCreated() {
    playrController = Get<CharacterController>();
    CatchTrigger->SetEnterCallBack(this, [this](Collider& other) { CatchWord(other); });
}

void ParkourWord::Init(const std::string& word, float speed, Thing* owner, std::function<void(GameOver)> callback) {
    Word = word;
    Speed = speed;
    catchCallback.Clear();
    catchCallback.Add(owner, std::move(callback));
}

void ParkourWord::OnFrame() {
    constexpr float StreetEnd = 450, MostAhead = 12, Close = 3;    // metres
    ParkourGameController& game = *ParkourGameController::Instance();
    if (beCatched || !game.isRunning || clocks.scale == 0) return;    // BeginCapture() would end the pause
    Run();

    const float runner = game.Player->Player->object->Position().z, ahead = object->Position().z - runner;
    if (isEnterBeCatchStatge) {
        if (ahead < 0) BeCaught();    // he jumped, and the officer ran past below him
    } else if (game.FallTime >= ChaseRules::TooManyFalls) {
        game.FallTime = ChaseRules::TooManyFalls;
        Escape(ahead);
    } else if (runner > StreetEnd) {
        if (!game.isCompleteAllAction) BeginCapture();
    } else if (ahead > m_distance) {
        FallBack(runner + MostAhead);
    } else if (ahead < Close && isfreeInRoad) {
        BeginCapture();
    }
}

void ParkourWord::Run() {
    object->SetPosition(object->Position() + Vec3(0, 0, Speed * factor * clocks.frame));
    playrController->Move({0, fallSpeed * clocks.frame, 0});
    if (playrController->IsGrounded()) fallSpeed = 0;
    fallSpeed += GravityValue * clocks.frame;
    Vec3 place = ShadowPlane->Position();
    ShadowPlane->SetPosition({place.x, 0.07f, place.z});
}

// Moves him at once, but his visible body only over some time, so that he seems to slow down.
void ParkourWord::FallBack(float z) {
    Vec3 place = object->Position();
    if (place.z - z > 1) {
        Body->SetLocalPosition({0, 0, place.z - z});
        MoveLocalTo(Body, Axis::Z, 0, 1.5f);
    }
    object->SetPosition({place.x, place.y, z});
}

void ParkourWord::Escape(float ahead) {
    constexpr float Away = 50;
    factor = 4;
    if (ahead <= Away) return;
    auto tell = std::exchange(catchCallback, {});
    tell.Raise(GameOver::失败);
}

// The robber gets tired. The officer reaches him without any more swipes.
void ParkourWord::BeginCapture() {
    ParkourInputManager::Instance()->SetActive(false);
    if (float aside = object->Position().x; std::abs(aside) > 0.1f) {
        MoveAside(0, 0.1f);
        // His visible body comes after him, or he would seem to jump.
        MoveLocalTo(Body, Axis::X, aside, 0.1f).OnComplete(this, [this] { MoveLocalTo(Body, Axis::X, 0, 0.3f); });
    }
    ParkourPlayerController& officer = *ParkourPlayerController::Instance();
    officer.MoveMidPos();
    clocks.scale = 0.9f;
    Speed = 0.1f;
    officer.Speed = 5.2f;
    isEnterBeCatchStatge = true;
}

void ParkourWord::CatchWord(const Collider& other) {
    const std::string& tag = other.object->tag;
    if (beCatched) return;
    if (tag == Runner) BeCaught();
    if (tag == "Finish") catchCallback.Raise(GameOver::失败);
    isfreeInRoad = tag != "Obstacle";
}

void ParkourWord::BeCaught() {
    beCatched = true;
    if (catchCallback.Empty()) return;
    SceneLoader::won = ParkourGameController::Instance();
    ParkourPlayerController::Instance()->Speed = 0;
    After(RealSeconds(0), [this] { catchCallback.Raise(GameOver::胜利2); });
}

void ParkourWord::Jump() {
    if (!beCatched) fallSpeed = JumpForce;
}

void ParkourWord::Roll() {
    if (!beCatched) Anim->SetTrigger("Roll");
}

void ParkourWord::TurnSide() {
    bool isOutside = ParkourObstacle::GetId(object->Position()) != 1;
    Turn(isOutside ? 0 : chance.Range(0, 2) * 2 - 1);
}

// --- Speed and direction ---

void RobSpeedUp::Give() {
    Ref<RobSpeedUp> buff = Find<ParkourWord>()->object->Add<RobSpeedUp>();
    buff->isDestroy = true;
    buff->lifeTime = 0.5f;
    buff->Begin();
}

void RobSpeedUp::Begin() {
    BaseBuff::Begin();
    Ref<ParkourWord> robber = Get<ParkourWord>();
    robber->m_distance += 6;
    robber->Speed *= 1.8f;
}

void RobSpeedUp::Exit() {
    Get<ParkourWord>()->Speed /= 1.81f;    // not quite back: the officer gains on him
    BaseBuff::Exit();
}

void GuildCollider::OnCreated() {
    Get<ColliderTrigger>()->SetEnterCallBack(this, [this](Collider& other) { RobCallBack(other); });
}

void GuildCollider::RobCallBack(const Collider& other) {
    if (other.object->tag != Robber) return;
    ParkourWord& robber = *other.object->GetAbove<ParkourWord>();
    if (object->name == "Up") robber.Jump();
    if (object->name == "Down") robber.Roll();
    if (object->name == "Left") robber.Turn(-1);
}

}  // namespace police::chase
