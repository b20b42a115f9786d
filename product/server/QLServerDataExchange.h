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
    int status = 0;      // the web server's, or the one in its answer; 408 after too long, 999 for an answer that says nothing
    std::string info;
};

// One question to the maker's server, sent as it is made. The answer is {"status": 1, "info": "", "data": []}; the account's
// headers go along. Exactly one of the callbacks hears of it, while somebody waits: a routine by co_await, others by asking
// keepWaiting once a frame. While the game stands still, its patience does too.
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

    // To the app server, or the test server (beta); unset, the kind of build decides. 0 seconds: without limit.
    QLServerDataExchange(const std::string& apiUrl, Body body, OnSuccess onSuccess, OnFailed onFailed = nullptr,
                         std::optional<bool> beta = {}, float timeout = 10);
    // To any server that answers in the same way.
    QLServerDataExchange(const std::string& baseUrl, std::string_view apiUrl, Body body, OnSuccess onSuccess,
                         OnFailed onFailed = nullptr, float timeout = 10);
    QLServerDataExchange(const QLServerDataExchange&) = delete;
    ~QLServerDataExchange() override { Abort(); }

    bool keepWaiting();
    bool Over() override { return !keepWaiting(); }
    void Abort();    // nobody is called any more

    static std::string ServerBaseUrl();
    static std::string GetServerBaseUrl(bool beta);
    static int GetPlatformNumber();    // how the server calls the phone's store

private:
    void HandleReply(const std::string& reply);
    void Fail(int status, const std::string& info);

    std::shared_ptr<WebRequest> req;
    float timeout;
    OnSuccess onSuccess;
    OnFailed onFail;
};

}  // namespace quillo
