#pragma once

#include <cstdint>
#include <limits>
#include <string>

namespace quillo {

// Packs bundles for downloads, and unpacks them. The names of packed files end in ".7z", but their format is plain LZMA. On
// failure the functions log an error, return false and leave no partial file. If `out_file` is "", the result has the name of
// `in_file`, with ".7z" added or removed.
struct Compress {
    static bool IsCompressFile(const std::string& file_name);
    static std::string GetCompressFileName(const std::string& file_name);
    static std::string GetDefaultFileName(const std::string& compress_file_name);
    static bool CompressFile(const std::string& in_file, std::string out_file = "");
    static bool DecompressFile(const std::string& in_file, std::string out_file = "",
                               int64_t most = std::numeric_limits<int64_t>::max());    // largest allowed result, bytes
};

}  // namespace quillo
