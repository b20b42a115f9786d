#include "assets/WebFetch.h"

#include <curl/curl.h>

#include <chrono>
#include <thread>

#include "base/Files.h"
#include "base/Text.h"
#include "base/Log.h"
#include "base/Threads.h"

namespace quillo {

std::string WebRequest::ToWWWUrl(std::string path) {
    path = Replace(std::move(path), "\\", "/");
    return path.find("://") == std::string::npos ? "file://" + path : path;
}

std::shared_ptr<WebRequest> WebRequest::Start(const std::string& path, std::optional<std::string> post, Headers headers) {
    auto request = std::make_shared<WebRequest>();
    request->url = ToWWWUrl(path);
    RunOnWorker([request, post = std::move(post), headers = std::move(headers)] { request->Run(post, headers); });
    return request;
}

void WebRequest::Run(const std::optional<std::string>& post, const Headers& headers) {
    try {
        if (url.starts_with("file://")) {
            bytes = ReadFile(url.substr(7));
            done = true;
            return;
        }
        static const CURLcode prepared = curl_global_init(CURL_GLOBAL_DEFAULT);
        std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(prepared == CURLE_OK ? curl_easy_init() : nullptr, curl_easy_cleanup);
        if (!curl) throw IOException("no web access");
        curl_slist* lines = nullptr;
        for (const auto& [name, value] : headers) lines = curl_slist_append(lines, (name + ": " + value).c_str());
        std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> held(lines, curl_slist_free_all);
        curl_easy_setopt(curl.get(), CURLOPT_URL, url.c_str());
        curl_easy_setopt(curl.get(), CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(curl.get(), CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(curl.get(), CURLOPT_FAILONERROR, 1L);
        curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl.get(), CURLOPT_HTTPHEADER, lines);
        if (post) {
            curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDSIZE, long(post->size()));
            curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDS, post->data());
        }
        curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &bytes);
        curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, +[](char* from, size_t size, size_t count, void* to) {
            static_cast<std::string*>(to)->append(from, size * count);
            return size * count;
        });
        curl_easy_setopt(curl.get(), CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(curl.get(), CURLOPT_XFERINFODATA, this);
        curl_easy_setopt(curl.get(), CURLOPT_XFERINFOFUNCTION, +[](void* self, curl_off_t all, curl_off_t now, curl_off_t, curl_off_t) {
            auto& request = *static_cast<WebRequest*>(self);
            request.progress = all > 0 ? float(now) / float(all) : 0;
            return int(request.cancelled);
        });
        if (CURLcode result = curl_easy_perform(curl.get()); result != CURLE_OK) error = curl_easy_strerror(result);
    } catch (const std::exception& exception) {
        error = exception.what();
    }
    done = true;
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
    www->Cancel();
    return true;
}

std::shared_ptr<WebRequest> ResLoader::DownloadSync(const std::string& path, float longest) {
    auto request = WebRequest::Start(path);
    auto end = std::chrono::steady_clock::now() + std::chrono::duration<float>(longest);
    while (!request->IsDone() && std::chrono::steady_clock::now() < end) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    if (!request->IsDone()) request->Cancel();
    return request;
}

namespace {

// Watches one request from the component that asked for it.
struct Fetched : Wait {
    Fetched(std::shared_ptr<WebRequest> request, std::function<void(float)> onProgress) : request(std::move(request)), onProgress(std::move(onProgress)) {}
    bool Over() override {
        if (request->IsDone()) return true;
        if (onProgress) onProgress(request->Progress());
        return false;
    }
    std::shared_ptr<WebRequest> request;
    std::function<void(float)> onProgress;
};

class Fetcher : public Component {
public:
    static Routine Fetch(Component&, std::shared_ptr<WebRequest> request, std::function<void(WebRequest&)> onComplete,
                         std::function<void(float)> onProgress, std::function<void()> onFailed) {
        co_await Fetched(request, std::move(onProgress));
        if (request->Error().value_or("").empty()) {
            if (onComplete) onComplete(*request);
        } else if (onFailed) {
            onFailed();
        }
    }
};

}  // namespace

void ResLoader::Download(Component& component, const std::string& path, std::function<void(WebRequest&)> onComplete,
                         std::function<void(float)> onProgress, std::function<void()> onFailed) {
    component.Start(Fetcher::Fetch(component, WebRequest::Start(path), std::move(onComplete), std::move(onProgress), std::move(onFailed)));
}

}  // namespace quillo
