#pragma once

#include "monitor/NumberDrawing.h"
#include "parts/ZRKTTweens.h"

namespace police::MonitorScene {

// The camera that shows the canvas (UICanvasMainController).
class UICameraController : public Singleton<UICameraController> {
public:
    Ref<Camera> mCamera;
    void OnCreated() override;
    static void Describe(Type<UICameraController>& type) { type.FullName("MonitorScene.UICameraController"); }
};

// The canvas: the board on which the child traces the date, and the button that leads back to the police station.
class UICanvasMainController : public Singleton<UICanvasMainController> {
public:
    Ref<ZRKTTweenScale> writeNumberPanel;    // opens the board; its child objects are the digits, named "0" to "9"
    Ref<Object> backButton;
    Ref<Object> skipAnimationButton;         // skips this game and opens the city map; initially hidden, null if there is none

    void ResetAllNumbers();
    Ref<NumberDrawingController> TurnOnWriteNumberPanelNumber(int num);    // shows this digit, hides the others
    void SwitchWriteNumberPanel(bool state);
    Routine StartWriteNumber(int num);       // opens the board, and ends when the digit is written
    void StartIndication(int num);           // shows again how to write the current stroke of this digit
    void SwitchSkipAnimationButton(bool state);
    void OnBackButtonClicked();
    void OnSkipAnimationButtonClicked();

    void OnCreated() override;
    static void Describe(Type<UICanvasMainController>& type);

private:
    std::vector<Ref<NumberDrawingController>> Numbers() const;
    void HideAllNumbers();
};

// A place for one digit on the monitor.
class NumberCanvasController : public Component {
public:
    Ref<MeshRenderer> topNumber;
    void DisplayNumber(int number);
    void OnCreated() override { topNumber->object->SetActive(false); }
    static void Describe(Type<NumberCanvasController>& type);
};

}  // namespace police::MonitorScene
