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

    // Both run the action once a list is there, or can't be had: the first is content with the list of an earlier start.
    static void GetDomainUrlJson(Action action);
    static void DownLoadDomainUrlJson(const Action& action);

    // Ask a server for the package's domain: the main one, or one of the backups, as its download type says.
    Routine GetDomainUrl(std::string filename, Action action);
    Routine GetStandbyDomainUrl(std::string filename, Action action);

    // By package.
    inline static std::map<std::string, std::string> realUrlList;    // the chosen domain; "" when there is none yet
    inline static std::map<std::string, int> downLoadTypeDic;        // -1: the one in use; 0: that was no good; 1...: a backup
    static bool GetUrlIsFaile(const std::string& filename);          // no domain is chosen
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
