#pragma once

#include "core/Singletons.h"
#include "downloads/PackageDownloader.h"

namespace quillo {

// Chooses the domain from which a package is downloaded: the current domain (QuilloSigner::NowStandbyDomainUrl), or if there is
// none, the first domain in a downloaded list.
class DomainManager : public MonoSingleton<DomainManager> {
public:
    using Action = std::function<void()>;

    // Chooses a domain for a package and starts the downloader with it. `filename` is the package's name, here and below.
    void DownloadFromUrlCombine(Ref<PackageDownloader> packageDownloader, const std::string& filename);

    // Load the list of domains, then call `action`, even on failure. GetDomainUrlJson uses the list saved on the phone, and
    // downloads the list only if none is saved.
    static void GetDomainUrlJson(Action action);
    static void DownLoadDomainUrlJson(const Action& action);

    // Ask a server for a domain and store the answer in realUrlList. Then call `action`, even on failure. GetDomainUrl asks for
    // the main domain, GetStandbyDomainUrl for a backup domain.
    Routine GetDomainUrl(std::string filename, Action action);
    Routine GetStandbyDomainUrl(std::string filename, Action action);

    inline static std::map<std::string, std::string> realUrlList;    // the chosen domain by package name; "": none
    // How to choose a domain, by package name. DownloadFromUrlCombine sets -1 (use the current domain) or 0 (use the list of
    // domains, because the current domain was a .org domain, which is not allowed). A caller may set 1 or more: the number of
    // the backup domain that GetStandbyDomainUrl chooses.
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
