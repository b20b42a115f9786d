/*
 * Adds the touch components to the engine's type list, under the module "game".
 */
#include "touch/BannerUtility.h"
#include "touch/ButtonScaleUGUI.h"
#include "touch/ControlMaskDiving.h"
#include "touch/DragRota.h"
#include "touch/InputBases.h"
#include "touch/OnTriggerEvent.h"

namespace rooms {

void touch(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<BannerUtility>();
    types.Add<KeepScreen>();
    types.Add<EventTriggerListener>();
    types.Add<BaseClick>();
    types.Add<BaseDrag>();
    types.Add<BaseDragDirection>();
    types.Add<DragRota>();
    types.Add<ControlMaskDiving>();
    types.Add<ButtonScaleUGUI>();
    types.Add<OnTriggerEvent>();
    // This type does nothing, but it is registered because scene files may contain it.
    types.Add<UseGravity>();
}

}  // namespace rooms
