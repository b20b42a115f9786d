#include "kit/HttpExtensions.h"

#include <fmt/format.h>

#include <filesystem>

#include "base/Files.h"
#include "base/Text.h"
#include "core/ULog.h"
#include "world/Clocks.h"

namespace quillo {
namespace {

// A name within quotes, as browsers write it.
std::string Quoted(const std::string& name) {
    return '"' + Replace(Replace(Replace(name, "\"", "%22"), "\r", "%0D"), "\n", "%0A") + '"';
}

std::string HeaderOf(const HttpAnswer& answer, const std::string& name) {
    auto found = answer.headers.find(name);
    return found == answer.headers.end() ? "" : found->second;
}

}  // namespace

void HttpWebRequestExtensions::UploadFile(HttpRequest& req, const FormData& additionalFormData,
                                          const std::vector<UploadFileData>& files) {
    int64_t now = Date::FromUnixMilliseconds(clocks.milliseconds).ToLocal().ticks;
    std::string boundary = fmt::format("{:->27}{:x}", "", now), start = "\r\n--" + boundary, body;
    for (const auto& [name, value] : additionalFormData)
        body += start + "\r\nContent-Disposition: form-data; name=" + Quoted(name) + "\r\n\r\n" + value;
    for (const UploadFileData& file : files) {
        if (!std::filesystem::exists(file.filePath)) continue;
        try {
            std::string bytes = ReadFile(file.filePath);
            ULog::Info(bytes.size());
            body += start + "\r\nContent-Disposition: form-data; name=" + Quoted(file.fieldName) +
                    "; filename=" + Quoted(std::filesystem::path(file.filePath).filename()) +
                    "\r\nContent-Type: " + file.contentType + "\r\n\r\n" + bytes;
        } catch (const std::exception& exception) {
            ULog::Exception(exception);
        }
    }
    req.headers["Content-Type"] = "multipart/form-data; boundary=" + boundary;
    req.post = body + start + "--";
}

int EngineWebRequestExtension::GetContentLength(const HttpAnswer& answer) {
    int64_t length = 0;
    return ParseNumber(HeaderOf(answer, "Content-Length"), length) && length == int(length) ? int(length) : 0;
}

Date EngineWebRequestExtension::GetLastModified(const HttpAnswer& answer) {
    Date date;
    Date::ReadHttp(HeaderOf(answer, "Last-Modified"), date);
    return date;
}

}  // namespace quillo
