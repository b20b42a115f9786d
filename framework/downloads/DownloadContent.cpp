#include "downloads/DownloadContent.h"

#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <set>

#include "assets/FileHelper.h"
#include "base/Files.h"
#include "base/Text.h"
#include "core/QLFileUtil.h"
#include "downloads/HttpAsyDownload.h"

namespace quillo {

namespace {

// Files that were closed during a disk operation. Close doesn't wait for its end; the next download of the file does.
struct Left {
    std::mutex lock;
    std::condition_variable change;
    std::set<std::string> files;
};
Left& left = *new Left;    // never destroyed: downloads may outlive the program's end

}  // namespace

DownloadContent::DownloadContent(std::string file_name, bool is_new) : FileFullName(std::move(file_name)) {
    QLFileUtil::CreateParentDirectory(FileFullName);
    {
        std::unique_lock guard(left.lock);
        left.change.wait(guard, [this] { return !left.files.contains(TempFileFullName()); });
    }
    try {
        OpenFile(is_new);
    } catch (const InvalidOperationException& exception) {    // another download has it: it stays unchanged
        engineLog.Error(exception.what());
    }
}

// --- Opening ---

void DownloadContent::OpenFile(bool is_new) {
    if (!is_new && Exists(TempFileFullName())) {
        if (OpenFileAsOld() && !HttpAsyDownload::SpecialEscape) return;    // it could be opened, so no other download has it
        engineLog.Info("ready old file is error,delete file and restart download.");
        FS = nullptr;
        FileHelper::DeleteFile(TempFileFullName());
    }
    OpenFileAsNew();
}

void DownloadContent::OpenFileAsNew() {
    LastTimeCompletedLength = Length = 0;
    LastModified = {};
    try {
        if (!FS) FS = std::make_unique<FileStream>(TempFileFullName());
        if (FS->Length() > 0) FS->SetLength(0);    // on many disks it is slow to close an emptied file
    } catch (const IOException& exception) {
        engineLog.Error(exception.what());
        FS = nullptr;
    }
}

bool DownloadContent::OpenFileAsOld() {
    try {
        FS = std::make_unique<FileStream>(TempFileFullName());
        if (ReadLastModified(LastModified)) LastTimeCompletedLength = Length = FS->Length() - FILE_LAST_MODIFIED_SIZE;
        else OpenFileAsNew();
        return true;
    } catch (const IOException& exception) {
        engineLog.Info(exception.what());
        return false;
    }
}

bool DownloadContent::ReadLastModified(Date& time) const {
    constexpr int64_t lastMoment = 3155378975999999999;    // of the year 9999
    int64_t end = FS->Length() - FILE_LAST_MODIFIED_SIZE;
    if (end <= 0) return false;
    std::string digits(FILE_LAST_MODIFIED_SIZE, '\0');
    FS->Read(end, digits.data(), digits.size());
    int64_t ticks;
    bool readable = digits.find_first_not_of("0123456789") == std::string::npos && ParseNumber(digits, ticks) && ticks <= lastMoment;
    if (readable) time = {ticks, Date::Local};
    else engineLog.Warning(TempFileFullName() + " does not end with a modification time");
    return readable;
}

// --- Filling ---

FileStream& DownloadContent::File() const {
    if (!FS) throw IOException("cannot write " + TempFileFullName());
    return *FS;
}

bool DownloadContent::IsContinuedBy(const HttpAnswer& answer) const {
    std::string part = answer.Header("Content-Range");    // "bytes 2000-4999/5000"; optional, like the date
    Date changed = LastModified;
    Date::ReadHttp(answer.Header("Last-Modified"), changed);
    bool follows = part.empty() || part.starts_with(fmt::format("bytes {}-", LastTimeCompletedLength));
    return follows && changed.ToLocal() == LastModified;
}

void DownloadContent::WebResponse(const HttpAnswer& answer) {
    Date changed = Date::Now();
    Date::ReadHttp(answer.Header("Last-Modified"), changed);
    lastModified = fmt::format("{:0{}}", changed.ToLocal().ticks, FILE_LAST_MODIFIED_SIZE);
}

// Runs a disk operation, which may be slow. If Close is called meanwhile, it returns at once and the file closes afterwards.
void DownloadContent::AtWork(const std::function<void()>& work) {
    std::unique_lock guard(left.lock);
    if (!FS && State == Failed) return;
    isBusy = true;
    guard.unlock();
    std::exception_ptr fault;
    try {
        work();
    } catch (...) {
        fault = std::current_exception();
    }
    guard.lock();
    isBusy = false;
    if (left.files.erase(TempFileFullName())) {
        CloseFile();
        left.change.notify_all();
    }
    if (fault) std::rethrow_exception(fault);
}

void DownloadContent::ResponseStream(std::string_view bytes) {
    AtWork([&] { Write(bytes); });
}

std::string DownloadContent::Md5() {
    std::string digest;
    AtWork([&] { digest = engine::Md5(File(), Length); });
    return digest;
}

void DownloadContent::Write(std::string_view bytes) {
    Buffer.assign(bytes).append(lastModified);    // in one write, since the program may end at any moment
    isTorn = true;
    File().Write(Length, Buffer);
    isTorn = false;
    constexpr int64_t much = 8 << 20;
    if ((Length + int64_t(bytes.size())) / much != Length / much) FS->BeginFlush();    // so that the last flush is short
    Length += int64_t(bytes.size());
}

// --- Closing ---

void DownloadContent::WriteLastModified() {
    FS->Write(Length, lastModified);
    FS->SetLength(Length + FILE_LAST_MODIFIED_SIZE);
}

void DownloadContent::Close() {
    if (State == Completed) return AtWork([this] { TakePlace(); });
    std::lock_guard guard(left.lock);
    if (isBusy) left.files.insert(TempFileFullName());
    else CloseFile();
}

void DownloadContent::TakePlace() {
    File().Flush();
    if (State == Failed) return;    // aborted meanwhile: it can still be resumed
    isTorn = true;
    FS->SetLength(Length);
    std::filesystem::rename(TempFileFullName(), FileFullName);
    FS = nullptr;
}

void DownloadContent::CloseFile() {
    try {
        if (FS && isTorn) WriteLastModified();
    } catch (const IOException& exception) {
        engineLog.Warning(exception.what());
    }
    FS = nullptr;
}

}  // namespace quillo
