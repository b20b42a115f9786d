#pragma once

#include <cstdint>

namespace engine {

class FileStream;

// Files in the "LZMA alone" layout (.lzma): properties, length, stream. Neither takes more memory for a longer one.
void PackLzma(const FileStream& from, FileStream& to);
void UnpackLzma(const FileStream& from, FileStream& to, int64_t most);    // damaged, or larger than it may be: FormatException

}  // namespace engine
