#pragma once

#include "downloads/HttpAsyDownload.h"

namespace quillo {

// Downloads one file. The progress can be read on any thread. Create the downloader with std::make_shared. Don't call Reset or
// Start while a download runs.
class FileDownloader : public std::enable_shared_from_this<FileDownloader> {
public:
    // Called on the download's thread with the number of new bytes, or with 0 when the file is complete. Not called on failure.
    using Notify = std::function<void(FileDownloader& downloader, int64_t bytes)>;

    FileDownloader(const std::string& url, const std::string& root, const std::string& file_name) { Reset(url, root, file_name); }
    void Reset(const std::string& url, const std::string& root, const std::string& file_name);
    void Start(Notify notifyCallback = nullptr);
    void Abort();

    const std::string& URL() const { return url; }              // address of the folder
    const std::string& RootPath() const { return rootPath; }
    const std::string& FileName() const { return fileName; }    // the file has this name on the server and on the disk
    bool IsDone() const { return isDone; }
    bool IsFailed() const { return ErrorCode() != HttpAsyDownload::emErrorCode::None; }
    HttpAsyDownload::emErrorCode ErrorCode() const { return errorCode; }
    int64_t CompletedSize() const { return completedSize; }             // bytes received by this download
    int64_t CompletedSizeTotal() const { return completedSizeTotal; }   // bytes received by this download and interrupted ones
    int64_t TotalSize() const { return totalSize; }                     // bytes of the whole file; below 1 while unknown

private:
    void Hear(const HttpAsyDownload& engine, int64_t bytes, const Notify& notify);

    std::string url, rootPath, fileName;
    std::atomic<bool> isDone = false;
    std::atomic<HttpAsyDownload::emErrorCode> errorCode = HttpAsyDownload::emErrorCode::None;
    std::atomic<int64_t> completedSize = 0, completedSizeTotal = 0, totalSize = 0;
    std::shared_ptr<HttpAsyDownload> download;
};

}  // namespace quillo
