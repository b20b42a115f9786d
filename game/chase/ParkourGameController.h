#pragma once

#include "chase/CutSceneManager.h"
#include "chase/ParkourPlayerController.h"
#include "chase/ParkourStartAnimation.h"
#include "chase/ParkourUIManager.h"

namespace police::chase {

// Lets the run begin one frame after the scene.
class StartStageManager : public Component {
public:
    void PreStarStage(Thing* owner, std::function<void()> action);
    void StarInitStage() { Start(Read_Go()); }
    Routine ReadGo();                     // with a countdown, for a scene that has one
    static void Describe(Type<StartStageManager>&) {}

private:
    Routine Read_Go();
    Event<> _complete;
};

// The officer cheers himself on.
class CharVoiceManage : public Component {
public:
    virtual void IniitalPlayVoiceOfChar();
    void CharVoice();
    void StopSceneOfChar();

private:
    int random = 0;                       // voices so far
    CallId voices = 0;
};
class CharVoiceManager : public CharVoiceManage {    // once the child knows how to play
public:
    void IniitalPlayVoiceOfChar() override;
    static void Describe(Type<CharVoiceManager>& type) { type.Base<CharVoiceManage>(); }
};

// Which camera shows the scene: the first is that of the chase.
enum class CameraType { 胜利, 失败, 主角摄像机, 其它 };
struct CameraReplace {
    CameraType type{};
    Ref<Object> camera;
    static void Describe(Type<CameraReplace>& type);
};
class CameraManafer : public Component {
public:
    std::vector<Ref<Object>> cameras;
    void SwitchCameraType(CameraType type) { cameras.at(0)->SetActive(type == CameraType::主角摄像机); }
    static void Describe(Type<CameraManafer>& type) { type.Needs("cameras", &CameraManafer::cameras); }
};

// Goes half of the way to the side when the runner changes lanes.
class ParkourCameraController : public Component {
public:
    Ref<ParkourPlayerController> Player;
    float speed = 5;                      // share of the way in a second
    void OnLateFrame() override;
    static void Describe(Type<ParkourCameraController>& type);
};

// The chase from its start to its end: who runs, how often the officer has fallen, and how hard the next chase will be.
class ParkourGameController : public Singleton<ParkourGameController> {
public:
    bool isTest = false;                  // plays at `hard` instead of what the child has reached
    GameDifficultyEnum hard = GameDifficultyEnum::Easy;
    std::vector<std::shared_ptr<Template>> Words;    // robbers, by name
    Ref<ParkourPlayerController> Player;
    Ref<ParkourUIManager> UIManager;
    Ref<ParkourStartAnimationManager> StartAnimation;    // of a scene that has an opening
    Ref<StartStageManager> startStage;
    Ref<CutSceneManager> cutScene;
    Ref<CharVoiceManager> charVoiceManager;
    Ref<CameraManafer> cameraManager;

    bool isRunning = false;
    bool isCompleteAllAction = false;     // fell right before the end of the street
    int FallTime = 0;

    void GameStart();
    void SetGuideDirection(DragDirectionEnum direction);
    void HideGuide();
    void ShowEndGuide() { UIManager->ShowEndTip(); }

    void OnFirstFrame() override { Init(); }
    void OnDestroyed() override;
    static void Describe(Type<ParkourGameController>& type);

private:
    void Init();
    void CreateWord();
    void Catch_Rob(GameOver type);
    void End(GameOver type);

    std::vector<std::string> wordList;    // robbers still to come
    GameDifficultyEnum difficulty = GameDifficultyEnum::Easy;
};

}  // namespace police::chase
