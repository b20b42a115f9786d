#include "downloads/DomainManager.h"

#include "assets/FileHelper.h"
#include "base/Files.h"
#include "core/VelmoCfg.h"
#include "downloads/QuilloSigner.h"

namespace quillo {

namespace {

std::string SavedList() { return Platform::PERSISTENT_DATA_PATH() + "/domain.json"; }
bool IsBanned(const std::string& domain) { return domain.find(".org") != std::string::npos; }

// The first domain of the list; "" when there is none.
std::string FirstDomain() {
    const auto& data = QuilloSigner::jsonData.datas;
    return data && !data->domains.empty() ? data->domains[0] : "";
}

std::string ReadSavedList() {
    if (FileHelper::GetFileSize(SavedList()) == 0) return "";
    std::string text = ReadFile(SavedList());
    QuilloSigner::jsonData = DomainJsonData(text);
    return text;
}

}  // namespace

void DomainManager::OnAwake() {
    if (auto root = VelmoCfg::App().GetString("root_download_name")) Common::CalCommonURL(*root);
    else engineLog.Info("尚未配置下载目录，后续下载均不能进行");
}

bool DomainManager::GetUrlIsFaile(const std::string& filename) {
    auto url = realUrlList.find(filename);
    return url == realUrlList.end() || url->second.empty();
}

void DomainManager::DownloadFromUrlCombine(Ref<PackageDownloader> packageDownloader, const std::string& filename) {
    realUrlList[filename] = "";
    int& type = downLoadTypeDic.try_emplace(filename, -1).first->second;
    if (IsBanned(QuilloSigner::NowStandbyDomainUrl())) {
        QuilloSigner::NowStandbyDomainUrl("");
        type = 0;
        engineLog.Error("---------国内, 本地存储的域名包括.org，重置--------- " + filename);
    }
    auto start = [packageDownloader, filename] {
        std::string url = realUrlList[filename];
        ClearRealUrlList(filename);
        if (packageDownloader) packageDownloader->StartDownload({url}, {filename});
    };
    std::string domain = QuilloSigner::NowStandbyDomainUrl();
    if (domain.empty() || type != -1) return UseDomainUrlJsonUrl(filename, start);
    realUrlList[filename] = domain;
    GetDomainUrlJson(start);
}

// --- The list of domains ---

void DomainManager::GetDomainUrlJson(Action action) {
    std::string first = ReadSavedList().empty() ? "" : FirstDomain();
    if (first.empty()) return DownLoadDomainUrlJson(action);
    if (first != QuilloSigner::NowStandbyDomainUrl()) QuilloSigner::NowStandbyDomainUrl(first);
    action();
}

void DomainManager::DownLoadDomainUrlJson(const Action& action) {
    if (auto manager = Ins()) manager->Start(manager->GetDomainUrlJsonResult(action));
}

Routine DomainManager::GetDomainUrlJsonResult(Action action) {
    auto keep = [](WebRequest& www) {
        engineLog.Info("------获取域名json成功-----" + www.Bytes());
        QuilloSigner::jsonData = DomainJsonData(www.Bytes());
        if (!WriteFile(SavedList(), www.Bytes())) engineLog.Error("cannot write " + SavedList());
    };
    auto useSaved = [](WebRequest&) {
        if (std::string text = ReadSavedList(); !text.empty()) engineLog.Info("------下载失败加载本地域名json成功-----" + text);
    };
    co_await BetterWWW(QuilloSigner::getDomainJsonUrl(), keep, useSaved, 10, QuilloSigner::LargestReply);
    action();
}

void DomainManager::UseDomainUrlJsonUrl(const std::string& filename, Action action) {
    auto use = [filename, action] {
        std::string first = FirstDomain(), domain = QuilloSigner::NowStandbyDomainUrl();
        if (first.empty()) engineLog.Info("域名获取失败，取用本地域名" + domain);
        else if (domain.empty()) QuilloSigner::NowStandbyDomainUrl(domain = first);
        else if (IsBanned(domain)) domain = "";
        if (domain.empty() && !first.empty()) engineLog.Error("域名地址获取的域名有问题。。。");
        realUrlList[filename] = domain;
        action();
    };
    if (FirstDomain().empty()) GetDomainUrlJson(use);
    else use();
}

// --- A package's own domain ---

Routine DomainManager::GetDomainUrl(std::string filename, Action action) {
    if (int type = downLoadTypeDic[filename]; type >= 1) {
        engineLog.Info(std::to_string(type) + "--------##########------不使用主域名------#############--------" + filename);
    } else {
        auto www = QuilloSigner::GetDomainUrl();
        co_await Until([www] { return www->IsDone(); });
        std::string domain = QuilloSigner::FirstOf(www->Bytes())["domian"].Text();
        if (std::string error = www->Error().value_or(""); !error.empty()) engineLog.Error(error);
        else if (!domain.empty()) realUrlList[filename] = domain;
    }
    action();
}

Routine DomainManager::GetStandbyDomainUrl(std::string filename, Action action) {
    auto www = QuilloSigner::GetStandbyDomainUrl();
    co_await Until([www] { return www->IsDone(); });
    if (std::string error = www->Error().value_or(""); !error.empty()) {
        engineLog.Error(error);
    } else {
        int type = downLoadTypeDic[filename], place = 0;
        const Data reply = QuilloSigner::FirstOf(www->Bytes());
        for (const Data& backup : reply["bk"].Items()) {
            bool usable = !backup.Text().empty(), wanted = ++place == type || (type == -1 && usable);
            if (!wanted) continue;
            if (usable) realUrlList[filename] = backup.Text();
            break;
        }
        if (!GetUrlIsFaile(filename) && QuilloSigner::NowStandbyDomainUrl().empty())
            QuilloSigner::NowStandbyDomainUrl(realUrlList[filename]);
    }
    action();
}

}  // namespace quillo
