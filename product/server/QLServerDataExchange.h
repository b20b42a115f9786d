#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "assets/WebFetch.h"
#include "core/QLJsonObject.h"
#include "kit/HttpExtensions.h"

namespace quillo {

struct QLServerDataExchangeFailInfo {
    // HTTP status if the request failed, otherwise the status in the server's answer. 408: timeout, 999: unreadable answer.
    int status = 0;
    std::string info;
};

// A request to the company's server. The constructor sends it, with headers that identify the user's account. To receive the
// answer, co_await this object, or call keepWaiting once a frame; then exactly one of the two callbacks is called. The server
// answers with {"status": 1, "info": "", "data": []}. While the game is paused, the timeout stands still.
class QLServerDataExchange : public Wait {
public:
    using OnSuccess = std::function<void(const std::vector<QLJsonObject>& data)>;
    using OnFailed = std::function<void(const QLServerDataExchangeFailInfo& why)>;
    using FormData = HttpWebRequestExtensions::FormData;
    struct Body {    // content of the request: JSON as text, or a form
        Body(const char* json) : Body(std::string(json)) {}
        Body(std::string json) : text(std::move(json)), contentType("application/json") {}
        Body(const FormData& formData);
        std::string text, contentType;
    };

    // Sends the request to the path `apiUrl` on the company's app server, or on its test server if `beta` is true. If `beta` is
    // not given, debug builds use the test server. `timeout` is in seconds, 0 for none.
    QLServerDataExchange(const std::string& apiUrl, Body body, OnSuccess onSuccess, OnFailed onFailed = nullptr,
                         std::optional<bool> beta = {}, float timeout = 10);
    // Sends the request to any server that answers in the same format: `baseUrl` is the server, `apiUrl` the path.
    QLServerDataExchange(const std::string& baseUrl, std::string_view apiUrl, Body body, OnSuccess onSuccess,
                         OnFailed onFailed = nullptr, float timeout = 10);
    QLServerDataExchange(const QLServerDataExchange&) = delete;
    ~QLServerDataExchange() override { Abort(); }

    bool keepWaiting();    // true while the request runs; once it has ended, calls a callback and returns false
    bool Over() override { return !keepWaiting(); }
    void Abort();    // cancels the request; no callback is called

    static std::string ServerBaseUrl();
    static std::string GetServerBaseUrl(bool beta);
    static int GetPlatformNumber();    // 1: iOS, 2: Android, 3: Android package for A005, a store abroad

private:
    void HandleReply(const std::string& reply);
    void Fail(int status, const std::string& info);

    std::shared_ptr<WebRequest> req;
    float timeout;
    OnSuccess onSuccess;
    OnFailed onFail;
};

}  // namespace quillo
