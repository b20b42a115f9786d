#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// An open file with random access. Failures throw IOException.
class FileStream {
public:
    // ToWrite allows reading and writing. It creates the file if missing, and throws InvalidOperationException if the file is
    // already open for writing.
    enum Mode { ToRead, ToWrite };
    explicit FileStream(std::string path, Mode mode = ToWrite);
    ~FileStream();
    FileStream(const FileStream&) = delete;
    FileStream& operator=(const FileStream&) = delete;

    int64_t Length() const;
    void SetLength(int64_t length);
    size_t Read(int64_t at, char* to, size_t count) const;    // returns fewer than `count` only at the file's end
    // Maps the whole file into memory, to use parts of a large file without reading the rest. The view may outlive the stream.
    std::shared_ptr<const std::string_view> Look() const;
    void Write(int64_t at, std::string_view bytes);
    void Flush();                                             // waits until all written data is safely on the disk
    void BeginFlush();                                        // starts writing the data to the disk, without waiting

    const std::string path;

private:
    [[noreturn]] void Fail(const char* what) const;
    int file;
};

// A new file that is written under a temporary name. When the file is complete, call TakeItsName: the file gets its final name
// and replaces any old file of that name. Without that call, the destructor deletes the new file.
class NewFile : public FileStream {
public:
    explicit NewFile(const std::string& name);
    ~NewFile();
    void TakeItsName();

private:
    std::string name;
};

}  // namespace engine
