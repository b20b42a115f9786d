#include "downloads/DownloadContent.h"

#include <filesystem>

#include "assets/FileHelper.h"
#include "base/Text.h"
#include "core/QLFileUtil.h"
#include "downloads/HttpAsyDownload.h"

namespace quillo {

DownloadContent::DownloadContent(std::string file_name, bool is_new) : FileFullName(std::move(file_name)) {
    QLFileUtil::CreateParentDirectory(FileFullName);
    OpenFile(is_new);
}

// --- Opening ---

void DownloadContent::OpenFile(bool is_new) {
    if (!is_new && std::filesystem::exists(TempFileFullName())) {
        if (!HttpAsyDownload::SpecialEscape && OpenFileAsOld()) return;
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
        FS->SetLength(0);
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
    else engineLog.Warning(TempFileFullName() + " does not say how old it is");
    return readable;
}

// --- Filling ---

FileStream& DownloadContent::File() const {
    if (!FS) throw IOException("cannot write " + TempFileFullName());
    return *FS;
}

void DownloadContent::WebResponse(const HttpAnswer& answer) {
    Date changed = Date::Now();
    Date::ReadHttp(answer.Header("Last-Modified"), changed);
    lastModified = fmt::format("{:0{}}", changed.ToLocal().ticks, FILE_LAST_MODIFIED_SIZE);
    isTorn = true;
}

void DownloadContent::Write(std::string_view bytes) {
    Buffer.assign(bytes).append(lastModified);    // in one go: the program may end at any moment
    isTorn = true;
    File().Write(Length, Buffer);
    isTorn = false;
    constexpr int64_t much = 8 << 20;
    if ((Length + int64_t(bytes.size())) / much != Length / much) FS->BeginFlush();    // so that the end need not wait for all
    Length += int64_t(bytes.size());
}

// --- Closing ---

void DownloadContent::WriteLastModified() {
    FS->Write(Length, lastModified);
    FS->SetLength(Length + FILE_LAST_MODIFIED_SIZE);
}

void DownloadContent::Close() {
    if (State == Completed) {
        File().Flush();    // this takes a while, in which it can still be gone on with
        FS->SetLength(Length);
        std::filesystem::rename(TempFileFullName(), FileFullName);
    } else if (FS && State == Failed && isTorn) {
        try {
            WriteLastModified();
        } catch (const IOException& exception) {
            engineLog.Warning(exception.what());
        }
    }
    FS = nullptr;
}

}  // namespace quillo
