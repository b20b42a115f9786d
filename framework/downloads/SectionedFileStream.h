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

// What a SectionedFileStream reports to its debugger: ranges of the target file, in bytes. A section is a continuous piece of
// that file.
enum class SectionDebugFlag { Read, Write };
struct DebugBaseInfo {
    int64_t startPos = 0, length = 0;
};
struct DebugSectionInfo : DebugBaseInfo {
    int64_t curPos = 0;         // where the section was last read or written, bytes from its start
    bool overflowed = false;    // the section overlaps the next one
};
struct DebugActionInfo : DebugBaseInfo {
    Date time;                  // when the stream read or wrote this range, local time
    SectionDebugFlag action = SectionDebugFlag::Read;
};

class ISectionedFileStreamDebugger {
public:
    virtual ~ISectionedFileStreamDebugger() = default;
    virtual void SetTarget(SectionedFileStream* stream) = 0;    // called by SetDebugger; null: stop watching
    // Called on the thread that reads or writes, while the stream is locked.
    virtual void OnAction(const DebugActionInfo& action) = 0;
};

// A file of known length that arrives in pieces and in any order, for example over several connections. Each continuous piece
// is called a section, and has its own file "FILE+OFFSET" beside the target. A new stream for the same target continues with
// the existing sections. A downloader calls GenerateRequestRange, requests this range and passes the received data to Write. At
// the end MergeToDisk joins the sections.
//
// Several threads may use a stream at once, except the functions that use Position.
class SectionedFileStream {
public:
    static constexpr char POS_SEP_CHAR = '+';

    SectionedFileStream(std::string fileName, int64_t fileLength);
    ~SectionedFileStream() { Close(); }
    static void Delete(const std::string& fileName);    // deletes the sections, not the target

    // Returns the range to request next in order to get the byte at `position`: `from` is its first byte, `to` its last. If
    // nothing is missing there, `to` is less than `from`. Creates a section for the range if necessary.
    struct Range {
        int64_t from, to;
    };
    Range GenerateRequestRange(int64_t position);
    // If fewer bytes than this are missing just before `position`, GenerateRequestRange also requests those bytes. This
    // avoids many small sections.
    int64_t SmallestSectionGap = 1000000;

    // `offset` and `count` choose a part of the buffer; a negative `count` means up to its end. Read stops at the first gap
    // and returns the number of bytes read. Write throws if there is no section for the position: call GenerateRequestRange
    // first.
    bool HasData(int64_t position) const;
    int64_t Read(int64_t position, std::span<char> buffer, int offset = 0, int count = -1);
    void Write(int64_t position, std::string_view buffer, int offset = 0, int count = -1);

    // Read and write at Position, which advances.
    enum class SeekOrigin { Begin, Current, End };
    int64_t Position = 0;
    int64_t Read(std::span<char> buffer, int offset = 0, int count = -1);
    void Write(std::string_view buffer, int offset = 0, int count = -1);
    int64_t Seek(int64_t offset, SeekOrigin origin);

    bool CanRead() const { return true; }
    bool CanSeek() const { return true; }
    bool CanWrite() const { return true; }
    int64_t Length() const { return _length; }
    [[noreturn]] void SetLength(int64_t length);        // throws: the length is fixed
    void Flush();

    void StartOver();                                   // deletes the data of all sections
    // Writes all sections to the target file; gaps become zeros. Throws if the target exists and `overwrite` is false. If
    // `deleteSectionFiles` is true, deletes the sections afterwards.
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
    std::vector<std::unique_ptr<FileSection>> _sections;    // sorted by start
    ISectionedFileStreamDebugger* _debugger = nullptr;
    bool disposed = false;
};

}  // namespace quillo
