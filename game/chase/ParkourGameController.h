#pragma once

#include "chase/CutSceneManager.h"
#include "chase/ParkourPlayerController.h"
#include "chase/ParkourStartAnimation.h"
#include "chase/ParkourUIManager.h"

namespace police::chase {

// Starts the chase. PreStarStage() stores a function that starts it: StarInitStage() calls this function in the next frame,
// ReadGo() after the scene's countdown.
class StartStageManager : public Component {
public:
    void PreStarStage(Thing* owner, std::function<void()> action);
    void StarInitStage() { Start(Read_Go()); }
    Routine ReadGo();                     // does nothing if the scene has no countdown
    static void Describe(Type<StartStageManager>&) {}

private:
    Routine Read_Go();
    Event<> _complete;
};

// Plays voices of the officer during the chase, at intervals.
class CharVoiceManage : public Component {
public:
    virtual void IniitalPlayVoiceOfChar();
    void CharVoice();
    void StopSceneOfChar();

private:
    int random = 0;                       // number of voices played so far
    CallId voices = 0;
};
class CharVoiceManager : public CharVoiceManage {    // silent until the child has done the tutorial
public:
    void IniitalPlayVoiceOfChar() override;
    static void Describe(Type<CharVoiceManager>& type) { type.Base<CharVoiceManage>(); }
};

// Values for CameraManafer::SwitchCameraType(). 主角摄像机 switches on the camera of the chase, which is cameras[0].
// All other values switch that camera off.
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

// Moves the camera to the side when the officer changes lanes, but only half as far.
class ParkourCameraController : public Component {
public:
    Ref<ParkourPlayerController> Player;
    float speed = 5;                      // how quickly the camera follows; higher is faster
    void OnLateFrame() override;
    static void Describe(Type<ParkourCameraController>& type);
};

// Controls the chase: creates the robber, counts the officer's falls, and sets the difficulty of the next chase.
class ParkourGameController : public Singleton<ParkourGameController> {
public:
    bool isTest = false;                  // true: uses the difficulty `hard`, not the one that the child has reached
    GameDifficultyEnum hard = GameDifficultyEnum::Easy;
    std::vector<std::shared_ptr<Template>> Words;    // robber templates; a chase uses the one whose name is in wordList
    Ref<ParkourPlayerController> Player;
    Ref<ParkourUIManager> UIManager;
    Ref<ParkourStartAnimationManager> StartAnimation;    // null if the chase has no opening animation
    Ref<StartStageManager> startStage;
    Ref<CutSceneManager> cutScene;
    Ref<CharVoiceManager> charVoiceManager;
    Ref<CameraManafer> cameraManager;

    bool isRunning = false;
    bool isCompleteAllAction = false;     // true: the officer fell near the end of the street, so the robber escapes
    int FallTime = 0;                     // number of the officer's falls

    void GameStart();                     // called after the opening: the officer begins to run
    void SetGuideDirection(DragDirectionEnum direction);    // for the tutorial: shows a swipe and ignores all other swipes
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

    std::vector<std::string> wordList;    // name of the robber template to create; empty once the robber exists
    GameDifficultyEnum difficulty = GameDifficultyEnum::Easy;
};

}  // namespace police::chase
