#include "downloads/AssetBundleDownloader.h"

#include <algorithm>

#include "assets/FileHelper.h"
#include "base/Files.h"
#include "data/BundleArchive.h"
#include "downloads/Compress.h"

namespace quillo {

namespace {

// Returns false for other files, such as the login page of a hotel's network.
bool IsBundle(const std::string& file) {
    if (BundleArchive::Open(file)) return true;
    engineLog.Error(file + " is not an asset bundle");
    return false;
}

// Replaces a packed file by its content, or on failure deletes both. One at a time, since an aborted run may still be working
// on the same file.
bool PutInPlace(const std::string& root, const std::string& packed, int64_t most, bool isBundle) {
    static std::mutex one;
    std::lock_guard turn(one);
    using Digest = HttpAsyDownload::Digest;
    std::string name = Compress::GetDefaultFileName(packed), target = FileWithin(root, name), aside = target + ".unpacked";
    std::string taken = root + "/" + packed + ".taken";    // out of the way of the next download
    bool good = false;
    try {
        if (!FileHelper::RenameFile(root + "/" + packed, taken, true)) return Exists(target);    // the aborted run has taken it
        good = !target.empty() && Compress::DecompressFile(taken, aside, most) && (!isBundle || IsBundle(aside));
        Digest digest = good && HttpAsyDownload::CheckMd5 ? HttpAsyDownload::Verify(name, FileHelper::GetMd5(aside)) : Digest::Right;
        if (digest == Digest::Wrong) engineLog.Error(name + "md5 不匹配，下载失败");
        else if (good) FileHelper::RenameFile(aside, target, true);
        good = good && digest == Digest::Right;
        FileHelper::DeleteFile(aside);
        FileHelper::DeleteFile(taken);
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        good = false;
    }
    return good;
}

}  // namespace

AssetBundleDownloader::Names AssetBundleDownloader::Copy(const Names& names) const {
    std::lock_guard guard(lock_obj_);
    return names;
}

// --- Start and end ---

void AssetBundleDownloader::Prepare(const std::string& root, Notify onNotify) {
    isDone = false;
    errorCode = emErrorCode::None;
    Root = root;
    _onNotify = std::move(onNotify);
    pending.clear(), completed.clear(), failed.clear(), bundleSizes.clear();
    completedSize = totalSize = 0;
}

bool AssetBundleDownloader::Start(const std::string& root, Names& assetbundles, const ResourcesManifest* resources_manifest,
                                  Notify onNotify) {
    Abort();
    if (!resources_manifest) {
        engineLog.Info("Error!!!");
        errorCode = emErrorCode::ParameterError;
        isDone = true;
        return false;
    }
    std::lock_guard guard(lock_obj_);
    Prepare(root, std::move(onNotify));
    for (std::string& name : assetbundles) {
        auto bundle = resources_manifest->Find(name);
        if (!bundle) continue;
        name = bundle->AssetBundleNameWithVersion();
        if (bundle->IsCompress) name = Compress::GetCompressFileName(name);
        bundleSizes[name] = bundle->Size > 0 ? bundle->Size : INT64_MAX;
        totalSize += bundle->IsCompress ? bundle->CompressSize : bundle->Size;
    }
    pending = assetbundles;
    engineLog.Info("AbundleDownloader" + NameOf(errorCode));
    Begin();
    engineLog.Info("AbundleDownloader 开始" + NameOf(errorCode));
    return true;
}

bool AssetBundleDownloader::Start(const std::string& root, const std::string& assetbundlename,
                                  const ResourcesManifest* resources_manifest, Notify onNotify) {
    Names one = {assetbundlename};
    return Start(root, one, resources_manifest, std::move(onNotify));
}

bool AssetBundleDownloader::Start(const std::string& root, const std::vector<AssetDownloadItem>& downloadItems, Notify onNotify) {
    Abort();
    std::lock_guard guard(lock_obj_);
    Prepare(root, std::move(onNotify));
    for (const AssetDownloadItem& item : downloadItems) {
        std::string name = item.IsCompress ? Compress::GetCompressFileName(item.Name) : item.Name;
        if (std::ranges::find(pending, name) != pending.end()) continue;
        totalSize += item.Size;
        pending.push_back(name);
    }
    Begin();
    return true;
}

// Starts the transfers on another thread, since opening files takes too long for a frame.
void AssetBundleDownloader::Begin() {
    UpdateState();
    if (isDone) return;
    RunAside([self = shared_from_this()] {
        std::lock_guard guard(self->lock_obj_);
        self->StartTransfers();
        self->UpdateState();
    });
}

void AssetBundleDownloader::Abort() {
    std::vector<Transfer> stopped;
    {
        std::lock_guard guard(lock_obj_);
        if (pending.empty()) return;
        stopped.swap(downloads_);
        for (const Transfer& transfer : stopped) Settle(transfer.download->LocalName(), failed);
        pending.clear();
        errorCode = emErrorCode::DownloadFailed;    // even if no transfer had begun
        isDone = true;
    }
    for (const Transfer& transfer : stopped) transfer.download->Abort();
}

// --- Transfers; all under the lock ---

std::vector<AssetBundleDownloader::Transfer>::iterator AssetBundleDownloader::Find(const HttpAsyDownload& download) {
    return std::ranges::find(downloads_, &download, [](const Transfer& transfer) { return transfer.download.get(); });
}

bool AssetBundleDownloader::IsDownLoading(const std::string& file_name) const {
    std::lock_guard guard(lock_obj_);
    return std::ranges::any_of(downloads_, [&](const Transfer& transfer) { return transfer.download->LocalName() == file_name; });
}

void AssetBundleDownloader::StartTransfers() {
    for (size_t i = 0; i < pending.size() && downloads_.size() < connect_count;) {
        std::string name = pending[i];
        if (IsDownLoading(name) || StartTransfer(name)) i++;
        else Settle(name, failed);
    }
}

bool AssetBundleDownloader::StartTransfer(const std::string& name) {
    auto download = std::make_shared<HttpAsyDownload>(URL, false);
    downloads_.push_back({download});
    if (bundleSizes.contains(name) && !Compress::IsCompressFile(name)) download->IsWanted = IsBundle;
    try {
        download->Start(
            Root, name, [self = shared_from_this()](HttpAsyDownload& from, int64_t bytes) { self->Hear(from, bytes); },
            [self = shared_from_this()](HttpAsyDownload& from) { self->End(from, false); },
            [this](int64_t offset) { completedSize += downloads_.back().counted = offset; });
        return true;
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        downloads_.pop_back();
        return false;
    }
}

void AssetBundleDownloader::Hear(HttpAsyDownload& download, int64_t bytes) {
    std::lock_guard guard(lock_obj_);
    auto transfer = Find(download);
    if (transfer == downloads_.end()) return;
    int64_t present = download.PresentLength();    // falls if a changed file starts again: the sum then waits
    if (present > transfer->counted || download.IsDone()) completedSize += present - std::exchange(transfer->counted, present);
    if (!download.IsDone()) {
        if (auto notify = _onNotify) notify(*this, bytes);
    } else if (Compress::IsCompressFile(download.LocalName())) {
        Unpack(download);
    } else {
        End(download, true);
    }
}

// Unpacks without any lock, since it takes a while. The transfer counts as running until then.
void AssetBundleDownloader::Unpack(HttpAsyDownload& download) {
    auto size = bundleSizes.find(download.LocalName());
    bool isBundle = size != bundleSizes.end();
    int64_t most = isBundle ? size->second : INT64_MAX;
    RunAside([self = shared_from_this(), download = download.shared_from_this(), root = Root, most, isBundle] {
        self->End(*download, PutInPlace(root, download->LocalName(), most, isBundle));
    });
}

void AssetBundleDownloader::End(const HttpAsyDownload& download, bool arrived) {
    std::lock_guard guard(lock_obj_);
    auto transfer = Find(download);
    if (transfer == downloads_.end()) return;    // aborted
    auto kept = transfer->download;
    downloads_.erase(transfer);
    Settle(download.LocalName(), arrived ? completed : failed);
    StartTransfers();
    UpdateState();
    if (auto notify = _onNotify; notify && arrived) notify(*this, 0);
}

void AssetBundleDownloader::Settle(const std::string& name, Names& where) {
    if (&where == &failed) engineLog.Info("Assetbundle失败:" + name);
    if (auto found = std::ranges::find(pending, name); found != pending.end()) pending.erase(found);
    where.push_back(name);
}

void AssetBundleDownloader::UpdateState() {
    if (!failed.empty()) errorCode = emErrorCode::DownloadFailed;
    isDone = pending.empty();
}

}  // namespace quillo
