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
    int status = 0;      // HTTP status, or that in the answer; 408: timeout, 999: unreadable answer
    std::string info;
};

// A request to the company's server, sent on construction with the account's headers. The answer is {"status": 1, "info": "",
// "data": []}. Exactly one callback is called, while a routine awaits this object or keepWaiting is called once a frame. The
// timeout counts game time.
class QLServerDataExchange : public Wait {
public:
    using OnSuccess = std::function<void(const std::vector<QLJsonObject>& data)>;
    using OnFailed = std::function<void(const QLServerDataExchangeFailInfo& why)>;
    using FormData = HttpWebRequestExtensions::FormData;
    struct Body {    // JSON as text, or a form
        Body(const char* json) : Body(std::string(json)) {}
        Body(std::string json) : text(std::move(json)), contentType("application/json") {}
        Body(const FormData& formData);
        std::string text, contentType;
    };

    // Asks the app server, or the test server (`beta`); by default, debug builds ask the test server. The timeout is in
    // seconds, 0 for none.
    QLServerDataExchange(const std::string& apiUrl, Body body, OnSuccess onSuccess, OnFailed onFailed = nullptr,
                         std::optional<bool> beta = {}, float timeout = 10);
    // Asks any server that answers in the same format.
    QLServerDataExchange(const std::string& baseUrl, std::string_view apiUrl, Body body, OnSuccess onSuccess,
                         OnFailed onFailed = nullptr, float timeout = 10);
    QLServerDataExchange(const QLServerDataExchange&) = delete;
    ~QLServerDataExchange() override { Abort(); }

    bool keepWaiting();
    bool Over() override { return !keepWaiting(); }
    void Abort();    // cancels without calling back

    static std::string ServerBaseUrl();
    static std::string GetServerBaseUrl(bool beta);
    static int GetPlatformNumber();    // the server's number for the phone's store

private:
    void HandleReply(const std::string& reply);
    void Fail(int status, const std::string& info);

    std::shared_ptr<WebRequest> req;
    float timeout;
    OnSuccess onSuccess;
    OnFailed onFail;
};

}  // namespace quillo
