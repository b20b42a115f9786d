#pragma once

#include "monitor/DatePanel.h"

namespace police::MonitorScene {

// The case of the lost puppy, step by step: switch the monitor on, put the tape in, write today's date, and look through the
// recordings.
class MonitorGameManager : public Singleton<MonitorGameManager> {
public:
    std::vector<Ref<NumberCanvasController>> numberCanvas;    // four places for the date's digits: month, then day
    Ref<Object> writeNumberEndEffect;                         // stars that fly to the monitor after each written digit
    Ref<Object> writeNumberEndEffectStartPosition;

    void LoadHomeScene();                                     // opens the police station
    void LoadMainScene();                                     // skips the game and opens the city map

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<MonitorGameManager>& type);

private:
    Routine GameFlowProcedure();
    Routine ZoomOutProcedure();
    Routine PushButtonProcedure();
    Routine InsertTapeProcedure();
    Routine WriteNumberProcedure();
    Routine ZoomInProcedure();
    Routine MonitorProcedure();
    Routine Read(std::string voice, size_t first, size_t last);    // a word of the date, while its digits swell
    void PlayWriteNumberEndEffect(Vec3 targetNumberCanvasPosition, float duration);
};

}  // namespace police::MonitorScene
