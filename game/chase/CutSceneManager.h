#pragma once

#include "chase/ParkourWord.h"
#include "world/Scene.h"

namespace police::chase {

enum class State { 成功, 失败 };          // how the chase ended. 成功: the robber is caught; 失败: he has escaped

// An actor in a final scene of the chase. He walks from one place to another, then shows how he feels.
class Player : public Component {
public:
    Ref<Animator> _animator;
    Vec3 origPos{0}, endPos{0};
    float t = 1;                          // seconds of the walk
    Ref<Object> cam;                      // camera that moves to endCamPos if the robber has escaped
    Vec3 endCamPos{0};

    virtual void PlayerBegin(State state);         // starts the walk, after which PlayerAanimator() is called
    virtual void PlayerAanimator(State state);     // shows how he feels
    void OnCreated() override { object->SetPosition(origPos); }
    static void Describe(Type<Player>& type);

private:
    void Fail();
    void Succeed() {}
};

class GRob : public Player {              // the robber who has been caught, with his bag
public:
    Ref<Animator> _moneyanimator;
    void PlayerAanimator(State state) override { Show(state == State::失败 ? "fail" : "catch"); }
    static void Describe(Type<GRob>& type);

protected:
    void Show(const char* trigger);
};

// An actor who does something of his own.
struct IBehaviour {
    virtual ~IBehaviour() = default;
    virtual void AddBehavours() = 0;
};

class FPlayer : public GRob, public IBehaviour {    // the robber who escapes in a truck
public:
    void PlayerBegin(State state) override;
    void PlayerAanimator(State) override {}
    void AddBehavours() override { Show("fail"); }
    static void Describe(Type<FPlayer>& type) { type.Base<GRob>(); }
};

class PlayerSuceed : public Player {      // the officer who has caught the robber
public:
    void OnFirstFrame() override;
    void PlayerBegin(State) override {}
    static void Describe(Type<PlayerSuceed>& type) { type.Base<Player>(); }
};

// A final scene of the chase. After `life` seconds it calls the function that was passed to OnEnter().
class BaseState : public Component {
public:
    float life = 3;                       // seconds
    std::vector<Ref<Object>> _object;     // the actors

    virtual void OnEnter(Thing* owner, std::function<void()> callback);
    virtual void OnExit() { action.Raise(); }
    void OnFrame() override;
    static void Describe(Type<BaseState>& type);

private:
    Event<> action;
};

// A final scene whose actors begin to walk in OnEnter().
class SubStateOne : public BaseState {
public:
    State _state = State::成功;
    void OnEnter(Thing* owner, std::function<void()> complete) override;
    void OnFirstFrame() override;
    Routine PlayRobStage() { co_await NextFrame(); }
    static void Describe(Type<SubStateOne>& type);
};

// Shows the final scene of the chase. Then it opens the prison if the robber was caught, otherwise the police station.
class CutSceneManager : public Component {
public:
    std::string _path;                    // folder with the final scenes' templates; ends with "/"
    void CutSceneState(GameOver outcome);
    static void Describe(Type<CutSceneManager>& type) { type.Field("_path", &CutSceneManager::_path); }

private:
    void CompleteCortinue() { Start(CutSceneLoading()); }
    Routine CutSceneLoading();
    GameOver type{};
};

}  // namespace police::chase
