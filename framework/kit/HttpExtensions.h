#pragma once

#include <ostream>
#include <string>
#include <utility>
#include <vector>

#include "base/Date.h"
#include "web/HttpRequest.h"

namespace quillo {

using namespace engine;

// A file that a form brings along.
struct UploadFileData {
    std::string fieldName, filePath;
    std::string contentType = "application/octet-stream";
};

struct StreamExtensions {
    using Encoding = std::string (*)(std::string_view text);    // from UTF-8 into that of the stream
    static void WriteString(std::ostream& stream, std::string_view str) { stream << str; }
    static void WriteString(std::ostream& stream, std::string_view str, Encoding encoding) { stream << encoding(str); }
};

struct HttpWebRequestExtensions {
    using FormData = std::vector<std::pair<std::string, std::string>>;    // names and values, in the order of the form

    // Makes the request bring a form with these fields and files. A missing file is passed over; one that cannot be read is
    // logged and left out whole.
    static void UploadFile(HttpRequest& req, const FormData& additionalFormData, const std::vector<UploadFileData>& files);

    // A request's body is written to the one and ends with the other, in the stream that it goes out by.
    static std::iostream& StartReqStream(std::iostream& s) { return s; }
    static void EndReqStream(std::iostream& op, std::ostream& target);
};

// What an answer says of itself.
struct EngineWebRequestExtension {
    static int GetContentLength(const HttpAnswer& answer);     // 0 when unknown, and from 2 GiB on
    static Date GetLastModified(const HttpAnswer& answer);     // the first day of the year 1 when unknown
    static std::string GetDownloadError(const HttpAnswer& answer) { return answer.error; }
};

}  // namespace quillo
