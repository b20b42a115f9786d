/*
 * Answers HTTP requests on a loopback port, for tests. The constructor opens the port and starts
 * the `door` thread, which hands each connection to Serve on a thread of its own. Serve reads the
 * request, records it in `requests` and passes a Caller to the answer function, which may thus run
 * on several threads at once. Finish stops the accepting and joins the threads.
 */
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <concepts>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace engine {

// A web server on this machine. Each connection has its own thread, and closes after the answer or after ten silent seconds.
class WebServer {
public:
    struct Caller {
        int line;
        std::string asked;    // "GET /a HTTP/1.1\r\n...", with the body

        bool Send(std::string_view bytes) const {    // false: the connection is closed
            while (!bytes.empty()) {
                // One call may take just a part of the bytes. Without MSG_NOSIGNAL, writing to a
                // closed connection would raise SIGPIPE, which by default ends the process.
                ssize_t sent = send(line, bytes.data(), bytes.size(), MSG_NOSIGNAL);
                if (sent <= 0) return false;
                bytes.remove_prefix(size_t(sent));
            }
            return true;
        }
        void WaitUntilGone() const {
            char more[4096];
            while (recv(line, more, sizeof more, 0) > 0) {}
        }
    };

    template <std::invocable<const Caller&> Answer>
    explicit WebServer(Answer answer) : listening(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        // Port 0 lets the system pick a free one, which getsockname then reads back for `url`.
        bind(listening, reinterpret_cast<sockaddr*>(&place), size);
        listen(listening, 64);
        getsockname(listening, reinterpret_cast<sockaddr*>(&place), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
        door = std::thread([this, answer = std::function<void(const Caller&)>(std::move(answer))] {
            std::vector<std::thread> lines;
            for (int line; (line = accept(listening, nullptr, nullptr)) >= 0;)
                lines.emplace_back([this, line, &answer] { Serve(line, answer); });
            // The connection threads refer to `answer` in this lambda, so they must end before it
            // does.
            for (std::thread& each : lines) each.join();
        });
    }
    // Each connection gets the next answer. When there are no more, the server stays silent.
    explicit WebServer(std::vector<std::string> answers)
        : WebServer([this, answers = std::move(answers)](const Caller& caller) {
              size_t next = given++;
              if (next < answers.size()) caller.Send(answers[next]);
              else caller.WaitUntilGone();
          }) {}
    ~WebServer() {
        Finish();
        close(listening);
    }
    // The shutdown makes the blocked accept fail, which ends the loop in `door`. A second call
    // finds nothing to join, so the destructor may repeat it.
    void Finish() {    // accepts no more connections, and waits until the open ones have closed
        shutdown(listening, SHUT_RDWR);
        if (door.joinable()) door.join();
    }

    static std::string Page(const std::string& body) {
        return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }

    std::string url;
    std::vector<std::string> requests;    // guarded by `lock` until Finish

protected:
    mutable std::mutex lock;

private:
    void Serve(int line, const std::function<void(const Caller&)>& answer) {
        timeval longest{.tv_sec = 10, .tv_usec = 0};
        setsockopt(line, SOL_SOCKET, SO_RCVTIMEO, &longest, sizeof longest);
        Caller caller{line, ""};
        char piece[4096];
        size_t head, length = 0;
        // A blank line at 100 and a length of 3 mean waiting for 107 bytes. The length is read
        // anew after each piece, since a piece may end in the middle of the number.
        while ((head = caller.asked.find("\r\n\r\n")) == std::string::npos || caller.asked.size() < head + 4 + length) {
            ssize_t count = recv(line, piece, sizeof piece, 0);
            if (count <= 0) break;
            caller.asked.append(piece, size_t(count));
            size_t named = caller.asked.find("Content-Length: ");
            if (named != std::string::npos) length = std::stoul(caller.asked.substr(named + 16));
        }
        {
            std::lock_guard guard(lock);
            requests.push_back(caller.asked);
        }
        answer(caller);
        // This marks the end of an answer without Content-Length. Reading goes on, because closing
        // with unread bytes could reset the connection and lose part of the answer.
        shutdown(line, SHUT_WR);
        caller.WaitUntilGone();
        close(line);
    }

    int listening;
    std::thread door;
    std::atomic<size_t> given = 0;
};

}  // namespace engine
