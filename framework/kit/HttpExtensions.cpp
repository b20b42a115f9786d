/*
 * Builds form uploads, copies request bodies between streams and reads numbers and dates from
 * answer headers. Problems with a single file or header don't stop the caller: the file is left
 * out, or the header yields a default value.
 */
#include "kit/HttpExtensions.h"

#include <filesystem>
#include <iostream>

#include "base/Files.h"
#include "base/Text.h"
#include "core/ULog.h"
#include "world/Clocks.h"

namespace quillo {

void HttpWebRequestExtensions::UploadFile(HttpRequest& req, const FormData& additionalFormData,
                                          const std::vector<UploadFileData>& files) {
    HttpForm form;
    for (const auto& [name, value] : additionalFormData) form.push_back({name, value});
    for (const UploadFileData& file : files) {
        if (!IsFile(file.filePath)) continue;
        // Caught for each file, so that one that fails to read doesn't keep the others from being
        // sent.
        try {
            std::string bytes = ReadFile(file.filePath);
            ULog::Info(bytes.size());
            // Only the last part of the path is sent as the file's name.
            form.push_back({file.fieldName, std::move(bytes), std::filesystem::path(file.filePath).filename(), file.contentType});
        } catch (const std::exception& exception) {
            ULog::Exception(exception);
        }
    }
    req.Post(form, Date::FromUnixMilliseconds(clocks.milliseconds).ToLocal());
}

void HttpWebRequestExtensions::EndReqStream(std::iostream& op, std::ostream& target) {
    // If both are the same stream, the body is already in place and only needs flushing.
    if (&op != &target) {
        op.clear();    // after reading to its end, it would not go back
        auto end = std::copy(std::istreambuf_iterator<char>(op.seekg(0)), {}, std::ostreambuf_iterator<char>(target));
        // The iterators write straight to the stream's buffer, so a failed write wouldn't show in
        // the state of `target` by itself.
        if (end.failed()) target.setstate(std::ios::badbit);    // a full disk, for example
    }
    target.flush();
}

int EngineWebRequestExtension::GetContentLength(const HttpAnswer& answer) {
    int64_t length = 0;
    // A length that doesn't fit into an int changes in the conversion, fails the comparison and
    // gives 0.
    return ParseNumber(answer.Header("Content-Length"), length) && length == int(length) ? int(length) : 0;
}

Date EngineWebRequestExtension::GetLastModified(const HttpAnswer& answer) {
    Date date;
    Date::ReadHttp(answer.Header("Last-Modified"), date);
    return date;
}

}  // namespace quillo
