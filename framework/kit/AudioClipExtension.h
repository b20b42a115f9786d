#pragma once

#include <string>
#include <string_view>

#include "sound/AudioClip.h"

namespace quillo {

// Converts a clip's samples to and from bytes: little-endian, with interleaved channels.
struct AudioClipExtension {
    static std::string GetData(const engine::AudioClip& clip);      // 32-bit floats
    static void SetData(engine::AudioClip& clip, std::string_view bytes);
    static std::string GetData16(const engine::AudioClip& clip);    // 16-bit integers; samples outside -1 to 1 are clipped
    static std::string EncodeToWAV(const engine::AudioClip& clip);  // a complete WAV file with 16-bit samples
};

}  // namespace quillo
