#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/Date.h"

namespace engine {

// Their names count in any letter case.
struct HeaderOrder {
    bool operator()(const std::string& a, const std::string& b) const;
};
using HttpHeaders = std::map<std::string, std::string, HeaderOrder>;

// What a web server sent back.
struct HttpAnswer {
    int status = 0;       // 200, 404; 0 until all headers are there
    HttpHeaders headers;
    std::string body;
    std::string error;    // why it failed, "HTTP/1.1 404 Not Found" too; "" when all went well
    bool late = false;    // it failed because the server kept silent for too long,
    bool large = false;   // or sent more than was wanted

    std::string Header(const std::string& name) const;    // "" when there is none
};

// What a web page's form sends: texts, and files by name.
struct HttpFormPart {
    std::string name, value;
    std::string fileName = "", contentType = "";    // of a file
};
using HttpForm = std::vector<HttpFormPart>;

// A request to a web server, sent as often as one likes. At most ten at a time go to one server; others wait for their turn.
struct HttpRequest {
    std::string url;
    HttpHeaders headers;                // without an Accept-Encoding, packed answers are accepted and unpacked
    std::optional<std::string> post;    // what it brings along; without it, it only asks
    bool headersOnly = false;           // asks what the answer would be like (HEAD)
    bool follows = true;                // to where the server sends it on; else that is the answer
    float patience = 300;               // longest wait in seconds: for a place, then for all headers, then for each next byte
    size_t largest = SIZE_MAX;          // bytes of the body; it gives up when there are more
    bool isConfidential = false;        // only this very server may read it: goes by https, or within this machine

    // Hears how the answer grows, and about once a second while it doesn't. It may take pieces out of the body, and breaks
    // off with false.
    std::function<bool(HttpAnswer& soFar)> meanwhile;

    void Post(const HttpForm& form, const Date& now);    // makes it bring the form; the date tells the form's parts apart

    // Waits for the end of the answer, so it belongs on a worker.
    HttpAnswer Send() const;
};

}  // namespace engine
