/*
 * Adds the sound components to the engine's type list under the module "game", together with the
 * initializer that creates EnterNative.
 */
#include "soundtrack/SoundManager.h"

namespace rooms {

void soundtrack(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<SoundManager>();
    types.Add<PlayBGM>();
    types.Add<PlayVictorySound>();
    types.Add<PlaySoundOfEnd>();
    types.Add<PlayIntervalSound>();
    types.Add<ClickUISound>();
    types.Add<EnterNative>();
    types.Add<AppContrplBgMusic>();
}

}  // namespace rooms
