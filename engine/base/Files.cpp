#include "base/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>

#include "base/Error.h"

namespace engine {
namespace {

// Closes a file descriptor at the end of its scope.
struct Descriptor {
    int number;
    ~Descriptor() { if (number >= 0) close(number); }
};

bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        ssize_t count = write(file, bytes.data(), bytes.size());
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) return false;
        bytes.remove_prefix(size_t(count));
    }
    return true;
}

}  // namespace

std::string ReadFile(const std::string& path) {
    Descriptor file{open(path.c_str(), O_RDONLY | O_CLOEXEC)};
    struct stat status{};
    if (file.number < 0 || fstat(file.number, &status) != 0 || S_ISDIR(status.st_mode))
        throw IOException(fmt::format("cannot read {}: {}", path, std::strerror(errno ? errno : EISDIR)));
    std::string bytes(size_t(status.st_size), '\0');
    size_t filled = 0;
    while (filled < bytes.size()) {
        ssize_t count = read(file.number, bytes.data() + filled, bytes.size() - filled);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) throw IOException(fmt::format("cannot read {}: {}", path, std::strerror(errno)));
        if (count == 0) break;
        filled += size_t(count);
    }
    bytes.resize(filled);
    return bytes;
}

bool WriteFile(const std::string& path, std::string_view bytes) {
    static std::atomic<int> count = 0;
    std::string temporary = fmt::format("{}.{}-{}.tmp", path, getpid(), count++);
    bool written = false;
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    {
        Descriptor file{open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644)};
        written = file.number >= 0 && WriteAll(file.number, bytes) && fsync(file.number) == 0;
    }
    if (written && std::rename(temporary.c_str(), path.c_str()) == 0) return true;
    std::filesystem::remove(temporary, ignored);
    return false;
}

std::string FileWithin(const std::string& folder, const std::string& name) {
    std::filesystem::path clean = std::filesystem::path(name).lexically_normal();
    return clean.empty() || clean.is_absolute() || *clean.begin() == ".." ? "" : folder + "/" + clean.string();
}

}  // namespace engine
