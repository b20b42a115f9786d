/*
 * Tests the sending of requests against WebServers on this machine, and the escaping of URLs. Some
 * tests give the server a list of raw answers, one per connection; others answer with a function,
 * to control the timing. `requests` is read only after Finish, when no thread can add to it. Each
 * server has its own port, so the limit of ten requests at a time applies to each separately.
 */
#include <gmock/gmock.h>

#include "web/Escape.h"
#include "web/HttpRequest.h"
#include "web/tests/WebServer.h"

using namespace engine;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

// The first Send uses up two answers, the redirect and its target. The second gets the 404, whose
// body is returned beside the error.
TEST(WebTest, AnswerComesWithStatusHeadersAndBody) {
    WebServer server({"HTTP/1.1 302 Found\r\nLocation: /there\r\nOld: 1\r\nContent-Length: 0\r\n\r\n",
                   "HTTP/1.1 200 OK\r\nlast-modified: today\r\nContent-Length: 4\r\n\r\nbody",
                   "HTTP/1.1 404 Not Found\r\n\r\nnothing here"});
    HttpAnswer answer = HttpRequest{.url = server.url + "he re%2F", .headers = {{"Range", "bytes=3-"}}}.Send();
    EXPECT_EQ(answer.status, 200);
    EXPECT_EQ(answer.body + answer.error, "body");
    EXPECT_EQ(answer.headers["Last-Modified"], "today");
    // Headers of the redirect must not mix with those of the final answer.
    EXPECT_FALSE(answer.headers.contains("Old"));

    answer = HttpRequest{.url = server.url, .post = "a=1"}.Send();
    EXPECT_EQ(answer.status, 404);
    EXPECT_EQ(answer.body, "nothing here");
    EXPECT_EQ(answer.error, "HTTP/1.1 404 Not Found");

    server.Finish();
    EXPECT_THAT(server.requests[0], AllOf(StartsWith("GET /he%20re%2F "), HasSubstr("\r\nRange: bytes=3-\r\n")));
    EXPECT_THAT(server.requests[1], StartsWith("GET /there "));
    EXPECT_THAT(server.requests[2], AllOf(StartsWith("POST / "), EndsWith("\r\n\r\na=1")));
}

TEST(WebTest, UnpacksAnswers) {
    // The length is given because the data contains a zero byte, where a plain C string would end.
    const std::string packed("\x78\x9cK\xcaO\xa9\x04\0\x04\x1a\x01\xaf", 12);
    WebServer server({"HTTP/1.1 200 OK\r\nContent-Encoding: deflate\r\nContent-Length: 12\r\n\r\n" + packed});
    EXPECT_EQ(HttpRequest{.url = server.url}.Send().body, "body");
}

// The empty Location and the 101 leave `status` at 0 in Transfer::Hear. The 302 without Location
// sets it, and Send then reports a redirect that could not be followed.
TEST(WebTest, RedirectsWithoutAddressAreErrors) {
    for (const char* answer : {"HTTP/1.1 302 Found\r\nLocation: \r\n\r\n", "HTTP/1.1 302 Found\r\n\r\n", "HTTP/1.1 101 Switching Protocols\r\n\r\n"}) {
        WebServer server({answer});
        EXPECT_NE(HttpRequest{.url = server.url}.Send().error, "") << answer;
    }
}

TEST(WebTest, CallerMayTakeDataAndCancel) {
    std::string much(1 << 20, 'x'), head = "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(much.size()) + "\r\n\r\n";
    WebServer server({head + much, head + much, head + "half"});
    size_t taken = 0;
    HttpRequest request{.url = server.url, .meanwhile = [&](HttpAnswer& soFar) {
        // Empties the body after each piece, so the sum below shows that no piece was lost or
        // counted twice.
        taken += std::exchange(soFar.body, "").size();
        return true;
    }};
    HttpAnswer answer = request.Send();
    EXPECT_EQ(taken + answer.body.size(), much.size());
    EXPECT_EQ(answer.error, "");

    // Goes on while the body is empty, and so cancels at the first piece.
    request.meanwhile = [](HttpAnswer& soFar) { return soFar.body.empty(); };
    answer = request.Send();
    EXPECT_NE(answer.error, "");
    EXPECT_LT(answer.body.size(), much.size());

    request.meanwhile = nullptr;
    EXPECT_NE(request.Send().error, "");    // the server closed the connection too early
}

