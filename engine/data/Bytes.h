#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class FileStream;

// Bytes in other forms. What cannot be read throws FormatException.

// Digests, in hexadecimal digits with capitals.
std::string Md5(std::string_view bytes);
std::string Md5(const FileStream& file, int64_t length);             // of its first bytes
std::string Hmac(std::string_view key, std::string_view message);    // SHA-256: only who has the key can make it

std::string ToBase64(std::string_view bytes);     // the standard alphabet with "=" at the end, no line breaks
std::string FromBase64(std::string_view text);    // white space is skipped

// Whoever unpacks names the most that may come out.
std::string Gunzip(std::string_view packed, size_t most);

}  // namespace engine
