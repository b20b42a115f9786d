/*
 * Enters the component classes of the monitor room in the engine's type list, under the module
 * "game".
 */
#include "monitor/MonitorGameManager.h"
#include "monitor/Monitor.h"
#include "monitor/Recordings.h"
#include "monitor/Tape.h"
#include "monitor/Timeline.h"

namespace rooms {

// The entries are in alphabetical order. The base classes Singleton and HeldThing have no entry of
// their own; only the classes built on them do. DogController and DogPathController have no
// include of their own here and come in through the headers above.
void monitor(engine::TypeList& types) {
    using namespace police::MonitorScene;
    types.Module("game");
    types.Add<DogController>();
    types.Add<DogPathController>();
    types.Add<DraggingArrowController>();
    types.Add<MonitorCameraController>();
    types.Add<MonitorGameManager>();
    types.Add<MonitorScreenController>();
    types.Add<MonitorScreenControllerV2>();
    types.Add<MonitorScreenPanelProgressBarController>();
    types.Add<MonitorScreenPanelProgressBarIndicatorController>();
    types.Add<MonitorScreenPanelProgressBarIndicatorIconController>();
    types.Add<MonitorStartButtonController>();
    types.Add<MonitorTapeSlotController>();
    types.Add<NumberCanvasController>();
    types.Add<NumberDrawingController>();
    types.Add<TapeController>();
    types.Add<UICameraController>();
    types.Add<UICanvasMainController>();
}

}  // namespace rooms