// In the second URL the local address is just a user name, and the host follows the "@". The third
// has no scheme, so it isn't recognised as local, and libcurl takes it as http.
TEST(WebTest, ConfidentialRequestsNeedHttpsAndFollowNoRedirect) {
    for (const char* url : {"http://tavik.invalid/", "http://127.0.0.1@tavik.invalid/", "tavik.invalid/localhost"}) {
        HttpAnswer answer = HttpRequest{.url = url, .isConfidential = true}.Send();
        EXPECT_THAT(answer.error, HasSubstr("rotocol")) << url;
    }
    WebServer server({"HTTP/1.1 302 Found\r\nLocation: /there\r\nContent-Length: 0\r\n\r\n"});
    // Plain http is allowed to this machine, but the redirect comes back as an error, although
    // `follows` is true by default.
    HttpAnswer answer = HttpRequest{.url = server.url, .isConfidential = true}.Send();
    EXPECT_EQ(answer.status, 302);
    EXPECT_EQ(answer.error, "HTTP/1.1 302 Found");
}

TEST(WebTest, HeadRequestsNeedNotFollowRedirects) {
    // An answer to HEAD may name a length without sending a body, so the client must not wait for
    // the 4000 bytes.
    WebServer server({"HTTP/1.1 302 Found\r\nLocation: /there\r\nContent-Length: 4000\r\n\r\n"});
    HttpAnswer answer = HttpRequest{.url = server.url, .headersOnly = true, .follows = false}.Send();
    EXPECT_EQ(answer.status, 302);
    EXPECT_EQ(answer.error, "");
    EXPECT_EQ(answer.Header("content-length"), "4000");
    server.Finish();
    EXPECT_THAT(server.requests, testing::ElementsAre(StartsWith("HEAD / ")));
}

// Four of ten bytes arrive, then nothing. Silence is noticed when libcurl next calls the progress
// function, so Send may take longer than 0.3 seconds.
TEST(WebTest, GivesUpOnASilentServer) {
    WebServer server([](const WebServer::Caller& caller) {
        caller.Send("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf");
        caller.WaitUntilGone();
    });
    HttpAnswer answer = HttpRequest{.url = server.url, .patience = 0.3f}.Send();
    EXPECT_TRUE(answer.late);
    EXPECT_EQ(answer.body, "half");
    EXPECT_NE(answer.error, "");
}

TEST(WebTest, GivesUpWaitingForABusyServer) {
    std::atomic<int> callers = 0;
    std::atomic<bool> enough = false;
    WebServer silent([&](const WebServer::Caller& caller) {
        callers++;
        caller.WaitUntilGone();
    });
    std::vector<std::thread> others;
    for (int i = 0; i < 10; i++)
        others.emplace_back([&] { HttpRequest{.url = silent.url, .meanwhile = [&](HttpAnswer&) { return !enough; }}.Send(); });
    while (callers < 10) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // The ten others hold all places, so this request gives up in Place::Take. That `callers`
    // stays at 10 shows that it never connected.
    EXPECT_TRUE((HttpRequest{.url = silent.url, .patience = 0.1f}.Send().late));
    // Makes `meanwhile` return false in the ten others, which cancels them.
    enough = true;
    for (std::thread& other : others) other.join();
    EXPECT_EQ(callers, 10);
}

