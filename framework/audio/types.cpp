#include "audio/AudioSequence.h"
#include "audio/AudioTempo.h"
#include "audio/BGMPlayer.h"
#include "audio/MultiTrackAudio.h"
#include "audio/Subtitles.h"

namespace rooms {

void audio(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<AudioMonitor>();
    types.Add<MonoAudioMasterScript>();
    types.Add<MonoAudioMasterDestroyScript>();
    types.Add<AudioMasterInitializer>();
    types.Add<BGMPlayer>();
    types.Add<AudioSequence>();
    types.Add<AudioTempo>();
    types.Add<MultiTrackAudio>();
    types.Add<Subtitles>();
    types.Add<ShowSubtitles>();
}

}  // namespace rooms
