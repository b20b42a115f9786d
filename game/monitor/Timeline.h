#pragma once

#include "monitor/HeldThing.h"
#include "parts/ZRKTTweens.h"

namespace police::MonitorScene {

// The timeline below the recordings. It has five places, each for a recording. The child drags a knob to a place to see the
// recording there.
class MonitorScreenPanelProgressBarController : public Singleton<MonitorScreenPanelProgressBarController> {
public:
    static constexpr int checkPointCount = 5;
    Ref<Rect> startPoint, endPoint;                       // the first and the last place on the timeline
    Ref<ZRKTTweenUIAnchoredPosition> monitorScreenPanel;  // slides the timeline in from below
    Ref<ZRKTTweenUIAnchoredPosition> indicationArrowTweener;    // moves a hand that shows how to drag
    Ref<Object> indicationMask;                           // a trail along the timeline, shown with the hand

    void SwitchProgressBar(bool state);
    // Moves the knob to the place `screenIndex`, 0 to 4, and shows the recording there. If clearSound is true, all voices and
    // sounds stop first.
    void SetScreenAnimationIndex(int screenIndex, bool clearSound);
    // Calls SetScreenAnimationIndex with the place that is nearest to this position.
    void SetToClosestPoint(Vec2 currentAnchordPosition, bool clearSound);
    void SwitchIndication(bool state);

    void OnCreated() override;
    static void Describe(Type<MonitorScreenPanelProgressBarController>& type);

private:
    int currentScreenIndex = -1;
};

// The knob of the timeline.
class MonitorScreenPanelProgressBarIndicatorController : public Singleton<MonitorScreenPanelProgressBarIndicatorController>,
                                                         public HeldThing {
public:
    Ref<Object> buttonEffect;                             // shines while nobody holds the knob
    static void Describe(Type<MonitorScreenPanelProgressBarIndicatorController>& type);

protected:
    void OnGrasp(const PointerEvent&) override;
    void OnCarry(const PointerEvent& event) override;
    void OnRelease(const PointerEvent&) override;
};

// The picture on the knob. It moves as a hint when nobody has touched the screen for a while.
class MonitorScreenPanelProgressBarIndicatorIconController
    : public Singleton<MonitorScreenPanelProgressBarIndicatorIconController> {
public:
    Ref<ZRKTTweenScale> scaleTweener;
    Ref<ZRKTTweenUIAnchoredPosition> positionTweener;
    float time = 3;                                       // seconds without a touch before the hint

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Type<MonitorScreenPanelProgressBarIndicatorIconController>& type);

private:
    void PlayIndication();
    float countDown = 0;
};

}  // namespace police::MonitorScene
