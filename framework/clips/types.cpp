/*
 * Registers the audio manifest loaders and the clip tables with the engine's type list, grouped
 * under two module names.
 */
#include "clips/LegacyManifest.h"
#include "clips/PreConfigAudioLoader.h"

namespace rooms {

void clips(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<DefaultAudioManifestLoader>();
    types.Add<AudioDataset>();
    types.Add<AudioMasterConfigLoader>();
    types.Module("ql-velmo-internal");
    types.Add<AudioManifestLoaderInternal>();
}

}  // namespace rooms
