#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// Bytes in other forms. What cannot be read throws FormatException.

std::string Md5(std::string_view bytes);          // 32 hexadecimal digits, in capitals

std::string ToBase64(std::string_view bytes);     // the standard alphabet with "=" at the end, no line breaks
std::string FromBase64(std::string_view text);    // white space is skipped

// Packed files say how long their content is, or say nothing: whoever unpacks them names the most that it may be.
std::string Gunzip(std::string_view packed, size_t most);
std::string PackLzma(std::string_view bytes);     // the "LZMA alone" layout: properties, length, stream
std::string UnpackLzma(std::string_view packed, size_t most);

}  // namespace engine
