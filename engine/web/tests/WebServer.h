#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <string>
#include <thread>
#include <vector>

namespace engine {

// A web server on this machine. Gives each caller the next of its answers and keeps what they asked; whoever comes later
// waits in vain. It gives up on callers that don't come.
class WebServer {
public:
    explicit WebServer(std::vector<std::string> answers) : listening(socket(AF_INET, SOCK_STREAM, 0)) {
        timeval longest{.tv_sec = 10, .tv_usec = 0};
        setsockopt(listening, SOL_SOCKET, SO_RCVTIMEO, &longest, sizeof longest);
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        bind(listening, reinterpret_cast<sockaddr*>(&place), size);
        listen(listening, 5);
        getsockname(listening, reinterpret_cast<sockaddr*>(&place), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
        thread = std::thread([this, answers = std::move(answers)] {
            for (const std::string& answer : answers) Serve(answer);
        });
    }
    ~WebServer() {
        Finish();
        close(listening);
    }
    void Finish() { if (thread.joinable()) thread.join(); }

    static std::string Page(const std::string& body) {
        return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }

    std::string url;
    std::vector<std::string> requests;

private:
    void Serve(const std::string& answer) {
        int caller = accept(listening, nullptr, nullptr);
        if (caller < 0) return;
        char asked[4096];
        ssize_t count = recv(caller, asked, sizeof asked, 0);
        requests.emplace_back(asked, size_t(std::max<ssize_t>(count, 0)));
        send(caller, answer.data(), answer.size(), MSG_NOSIGNAL);
        shutdown(caller, SHUT_WR);
        while (recv(caller, asked, sizeof asked, 0) > 0) {}
        close(caller);
    }
    int listening;
    std::thread thread;
};

}  // namespace engine
