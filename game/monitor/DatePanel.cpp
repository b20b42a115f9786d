#include "monitor/DatePanel.h"

#include "monitor/MonitorGameManager.h"

namespace police::MonitorScene {

void UICameraController::OnCreated() {
    Singleton::OnCreated();
    mCamera = Get<Camera>();
}

// --- The canvas ---

void UICanvasMainController::Describe(Type<UICanvasMainController>& type) {
    type.FullName("MonitorScene.UICanvasMainController");
    type.Needs("writeNumberPanel", &UICanvasMainController::writeNumberPanel);
    type.Needs("backButton", &UICanvasMainController::backButton);
    type.Field("skipAnimationButton", &UICanvasMainController::skipAnimationButton);
    type.Method<&UICanvasMainController::OnBackButtonClicked>("OnBackButtonClicked");
    type.Method<&UICanvasMainController::OnSkipAnimationButtonClicked>("OnSkipAnimationButtonClicked");
}

void UICanvasMainController::OnCreated() {
    Singleton::OnCreated();
    writeNumberPanel->object->SetLocalScale(Vec3(0));
    SwitchSkipAnimationButton(false);
}

void UICanvasMainController::SwitchSkipAnimationButton(bool state) {
    if (skipAnimationButton) skipAnimationButton->SetActive(state);
}

std::vector<Ref<NumberDrawingController>> UICanvasMainController::Numbers() const {
    return writeNumberPanel->object->GetAllBelow<NumberDrawingController>();
}

void UICanvasMainController::ResetAllNumbers() {
    for (Ref<NumberDrawingController> number : Numbers()) number->Reset();
}

void UICanvasMainController::HideAllNumbers() {
    for (Ref<NumberDrawingController> number : Numbers()) number->object->SetLocalScale(Vec3(0));
}

Ref<NumberDrawingController> UICanvasMainController::TurnOnWriteNumberPanelNumber(int num) {
    HideAllNumbers();
    Ref<Object> number = writeNumberPanel->object->Child(std::to_string(num));
    if (!number) return nullptr;
    number->SetLocalScale(Vec3(1));
    return number->Get<NumberDrawingController>();
}

void UICanvasMainController::SwitchWriteNumberPanel(bool state) {
    writeNumberPanel->SetTweenEndEvent();
    if (state) return writeNumberPanel->Play();
    writeNumberPanel->SetTweenEndEvent(this, [this] { HideAllNumbers(); });
    writeNumberPanel->PlayReverse();
}

Routine UICanvasMainController::StartWriteNumber(int num) {
    ResetAllNumbers();
    Ref<NumberDrawingController> number = TurnOnWriteNumberPanelNumber(num);
    SwitchWriteNumberPanel(true);
    co_await GameSeconds(writeNumberPanel->duration + 0.5);
    number->numberDrawingFinishCallback = [this] { SwitchWriteNumberPanel(false); };
    number->StartWriting();
    co_await Until([number] { return !number->numberDrawingFinishCallback; });
}

void UICanvasMainController::StartIndication(int num) {
    writeNumberPanel->object->Child(std::to_string(num))->Get<NumberDrawingController>()->PlayIndicationAnimation();
}

void UICanvasMainController::OnBackButtonClicked() { MonitorGameManager::Instance()->LoadHomeScene(); }
void UICanvasMainController::OnSkipAnimationButtonClicked() { MonitorGameManager::Instance()->LoadMainScene(); }

// --- On the monitor ---

void NumberCanvasController::Describe(Type<NumberCanvasController>& type) {
    type.FullName("MonitorScene.NumberCanvasController");
    type.Needs("topNumber", &NumberCanvasController::topNumber);
}

void NumberCanvasController::DisplayNumber(int number) {
    // Position and size of each digit, whose pictures are not all alike.
    static const struct { Vec2 position, size; } places[] = {
        {{0, 0}, {0.12f, 0.2f}}, {{0.045f, 0}, {0.12f, 0.17f}}, {{0, 0}, {0.12f, 0.2f}}, {{0.008f, 0}, {0.12f, 0.2f}},
        {{0, 0}, {0.12f, 0.17f}}, {{0, 0}, {0.12f, 0.2f}}, {{0, 0}, {0.12f, 0.2f}}, {{0.007f, 0.0068f}, {0.12f, 0.186f}},
        {{0, 0}, {0.12f, 0.2f}}, {{0, 0}, {0.12f, 0.2f}}};
    const auto& [position, size] = places[number];
    topNumber->OwnMaterial().texture = resources.Load<Texture>("Monitor/0" + std::to_string(number));
    topNumber->object->SetLocalPosition(Vec3(position, 0));
    topNumber->object->SetLocalScale(Vec3(size, 1));
    topNumber->object->SetActive(true);
}

}  // namespace police::MonitorScene
