#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <vector>

namespace quillo {

// Tries several addresses in order until one answers, on a thread of its own.
class URLVerifier {
public:
    explicit URLVerifier(std::vector<std::string> url_group) : url_group_(std::move(url_group)) {}
    ~URLVerifier() { Abort(); }

    void Start();    // a second call has no effect, except after Abort
    void Abort();
    bool IsDone() const { return thread_ ? thread_->done.load() : isDone; }
    std::string URL() const { return thread_ && thread_->done ? thread_->url : ""; }    // address that answered; "" if none did

private:
    struct Check {
        std::string url;    // do not read before `done` is true
        std::atomic<bool> done = false, stopped = false;
    };
    static bool Verify(const std::string& url, const Check& check);

    std::vector<std::string> url_group_;
    std::shared_ptr<Check> thread_;
    bool isDone = false;
};

}  // namespace quillo
