#pragma once

#include <map>

#include "assets/Common.h"
#include "downloads/HttpAsyDownload.h"

namespace quillo {

// Downloads several files from one folder, a few at a time, and unpacks compressed ones. If one fails, the others continue.
// Create it with std::make_shared: it stays alive during the download.
class AssetBundleDownloader : public std::enable_shared_from_this<AssetBundleDownloader> {
public:
    using Names = std::vector<std::string>;
    // Called on a worker thread with the number of new bytes, or with 0 when a file is complete. See HttpAsyDownload for what
    // a callback must not do.
    using Notify = std::function<void(AssetBundleDownloader& downloader, int64_t bytes)>;

    static constexpr int CONCURRENCE_DOWNLOAD_NUMBER = 3;
    AssetBundleDownloader(std::string url, int concurrence_download_number)
        : URL(std::move(url)), connect_count(size_t(concurrence_download_number)) {}

    // Downloads bundles. `assetbundles` contains their names in the manifest; Start replaces each by the name of the file on
    // the server. Received files that are not bundles are deleted and count as failed. Returns false if there is no manifest.
    bool Start(const std::string& root, Names& assetbundles, const ResourcesManifest* resources_manifest, Notify onNotify = nullptr);
    bool Start(const std::string& root, const std::string& assetbundlename, const ResourcesManifest* resources_manifest,
               Notify onNotify = nullptr);
    // Downloads files of any kind. Always returns true.
    bool Start(const std::string& root, const std::vector<AssetDownloadItem>& downloadItems, Notify onNotify = nullptr);
    void Abort();    // running downloads count as failed

    std::string URL, Root;    // URL: address of the source folder; Root: target folder
    bool IsDone() const { return isDone; }
    bool IsFailed() const { return ErrorCode() != emErrorCode::None; }
    emErrorCode ErrorCode() const { return errorCode; }
    int64_t CompletedSize() const { return completedSize; }    // bytes, including those of earlier, interrupted downloads
    int64_t TotalSize() const { return totalSize; }            // bytes of all files, as the manifest lists them
    float Process() const { return float(CompletedSize()) / float(TotalSize()); }
    bool IsDownLoading(const std::string& file_name) const;
    Names ImcompleteDownloads() const { return Copy(pending); }
    Names CompleteDownloads() const { return Copy(completed); }
    Names FailedDownloads() const { return Copy(failed); }

private:
    struct Transfer {
        std::shared_ptr<HttpAsyDownload> download;
        int64_t counted = 0;    // bytes already added to `completedSize`
    };
    Names Copy(const Names& names) const;
    void Prepare(const std::string& root, Notify onNotify);
    void Begin();
    void StartTransfers();
    bool StartTransfer(const std::string& name);
    void Hear(HttpAsyDownload& download, int64_t bytes);
    void Unpack(HttpAsyDownload& download);
    void End(const HttpAsyDownload& download, bool arrived);
    void Settle(const std::string& name, Names& where);
    void UpdateState();
    std::vector<Transfer>::iterator Find(const HttpAsyDownload& download);

    const size_t connect_count;
    Notify _onNotify;
    std::atomic<bool> isDone = false;
    std::atomic<emErrorCode> errorCode = emErrorCode::None;
    std::atomic<int64_t> completedSize = 0, totalSize = 0;

    // Lock order: a transfer's own lock first, then this one. Release this lock before you abort a running transfer.
    mutable std::recursive_mutex lock_obj_;
    Names pending, completed, failed;
    std::vector<Transfer> downloads_;
    std::map<std::string, int64_t> bundleSizes;    // unpacked size in bytes, by the name of the downloaded file
};

}  // namespace quillo
