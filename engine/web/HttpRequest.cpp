#include "web/HttpRequest.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <cstdio>
#include <memory>

#include "base/Text.h"

namespace engine {
namespace {

struct Transfer {
    const HttpRequest& request;
    HttpAnswer answer;
    std::string statusLine;
    std::exception_ptr thrown;    // by the listener: must not pass through the library

    void Hear(std::string_view line) {
        size_t colon = line.find(':');
        if (line.starts_with("HTTP/")) {    // once more after a redirection
            statusLine = Trim(line);
            std::sscanf(statusLine.c_str(), "%*s %d", &answer.status);
            answer.headers.clear();
        } else if (colon != std::string_view::npos) {
            answer.headers[std::string(line.substr(0, colon))] = Trim(line.substr(colon + 1));
        }
    }
    bool GoOn() {
        try {
            return !request.meanwhile || request.meanwhile(answer);
        } catch (...) {
            thrown = std::current_exception();
            return false;
        }
    }
};

Transfer& Of(void* transfer) { return *static_cast<Transfer*>(transfer); }

struct CurlFree { void operator()(char* text) const { curl_free(text); } };
using CurlText = std::unique_ptr<char, CurlFree>;

bool StaysInThisMachine(const std::string& url) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    char* host = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) == CURLUE_OK)
        curl_url_get(parts.get(), CURLUPART_HOST, &host, 0);
    std::string name = CurlText(host) ? host : "";
    return name == "127.0.0.1" || name == "localhost" || name == "[::1]";
}

}  // namespace

bool HeaderOrder::operator()(const std::string& a, const std::string& b) const { return Lower(a) < Lower(b); }

std::string UrlEscaped(const std::string& text) {
    return CurlText(curl_easy_escape(nullptr, text.data(), int(text.size()))).get();
}

void HttpRequest::Post(const HttpForm& form, const Date& now) {
    auto quoted = [](const std::string& name) {    // as browsers write it
        return '"' + Replace(Replace(Replace(name, "\"", "%22"), "\r", "%0D"), "\n", "%0A") + '"';
    };
    std::string boundary = fmt::format("{:->27}{:x}", "", now.ticks), start = "\r\n--" + boundary, body;
    for (const HttpFormPart& part : form) {
        body += start + "\r\nContent-Disposition: form-data; name=" + quoted(part.name);
        if (!part.fileName.empty()) body += "; filename=" + quoted(part.fileName) + "\r\nContent-Type: " + part.contentType;
        body += "\r\n\r\n" + part.value;
    }
    headers["Content-Type"] = "multipart/form-data; boundary=" + boundary;
    post = body + start + "--";
}

HttpAnswer HttpRequest::Send() const {
    static const CURLcode prepared = curl_global_init(CURL_GLOBAL_DEFAULT);
    CURL* curl = prepared == CURLE_OK ? curl_easy_init() : nullptr;
    if (!curl) return {.error = "no web access"};
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> owned(curl, curl_easy_cleanup);

    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, isConfidential && !StaysInThisMachine(url) ? "https" : "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, isConfidential ? 0L : 1L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);

    curl_slist* lines = nullptr;
    for (const auto& [name, value] : headers) {
        std::string line = Replace(Replace(name + ": " + value, "\r", ""), "\n", "");    // one header is one line
        lines = curl_slist_append(lines, line.c_str());
    }
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> held(lines, curl_slist_free_all);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, lines);
    if (post) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(post->size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, post->data());
    }

    Transfer transfer{*this};
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, +[](char* line, size_t size, size_t count, void* to) {
        Of(to).Hear({line, size * count});
        return size * count;
    });
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t size, size_t count, void* to) {
        Of(to).answer.body.append(bytes, size * count);
        return Of(to).GoOn() ? size * count : 0;
    });
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, +[](void* to, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
        return Of(to).GoOn() ? 0 : 1;
    });

    CURLcode result = curl_easy_perform(curl);
    if (transfer.thrown) std::rethrow_exception(transfer.thrown);
    if (result != CURLE_OK) transfer.answer.error = curl_easy_strerror(result);
    else if (transfer.answer.status >= (isConfidential ? 300 : 400)) transfer.answer.error = transfer.statusLine;
    return std::move(transfer.answer);
}

}  // namespace engine
