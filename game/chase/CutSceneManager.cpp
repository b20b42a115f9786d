#include "chase/CutSceneManager.h"

#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "memory/StaticManager.h"
#include "parts/SceneLoader.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"

namespace police::chase {
namespace {

void PlaySceneSound(const char* key) { Sounds().PlaySceneSound(key); }

}  // namespace

// --- Actors ---

void Player::Describe(Type<Player>& type) {
    type.Needs("_animator", &Player::_animator);
    type.Field("origPos", &Player::origPos);
    type.Field("endPos", &Player::endPos);
    type.Field("t", &Player::t);
    type.Field("cam", &Player::cam);
    type.Field("endCamPos", &Player::endCamPos);
}

void Player::PlayerBegin(State state) {
    object->SetPosition(origPos);
    MoveTo(object, endPos, t).With(Ease::Linear).OnComplete(this, [this, state] { PlayerAanimator(state); });
}

void Player::PlayerAanimator(State state) {
    if (state == State::失败) Fail();
    else _animator->SetTrigger("catch");
}

void Player::Fail() {
    After(GameSeconds(1), [this] {
        if (Ref<Object> background = Find("BG")) background->SetActive(false);
        PlaySceneSound("CJ05_13游戏失败的背景音效");
        PlaySceneSound("04001塔维沮丧");
        _animator->SetTrigger("fail");
        RotateTo(object, FromEuler({0, 0, 1}), 0.6f);
        MoveLocalTo(cam, endCamPos, 1.2f);
    });
}

void GRob::Describe(Type<GRob>& type) {
    type.Base<Player>();
    type.Needs("_moneyanimator", &GRob::_moneyanimator);
}

void GRob::Show(const char* trigger) {
    _animator->SetTrigger(trigger);
    _moneyanimator->SetTrigger(trigger);
}

void FPlayer::PlayerBegin(State state) {
    PlaySceneSound("09019卡车离开");
    AddBehavours();
    Player::PlayerBegin(state);
    After(GameSeconds(1.3), [this] {
        TurnLocalTo(_animator->object, Vec3(0), 0.2f).With(Ease::Linear);
        PlaySceneSound("09020蜂猴得意离开");
    });
}

void PlayerSuceed::OnFirstFrame() {
    After(GameSeconds(1.24), [] { PlaySceneSound("09021塔维抓住蜂猴"); });
}

// --- The scene ---

void BaseState::Describe(Type<BaseState>& type) {
    type.Field("life", &BaseState::life);
    type.Needs("_object", &BaseState::_object);
}

void BaseState::OnEnter(Thing* owner, std::function<void()> callback) {
    action.Clear();
    action.Add(owner, std::move(callback));
}

void BaseState::OnFrame() {
    if (life <= 0) return;
    life -= clocks.frame;
    if (life <= 0) OnExit();
}

void SubStateOne::Describe(Type<SubStateOne>& type) {
    type.Base<BaseState>();
    type.Field("_state", &SubStateOne::_state);
}

void SubStateOne::OnEnter(Thing* owner, std::function<void()> complete) {
    BaseState::OnEnter(owner, std::move(complete));
    for (Ref<Object> actor : _object) actor->Get<Player>()->PlayerBegin(_state);
}

void SubStateOne::OnFirstFrame() {
    const std::string level = LeagueTotal::LevelMessage(StaticManager::grade);
    if (_state == State::成功) {
        After(GameSeconds(2.4), [] { Sounds().PlayVoice("07004"); });
        LeagueTotal::SendEvent("zqmpl013", level);
    }
    LeagueTotal::SendEvent("zqmpl012", level);
}

void CutSceneManager::CutSceneState(GameOver outcome) {
    type = outcome;
    if (type == GameOver::失败) DataManage::Instance().errorCount++;
    const char* name = type == GameOver::失败 ? "失败" : "胜利2";
    Ref<Object> scene = Utility::InstantiateGOByResources(_path + name, nullptr);
    scene->Get<BaseState>()->OnEnter(this, [this] { CompleteCortinue(); });
}

Routine CutSceneManager::CutSceneLoading() {
    co_await GameSeconds(3);
    SceneLoader::Instance().LoadScene(type == GameOver::胜利2 ? "警察局内部场景_监狱" : SceneLoader::PoliceScene);
}

}  // namespace police::chase