// Data comes every 10 milliseconds, but never a final answer: endless header lines, endless
// interim answers, or a redirect with an endless body. None of it may restart the wait while
// `status` is 0.
TEST(WebTest, GivesUpIfTheHeadersNeverEnd) {
    for (auto [begin, more] : {std::pair("HTTP/1.1 200 OK\r\n", "More: 1\r\n"), {"", "HTTP/1.1 102 Processing\r\n\r\n"},
                               {"HTTP/1.1 302 Found\r\nLocation: /\r\nTransfer-Encoding: chunked\r\n\r\n", "1\r\nx\r\n"}}) {
        WebServer server([begin, more](const WebServer::Caller& caller) {
            caller.Send(begin);
            for (int i = 0; i < 1000 && caller.Send(more); i++) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        });
        HttpAnswer answer = HttpRequest{.url = server.url, .patience = 0.2f}.Send();
        EXPECT_TRUE(answer.late) << more;
        EXPECT_EQ(answer.status, 0) << more;
    }
}

TEST(WebTest, LimitsBodySizeAndRedirects) {
    // Written on a server thread, so it is read only after Finish has joined that thread.
    size_t sent = 0;
    WebServer endless([&](const WebServer::Caller& caller) {
        caller.Send("HTTP/1.1 200 OK\r\n\r\n");
        for (std::string piece(1 << 20, 'x'); sent < 100u << 20 && caller.Send(piece);) sent += piece.size();
    });
    HttpAnswer answer = HttpRequest{.url = endless.url, .largest = 1 << 20}.Send();
    EXPECT_TRUE(answer.large);
    EXPECT_EQ(answer.error, "the answer is larger than 1048576 bytes");
    endless.Finish();
    // The server would go on to 100 MiB. The margin above the limit of 1 MiB leaves room for what
    // the sockets buffer.
    EXPECT_LT(sent, 20u << 20);

    const char* onward = "HTTP/1.1 302 Found\r\nLocation: /\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
    WebServer circle(std::vector<std::string>(50, onward));
    EXPECT_NE(HttpRequest{.url = circle.url}.Send().error, "");
    circle.Finish();
    // The first request and nine redirects make ten.
    EXPECT_EQ(circle.requests.size(), 10u);
}

TEST(WebTest, SendsTenAtATimeToOneServer) {
    std::atomic<int> now = 0, most = 0;
    WebServer server([&](const WebServer::Caller& caller) {
        int here = ++now;
        // Raises `most` to `here` unless it is already as high. A failed exchange reloads `known`,
        // and the loop tries again.
        for (int known = most; known < here && !most.compare_exchange_weak(known, here);) {}
        // Holds the callers until ten have been here together, for about 5 seconds at most (500
        // times 10 milliseconds).
        for (int wait = 0; wait < 500 && most < 10; wait++) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        std::this_thread::sleep_for(std::chrono::milliseconds(50));    // time for an eleventh to come
        // This must come before the answer: once the client has it, its place goes to another
        // caller, which would be counted together with this one.
        now--;
        caller.Send(WebServer::Page(""));
    });
    std::vector<std::thread> askers;
    for (int i = 0; i < 25; i++) askers.emplace_back([&] { EXPECT_EQ(HttpRequest{.url = server.url}.Send().error, ""); });
    for (std::thread& asker : askers) asker.join();
    EXPECT_EQ(most, 10);
}

TEST(WebTest, EscapesAddresses) {
    EXPECT_EQ(UrlEscaped("a b/塔~"), "a%20b%2F%E5%A1%94~");
    EXPECT_EQ(WholeUrlEscaped("/a b?c=%|"), "/a%20b?c=%25%7C");
    EXPECT_EQ(FormText({{"a", "1&2"}, {"b", ""}}), "a=1%262&b=");
    EXPECT_EQ(PlusEscaped("a b/é*(~"), "a+b%2f%c3%a9*(~");
    // Codes are read with upper-case and lower-case letters, and the incomplete "%4" stays as it
    // is.
    EXPECT_EQ(PlusUnescaped("a+b%2f%C3%a9%4"), "a b/é%4");
}

TEST(WebTest, RefusesOtherProtocols) {
    WebServer server({"HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n"});
    // The last URL is plain http, but its answer redirects to a file.
    for (const std::string& url : {std::string("file:///etc/hostname"), std::string("no address"), std::string(), server.url}) {
        HttpAnswer answer = HttpRequest{.url = url}.Send();
        EXPECT_EQ(answer.body, "") << url;
        EXPECT_NE(answer.error, "") << url;
    }
}

}  // namespace
