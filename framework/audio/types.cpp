#include "audio/AudioChannel.h"
#include "audio/BGMPlayer.h"

namespace rooms {

void audio(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<AudioMonitor>();
    types.Add<MonoAudioMasterScript>();
    types.Add<AudioMasterInitializer>();
    types.Add<BGMPlayer>();
}

}  // namespace rooms
