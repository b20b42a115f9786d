#include "monitor/NumberDrawing.h"

#include "parts/Effects.h"
#include "soundtrack/SoundManager.h"
#include "ui/Rect.h"

namespace police::MonitorScene {

// --- The arrow ---

void DraggingArrowController::Describe(Type<DraggingArrowController>& type) {
    type.FullName("MonitorScene.DraggingArrowController");
    type.Needs("glowingEffect", &DraggingArrowController::glowingEffect);
    type.Field("isNeedScale", &DraggingArrowController::isNeedScale);
    type.Field("zRotationOffset", &DraggingArrowController::zRotationOffset);
}

void DraggingArrowController::Reset(Ref<NumberDrawingController> next) {
    number = next;
    SwitchDraggingArrow(false);
}

void DraggingArrowController::SwitchDraggingArrow(bool state) {
    LetGo();
    StopTweens(object);
    object->SetLocalScale(Vec3(state));
    SwitchGlowingEffect(state);
}

void DraggingArrowController::SwitchGlowingEffect(bool state) { glowingEffect->object->SetActive(state); }

void DraggingArrowController::OnGrasp(const PointerEvent&) {
    object->SetLocalScale(Vec3(1.2f));
    if (isNeedScale) ScaleTo(object, Vec3(1.55f), 0.1f).With(Ease::Linear);
    SwitchGlowingEffect(false);
    Sounds().PlaySceneSound("10035写数字音效");
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
}

void DraggingArrowController::OnCarry(const PointerEvent& event) { number->Follow(event.position); }

void DraggingArrowController::OnRelease(const PointerEvent&) {
    StopTweens(object);
    object->SetLocalScale(Vec3(1));
    SwitchGlowingEffect(true);
}

// --- The digit ---

void NumberDrawingController::Describe(Type<NumberDrawingController>& type) {
    type.FullName("MonitorScene.NumberDrawingController");
    type.Needs("draggingArrowScript", &NumberDrawingController::draggingArrowScript);
    type.Needs("number", &NumberDrawingController::number);
    type.Field("indicationLineDurationArray", &NumberDrawingController::indicationLineDurationArray);
}

void NumberDrawingController::OnCreated() {
    Material& picture = number->OwnMaterial();
    picture.texture = resources.Need<Texture>("Monitor/0" + object->name);
    number->object->SetLocalScale(Vec3(picture.texture->Width(), picture.texture->Height(), 1));

    for (int i = 0; Ref<Object> stroke = object->Child("Stroke" + std::to_string(i)); i++) {
        std::vector<Ref<Object>> pathPoints;
        std::vector<Vec2> places;
        for (const auto& point : stroke->Children()) {
            pathPoints.push_back(point.get());
            places.push_back(Vec2(point->LocalPosition()));
        }
        characterData.strokeList.emplace_back(places);
        for (const char* name : {"Paint", "IndicationLine"})
            if (Ref<Object> line = object->Child(name + std::to_string(i))) line->Get<LineRenderer>()->pathPoints = pathPoints;
    }
    object->SetLocalScale(Vec3(0));
}

Ref<LineRenderer> NumberDrawingController::Line(const char* name) const {
    Ref<Object> line = object->Child(name + std::to_string(characterData.currentIndex));
    return line ? line->Get<LineRenderer>() : nullptr;
}

void NumberDrawingController::Reset() {
    characterData.Reset();
    for (Ref<LineRenderer> line : object->GetAllBelow<LineRenderer>()) line->DisplayLine(0);
}

void NumberDrawingController::StartWriting() {
    Reset();
    draggingArrowScript->Reset(this);
    PlayIndicationAnimation([this] {
        PlaceArrow();
        draggingArrowScript->SwitchDraggingArrow(true);
    });
}

void NumberDrawingController::PlayIndicationAnimation(std::function<void()> callBack) {
    StopRoutines();
    Start(DrawIndication(std::move(callBack)));
}

Routine NumberDrawingController::DrawIndication(std::function<void()> callBack) {
    Line("Paint")->InitWithRespectToXYPlane();
    if (Ref<LineRenderer> way = Line("IndicationLine")) {
        way->InitWithRespectToXYPlane();
        const float duration = indicationLineDurationArray.at(size_t(characterData.currentIndex));
        for (float time = 0; time <= duration; time += clocks.frame) {
            way->DisplayLine(time / duration);
            co_await NextFrame();
        }
        way->DisplayLine(1);
    } else {
        DebugBuild::Log("IndicationLine is missing: " + std::to_string(characterData.currentIndex));
    }
    if (callBack) callBack();
}

void NumberDrawingController::PlaceArrow() {
    draggingArrowScript->SetWorldPosition(object->ToWorld(Vec3(characterData.GetCurrentPosition(), 0)));
    draggingArrowScript->SetAngle(characterData.ArrowAngle());
}

void NumberDrawingController::Follow(Vec2 finger) {
    Vec2 point;
    if (!object->GetAbove<Rect>()->ToLocal(finger, point)) return;
    Ref<LineRenderer> paint = Line("Paint");
    const NumberDrawingStrokeData& stroke = characterData.Stroke();
    const auto step = characterData.Follow(point);
    paint->DisplayLine(stroke.progress);
    if (step != NumberDrawingCharacterData::Step::Finished) {
        PlaceArrow();
        if (step == NumberDrawingCharacterData::Step::Along) return;
        draggingArrowScript->SwitchDraggingArrow(true);    // for a new touch, even before the line is complete
        return PlayIndicationAnimation();
    }
    draggingArrowScript->SwitchDraggingArrow(false);
    if (!numberDrawingFinishCallback) return;
    EffectPlay::Instance()->Play("发光特效");
    Sounds().PlaySceneSound("10035数字写好音效");
    After(RealSeconds(1), [this] { std::exchange(numberDrawingFinishCallback, nullptr)(); });
}

}  // namespace police::MonitorScene
