#include "downloads/SectionedFileStream.h"

#include <algorithm>
#include <filesystem>

#include "base/Error.h"
#include "base/Text.h"
#include "core/QLFileUtil.h"
#include "core/ULog.h"

namespace quillo {

namespace {

// Returns the section files of a target, each with the text after the "+".
std::vector<std::pair<std::string, std::string>> SectionFiles(const std::string& target) {
    std::vector<std::pair<std::string, std::string>> found;
    std::string begin = std::filesystem::path(target).filename().string() + SectionedFileStream::POS_SEP_CHAR;
    std::string folder = std::filesystem::absolute(target).parent_path().string();
    for (const std::string& file : QLFileUtil::GetFiles(folder).value_or(QLFileUtil::Names()))
        if (std::string name = std::filesystem::path(file).filename().string(); name.starts_with(begin))
            found.emplace_back(file, name.substr(begin.size()));
    return found;
}

template <class Byte> std::span<Byte> PartOf(std::span<Byte> buffer, int offset, int count) {
    size_t from = size_t(std::max(offset, 0));
    if (from > buffer.size() || (count >= 0 && size_t(count) > buffer.size() - from)) throw ArgumentOutOfRangeException("count");
    return buffer.subspan(from, count < 0 ? std::dynamic_extent : size_t(count));
}

}  // namespace

SectionedFileStream::SectionedFileStream(std::string fileName, int64_t fileLength)
    : _localFileName(std::move(fileName)), _length(fileLength) {
    for (const auto& [file, offset] : SectionFiles(_localFileName)) {
        int64_t start;
        if (ParseNumber(offset, start) && start >= 0) {
            _sections.push_back(std::make_unique<FileSection>(start, file));
        } else {
            ULog::Error("SFS:无法读取当前section的起点，删除当前文件：" + file);
            QLFileUtil::DeleteFile(file);
        }
    }
    std::ranges::sort(_sections, {}, [](const auto& section) { return section->StartPosition; });
}

void SectionedFileStream::Delete(const std::string& fileName) {
    for (const auto& [file, offset] : SectionFiles(fileName)) QLFileUtil::DeleteFile(file);
}

void SectionedFileStream::Close() {
    SetDebugger(nullptr);
    std::lock_guard guard(lock);
    _sections.clear();
    disposed = true;
}

// --- What to request ---

void SectionedFileStream::CreateSectionFile(int64_t start) {
    auto behind = std::ranges::upper_bound(_sections, start, {}, [](const auto& section) { return section->StartPosition; });
    _sections.insert(behind, std::make_unique<FileSection>(start, NameOf(start)));
    ULog::Info("SFS:Section File Created Started at:" + std::to_string(start));
}

int64_t SectionedFileStream::StartAfter(size_t section, int64_t otherwise) const {
    return section + 1 < _sections.size() ? _sections[section + 1]->StartPosition : otherwise;
}

SectionedFileStream::Range SectionedFileStream::GenerateRequestRange(int64_t position) {
    if (position < 0 || position >= _length) throw ArgumentOutOfRangeException("position");
    std::lock_guard guard(lock);
    size_t at = 0;
    while (at < _sections.size() && position >= StartAfter(at, _length)) at++;
    int64_t first = _sections.empty() ? _length : _sections[0]->StartPosition;
    if (position < first) {
        CreateSectionFile(position);
        return {position, first - 1};
    }
    const FileSection& section = *_sections[at];
    int64_t end = section.End(), limit = StartAfter(at, _length);
    if (position - section.StartPosition < SmallestSectionGap) return {end, limit - 1};
    if (position - end < SmallestSectionGap) {
        if (at + 1 == _sections.size() && end < _length) CreateSectionFile(end);
        return {end, limit - 1};
    }
    CreateSectionFile(position);
    return {position, limit - 1};
}

// --- Reading and writing ---

// Calls `work` for each section that the range touches, until it processes less than its part. Returns the number of processed
// bytes. A part may begin at the end of its section, so that writing extends it.
template <class Work> int64_t SectionedFileStream::Through(int64_t position, int64_t count, Work work) {
    int64_t done = 0;
    for (size_t i = 0; i < _sections.size() && done < count; i++) {
        FileSection& section = *_sections[i];
        int64_t at = position + done, piece = std::min(count - done, StartAfter(i, INT64_MAX) - at);
        if (at < section.StartPosition || at > section.End() || piece <= 0) continue;
        int64_t worked = work(section.Stream, at - section.StartPosition, done, piece);
        section.position = at - section.StartPosition + worked;
        done += worked;
        if (worked < piece) break;
    }
    return done;
}

bool SectionedFileStream::HasData(int64_t position) const {
    std::lock_guard guard(lock);
    return std::ranges::any_of(_sections, [&](const auto& s) { return s->StartPosition <= position && position < s->End(); });
}

int64_t SectionedFileStream::Read(int64_t position, std::span<char> buffer, int offset, int count) {
    auto wanted = PartOf(buffer, offset, count);
    std::lock_guard guard(lock);
    int64_t read = Through(position, int64_t(wanted.size()), [&](FileStream& file, int64_t at, int64_t done, int64_t piece) {
        return int64_t(file.Read(at, wanted.data() + done, size_t(piece)));
    });
    Tell(position, read, SectionDebugFlag::Read);
    return read;
}

void SectionedFileStream::Write(int64_t position, std::string_view buffer, int offset, int count) {
    auto wanted = PartOf(std::span(buffer), offset, count);
    std::lock_guard guard(lock);
    if (_sections.empty()) throw IOException("没有section可写");
    int64_t written = Through(position, int64_t(wanted.size()), [&](FileStream& file, int64_t at, int64_t done, int64_t piece) {
        file.Write(at, {wanted.data() + done, size_t(piece)});
        return piece;
    });
    if (written < int64_t(wanted.size()))
        throw Exception("部分数据因为section不存在而没有写入成功！请确保在写入数据前在对应位置已创建了对应的section！");
    Tell(position, written, SectionDebugFlag::Write);
}

void SectionedFileStream::CheckPosition() const {
    if (Position < 0 || Position > _length) throw IndexOutOfRangeException("Position");
}

int64_t SectionedFileStream::Read(std::span<char> buffer, int offset, int count) {
    CheckPosition();
    int64_t read = Read(Position, buffer, offset, count);
    Position += read;
    return read;
}

void SectionedFileStream::Write(std::string_view buffer, int offset, int count) {
    CheckPosition();
    Write(Position, buffer, offset, count);
    Position += int64_t(PartOf(std::span(buffer), offset, count).size());
}

int64_t SectionedFileStream::Seek(int64_t offset, SeekOrigin origin) {
    switch (origin) {
        case SeekOrigin::Begin: Position = offset; break;
        case SeekOrigin::Current: Position += offset; break;
        case SeekOrigin::End: Position = _length + offset; break;
        default: throw ArgumentOutOfRangeException("origin");
    }
    CheckPosition();
    return Position;
}

void SectionedFileStream::SetLength(int64_t) { throw NotSupportedException("the length of a sectioned file is fixed"); }

void SectionedFileStream::Flush() {
    std::lock_guard guard(lock);
    for (const auto& section : _sections) section->Stream.Flush();
}

// --- The whole ---

void SectionedFileStream::StartOver() {
    std::lock_guard guard(lock);
    for (const auto& section : _sections) {
        section->Stream.SetLength(0);
        section->position = 0;
    }
}

void SectionedFileStream::MergeToDisk(bool deleteSectionFiles, bool overwrite, int bufferSize) {
    if (!overwrite && std::filesystem::exists(_localFileName)) throw IOException("file exists");
    std::lock_guard guard(lock);
    std::string buffer(size_t(bufferSize > 0 ? bufferSize : 102400), '\0');
    NewFile target(_localFileName);
    for (const auto& section : _sections) {
        int64_t at = 0;
        while (size_t count = section->Stream.Read(at, buffer.data(), buffer.size())) {
            target.Write(section->StartPosition + at, {buffer.data(), count});
            at += int64_t(count);
        }
        section->position = at;
    }
    target.TakeItsName();
    if (!deleteSectionFiles) return;
    for (const auto& section : _sections) QLFileUtil::DeleteFile(section->Stream.path);
    _sections.clear();
}

// --- Its debugger ---

void SectionedFileStream::SetDebugger(ISectionedFileStreamDebugger* debugger) {
    ISectionedFileStreamDebugger* old;
    {
        std::lock_guard guard(lock);
        old = std::exchange(_debugger, debugger);
    }
    if (old) old->SetTarget(nullptr);
    if (debugger) debugger->SetTarget(this);
}

void SectionedFileStream::Tell(int64_t position, int64_t length, SectionDebugFlag action) {
    if (_debugger) _debugger->OnAction({{position, length}, Date::Now(), action});
}

std::vector<DebugSectionInfo> SectionedFileStream::GetDebugInfo() const {
    std::lock_guard guard(lock);
    std::vector<DebugSectionInfo> all;
    for (size_t i = 0; i < _sections.size(); i++) {
        const FileSection& section = *_sections[i];
        all.push_back({{section.StartPosition, section.Stream.Length()}, section.position, StartAfter(i, INT64_MAX) < section.End()});
    }
    return all;
}

}  // namespace quillo
