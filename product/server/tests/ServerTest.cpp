/*
 * Runs QLServerDataExchange against a test server and checks its callbacks, its timeout, the bytes
 * it sends and what it logs. Both callbacks append to heard, so a second call would show up as
 * extra text. Ask waits until the workers are done and then polls, while the timeout test polls
 * frame by frame to control game time.
 */
#include "bridge/tests/PhoneTest.h"
#include "data/Json.h"
#include "server/QLServerDataExchange.h"
#include "web/tests/WebServer.h"

using namespace quillo;
using testing::AllOf;
using testing::AnyOf;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

namespace {

class ServerTest : public PhoneTest {
protected:
    // Sends a request and waits for its end. Returns the callbacks' arguments: "2 values", "404 why".
    std::string Ask(const std::string& server, const QLServerDataExchange::Body& body = "") {
        QLServerDataExchange asked(server, "/v4/notice", body, heardValues, heardFailure);
        heard = "";
        FinishWorkers(true);
        // The first poll runs the callback. The second must find the request gone and add nothing
        // to heard.
        EXPECT_FALSE(asked.keepWaiting());
        EXPECT_FALSE(asked.keepWaiting());
        return heard;
    }
    std::string heard;
    QLServerDataExchange::OnSuccess heardValues = [this](const auto& data) { heard += std::to_string(data.size()) + " values"; };
    QLServerDataExchange::OnFailed heardFailure = [this](const auto& why) { heard += std::to_string(why.status) + " " + why.info; };
};

TEST_F(ServerTest, EveryAnswerCallsBackOnce) {
    struct Case {
        const char *answer, *heard;
    };
    // A status given as the text "1" counts as 1, and data that is an object gives no values. A
    // status that is a list cannot be read as a number, so the whole answer counts as unreadable,
    // like the cut-off text, the HTML and the empty page.
    for (const Case& c : {Case{R"({"status": 1, "info": "", "data": [{"a": 1}, 2]})", "2 values"},
                          Case{R"({"status": "1", "data": []})", "0 values"},
                          Case{R"({"status": 1, "data": {"a": 1}})", "0 values"},
                          Case{R"({"status": 1, "info": "none today"})", "1 none today"},
                          Case{R"({"status": 0, "info": "closed", "data": []})", "0 closed"},
                          Case{R"({"data": []})", "999 无法获取状态及信息"},
                          Case{R"({"status": [1], "data": []})", "999 服务器返回了一个非json数据"},
                          Case{R"([1])", "999 服务器返回了一个非json数据"},
                          Case{R"({"status": 1, "data)", "999 服务器返回了一个非json数据"},
                          Case{"<html>", "999 服务器返回了一个非json数据"}, Case{"", "999 服务器返回了一个非json数据"}})
        EXPECT_EQ(Ask(WebServer({WebServer::Page(c.answer)}).url), c.heard) << c.answer;

    // The HTTP status is handed on as it is. In the next check no server answers at all, which
    // gives status 0.
    WebServer closed({"HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n"});
    EXPECT_EQ(Ask(closed.url), "404 无法连接:" + closed.url + "v4/notice\nHTTP/1.1 404 Not Found");
    EXPECT_THAT(Ask("http://tavik.invalid"), StartsWith("0 无法连接:http://tavik.invalid/v4/notice\n"));    // not encrypted
}

TEST_F(ServerTest, TimeoutCountsGameTime) {
    WebServer silent({});
    // The aborted request goes first: heard is not cleared between the passes, so it must still be
    // empty then.
    for (bool abort : {true, false}) {
        QLServerDataExchange asked(silent.url, "v4/notice", "", heardValues, heardFailure, 2);
        auto wait = [&](int frames) {
            for (int i = 0; i < frames && asked.keepWaiting(); i++) world.Frame(0.1f);
            return asked.keepWaiting();
        };
        // Fifty frames of 0.1 seconds would exceed the limit of 2 seconds, but at scale 0 no game
        // time passes.
        clocks.scale = 0;
        EXPECT_TRUE(wait(50));
        clocks.scale = 1;
        // Uses up about one of the two seconds. The twelve frames further down go beyond the
        // limit.
        EXPECT_TRUE(wait(10));
        if (abort) asked.Abort();
        EXPECT_FALSE(wait(12));
        EXPECT_EQ(heard, abort ? "" : "408 请求超时:" + silent.url + "v4/notice");
    }
}

TEST_F(ServerTest, SendsTheAccountAndNeverLogsIt) {
    struct Case {
        const char* said;    // by the phone's account
        bool counts;
    };
    std::string log;
    // The word "secret" stands in the account data, the JSON body, the form and the broken account
    // text, so one search of the log at the end covers them all.
    int listener = engineLog.Listen([&](const LogLine& line) { log += line.text + "\n"; });
    // The account may come as an object or as text that holds one. Other answers must add no
    // headers, yet the request is still sent.
    for (const Case& c : {Case{R"({"Ident": "secret", "Age": 4, "Bad": "a\r\nEvil: 1", "None": null})", true},
                          Case{R"("{\"Ident\": \"secret\", \"Age\": 4}")", true}, Case{"7", false}, Case{"[]", false},
                          Case{R"("{secret")", false}, Case{"null", false}}) {
        phone.answers["account/getHeaderInfo"] = ParseJson(c.said);
        // The reply {} has no status, so each request fails and the error message is in the
        // searched log as well.
        WebServer server({WebServer::Page("{}"), WebServer::Page("{}"), WebServer::Page("{}")});
        Ask(server.url, R"({"name":"secret"})");
        // The space, "&" and "=" inside a name or value must be escaped, or the server would split
        // the form in the wrong places.
        Ask(server.url, QLServerDataExchange::FormData{{"a b", "c&d=secret"}, {"塔", ""}});
        Ask(server.url);
        server.Finish();
        EXPECT_THAT(server.requests[0], AllOf(StartsWith("POST /v4/notice "), HasSubstr("\r\nContent-Type: application/json\r\n"),
                                              EndsWith("\r\n\r\n{\"name\":\"secret\"}")));
        EXPECT_THAT(server.requests[1], AllOf(HasSubstr("\r\nContent-Type: application/x-www-form-urlencoded\r\n"),
                                              EndsWith("\r\n\r\na%20b=c%26d%3Dsecret&%E5%A1%94=")));
        EXPECT_THAT(server.requests[2], AllOf(Not(HasSubstr("Content-Type")), EndsWith("\r\n\r\n")));
        for (const std::string& request : server.requests) {
            auto account = AllOf(HasSubstr("\r\nIdent: secret\r\n"), HasSubstr("\r\nAge: 4\r\n"));
            // Matches gives a bool, so the same line checks that the headers are there or that
            // they are not.
            EXPECT_EQ(testing::Matches(account)(request), c.counts) << c.said;
            // "Bad" is dropped for its line break and "None" for its null value.
            EXPECT_THAT(request, Not(AnyOf(HasSubstr("Evil"), HasSubstr("None:"))));
        }
    }
    // The listener refers to the local log, so it must be removed before this function ends.
    engineLog.StopListening(listener);
    EXPECT_THAT(log, AllOf(HasSubstr("请求ql服务器"), Not(HasSubstr("secret"))));
}

}  // namespace
