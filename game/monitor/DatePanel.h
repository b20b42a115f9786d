#pragma once

#include "monitor/NumberDrawing.h"
#include "parts/ZRKTTweens.h"

namespace police::MonitorScene {

// The camera that sees the canvas.
class UICameraController : public Singleton<UICameraController> {
public:
    Ref<Camera> mCamera;
    void OnCreated() override;
};

// The canvas: the board on which the child traces the date, and the button that leads back.
class UICanvasMainController : public Singleton<UICanvasMainController> {
public:
    Ref<ZRKTTweenScale> writeNumberPanel;    // opens the board, whose children "0" to "9" are the digits
    Ref<Object> backButton;
    Ref<Object> skipAnimationButton;         // of a scene that has one; hidden at first

    void ResetAllNumbers();
    Ref<NumberDrawingController> TurnOnWriteNumberPanelNumber(int num);    // no other is to be seen
    void SwitchWriteNumberPanel(bool state);
    Routine StartWriteNumber(int num);       // over once it is written; the board closes by itself
    void StartIndication(int num);           // draws the way of that digit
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
