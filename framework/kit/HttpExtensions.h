#pragma once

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

struct HttpWebRequestExtensions {
    using FormData = std::vector<std::pair<std::string, std::string>>;    // names and values, in the order of the form

    // Makes the request bring a form with these fields and files. A missing file is passed over; one that cannot be read is
    // logged and left out whole.
    static void UploadFile(HttpRequest& req, const FormData& additionalFormData, const std::vector<UploadFileData>& files);
};

// What an answer says of itself.
struct EngineWebRequestExtension {
    static int GetContentLength(const HttpAnswer& answer);     // 0 when unknown, and from 2 GiB on
    static Date GetLastModified(const HttpAnswer& answer);     // the first day of the year 1 when unknown
    static std::string GetDownloadError(const HttpAnswer& answer) { return answer.error; }
};

}  // namespace quillo
