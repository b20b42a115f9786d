#include "downloads/URLVerifier.h"

#include "base/Threads.h"
#include "web/HttpRequest.h"

namespace quillo {

using namespace engine;

void URLVerifier::Start() {
    isDone = url_group_.empty();
    if (isDone || thread_) return;
    thread_ = std::make_shared<Check>();
    RunAside([check = thread_, urls = url_group_] {
        for (const std::string& url : urls) {
            if (check->stopped || !Verify(url, *check)) continue;
            check->url = url;
            break;
        }
        check->done = true;
    });
}

void URLVerifier::Abort() {
    if (thread_) thread_->stopped = true;
    thread_ = nullptr;
    isDone = true;
}

bool URLVerifier::Verify(const std::string& url, const Check& check) {
    HttpRequest request{.url = url, .headers = {{"Connection", "close"}}, .headersOnly = true, .follows = false, .patience = 5};
    request.meanwhile = [&](HttpAnswer&) { return !check.stopped; };
    HttpAnswer answer = request.Send();
    return answer.status == 200 && answer.error.empty();
}

}  // namespace quillo
