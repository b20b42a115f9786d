#include "sound/Start.h"

#include "base/Error.h"
#include "data/Resources.h"
#include "sound/Mixer.h"
#include "world/World.h"

namespace engine {

void StartSound() {
    for (const char* extension : {".ogg", ".wav", ".mp3"})
        resources.ReadsBytes<AudioClip>(extension, [](std::string bytes) {
            auto clip = AudioClip::FromBytes(std::move(bytes));
            if (!clip) throw FormatException("only WAV, OGG and MP3 are allowed: one or two channels, up to ten minutes and 192 kHz");
            return clip;
        });
    world.At(Moment::Input, [] { mixer.Advance(); });
    world.At(Moment::Sound, [] { mixer.Update(); });
}

}  // namespace engine
