#pragma once

#include <optional>
#include <string>

namespace quillo {

// Reads a file from the folder "assets" of the application package, through the company's Android plug-in. Blocks until the
// file is read.
struct AndroidStreamingAssetSyncLoader {
    static std::optional<std::string> LoadFile(std::string path);    // null if missing or empty
};

}  // namespace quillo
