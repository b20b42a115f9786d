#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "web/HttpRequest.h"
#include "world/World.h"

namespace quillo {

using namespace engine;

// Fetches a file or a web address in the background. The results are valid once IsDone() is true. Releasing the last
// reference cancels the request.
class WebRequest {
public:
    static std::shared_ptr<WebRequest> Start(const std::string& path, std::optional<std::string> post = {}, HttpHeaders headers = {},
                                             size_t largest = SIZE_MAX);
    static std::shared_ptr<WebRequest> Start(const std::string& path, const HttpForm& form);
    static std::shared_ptr<WebRequest> Start(HttpRequest request);
    // Returns a request that has already failed with this error.
    static std::shared_ptr<WebRequest> Failed(const std::string& url, const std::string& error);

    const std::string& Url() const { return url; }
    bool IsDone() const { return done; }
    float Progress() const { return done ? 1 : progress.load(); }
    int Status() const { return status; }    // the HTTP status, such as 200 or 404; 0 if no server answered
    const std::string& Bytes() const { return bytes; }
    const std::optional<std::string>& Error() const { return error; }
    bool IsTooLarge() const { return done && large; }    // the request failed because the answer has more than `largest` bytes

private:
    static void Run(const std::weak_ptr<WebRequest>& asked, HttpRequest request);
    std::string url, bytes;
    int status = 0;
    std::optional<std::string> error;
    bool large = false;
    std::atomic<float> progress = 0;
    std::atomic<bool> done = false;
};

// For routines: waits until a fetch has ended and calls onComplete, or onFailed after an error or a timeout. `timeout` is in
// seconds of game time.
class BetterWWW : public Wait {
public:
    using Callback = std::function<void(WebRequest& www)>;
    BetterWWW(const std::string& url, Callback onComplete, Callback onFailed = nullptr, float timeout = 10, size_t largest = SIZE_MAX)
        : BetterWWW(WebRequest::Start(url, {}, {}, largest), std::move(onComplete), std::move(onFailed), timeout) {}
    BetterWWW(const std::string& url, const HttpForm& form, Callback onComplete, Callback onFailed = nullptr, float timeout = 10)
        : BetterWWW(WebRequest::Start(url, form), std::move(onComplete), std::move(onFailed), timeout) {}
    BetterWWW(const std::string& url, std::string postBytes, Callback onComplete, Callback onFailed = nullptr, float timeout = 10)
        : BetterWWW(WebRequest::Start(url, std::move(postBytes)), std::move(onComplete), std::move(onFailed), timeout) {}
    BetterWWW(const std::string& url, std::string postBytes, HttpHeaders postHeaders, Callback onComplete,
              Callback onFailed = nullptr, float timeout = 10)
        : BetterWWW(WebRequest::Start(url, std::move(postBytes), std::move(postHeaders)), std::move(onComplete), std::move(onFailed),
                    timeout) {}

    bool Over() override;

private:
    BetterWWW(std::shared_ptr<WebRequest> www, Callback onComplete, Callback onFailed, float timeout)
        : www(std::move(www)), onComplete(std::move(onComplete)), onFailed(std::move(onFailed)), timeout(timeout) {}
    std::shared_ptr<WebRequest> www;
    Callback onComplete, onFailed;
    float timeout;
    bool failed = false;
};

// Fetches a file or a web address: DownloadSync() blocks, Download() calls back.
struct ResLoader {
    using Form = std::optional<HttpForm>;    // fields to send by POST; null: GET
    // Blocks the game for up to `longest` seconds, so use it only for local files. Returns a failed request after this time.
    static std::shared_ptr<WebRequest> DownloadSync(const std::string& path, const Form& form = {}, float longest = 5);
    // No callback is called after `component` has been destroyed.
    static void Download(Component& component, const std::string& path, std::function<void(WebRequest&)> onComplete,
                         const Form& form = {}, std::function<void(float)> onProgress = nullptr,
                         std::function<void()> onFailed = nullptr);
};

}  // namespace quillo
