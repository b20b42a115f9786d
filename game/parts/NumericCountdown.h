#pragma once

#include "parts/Singleton.h"
#include "ui/Canvas.h"

namespace police {

// Counts "3, 2, 1": shows one number after another. The numbers are the children of `canvas` whose names begin with "num"; the
// last child is shown first.
class NumericCountdown : public Component {
public:
    Event<> Finish;                       // raised at the end of a countdown, but not after StopCounting()
    Ref<Canvas> canvas;
    bool finishAtTheLastNum = false;      // true: raises Finish when the last number appears; false: when it has gone
    bool useUnscaledTime = false;         // true: also counts while the game is paused
    float timeScale = 2;                  // numbers per second

    void StartCountdown() { StartCountdown(useUnscaledTime); }
    void StartCountdown(bool inRealTime);    // does nothing if a countdown is already running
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

// Starts the scene's NumericCountdown once, when the scene opens.
class PauseState : public Component {
public:
    void OnFirstFrame() override { Start(ClosePlane()); }
    Routine ClosePlane();                 // starts the countdown and waits for its end
};

}  // namespace police
