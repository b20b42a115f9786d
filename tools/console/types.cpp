/*
 * Registers the console's components and its attribute for commands with the engine, all under the
 * module "game".
 */
#include "console/LogCat.h"
#include "console/LogProcessController.h"
#include "console/Pickers.h"

namespace rooms {

void console(engine::TypeList& types) {
    using namespace ::console;
    // Comes before the Add calls, since it names the module for the types that follow.
    types.Module("game");
    types.Add<AVOSCloud>();
    types.Add<AutoAddLogMessage>();
    types.Add<AutoItemController>();
    types.Add<AutoScrollController>();
    types.Add<CaseTypeSelete>();
    types.Add<DeleteAllDataTest>();
    types.Add<InitAuto>();
    types.Add<ItemText>();
    types.Add<LevelSelect>();
    types.Add<LogCat>();
    types.Add<LogProcessController>();
    types.Add<ManualScrollController>();
    types.Add<MethodEntryAttribute>();
    types.Add<checkSelete>();
    types.Add<chibingganSelete>();
}

}  // namespace rooms
