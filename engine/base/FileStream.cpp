#include "base/FileStream.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>

#include "base/Error.h"
#include "base/Files.h"

namespace engine {

FileStream::FileStream(std::string name, Mode mode)
    : path(std::move(name)), file(open(path.c_str(), O_CLOEXEC | (mode == ToRead ? O_RDONLY : O_RDWR | O_CREAT), 0644)) {
    struct stat opened{}, named{};
    if (file < 0) Fail(mode == ToRead ? "read" : "write");
    if (mode == ToRead) return;
    // The lock may be free because the last writer has just renamed the file. Then `path` is now another file.
    bool alone = flock(file, LOCK_EX | LOCK_NB) == 0 && fstat(file, &opened) == 0 && stat(path.c_str(), &named) == 0 &&
                 opened.st_ino == named.st_ino;
    if (alone) return;
    close(file);
    throw InvalidOperationException(path + " is already open for writing");
}

FileStream::~FileStream() { close(file); }

void FileStream::Fail(const char* what) const {
    throw IOException(fmt::format("cannot {} {}: {}", what, path, std::strerror(errno)));
}

int64_t FileStream::Length() const {
    struct stat status{};
    if (fstat(file, &status) != 0) Fail("get the length of");
    return status.st_size;
}

void FileStream::SetLength(int64_t length) {
    if (ftruncate(file, length) != 0) Fail("write");
}

size_t FileStream::Read(int64_t at, char* to, size_t count) const {
    size_t filled = 0;
    while (filled < count) {
        ssize_t got = pread(file, to + filled, count - filled, at + int64_t(filled));
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) Fail("read");
        if (got == 0) break;
        filled += size_t(got);
    }
    return filled;
}

std::shared_ptr<const std::string_view> FileStream::Look() const {
    size_t length = size_t(Length());
    if (!length) return std::make_shared<std::string_view>();
    void* bytes = mmap(nullptr, length, PROT_READ, MAP_PRIVATE, file, 0);
    if (bytes == MAP_FAILED) Fail("read");
    return {new std::string_view(static_cast<char*>(bytes), length), [bytes, length](const std::string_view* view) {
                munmap(bytes, length);
                delete view;
            }};
}

void FileStream::Write(int64_t at, std::string_view bytes) {
    while (!bytes.empty()) {
        ssize_t put = pwrite(file, bytes.data(), bytes.size(), at);
        if (put < 0 && errno == EINTR) continue;
        if (put <= 0) Fail("write");
        bytes.remove_prefix(size_t(put));
        at += put;
    }
}

void FileStream::Flush() {
    if (fsync(file) != 0) Fail("write");
}

void FileStream::BeginFlush() { sync_file_range(file, 0, 0, SYNC_FILE_RANGE_WRITE); }

NewFile::NewFile(const std::string& name) : FileStream(name + TemporaryEnd), name(name) { SetLength(0); }

NewFile::~NewFile() {
    if (!name.empty()) std::remove(path.c_str());
}

void NewFile::TakeItsName() {
    Flush();
    if (std::rename(path.c_str(), name.c_str()) != 0)
        throw IOException(fmt::format("cannot write {}: {}", name, std::strerror(errno)));
    name.clear();
}

}  // namespace engine
