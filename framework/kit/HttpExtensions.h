#pragma once

#include <ostream>
#include <string>
#include <utility>
#include <vector>

#include "base/Date.h"
#include "web/HttpRequest.h"

namespace quillo {

using namespace engine;

// A file to upload with a form.
struct UploadFileData {
    std::string fieldName, filePath;
    std::string contentType = "application/octet-stream";
};

struct StreamExtensions {
    using Encoding = std::string (*)(std::string_view text);    // converts UTF-8 to the stream's encoding
    static void WriteString(std::ostream& stream, std::string_view str) { stream << str; }
    static void WriteString(std::ostream& stream, std::string_view str, Encoding encoding) { stream << encoding(str); }
};

struct HttpWebRequestExtensions {
    using FormData = std::vector<std::pair<std::string, std::string>>;    // names and values, in the order of the form

    // Makes the request a POST of a form with these fields and files. Skips missing and unreadable files.
    static void UploadFile(HttpRequest& req, const FormData& additionalFormData, const std::vector<UploadFileData>& files);

    // To send a request's body, write the body to a stream of your own. Then call EndReqStream, which copies the body to the
    // stream `target`. StartReqStream only returns its argument.
    static std::iostream& StartReqStream(std::iostream& s) { return s; }
    static void EndReqStream(std::iostream& op, std::ostream& target);
};

// Reads an answer's headers.
struct EngineWebRequestExtension {
    static int GetContentLength(const HttpAnswer& answer);     // 0 if the length is unknown, or 2 GiB or more
    static Date GetLastModified(const HttpAnswer& answer);     // the first day of the year 1 when unknown
    static std::string GetDownloadError(const HttpAnswer& answer) { return answer.error; }
};

}  // namespace quillo
