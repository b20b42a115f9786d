#pragma once

#include <optional>
#include <string>

namespace quillo {

// Reads a file from the application package through the phone's plug-in. Blocks until it is read.
struct AndroidStreamingAssetSyncLoader {
    static std::optional<std::string> LoadFile(std::string path);    // null if missing or empty
};

}  // namespace quillo
