#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// An open file, read and written anywhere in it. What fails throws IOException.
class FileStream {
public:
    // Who writes makes the file when there is none, and is its only writer: for a second one it is an invalid operation.
    enum Mode { ToRead, ToWrite };
    explicit FileStream(std::string path, Mode mode = ToWrite);
    ~FileStream();
    FileStream(const FileStream&) = delete;
    FileStream& operator=(const FileStream&) = delete;

    int64_t Length() const;
    void SetLength(int64_t length);
    size_t Read(int64_t at, char* to, size_t count) const;    // fewer only at the file's end
    // All of it, for who needs only parts of a large file: they come from the disk as they are looked at.
    std::shared_ptr<const std::string_view> Look() const;
    void Write(int64_t at, std::string_view bytes);
    void Flush();                                             // to the disk: survives a flat battery
    void BeginFlush();                                        // and does not wait for it

    const std::string path;

private:
    [[noreturn]] void Fail(const char* what) const;
    int file;
};

// A file that is being made, beside the place where it will stand: it takes its name, and that of an old one, once it is
// whole. Dropped before, it leaves nothing.
class NewFile : public FileStream {
public:
    explicit NewFile(const std::string& name);
    ~NewFile();
    void TakeItsName();

private:
    std::string name;
};

}  // namespace engine
