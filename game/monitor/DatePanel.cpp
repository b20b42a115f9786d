#include "monitor/DatePanel.h"

#include "monitor/MonitorGameManager.h"

namespace police::MonitorScene {

void UICanvasMainController::Describe(Type<UICanvasMainController>& type) {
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

Routine UICanvasMainController::StartWriteNumber(int num) {
    Ref<Object> board = writeNumberPanel->object;
    Ref<NumberDrawingController> number = board->Child(std::to_string(num))->Get<NumberDrawingController>();
    number->Reset();
    number->object->SetLocalScale(Vec3(1));
    writeNumberPanel->SetTweenEndEvent();
    writeNumberPanel->Play();
    co_await GameSeconds(writeNumberPanel->duration + 0.5);
    number->StartWriting();
    co_await Until([number] { return number->IsFinished(); });
    co_await RealSeconds(1);
    writeNumberPanel->SetTweenEndEvent(this, [number] { number->object->SetLocalScale(Vec3(0)); });
    writeNumberPanel->PlayReverse();
}

void UICanvasMainController::StartIndication(int num) {
    writeNumberPanel->object->Child(std::to_string(num))->Get<NumberDrawingController>()->PlayIndicationAnimation();
}

void UICanvasMainController::OnBackButtonClicked() { MonitorGameManager::Instance()->LoadHomeScene(); }
void UICanvasMainController::OnSkipAnimationButtonClicked() { MonitorGameManager::Instance()->LoadMainScene(); }

// --- On the monitor ---

void NumberCanvasController::Describe(Type<NumberCanvasController>& type) {
    type.Needs("topNumber", &NumberCanvasController::topNumber);
}

void NumberCanvasController::DisplayNumber(int number) {
    // The pictures are not all alike: where the middle of each lies, and its size.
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
