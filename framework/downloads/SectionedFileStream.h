#pragma once

#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

#include "base/Date.h"
#include "base/FileStream.h"

namespace quillo {

using namespace engine;

class SectionedFileStream;

// What a debugger hears: stretches of the target file, in bytes.
enum class SectionDebugFlag { Read, Write };
struct DebugBaseInfo {
    int64_t startPos = 0, length = 0;
};
struct DebugSectionInfo : DebugBaseInfo {
    int64_t curPos = 0;         // where its file stands
    bool overflowed = false;    // it runs into the next one
};
struct DebugActionInfo : DebugBaseInfo {
    Date time;                  // on this machine's clock
    SectionDebugFlag action = SectionDebugFlag::Read;
};

class ISectionedFileStreamDebugger {
public:
    virtual ~ISectionedFileStreamDebugger() = default;
    virtual void SetTarget(SectionedFileStream* stream) = 0;       // null: none any more
    virtual void OnAction(const DebugActionInfo& action) = 0;      // on the thread that reads or writes, under the stream's lock
};

// One file of known length whose bytes come in pieces and in any order, as from several connections. Each unbroken piece, a
// section, is a file of its own beside the target, "FILE+OFFSET", so that the next start finds them again; in the end they are
// merged. Whoever downloads asks for the range to request, and writes what comes.
//
// Several threads may use it at once, but for what works at Position.
class SectionedFileStream {
public:
    static constexpr char POS_SEP_CHAR = '+';

    SectionedFileStream(std::string fileName, int64_t fileLength);
    ~SectionedFileStream() { Close(); }
    static void Delete(const std::string& fileName);    // the sections of a target, not that itself

    // The bytes to request so that the one at the position comes, both ends included; none when `to` lies before `from`.
    // Makes the section that will take them.
    struct Range {
        int64_t from, to;
    };
    Range GenerateRequestRange(int64_t position);
    int64_t SmallestSectionGap = 1000000;               // nearer than that, a section goes on instead of a new one

    // A negative count means all of the buffer. Reading gives how much there was up to the first gap; writing throws where no
    // section reaches.
    bool HasData(int64_t position) const;
    int64_t Read(int64_t position, std::span<char> buffer, int offset = 0, int count = -1);
    void Write(int64_t position, std::string_view buffer, int offset = 0, int count = -1);

    // The same at Position, which moves on.
    enum class SeekOrigin { Begin, Current, End };
    int64_t Position = 0;
    int64_t Read(std::span<char> buffer, int offset = 0, int count = -1);
    void Write(std::string_view buffer, int offset = 0, int count = -1);
    int64_t Seek(int64_t offset, SeekOrigin origin);

    bool CanRead() const { return true; }
    bool CanSeek() const { return true; }
    bool CanWrite() const { return true; }
    int64_t Length() const { return _length; }
    [[noreturn]] void SetLength(int64_t length);
    void Flush();

    void StartOver();                                   // empties the sections
    // Makes the target of them; what is missing reads as zeros. The sections are deleted once it is in its place.
    void MergeToDisk(bool deleteSectionFiles, bool overwrite, int bufferSize = -1);
    void Close();
    void Dispose() { Close(); }
    bool Disposed() const { return disposed; }

    std::vector<DebugSectionInfo> GetDebugInfo() const;
    ISectionedFileStreamDebugger* Debugger() const { return _debugger; }
    void SetDebugger(ISectionedFileStreamDebugger* debugger);

private:
    struct FileSection {
        FileSection(int64_t start, const std::string& file) : StartPosition(start), Stream(file), position(Stream.Length()) {}
        int64_t End() const { return StartPosition + Stream.Length(); }
        int64_t StartPosition;
        FileStream Stream;
        int64_t position;
    };
    std::string NameOf(int64_t start) const { return _localFileName + POS_SEP_CHAR + std::to_string(start); }
    void CreateSectionFile(int64_t start);
    int64_t StartAfter(size_t section, int64_t otherwise) const;
    template <class Work> int64_t Through(int64_t position, int64_t count, Work work);
    void Tell(int64_t position, int64_t length, SectionDebugFlag action);
    void CheckPosition() const;

    const std::string _localFileName;
    const int64_t _length;
    mutable std::recursive_mutex lock;
    std::vector<std::unique_ptr<FileSection>> _sections;    // by their starts
    ISectionedFileStreamDebugger* _debugger = nullptr;
    bool disposed = false;
};

}  // namespace quillo
