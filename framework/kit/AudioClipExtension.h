#pragma once

#include <string>
#include <string_view>

#include "sound/AudioClip.h"

namespace quillo {

// A clip's samples as bytes, its channels interleaved and the lowest byte first.
struct AudioClipExtension {
    static std::string GetData(const engine::AudioClip& clip);      // 32-bit floats
    static void SetData(engine::AudioClip& clip, std::string_view bytes);
    static std::string GetData16(const engine::AudioClip& clip);    // 16-bit whole numbers; too loud ones are clipped
    static std::string EncodeToWAV(const engine::AudioClip& clip);  // a whole file of 16-bit samples
};

}  // namespace quillo
