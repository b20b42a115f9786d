/*
 * Plays the scene before the chase. ParkourStartAnimationManager creates the officer, and Init
 * picks the robbers and starts the movements: both sides approach, the robbery is played, and the
 * robbers run off. The last part isn't timed here: it begins when the officer's animator reports
 * its run state, which reaches PlayerChaseWord through the chase callback. He then runs out, the
 * scene is hidden and the game starts.
 */
#include "chase/ParkourStartAnimation.h"

#include "base/Text.h"
#include "chase/ParkourGameController.h"
#include "parts/AnimationStateMachine.h"
#include "parts/Utility.h"

namespace police::chase {

void ParkourStartAnimationAnimationController::Describe(Type<ParkourStartAnimationAnimationController>& type) {
    type.Needs("BasketAnim", &ParkourStartAnimationAnimationController::BasketAnim);
}

void ParkourStartAnimationAnimationController::OnFirstFrame() {
    animHash = Get<ParkourStartAnimationHash>();
    playerAnimator = Get<Animator>();
    AnimationStateMachine::Drive(playerAnimator, this, [this](int state) {
        // Other states are ignored. If the animator never reached RunState, the chase would never
        // begin.
        if (state == animHash->RunState) chaseCallback.Raise();
    });
}

void ParkourStartAnimationAnimationController::SetChaseCallback(Thing* owner, std::function<void()> callback) {
    // Removes the callback set before, so that one run state doesn't start the chase twice. This
    // method touches nothing that OnFirstFrame sets up, so it can be called earlier.
    chaseCallback.Clear();
    chaseCallback.Add(owner, std::move(callback));
}

void ParkourStartAnimationAnimationController::PlayRob() {
    playerAnimator->SetTrigger(animHash->RobTrigger);
    // The basket has its own animator; it gets the same trigger in the same call, so that both
    // animations start together.
    BasketAnim->SetTrigger(animHash->RobTrigger);
}

void ParkourStartAnimationWord::Describe(Type<ParkourStartAnimationWord>& type) {
    type.FullName("Vurodu.VivEr.ParkourStartAnimationWord");
    type.Field("StartPos", &ParkourStartAnimationWord::StartPos);
    type.Field("EndPos", &ParkourStartAnimationWord::EndPos);
}

void ParkourStartAnimationWord::Init(const std::shared_ptr<Template>& wordObj) {
    // Removes the model of an earlier Init, or two would stand in one place.
    if (word) word->Destroy();
    word = Utility::InstantiateGO(wordObj, object);
    object->SetLocalPosition(StartPos);
}

void ParkourStartAnimationWord::MoveToPlayer() {
    // Waits 1 s and walks for 2 s, so he arrives after 3 s, at the same time as the officer in
    // PlayAnimation.
    MoveLocalTo(object, EndPos, 2).After(1).With(Ease::Linear);
    // The wait means he still stands at his start here, so the direction covers the whole way.
    object->SetLocalRotation(LookRotation(EndPos - object->LocalPosition()));
}

void ParkourStartAnimationWord::RunAway() {
    // Worked out from where he stands now, before the move begins. He turns during the first 0.3 s
    // of the 2 s run.
    Vec3 back = ToEuler(LookRotation(StartPos - object->LocalPosition()));
    MoveLocalTo(object, StartPos, 2).With(Ease::Linear);
    TurnLocalTo(object, back, 0.3f);
}

void ParkourStartAnimationManager::Describe(Type<ParkourStartAnimationManager>& type) {
    type.FullName("Vurodu.VivEr.ParkourStartAnimationManager");
    type.Field("PlayerStartMovePos", &ParkourStartAnimationManager::PlayerStartMovePos);
    type.Field("PlayerMoveEndPos", &ParkourStartAnimationManager::PlayerMoveEndPos);
    type.Field("PlayerRunOutPos", &ParkourStartAnimationManager::PlayerRunOutPos);
    type.Needs("Tavik", &ParkourStartAnimationManager::Tavik);
    type.Field("WordsObj", &ParkourStartAnimationManager::WordsObj);
    type.Field("Words", &ParkourStartAnimationManager::Words);
    type.Needs("StartCamera", &ParkourStartAnimationManager::StartCamera);
}

void ParkourStartAnimationManager::OnCreated() {
    Ref<Object> officer = Utility::InstantiateGO(Tavik, object);
    officer->SetLocalPosition(PlayerStartMovePos);
    officer->SetLocalEuler({0, -68.38f, 0});
    player = officer->Get<ParkourStartAnimationAnimationController>();
    player->SetChaseCallback(this, [this] { PlayerChaseWord(); });
}

void ParkourStartAnimationManager::Init(const std::vector<std::string>& wordList) {
    for (size_t i = 0; i < Words.size(); i++) {
        const bool isNamed = i < wordList.size();
        // The whole name has to match, with wordList in lower case. If two figures match, the
        // later one stays, because Init destroys the one before.
        if (isNamed)
            for (const auto& figure : WordsObj)
                if (Lower(figure->name) == wordList[i]) Words[i]->Init(figure);
        // Hides places without a name: with three Words and two names, the third is hidden. This
        // must precede PlayAnimation, which moves only the active ones.
        Words[i]->object->SetActive(isNamed);
    }
    PlayAnimation();
}

void ParkourStartAnimationManager::PlayAnimation() {
    for (Ref<ParkourStartAnimationWord> word : Words)
        if (word->object->IsActive()) word->MoveToPlayer();
    player->object->SetLocalPosition(PlayerStartMovePos);
    // The officer walks for 3 s, then the robbery starts, and at 4 s the robbers run, arriving
    // back at 6 s.
    MoveLocalTo(player->object, PlayerMoveEndPos, 3).With(Ease::Linear).OnComplete(this, [this] {
        player->PlayRob();
        After(GameSeconds(1), [this] { WordsRunAway(); });
    });
    Camera* camera = StartCamera.Get();
    auto widen = [camera](float degrees) { camera->fieldOfView = degrees; };
    // Lasts as long as the officer's walk. Whether the view gets wider or narrower depends on the
    // camera's angle at the start, as only the final 20 is fixed.
    TweenTo(camera, [camera] { return camera->fieldOfView; }, widen, 20, 3);
}

void ParkourStartAnimationManager::WordsRunAway() {
    for (Ref<ParkourStartAnimationWord> word : Words)
        if (word->object->IsActive()) word->RunAway();
}

void ParkourStartAnimationManager::PlayerChaseWord() {
    // Puts the basket under the scene's object, so that it doesn't move along when the officer
    // runs out.
    player->BasketAnim->object->SetParent(object);
    MoveLocalTo(player->object, PlayerRunOutPos, 1).With(Ease::Linear).OnComplete(this, [this] {
        // Hides everything below this object, including the officer and the basket, before the
        // game itself starts.
        object->SetActive(false);
        ParkourGameController::Instance()->GameStart();
    });
}

}  // namespace police::chase
