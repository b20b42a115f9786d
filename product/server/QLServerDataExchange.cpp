/*
 * Sends one POST request and turns its outcome into a single callback. The constructor starts the
 * request, and keepWaiting passes a finished reply to HandleReply, or a failed connection or a
 * timeout to Fail. Both take their callback out of the object and call Abort before they run it,
 * so later polls find no request and return false.
 */
#include "server/QLServerDataExchange.h"

#include "bridge/OpenProtocol.h"
#include "core/BasicEntry.h"
#include "core/PathUtil.h"
#include "core/QLJson.h"
#include "core/VelmoCfg.h"
#include "web/Escape.h"

namespace quillo {
namespace {

constexpr size_t LargestReply = 8 << 20;    // bytes

// Adds the headers that identify the account.
void AddAccount(HttpHeaders& headers) {
    for (const auto& [name, value] : QLJsonObject(OpenProtocol::InvokeForMembers("account/getHeaderInfo")).AsDictionary()) {
        std::string text = value.AsString();
        // A line break in a name or value would begin another header line, so such an entry is
        // left out, as is a null value.
        bool isOneLine = (name + text).find_first_of("\r\n") == std::string::npos;
        if (!value.Raw().IsNull() && isOneLine) headers[name] = text;
    }
}

}  // namespace

std::string QLServerDataExchange::GetServerBaseUrl(bool beta) {
    return VelmoCfg::App().GetString(beta ? "test_server" : "app_server").value_or("");
}
std::string QLServerDataExchange::ServerBaseUrl() { return GetServerBaseUrl(BasicEntry::IsDebugBuild()); }

int QLServerDataExchange::GetPlatformNumber() {
    if (!BasicEntry::IsAndroidPlatform()) return 1;
    return BasicEntryInternalExt::Channel() == QuibChannel::A005 ? 3 : 2;
}

QLServerDataExchange::Body::Body(const FormData& formData)
    : text(FormText(formData)), contentType("application/x-www-form-urlencoded") {}

QLServerDataExchange::QLServerDataExchange(const std::string& apiUrl, Body body, OnSuccess onSuccess, OnFailed onFailed,
                                           std::optional<bool> beta, float timeout)
    : QLServerDataExchange(beta ? GetServerBaseUrl(*beta) : ServerBaseUrl(), apiUrl, std::move(body), std::move(onSuccess),
                           std::move(onFailed), timeout) {}

QLServerDataExchange::QLServerDataExchange(const std::string& baseUrl, std::string_view apiUrl, Body body,
                                           OnSuccess onSuccess, OnFailed onFailed, float timeout)
    : timeout(timeout), onSuccess(std::move(onSuccess)), onFail(std::move(onFailed)) {
    // Lets "/v4/notice" and "v4/notice" lead to the same address.
    if (apiUrl.starts_with("/")) apiUrl.remove_prefix(1);
    HttpRequest request{.url = PathUtil::Build(baseUrl, std::string(apiUrl)), .largest = LargestReply, .isConfidential = true};
    ULog::Info("请求ql服务器：", request.url);
    // Must come before body.text is moved into the request. A request without content goes out
    // without this header.
    request.headers["Content-Type"] = body.text.empty() ? "" : body.contentType;
    request.post = std::move(body.text);
    AddAccount(request.headers);
    req = WebRequest::Start(std::move(request));
}

bool QLServerDataExchange::keepWaiting() {
    if (!req) return false;
    // Checked before the timeout, so a reply that arrives in the last frame still counts.
    if (req->IsDone()) {
        if (req->Error()) Fail(req->Status(), "无法连接:" + req->Url() + "\n" + *req->Error());
        else HandleReply(req->Bytes());
        return false;
    }
    // A limit of 0 never gets to the subtraction, so it never runs out.
    if (timeout <= 0) return true;
    timeout -= clocks.frame;
    if (timeout > 0) return true;
    Fail(408, "请求超时:" + req->Url());
    return false;
}

void QLServerDataExchange::HandleReply(const std::string& reply) {
    // These values stay if the reply lacks the fields: {"data": []} fails with 999 and this text.
    int status = 999;
    std::string info = "无法获取状态及信息";
    QLJsonObject answer;
    try {
        answer = QLJson::Deserialize(reply);
        if (answer.Raw().Has("status")) status = answer["status"].AsInt();
        if (answer.Raw().Has("info")) info = answer["info"].AsString();
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
        // The reply may already be parsed when a field throws, as with "status": [1]. Emptying it
        // makes the next check report an unreadable answer.
        answer = {};
    }
    if (!answer.IsDictionary()) return Fail(999, "服务器返回了一个非json数据");
    // Status 1 without data is a failure too, reported with status 1 and the server's info.
    if (status != 1 || !answer.Raw().Has("data")) return Fail(status, info);
    ULog::Info("请求成功：", req->Url());
    OnSuccess tell = std::move(onSuccess);
    Abort();    // before the callback, which may destroy this object
    // Data that is not a list, such as {"a": 1}, arrives as an empty list.
    tell(answer["data"].AsList());
}

void QLServerDataExchange::Fail(int status, const std::string& info) {
    // Needs req for the address, so it must run before Abort clears it.
    ULog::Error("status: " + std::to_string(status) + "\ninfo: " + info + "\nurl: " + req->Url());
    OnFailed tell = std::move(onFail);
    Abort();
    if (tell) tell({status, info});
}

void QLServerDataExchange::Abort() {
    req = nullptr;
    onSuccess = nullptr;
    onFail = nullptr;
}

}  // namespace quillo
