#pragma once

#include "assets/WebFetch.h"
#include "downloads/AssetBundleDownloader.h"
#include "downloads/FileDownloader.h"
#include "downloads/URLVerifier.h"
#include "world/Event.h"

namespace quillo {

// Fetches what is missing of packages of bundles: asks the app's server where they lie, then downloads the bundles from
// there, three at a time. What has come stays, so that another run fetches the rest.
class PackageDownloader : public Component {
public:
    enum class emState { None, VerifyURL, DownloadAssetBundle, Completed, Failed, Cancel, Abort, Max };
    using Names = std::vector<std::string>;
    using Callback = std::function<void(PackageDownloader& downloader)>;

    // One address, of the domain to download from. False while a run is under way, and before the bundle manager is ready.
    bool StartDownload(const Names& url_group, const Names& pack_list, Callback onUpdate = nullptr, Callback onDone = nullptr);
    void AbortDownload();    // also when it is destroyed, whatever it did
    void FailedDownload(emErrorCode failedCode);
    bool DownloadSuccessfullyBefore(const Names& packNames) const;    // nothing of them needs to be downloaded
    void DownLoadIcon();                                              // of the run's first package

    // OnDone comes before the one that tells how it ended. Listeners stay from run to run.
    Event<Ref<PackageDownloader>> OnUpdate, OnDone, OnSuccessDone, OnFailDone;
    void RemoveAction() { OnUpdate.Clear(), OnDone.Clear(); }
    void RemoveDownAction() { OnSuccessDone.Clear(), OnFailDone.Clear(); }

    bool IsDone() const { return isDone; }
    bool IsFailed() const { return errorCode != emErrorCode::None; }
    emErrorCode ErrorCode() const { return errorCode; }
    emState CurrentState() const { return currentState; }
    float CurrentStateCompleteValue() const { return completeValue; }    // of the present state; bytes, for the bundles
    float CurrentStateTotalValue() const { return totalValue; }

    bool IsNeedDownIcon = false;              // a package without its icon is not complete
    std::shared_ptr<URLVerifier> verifier_;   // of whoever looks for the best domain: ends with the run

    void OnDestroyed() override { AbortDownload(); }
    static void Describe(Type<PackageDownloader>& type);

protected:
    void UpdateState(emState state);
    void UpdateCompleteValue(float current) { UpdateCompleteValue(current, totalValue); }
    void UpdateCompleteValue(float current, float total);
    void Done();
    void Error(emErrorCode ec, const std::string& message = "");
    std::shared_ptr<FileDownloader> fileDownloader;    // of the icon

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
    std::string current_url_;                               // of the bundles' folder
    Routine run;
    std::shared_ptr<AssetBundleDownloader> ab_download_;    // while bundles come
};

}  // namespace quillo
