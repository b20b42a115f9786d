#pragma once

#include "core/Singletons.h"
#include "downloads/PackageDownloader.h"

namespace quillo {

// Chooses the domain from which a package is downloaded: the current domain, which is saved between launches, or else the first
// in a downloaded list.
class DomainManager : public MonoSingleton<DomainManager> {
public:
    using Action = std::function<void()>;

    // Starts the downloader with the domain that is chosen for the package.
    void DownloadFromUrlCombine(Ref<PackageDownloader> packageDownloader, const std::string& filename);

    // Load the list of domains, then run the action, even on failure. GetDomainUrlJson downloads only if no list is saved.
    static void GetDomainUrlJson(Action action);
    static void DownLoadDomainUrlJson(const Action& action);

    // Ask a server for the main domain, or for the backup domain that downLoadTypeDic selects. Store the answer in realUrlList.
    Routine GetDomainUrl(std::string filename, Action action);
    Routine GetStandbyDomainUrl(std::string filename, Action action);

    // Two tables by package name. In downLoadTypeDic, -1 selects the current domain, 0 the first in the downloaded list, and
    // 1 or 2 a backup domain.
    inline static std::map<std::string, std::string> realUrlList;    // the chosen domain; "": none
    inline static std::map<std::string, int> downLoadTypeDic;
    static bool GetUrlIsFaile(const std::string& filename);          // true if no domain is chosen for the package
    static void ClearRealUrlList(const std::string& filename) { realUrlList.erase(filename); }
    static void ClearDownLoadTypeDic(const std::string& filename) { downLoadTypeDic.erase(filename); }
    static void ClearAllDownLoadData(const std::string& filename) { ClearRealUrlList(filename), ClearDownLoadTypeDic(filename); }

protected:
    void OnAwake() override;

private:
    Routine GetDomainUrlJsonResult(Action action);
    static void UseDomainUrlJsonUrl(const std::string& filename, Action action);
};

}  // namespace quillo
