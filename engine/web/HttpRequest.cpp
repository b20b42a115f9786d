/*
 * Sends an HTTP request through libcurl and gathers the answer. HttpRequest::Send sets up the
 * transfer and waits for a Place; then libcurl calls back into a Transfer, which collects headers
 * and body, measures the time without progress and asks `meanwhile` whether to go on. The
 * callbacks just record why they stopped, and Send turns that into an error text or rethrows once
 * libcurl has returned. Threads share the count of requests per server, which a mutex guards.
 */
#include "web/HttpRequest.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <memory>
#include <mutex>
#include <utility>

#include "base/Text.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

struct Transfer {
    const HttpRequest& request;
    const bool follows;           // redirects
    HttpAnswer answer;
    std::string statusLine;
    std::exception_ptr thrown;    // by `meanwhile`; must not pass through libcurl
    curl_off_t moved = 0;
    Clock::time_point lastMove = Clock::now();

    // Gets one header line at a time, and the blank line that ends each block. For a followed 302
    // and then a 200, the first blank line leaves `status` at 0, the next "HTTP/" line clears the
    // headers, and the second blank line sets 200.
    void Hear(std::string_view line) {
        size_t colon = line.find(':');
        if (line.starts_with("HTTP/")) {    // once more after a redirection
            statusLine = Trim(line);
            answer.status = 0;
            answer.headers.clear();
        } else if (Trim(line).empty()) {
            int status = 0;
            std::sscanf(statusLine.c_str(), "%*s %d", &status);
            if (status < 200 || (follows && status / 100 == 3 && answer.headers.contains("Location"))) return;    // more to come
            answer.status = status;
            lastMove = Clock::now();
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
    // Appends before it compares: with `largest` 4, four bytes pass, and a fifth cancels but stays
    // in the body. What `meanwhile` has taken out no longer counts.
    bool Take(std::string_view bytes) {
        answer.body.append(bytes);
        answer.large = answer.body.size() > request.largest;
        return !answer.large && GoOn();
    }
    bool Wait(curl_off_t received, curl_off_t sent) {
        curl_off_t bytes = sent + (answer.status ? received : 0);    // endless headers must not extend the wait
        if (std::exchange(moved, bytes) != bytes) lastMove = Clock::now();
        answer.late = std::chrono::duration<float>(Clock::now() - lastMove).count() > request.patience;
        return !answer.late && GoOn();
    }
};

// A place among the ten requests that a server gets at a time.
class Place {
public:
    explicit Place(const std::string& url) : server(url.substr(0, url.find('/', 8))) {}

    // Waits for a free one. False when the transfer gives up first.
    bool Take(Transfer& transfer) {
        std::unique_lock guard(all.lock);
        while (all.taken[server] >= Most) {
            all.freed.wait_for(guard, std::chrono::seconds(1));
            // Unlocked, because `meanwhile` may take long or send a request itself, which needs
            // the same mutex. The zeros count as no progress, so time in the queue uses up
            // `patience`.
            guard.unlock();
            if (!transfer.Wait(0, 0)) return false;
            guard.lock();
        }
        all.taken[server]++;
        // From here the server has the full `patience` again.
        transfer.lastMove = Clock::now();
        return taken = true;
    }
    ~Place() {
        if (!taken) return;
        std::lock_guard guard(all.lock);
        if (--all.taken[server] == 0) all.taken.erase(server);
        // Waiters for all servers share one condition, so waking a single one could wake the wrong
        // one.
        all.freed.notify_all();
    }

private:
    static constexpr int Most = 10;
    struct All {
        std::mutex lock;
        std::condition_variable freed;
        std::map<std::string, int> taken;
    };
    static inline All& all = *new All;    // never destroyed: requests may outlive the program's end
    std::string server;                   // "http://127.0.0.1:8080"
    bool taken = false;
};

Transfer& Of(void* transfer) { return *static_cast<Transfer*>(transfer); }

// libcurl's own parser finds the host, so a user name before "@" isn't mistaken for it. A URL that
// can't be parsed leaves `host` null and counts as elsewhere.
bool StaysInThisMachine(const std::string& url) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    char* host = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) == CURLUE_OK)
        curl_url_get(parts.get(), CURLUPART_HOST, &host, 0);
    std::string name = host ? host : "";
    curl_free(host);
    return name == "127.0.0.1" || name == "localhost" || name == "[::1]";
}

}  // namespace

