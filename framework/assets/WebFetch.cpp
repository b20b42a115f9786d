#include "assets/WebFetch.h"

#include <chrono>
#include <thread>

#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "base/Threads.h"
#include "core/StringExtension.h"

namespace quillo {

std::shared_ptr<WebRequest> WebRequest::Start(const std::string& path, std::optional<std::string> post,
                                              HttpHeaders headers, size_t largest) {
    return Start({.url = StringExtension::ToWWWUrl(path), .headers = std::move(headers), .post = std::move(post), .largest = largest});
}

std::shared_ptr<WebRequest> WebRequest::Start(HttpRequest request) {
    auto started = std::make_shared<WebRequest>();
    started->url = request.url;
    auto run = Lower(started->url).starts_with("http") ? RunAside : RunOnWorker;    // a slow server must not block a worker
    run([asked = std::weak_ptr(started), request = std::move(request)] { Run(asked, request); });
    return started;
}

std::shared_ptr<WebRequest> WebRequest::Start(const std::string& path, const HttpForm& form) {
    HttpRequest request;
    request.Post(form, Date::FromUnixMilliseconds(clocks.milliseconds));
    return Start(path, std::move(request.post), std::move(request.headers));
}

std::shared_ptr<WebRequest> WebRequest::Failed(const std::string& url, const std::string& error) {
    auto failed = std::make_shared<WebRequest>();
    failed->url = url, failed->error = error, failed->done = true;
    return failed;
}

void WebRequest::Run(const std::weak_ptr<WebRequest>& asked, HttpRequest request) {
    request.meanwhile = [&asked](HttpAnswer& soFar) {
        auto www = asked.lock();
        double whole = 0;    // bytes; a compressed answer gives less than the body has
        if (www && ParseNumber(soFar.Header("Content-Length"), whole) && whole > 0)
            www->progress = Clamp01(float(double(soFar.body.size()) / whole));
        return www != nullptr;
    };
    HttpAnswer answer;
    try {
        if (request.url.starts_with("file://")) answer.body = ReadFile(request.url.substr(7));
        else answer = request.Send();
    } catch (const std::exception& exception) {
        answer.error = exception.what();
    }
    auto www = asked.lock();
    if (!www) return;
    www->status = answer.status;
    www->bytes = std::move(answer.body);
    if (!answer.error.empty()) www->error = answer.error;
    www->large = answer.large;
    www->done = true;
}

bool BetterWWW::Over() {
    if (!www->IsDone() && !failed) {
        timeout -= clocks.frame;
        failed = timeout <= 0;
        return false;
    }
    if (!failed && !www->Error()) {
        if (onComplete) onComplete(*www);
        return true;
    }
    engineLog.Info("加载超时:" + www->Url() + (failed ? "" : "\n" + *www->Error()));
    if (onFailed) onFailed(*www);
    return true;
}

namespace {

std::shared_ptr<WebRequest> Start(const std::string& path, const ResLoader::Form& form) {
    return form ? WebRequest::Start(path, *form) : WebRequest::Start(path);
}

// Sleeps for a moment; returns false once the request is done.
bool DownloadEnumerator(const WebRequest& request) {
    if (request.IsDone()) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return true;
}

void YieldToStop(const WebRequest& request, float longest) {
    auto end = std::chrono::steady_clock::now() + std::chrono::duration<float>(longest);
    while (std::chrono::steady_clock::now() < end && DownloadEnumerator(request)) {}
}

Routine DownloadCoroutine(Component&, std::shared_ptr<WebRequest> request, std::function<void(WebRequest&)> onComplete,
                          std::function<void(float)> onProgress, std::function<void()> onFailed) {
    co_await Until([&] {
        if (request->IsDone()) return true;
        if (onProgress) onProgress(request->Progress());
        return false;
    });
    if (request->Error().value_or("").empty()) {
        if (onComplete) onComplete(*request);
    } else if (onFailed) {
        onFailed();
    }
}

}  // namespace

std::shared_ptr<WebRequest> ResLoader::DownloadSync(const std::string& path, const Form& form, float longest) {
    auto request = Start(path, form);
    YieldToStop(*request, longest);
    return request->IsDone() ? request : WebRequest::Failed(request->Url(), fmt::format("no answer within {} seconds", longest));
}

void ResLoader::Download(Component& component, const std::string& path, std::function<void(WebRequest&)> onComplete,
                         const Form& form, std::function<void(float)> onProgress, std::function<void()> onFailed) {
    component.Start(DownloadCoroutine(component, Start(path, form), std::move(onComplete), std::move(onProgress),
                                      std::move(onFailed)));
}

}  // namespace quillo
