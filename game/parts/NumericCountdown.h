#pragma once

#include "parts/Singleton.h"
#include "ui/Canvas.h"

namespace police {

// "3, 2, 1": shows the pictures of a canvas whose names begin with "num", the last one first.
class NumericCountdown : public Component {
public:
    Event<> Finish;                       // once for each countdown that isn't stopped
    Ref<Canvas> canvas;
    bool finishAtTheLastNum = false;      // tells it when the last number comes instead of when that has gone
    bool useUnscaledTime = false;         // counts in real time
    float timeScale = 2;                  // numbers a second

    void StartCountdown() { StartCountdown(useUnscaledTime); }
    void StartCountdown(bool inRealTime);
    void StopCounting();
    bool IsCountingDown() const { return isCountingDown; }

    void OnCreated() override;
    static void Describe(Type<NumericCountdown>& type);

private:
    Routine Count(bool inRealTime);

    std::vector<Ref<Object>> nums;
    bool isCountingDown = false;
    Routine countingCoroutine;
};

// Counts down once when its scene begins.
class PauseState : public Component {
public:
    void OnFirstFrame() override { Start(ClosePlane()); }
    Routine ClosePlane();                 // ends with the countdown
};

}  // namespace police
