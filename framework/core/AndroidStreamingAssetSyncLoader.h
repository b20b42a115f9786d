#pragma once

#include <optional>
#include <string>

namespace quillo {

// Reads a file out of the application package, through the phone's plug-in, while the caller waits.
struct AndroidStreamingAssetSyncLoader {
    static std::optional<std::string> LoadFile(std::string path);    // null when it is missing or empty
};

}  // namespace quillo
