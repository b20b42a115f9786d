#include "base/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <vector>

#include "base/Error.h"
#include "base/FileStream.h"

namespace engine {

std::string ReadFile(const std::string& path) {
    FileStream file(path, FileStream::ToRead);
    std::string bytes(size_t(file.Length()), '\0');
    bytes.resize(file.Read(0, bytes.data(), bytes.size()));
    return bytes;
}

bool IsFile(const std::string& path) {
    std::error_code missing;
    return std::filesystem::is_regular_file(path, missing);
}
bool Exists(const std::string& path) {
    std::error_code missing;
    return std::filesystem::exists(path, missing);
}

bool WriteFile(const std::string& path, std::string_view bytes, std::string* problem) {
    static std::atomic<int> count = 0;
    std::string temporary = fmt::format("{}.{}-{}{}", path, getpid(), count++, TemporaryEnd);
    const std::filesystem::path folder = std::filesystem::path(path).parent_path();
    std::error_code fault, ignored;
    if (!folder.empty()) std::filesystem::create_directories(folder, fault);
    try {
        if (fault) throw IOException(fmt::format("cannot write {}: {}", path, fault.message()));
        FileStream file(temporary);
        file.Write(0, bytes);
        file.Flush();
        if (std::rename(temporary.c_str(), path.c_str()) == 0) return true;
        if (problem) *problem = fmt::format("cannot write {}: {}", path, std::strerror(errno));
    } catch (const Exception& exception) {
        if (problem) *problem = exception.what();
    }
    std::filesystem::remove(temporary, ignored);
    return false;
}

void RemoveTemporaryFiles(const std::string& folder) {
    namespace fs = std::filesystem;
    std::error_code ignored;
    std::vector<fs::path> found;
    for (fs::recursive_directory_iterator entry(folder, ignored), end; entry != end; entry.increment(ignored))
        if (entry->path().extension() == TemporaryEnd) found.push_back(entry->path());
    for (const fs::path& path : found) fs::remove_all(path, ignored);
}

bool ClaimFolder(const std::string& folder) {
    std::error_code ignored;    // a folder that cannot be written needs no lock
    std::filesystem::create_directories(folder, ignored);
    const int lock = open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    return lock < 0 || flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::string FileWithin(const std::string& folder, const std::string& name) {
    std::filesystem::path clean = std::filesystem::path(name).lexically_normal();
    return clean.empty() || clean.is_absolute() || *clean.begin() == ".." ? "" : folder + "/" + clean.string();
}

}  // namespace engine
