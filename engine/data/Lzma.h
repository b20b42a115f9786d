#pragma once

#include <cstdint>

namespace engine {

class FileStream;

// Files in the "LZMA alone" format (.lzma): properties, length, stream. Memory use does not depend on their length.
void PackLzma(const FileStream& from, FileStream& to);
void UnpackLzma(const FileStream& from, FileStream& to, int64_t most);    // FormatException if damaged or longer than `most`

}  // namespace engine
