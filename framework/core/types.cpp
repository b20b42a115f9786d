#include "core/AppInitializer.h"
#include "core/BasicEntry.h"
#include "core/DataStorages.h"
#include "core/EasyCoroutine.h"
#include "core/GlobalModule.h"
#include "core/TimerSystem.h"
#include "core/VelmoCfgModules.h"
#include "core/VelmoSceneLoader.h"

namespace rooms {

void core(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<IAppInitializer>();
    types.Add<IAppAsyncInitializer>();
    types.Add<IVelmoCfgLoader>();
    types.Add<ThreadHelper>();
    types.Add<ThreadHelperInitializer>();
    types.Add<SimpleTimerMono>();
    types.Add<TimerSystem>();
    types.Add<EasyCoroutineScript>();
    types.Add<EasyCoroutine>();
    types.Add<DefaultVelmoCfgLoader>();
    types.Add<VelmoSceneLoader>();
    types.Add<VelmoLoading>();
    types.Add<BinaryDataStorage>();
    types.Add<JsonDataStorage>();
    types.Add<PlayerPrefsDataStorage>();
    types.Add<GlobalModule>();
    types.Add<VelmoCfgModuleClass>();
    types.Add<VelmoCfgAppModuleClass>();
    types.Add<VelmoCfgEditorModuleClass>();
    types.Add<VelmoCfgBuildModuleClass>();
    types.Add<VelmoCfgAppIntiailzierExt>();
    types.Add<VelmoCfgExtVelmoSceneLoaderEntry>();
    types.Add<VelmoCfgAudioMasterExt>();
    types.Module("ql-velmo-internal");
    types.Add<VelmoCfgLoaderInternal>();
    types.Add<VelmoConfExtQuilloEntry>();
    types.Add<BasicEntryInternalExt>();
}

}  // namespace rooms
