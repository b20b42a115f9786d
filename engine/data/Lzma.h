#pragma once

#include <cstdint>

namespace engine {

class FileStream;

// Pack and unpack files in the "LZMA alone" format (.lzma). Memory use does not depend on the length of the files. UnpackLzma
// throws FormatException if `from` is damaged, or if the result would be longer than `most` bytes.
void PackLzma(const FileStream& from, FileStream& to);
void UnpackLzma(const FileStream& from, FileStream& to, int64_t most);

}  // namespace engine