bool HeaderOrder::operator()(const std::string& a, const std::string& b) const { return Lower(a) < Lower(b); }

std::string HttpAnswer::Header(const std::string& name) const {
    auto found = headers.find(name);
    return found == headers.end() ? "" : found->second;
}

// Replaces `post` and any Content-Type header. Each field begins with `start`, and the body ends
// with `start` and two more dashes, so an empty form is just that last line.
void HttpRequest::Post(const HttpForm& form, const Date& now) {
    auto quoted = [](const std::string& name) {    // as browsers write it
        return '"' + Replace(Replace(Replace(name, "\"", "%22"), "\r", "%0D"), "\n", "%0A") + '"';
    };
    // The boundary is 27 dashes and the ticks in hexadecimal, so 255 ticks end in "ff".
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
    if (!curl) return {.error = "libcurl could not be started"};
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> owned(curl, curl_easy_cleanup);

    const bool goesOn = follows && !isConfidential;
    const std::string address = Replace(url, " ", "%20");    // the rest may be escaped already
    curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, isConfidential && !StaysInThisMachine(address) ? "https" : "http,https");
    // Keeps a redirect from leading to a local file or another kind of URL that libcurl can open.
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, long(goesOn));
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 9L);    // ten requests in all, since redirects may form a loop
    curl_easy_setopt(curl, CURLOPT_NOBODY, long(headersOnly));
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_BUFFERSIZE, 128L << 10);    // large files come in large pieces
    if (!headers.contains("Accept-Encoding")) curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, "");    // any that libcurl can unpack

    curl_slist* lines = nullptr;
    for (const auto& [name, value] : headers) {
        std::string line = Replace(Replace(name + ": " + value, "\r", ""), "\n", "");    // a line break would begin another header
        lines = curl_slist_append(lines, line.c_str());
    }
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> held(lines, curl_slist_free_all);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, lines);
    // An empty `post` still makes a POST. The size is passed because the body may contain zero
    // bytes. libcurl doesn't copy the data, so `post` must not change until the transfer ends.
    if (post) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(post->size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, post->data());
    }

    Transfer transfer{*this, goesOn};
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, +[](char* line, size_t size, size_t count, void* to) {
        Of(to).Hear({line, size * count});
        return size * count;
    });
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &transfer);
    // Returning less than the size of the piece makes libcurl stop the transfer.
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t size, size_t count, void* to) {
        return Of(to).Take({bytes, size * count}) ? size * count : 0;
    });
    // Without this, libcurl doesn't call the progress function, and a silent server would not be
    // noticed.
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, +[](void* to, curl_off_t, curl_off_t in, curl_off_t, curl_off_t out) {
        return Of(to).Wait(in, out) ? 0 : 1;
    });

    Place place(url);
    CURLcode result = place.Take(transfer) ? curl_easy_perform(curl) : CURLE_ABORTED_BY_CALLBACK;
    if (transfer.thrown) std::rethrow_exception(transfer.thrown);
    HttpAnswer& answer = transfer.answer;
    // A 304 has no address to follow. `goesOn` isn't used here, so a confidential request that
    // meets a 302 fails, while with `follows` false the 302 is a success.
    bool isElsewhere = follows && answer.status / 100 == 3 && answer.status != 304;    // the redirect could not be followed
    // `late` and `large` come first, because libcurl would only report that a callback stopped it.
    if (answer.late) answer.error = fmt::format("the server took longer than {} seconds", patience);
    else if (answer.large) answer.error = fmt::format("the answer is larger than {} bytes", largest);
    else if (result != CURLE_OK) answer.error = curl_easy_strerror(result);
    else if (!answer.status || isElsewhere || answer.status >= 400) answer.error = transfer.statusLine;
    // `answer` is a reference, so without the move the body would be copied.
    return std::move(answer);
}

}  // namespace engine
