#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class FileStream;

// Digests, as upper-case hexadecimal digits.
std::string Md5(std::string_view bytes);
std::string Md5(const FileStream& file, int64_t length);             // digest of the first `length` bytes
std::string Hmac(std::string_view key, std::string_view message);    // HMAC-SHA-256

std::string ToBase64(std::string_view bytes);     // the standard alphabet with "=" at the end, no line breaks
std::string FromBase64(std::string_view text);    // skips white space; throws FormatException for invalid input

// Unpacks gzip data. Throws FormatException if the data are damaged, or if the result is longer than `most` bytes.
std::string Gunzip(std::string_view packed, size_t most);

}  // namespace engine
