#include "downloads/QuilloSigner.h"

#include "assets/Common.h"
#include "base/Text.h"
#include "core/AppSettings.h"
#include "core/QLJson.h"
#include "core/TimeUtil.h"
#include "core/VelmoCfg.h"
#include "downloads/HttpAsyDownload.h"
#include "downloads/KeyValueList.h"
#include "web/Escape.h"

namespace quillo {

namespace {

constexpr const char* DomainKey = "h03本地存储的域名";
const std::string Tag = "velmodl1";         // a signed text begins with it
const std::string Separator = "|";          // stands in no escaped path

std::string Server(const char* setting) { return VelmoCfg::App().GetString(setting).value_or(""); }

HttpRequest SignedRequest(const std::string& resourcePath, int seconds) {
    std::string accessKey, signature;
    uint64_t expires;
    QuilloSigner::Encrypt(resourcePath, accessKey, expires, signature, seconds);
    std::string form = FormText({{"AccessKey", accessKey}, {"Expires", std::to_string(expires)}, {"Signature", signature}});
    return {.url = QuilloSigner::getResRealUrl(), .post = form, .largest = QuilloSigner::LargestReply, .isConfidential = true};
}

}  // namespace

// --- Servers ---

std::string QuilloSigner::getDomainUrl() { return Server("app_server") + "/api.php/v3/rs"; }
std::string QuilloSigner::getResRealUrl() { return Server("app_server") + "/api.php/v3/get_file_url"; }
std::string QuilloSigner::getStandbyDomainUrl() { return Server("backup_domain_server") + "/api.php/UserNet/bakDomain/flag/1"; }
std::string QuilloSigner::getDomainJsonUrl() { return Server("resource_list_server") + "/apijson/3d/resourse_2_0.json"; }
std::string QuilloSigner::CommonMidUrl() {
    std::string folder = VelmoCfg::App().GetString("root_download_name").value_or("");
    return "Public/Zorvfile/" + Common::EscapeURL(folder) + "/AssetBundle/Android/";
}

std::string QuilloSigner::NowStandbyDomainUrl() { return AppSettings::Current().GetString(DomainKey, Server("download_server")); }
void QuilloSigner::NowStandbyDomainUrl(const std::string& domain) { AppSettings::Current().SetValue(DomainKey, domain); }

Data QuilloSigner::FirstOf(const std::string& reply) {
    try {
        return QLJson::DeserializeWithoutWrapper(reply)["data"][size_t(0)];
    } catch (const std::exception&) {    // no JSON
        return {};
    }
}

DomainJsonData::DomainJsonData(const std::string& json) {
    Data first = QuilloSigner::FirstOf(json);
    if (first.IsNull()) return;
    datas.emplace();
    for (const Data& domain : first["domian"].Items()) datas->domains.push_back(domain.Text());
}

// --- Signing ---

std::string QuilloSigner::Encrypt(const std::string& resourcePath, std::string& accessKey, uint64_t& expires, std::string& signature,
                                  int seconds) {
    accessKey = KeyValueList::GetValue("accessKey");
    expires = TimeUtil::ToTimeStamp(Date::FromUnixMilliseconds(clocks.milliseconds)) + uint64_t(seconds);
    std::string text = Join({Tag, std::to_string(expires), WholeUrlEscaped(resourcePath)}, Separator);
    signature = text + Separator + Seal(KeyValueList::GetValue("secretKey"), text);
    return getResRealUrl() + "?AccessKey=" + accessKey + "&Expires=" + std::to_string(expires) + "&Signature=" + signature;
}

bool QuilloSigner::Decrypt(const std::string& message) {
    constexpr std::string_view before = "Signature=";
    size_t from = message.find(before), seal = message.rfind(Separator);
    if (from != std::string::npos && seal != std::string::npos && seal > from) {
        std::string text = message.substr(from + before.size(), seal - from - before.size());
        if (text.starts_with(Tag + Separator) && message.substr(seal + 1) == Seal(KeyValueList::GetValue("secretKey"), text)) return true;
    }
    engineLog.Error("the address has no valid signature");
    return false;
}

// --- Requests ---

QuilloSigner::Request QuilloSigner::CreateWWW(const std::string& resourcePath, int seconds) {
    return WebRequest::Start(SignedRequest(resourcePath, seconds));
}

std::string QuilloSigner::GetTrueUrl(const std::string& resourcePath, int seconds) {
    try {
        HttpAnswer answer = WebRequestExtensions::BetterGetResponse(SignedRequest(resourcePath, seconds));
        if (answer.status != 200) return "";
        std::string url = FirstOf(answer.body)["url"].Text();
        if (url.empty()) engineLog.Error("资源地址解析出错：JSONNode解析出错");
        return url;
    } catch (const std::exception& exception) {
        engineLog.Error(std::string("资源地址解析出错 ") + exception.what());
        throw;
    }
}

static QuilloSigner::Request AskForDomain(const std::string& url) {
    return WebRequest::Start(url, FormText({{"platform", "2"}}), {}, QuilloSigner::LargestReply);
}
QuilloSigner::Request QuilloSigner::GetDomainUrl() { return AskForDomain(getDomainUrl()); }
QuilloSigner::Request QuilloSigner::GetStandbyDomainUrl() { return AskForDomain(getStandbyDomainUrl()); }

}  // namespace quillo
