#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/Date.h"

namespace engine {

// Compares header names without regard to letter case.
struct HeaderOrder {
    bool operator()(const std::string& a, const std::string& b) const;
};
using HttpHeaders = std::map<std::string, std::string, HeaderOrder>;

// The answer of a web server.
struct HttpAnswer {
    int status = 0;       // such as 200 or 404; 0 until all headers have arrived
    HttpHeaders headers;
    std::string body;
    std::string error;    // "" on success; else the reason, such as "HTTP/1.1 404 Not Found"
    bool late = false;    // true: failed because the server was too slow
    bool large = false;   // true: failed because the body exceeds HttpRequest::largest

    std::string Header(const std::string& name) const;    // "" if missing
};

// A field of a web form: a text, or a file if it has a file name.
struct HttpFormPart {
    std::string name, value;
    std::string fileName = "", contentType = "";    // only for a file
};
using HttpForm = std::vector<HttpFormPart>;

// A request to a web server; it can be sent several times. One server gets at most ten requests at a time, the others wait.
struct HttpRequest {
    std::string url;
    HttpHeaders headers;                // compressed answers are unpacked, unless Accept-Encoding is set here
    std::optional<std::string> post;    // the body of a POST; without it the request is a GET
    bool headersOnly = false;           // true: sends HEAD, and the answer has no body
    bool follows = true;                // true: follows redirects; false: the answer is the redirect itself
    float patience = 300;               // the request fails after so many seconds without progress
    size_t largest = SIZE_MAX;          // the request fails if the answer's body has more bytes
    bool isConfidential = false;        // true: requires https, except to this machine, and follows no redirects

    // Called by Send when more of the answer has arrived, and about once a second while nothing arrives. May take data out of
    // `soFar.body`, to save memory. Returning false cancels the request.
    std::function<bool(HttpAnswer& soFar)> meanwhile;

    // Makes the request a POST of this form. The separator between the fields is made from the current time `now`.
    void Post(const HttpForm& form, const Date& now);

    // Sends the request and blocks until the answer is complete. Don't call it on the main thread.
    HttpAnswer Send() const;
};

}  // namespace engine
