#pragma once

#include "assets/WebFetch.h"
#include "downloads/AssetBundleDownloader.h"
#include "downloads/FileDownloader.h"
#include "downloads/URLVerifier.h"
#include "world/Event.h"

namespace quillo {

// Downloads the missing asset bundles of one or more packages, three bundles at a time. A package is a named list of bundles.
// The app's server returns the folder to download from. A run lasts from StartDownload until the download succeeds, fails or is
// aborted. The next run downloads only what is still missing.
class PackageDownloader : public Component {
public:
    enum class emState { None, VerifyURL, DownloadAssetBundle, Completed, Failed, Cancel, Abort, Max };
    using Names = std::vector<std::string>;
    using Callback = std::function<void(PackageDownloader& downloader)>;

    // `url_group` has one element: the domain to download from. `onUpdate` and `onDone` are added to the events below. Returns
    // false during a run, if this object is hidden, or if AssetBundleManager is not ready.
    bool StartDownload(const Names& url_group, const Names& pack_list, Callback onUpdate = nullptr, Callback onDone = nullptr);
    // End the run as aborted or as failed. Both raise OnDone and OnFailDone, even if no run is active.
    void AbortDownload();
    void FailedDownload(emErrorCode failedCode);
    bool DownloadSuccessfullyBefore(const Names& packNames) const;    // true if no file of these packages is missing
    void DownLoadIcon();                                              // downloads the icon of the run's first package

    // OnUpdate is raised at each change of state or progress, and OnDone before OnSuccessDone or OnFailDone. Listeners stay for
    // later runs.
    Event<Ref<PackageDownloader>> OnUpdate, OnDone, OnSuccessDone, OnFailDone;
    void RemoveAction() { OnUpdate.Clear(), OnDone.Clear(); }
    void RemoveDownAction() { OnSuccessDone.Clear(), OnFailDone.Clear(); }

    bool IsDone() const { return isDone; }
    bool IsFailed() const { return errorCode != emErrorCode::None; }
    emErrorCode ErrorCode() const { return errorCode; }
    emState CurrentState() const { return currentState; }
    // Progress within the current state: the present value and the final value. In state DownloadAssetBundle both are bytes.
    float CurrentStateCompleteValue() const { return completeValue; }
    float CurrentStateTotalValue() const { return totalValue; }

    bool IsNeedDownIcon = false;              // true: packages without their icon count as incomplete
    std::shared_ptr<URLVerifier> verifier_;   // optional: the caller's search for a server, which AbortDownload also aborts

    void OnDestroyed() override { AbortDownload(); }
    static void Describe(Type<PackageDownloader>& type);

protected:
    void UpdateState(emState state);
    void UpdateCompleteValue(float current) { UpdateCompleteValue(current, totalValue); }
    void UpdateCompleteValue(float current, float total);
    void Done();
    void Error(emErrorCode ec, const std::string& message = "");
    std::shared_ptr<FileDownloader> fileDownloader;    // downloads the icon

private:
    void StopWork();
    void End(emState state, emErrorCode code);
    Routine Run();
    Routine FindAddress();
    Routine WatchAddress();
    Routine DownloadBundles();
    std::string FirstPackage() const { return packages_name_.empty() ? "" : packages_name_[0]; }

    bool isDone = false;
    emErrorCode errorCode = emErrorCode::None;
    emState currentState = emState::None;
    float completeValue = 0, totalValue = 0;
    Names url_group_, packages_name_;
    std::string current_url_;                               // address of the bundles' folder
    Routine run;
    std::shared_ptr<AssetBundleDownloader> ab_download_;    // set while bundles are downloaded
};

}  // namespace quillo
