#pragma once

#include "core/Singletons.h"
#include "downloads/PackageDownloader.h"

namespace quillo {

// Chooses the domain from which a package is downloaded: the one in use, else the first of the servers' list.
class DomainManager : public MonoSingleton<DomainManager> {
public:
    using Action = std::function<void()>;

    // Starts the downloader with the domain that is chosen for the package.
    void DownloadFromUrlCombine(Ref<PackageDownloader> packageDownloader, const std::string& filename);

    // Load the list of domains, then run the action, even on failure. GetDomainUrlJson downloads only if no list is saved.
    static void GetDomainUrlJson(Action action);
    static void DownLoadDomainUrlJson(const Action& action);

    // Ask a server for the main domain, or for the backup that the package's download type selects.
    Routine GetDomainUrl(std::string filename, Action action);
    Routine GetStandbyDomainUrl(std::string filename, Action action);

    // By package.
    inline static std::map<std::string, std::string> realUrlList;    // the chosen domain; "": none yet
    inline static std::map<std::string, int> downLoadTypeDic;        // -1: current domain; 0: that was banned; 1...: a backup
    static bool GetUrlIsFaile(const std::string& filename);          // true if no domain is chosen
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
