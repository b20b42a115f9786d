#include "downloads/PackageDownloader.h"

#include "assets/AssetBundleManager.h"
#include "base/Files.h"
#include "device/Phone.h"
#include "downloads/QuilloSigner.h"

namespace quillo {

namespace {

using Names = PackageDownloader::Names;

Names BundlesOf(const Names& packages) {
    Names bundles;
    if (auto manager = AssetBundleManager::Ins())
        for (const std::string& package : packages)
            for (const std::string& bundle : manager->FindAllAssetBundleFilesNameByPackage(package)) bundles.push_back(bundle);
    return bundles;
}

Names Missing(Names bundles) {
    std::erase_if(bundles, [](const std::string& name) {
        auto bundle = AssetBundleManager::Ins()->Manifest().Find(name);
        return Exists(Common::GetFileFullName(bundle ? bundle->AssetBundleNameWithVersion() : name));
    });
    return bundles;
}

bool HasIcon(const std::string& package) {
    if (package.empty()) engineLog.Error("PackageName没有，icon是否下载成功没法判断");
    return package.empty() || Exists(Common::GetFileFullName(package + "/" + Common::PACKAGEICON_NAME));
}

}  // namespace

void PackageDownloader::Describe(Type<PackageDownloader>& type) {
    type.Field("IsNeedDownIcon", &PackageDownloader::IsNeedDownIcon);
    type.Property("CurrentState", &PackageDownloader::CurrentState);
}

bool PackageDownloader::DownloadSuccessfullyBefore(const Names& packNames) const {
    std::string first = packNames.empty() ? "" : packNames[0];
    if (IsNeedDownIcon && !HasIcon(first)) return false;
    Names bundles = BundlesOf(packNames);
    if (bundles.empty()) engineLog.Error("Packgage包:" + first + "没有包含Assetbundle文件，请检查");
    return !bundles.empty() && Missing(bundles).empty();
}

void PackageDownloader::DownLoadIcon() {
    std::string folder = Common::GetFileFullName(FirstPackage());
    if (fileDownloader && !fileDownloader->IsDone() && fileDownloader->RootPath() == folder) return;    // already running
    auto icon = std::make_shared<FileDownloader>(QuilloSigner::NowStandbyDomainUrl() + QuilloSigner::CommonMidUrl() + FirstPackage(),
                                                 folder, Common::PACKAGEICON_NAME);
    icon->Start();
    fileDownloader = icon;
}

// --- Start and end ---

bool PackageDownloader::StartDownload(const Names& url_group, const Names& pack_list, Callback onUpdate, Callback onDone) {
    auto manager = AssetBundleManager::Ins();
    if (!manager || !manager->IsReady() || !run.Done() || !object->IsActive()) return false;
    StopWork();    // a run of a hidden object has ended without StopWork
    errorCode = emErrorCode::None;
    currentState = emState::None;
    completeValue = totalValue = 0;
    isDone = false;
    current_url_.clear();
    url_group_ = url_group;
    packages_name_ = pack_list;

    auto listen = [this](Event<Ref<PackageDownloader>>& event, Callback callback) {
        if (callback) event.Add(this, [callback = std::move(callback)](Ref<PackageDownloader> downloader) { callback(*downloader); });
    };
    listen(OnUpdate, std::move(onUpdate));
    listen(OnDone, std::move(onDone));
    listen(OnSuccessDone, [name = FirstPackage()](auto&) { engineLog.Warning("Package:" + name + " 下载完成"); });
    listen(OnFailDone, [name = FirstPackage()](auto& downloader) {
        engineLog.Error("Package:" + name + " 下载失败" + NameOf(downloader.ErrorCode()));
    });
    run = Run();
    Start(run);
    return true;
}

void PackageDownloader::AbortDownload() { End(emState::Abort, emErrorCode::Abort); }
void PackageDownloader::FailedDownload(emErrorCode failedCode) { End(emState::Failed, failedCode); }

void PackageDownloader::End(emState state, emErrorCode code) {
    StopWork();
    UpdateState(state);
    Error(code);
    Done();
}

void PackageDownloader::StopWork() {
    StopRoutines();
    if (auto verifier = std::exchange(verifier_, nullptr)) verifier->Abort();
    if (auto download = std::exchange(ab_download_, nullptr)) download->Abort();
}

void PackageDownloader::Done() {
    isDone = true;
    StopRoutines();    // first, since a listener may start the next run
    bool failed = IsFailed();
    OnDone.Raise(this);
    (failed ? OnFailDone : OnSuccessDone).Raise(this);
}

void PackageDownloader::Error(emErrorCode ec, const std::string& message) {
    errorCode = ec;
    engineLog.Error(FirstPackage() + NameOf(ec) + (message.empty() ? "" : " - " + message));
}

void PackageDownloader::UpdateState(emState state) {
    currentState = state;
    OnUpdate.Raise(this);
}

void PackageDownloader::UpdateCompleteValue(float current, float total) {
    completeValue = current;
    totalValue = total;
    OnUpdate.Raise(this);
}

// --- A run ---

Routine PackageDownloader::Run() {
    UpdateState(emState::VerifyURL);
    co_await FindAddress();
    UpdateState(emState::DownloadAssetBundle);
    co_await DownloadBundles();
    UpdateState(IsFailed() ? emState::Failed : emState::Completed);
    Done();
}

Routine PackageDownloader::FindAddress() {
    constexpr int validSeconds = 1800;
    UpdateCompleteValue(0, 1);
    current_url_ = url_group_.empty() ? "" : url_group_[0];
    StopRoutines("address");
    Start(WatchAddress(), "address");
    for (int tries = 0; tries < 2; tries++) {
        auto www = QuilloSigner::CreateWWW(Common::CommonUrlName, validSeconds);
        co_await Until([www] { return www->IsDone(); });
        std::string error = www->Error().value_or(""), url = QuilloSigner::FirstOf(www->Bytes())["url"].Text();
        if (!error.empty()) engineLog.Error(error);
        if (!error.empty() || url.empty()) continue;
        Common::CommonTrueUrlName = url;
        current_url_ += url;
        UpdateCompleteValue(1, 1);
        co_return;
    }
    Error(emErrorCode::InvalidCommonURL);
}

Routine PackageDownloader::WatchAddress() {
    co_await GameSeconds(3);
    if (currentState == emState::VerifyURL) FailedDownload(emErrorCode::InvalidCommonURL);
}

Routine PackageDownloader::DownloadBundles() {
    if (IsFailed()) co_return;
    UpdateCompleteValue(0, 0);
    if (packages_name_.empty()) co_return Error(emErrorCode::InvalidPackageName);
    Names bundles = BundlesOf(packages_name_);
    if (bundles.empty()) co_return Error(emErrorCode::NotFindAssetBundle);
    bundles = Missing(std::move(bundles));
    if (bundles.empty()) co_return;

    auto download = ab_download_ =
        std::make_shared<AssetBundleDownloader>(current_url_, AssetBundleDownloader::CONCURRENCE_DOWNLOAD_NUMBER);
    download->Start(Common::PATH(), bundles, &AssetBundleManager::Ins()->Manifest());
    for (bool done = false; !done;) {
        co_await NextFrame();
        done = download->IsDone();    // read first, so that the final sizes are reported too
        UpdateCompleteValue(float(download->CompletedSize()), float(download->TotalSize()));
        if (ab_download_ != download) co_return;    // a listener has ended the run
        if (!done && phone.network == Phone::Network::None) co_return FailedDownload(emErrorCode::NotReachable);
    }
    engineLog.Info("ab_download_.IsDoneend");
    ab_download_ = nullptr;
    if (download->IsFailed()) Error(emErrorCode::DownloadAssetBundleFailed);
}

}  // namespace quillo
