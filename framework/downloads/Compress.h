#pragma once

#include <cstdint>
#include <limits>
#include <string>

namespace quillo {

// Bundles travel packed, with ".7z" behind their names; inside they are plain LZMA. A file is packed or unpacked whole, or
// there is none: what goes wrong is logged and gives false.
struct Compress {
    static bool IsCompressFile(const std::string& file_name);
    static std::string GetCompressFileName(const std::string& file_name);
    static std::string GetDefaultFileName(const std::string& compress_file_name);
    static bool CompressFile(const std::string& in_file, std::string out_file = "");
    static bool DecompressFile(const std::string& in_file, std::string out_file = "",
                               int64_t most = std::numeric_limits<int64_t>::max());    // bytes that may come out
};

}  // namespace quillo
