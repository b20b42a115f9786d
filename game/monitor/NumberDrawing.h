#pragma once

#include "monitor/HeldThing.h"
#include "monitor/NumberDrawingData.h"
#include "parts/LineRenderer.h"
#include "view/Particles.h"

namespace police::MonitorScene {

class NumberDrawingController;

// The arrow that a finger drags along a digit. All digits of the writing board share one arrow.
class DraggingArrowController : public Component, public HeldThing {
public:
    Ref<ParticleSystem> glowingEffect;
    bool isNeedScale = false;              // true: grows more while a finger holds it
    float zRotationOffset = 100;           // degrees added to the angle in SetAngle(), to fit the arrow's picture

    void Reset(Ref<NumberDrawingController> number);    // hides the arrow and assigns it to this digit
    void SwitchDraggingArrow(bool state);
    void SetWorldPosition(Vec3 position) { object->SetPosition(position); }
    void SetAngle(float zRotation) { object->SetLocalEuler({0, 0, zRotation + zRotationOffset}); }

    void OnCreated() override { SwitchDraggingArrow(false); }
    static void Describe(Type<DraggingArrowController>& type);

protected:
    void OnGrasp(const PointerEvent&) override;
    void OnCarry(const PointerEvent& event) override;
    void OnRelease(const PointerEvent&) override;

private:
    void SwitchGlowingEffect(bool state);
    Ref<NumberDrawingController> number;
};

// A digit on the writing board. Each stroke has three child objects. For the first stroke, "Stroke0" holds the points to
// follow, "Paint0" is the line that the child has drawn, and "IndicationLine0" shows beforehand how to write the stroke.
class NumberDrawingController : public Component {
public:
    Ref<DraggingArrowController> draggingArrowScript;
    Ref<MeshRenderer> number;                          // the picture of the digit
    std::vector<float> indicationLineDurationArray;    // seconds to draw the indication line of each stroke
    std::function<void()> numberDrawingFinishCallback; // called once, a second after the last stroke

    void Reset();
    void StartWriting();                               // lets the child write the digit; call when the board has opened
    // Draws the current stroke's indication line if it has one, and then calls callBack.
    void PlayIndicationAnimation(std::function<void()> callBack = nullptr);
    void Follow(Vec2 finger);                          // moves the arrow towards the finger; `finger` is in pixels

    void OnCreated() override;
    static void Describe(Type<NumberDrawingController>& type);

private:
    Ref<LineRenderer> Line(const char* name) const;    // the current stroke's "Paint" or "IndicationLine"; null if not found
    Routine DrawIndication(std::function<void()> callBack);
    void PlaceArrow();

    NumberDrawingCharacterData characterData;
};

}  // namespace police::MonitorScene
