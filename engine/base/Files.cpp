#include "base/Files.h"

#include <fmt/format.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <filesystem>

#include "base/Error.h"
#include "base/FileStream.h"

namespace engine {

std::string ReadFile(const std::string& path) {
    FileStream file(path, FileStream::ToRead);
    std::string bytes(size_t(file.Length()), '\0');
    bytes.resize(file.Read(0, bytes.data(), bytes.size()));
    return bytes;
}

bool WriteFile(const std::string& path, std::string_view bytes) {
    static std::atomic<int> count = 0;
    std::string temporary = fmt::format("{}.{}-{}.tmp", path, getpid(), count++);
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    try {
        FileStream file(temporary);
        file.Write(0, bytes);
        file.Flush();
        if (std::rename(temporary.c_str(), path.c_str()) == 0) return true;
    } catch (const Exception&) {
    }
    std::filesystem::remove(temporary, ignored);
    return false;
}

std::string FileWithin(const std::string& folder, const std::string& name) {
    std::filesystem::path clean = std::filesystem::path(name).lexically_normal();
    return clean.empty() || clean.is_absolute() || *clean.begin() == ".." ? "" : folder + "/" + clean.string();
}

}  // namespace engine
