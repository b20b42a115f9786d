#include "downloads/HttpAsyDownload.h"

#include "assets/Common.h"
#include "assets/FileHelper.h"
#include "base/Files.h"
#include "base/Text.h"
#include "downloads/Compress.h"
#include "web/Escape.h"

namespace quillo {

HttpAnswer WebRequestExtensions::BetterEndGetResponse(HttpAnswer answer) {
    if (!answer.error.empty() && answer.status < 300) throw IOException(answer.error);
    return answer;
}

HttpAsyDownload::HttpAsyDownload(std::string address, bool isSingleUrl)
    : url(isSingleUrl || address.ends_with('/') || address.ends_with('\\') ? std::move(address) : address + "/"),
      isSingleUrl(isSingleUrl) {}

std::string HttpAsyDownload::FullName() const { return root.empty() ? "" : FileWithin(root, localName); }

std::string HttpAsyDownload::DownloadUrl() const {
    return isSingleUrl ? url : url + (SpecialEscape ? Common::EscapeURL(localName) : PlusEscaped(localName));
}

std::shared_ptr<DownloadContent> HttpAsyDownload::Content() const {
    std::lock_guard guard(lock);
    return content;
}

// --- Start and end ---

void HttpAsyDownload::Start(const std::string& newRoot, const std::string& local_file_name, Notify notify,
                            ErrorCallback error_cb, const BeginCallback& begin_cb) {
    std::lock_guard guard(lock);
    Abort();
    root = newRoot;
    localName = local_file_name;
    isDone = false;
    errorCode = emErrorCode::None;
    length = completedLength = presentLength = 0;
    if (FullName().empty()) throw ArgumentException("\"" + localName + "\" is not a file name inside \"" + root + "\"");
    content = std::make_shared<DownloadContent>(FullName(), false);
    callbacks = std::make_shared<Callbacks>(std::move(notify), std::move(error_cb));
    presentLength = content->Length;
    if (begin_cb) begin_cb(presentLength);
    RunAside([self = shared_from_this(), run = content, address = DownloadUrl(), name = localName] {
        self->Download(run, address, name);
    });
}

void HttpAsyDownload::Abort() {
    std::lock_guard guard(lock);
    if (content) Fail(content, emErrorCode::Abort);
    else isDone = true;
}

void HttpAsyDownload::ClearCallback() {
    std::lock_guard guard(lock);
    if (callbacks) callbacks = std::make_shared<Callbacks>();
}

void HttpAsyDownload::Fail(Run run, emErrorCode code) {
    std::lock_guard guard(lock);
    if (content != run) return;
    content = nullptr;
    run->State = DownloadContent::Failed;
    run->Close();
    errorCode = code;
    isDone = true;
    engineLog.Info(localName + " 下载失败,失败Code:" + InfoOf<emErrorCode>().NameOf(int64_t(code)));
    if (auto heard = std::exchange(callbacks, nullptr); heard->error) heard->error(*this);
}

// --- On its thread ---

void HttpAsyDownload::Download(const Run& run, const std::string& address, const std::string& name) {
    emErrorCode fault = emErrorCode::NoResponse;
    try {
        std::string scheme = Lower(address.substr(0, address.find("://")));
        if (scheme != "http" && scheme != "https") throw ArgumentException("the address must begin with http:// or https://");
        fault = emErrorCode::DownloadError;
        if (std::lock_guard guard(lock); !run->IsOpen()) throw IOException("cannot write " + run->TempFileFullName());

        int64_t present = run->LastTimeCompletedLength;
        HttpAnswer answer = Ask(run, address, "If-Modified-Since", present ? run->LastModified.ToHttp() : "");
        bool unchanged = answer.status == 304;
        if (unchanged) answer = Ask(run, address, "Range", fmt::format("bytes={}-", present));
        if (answer.late) {
            engineLog.Info("超时响应：" + address.substr(0, address.find('?')));
            return Fail(run, emErrorCode::TimeOut);
        }
        if (run->HasResponse() || !answer.status) answer = WebRequestExtensions::BetterEndGetResponse(std::move(answer));

        // The file was complete already; only its name was missing.
        bool complete = answer.status == 416 && answer.Header("Content-Range") == fmt::format("bytes */{}", present);
        if (complete) length = present;
        if (complete || run->HasResponse()) return PutInPlace(run, name);

        std::lock_guard guard(lock);
        if (answer.status == 416 && content == run) run->OpenFileAsNew();    // this part cannot be resumed
        Fail(run, unchanged && answer.status == 304 ? emErrorCode::Abort : emErrorCode::NoResponse);
    } catch (const std::exception& exception) {
        std::lock_guard guard(lock);
        if (content != run) return;    // aborted, or started again
        engineLog.Warning("HttpAsyDownload - \"" + name + "\" download failed!\nMessage:" + exception.what());
        Fail(run, fault);
    }
}

// Sends a request and writes the file's data to the disk as it arrives. Other answers, such as error pages, are ignored.
HttpAnswer HttpAsyDownload::Ask(const Run& run, const std::string& address, const std::string& header, const std::string& value) {
    const std::string plain = "identity";    // a packed file could not be resumed
    HttpRequest request{.url = address,
                        .headers = {{"Connection", "close"}, {"Accept-Encoding", plain}},
                        .patience = float(Patience) / 1000};
    if (!value.empty()) request.headers[header] = value;
    request.meanwhile = [&](HttpAnswer& soFar) {
        std::string bytes = std::exchange(soFar.body, "");
        std::unique_lock guard(lock);
        if (run->State == DownloadContent::Canceling) Fail(run, emErrorCode::Cancel);
        bool isPlain = soFar.Header("Content-Encoding").empty() || Lower(soFar.Header("Content-Encoding")) == plain;
        bool continues = isPlain && soFar.status == 206 && header == "Range", comes = continues || (isPlain && soFar.status == 200);
        if (continues && content == run && !run->IsContinuedBy(soFar)) {
            run->OpenFileAsNew();    // the next try fetches the whole file
            Fail(run, emErrorCode::NoResponse);
        }
        if (comes && content == run) {
            if (!run->HasResponse()) TakeUp(soFar);
            if (bytes.empty()) return true;
            guard.unlock();    // the disk may be slow, and Abort must not wait for it
            run->ResponseStream(bytes);
            guard.lock();
            Tell(run, int64_t(bytes.size()));
        }
        return content == run && (comes || !soFar.status);
    };
    HttpAnswer answer = request.Send();
    request.meanwhile(answer);    // an empty file has caused no call yet
    return answer;
}

void HttpAsyDownload::TakeUp(const HttpAnswer& answer) {
    if (answer.status == 200 && content->Length > 0) content->OpenFileAsNew();    // it has changed: the whole file follows
    presentLength = content->Length;
    // A server may send only a part of the rest: "bytes 2000-2999/5000", or "/*" if it doesn't know the length.
    const std::string part = answer.status == 206 ? answer.Header("Content-Range") : "";
    int64_t coming, whole;
    if (ParseNumber(part.substr(part.rfind('/') + 1), whole)) length = whole;
    else length = part.empty() && ParseNumber(answer.Header("Content-Length"), coming) ? content->Length + coming : -1;
    content->WebResponse(answer);
}

// Notifies of bytes that are now on the disk, in small pieces.
void HttpAsyDownload::Tell(const Run& run, int64_t bytes) {
    int64_t before = run->Length - bytes;
    while (bytes > 0 && content == run) {
        int64_t piece = std::min<int64_t>(bytes, DownloadContent::BUFFER_SIZE);
        bytes -= piece;
        completedLength += piece;
        presentLength = before += piece;
        if (auto heard = callbacks; heard->notify) heard->notify(*this, piece);
    }
}

void HttpAsyDownload::PutInPlace(const Run& run, const std::string& name) {
    // A resumed file of unknown length may lack its end. The next try finds out: the server answers 416 if it is complete.
    bool lacksItsEnd = length < 1 ? run->LastTimeCompletedLength > 0 : length != run->Length;
    if (lacksItsEnd) return Fail(run, emErrorCode::DownloadError);

    // Not under the lock, since reading the file takes a while.
    Digest digest = CheckMd5 && !Compress::IsCompressFile(name) ? Verify(name, run->Md5()) : Digest::Right;
    bool isWanted = !IsWanted || IsWanted(run->TempFileFullName());
    std::unique_lock guard(lock);
    if (content != run) return;
    if (digest == Digest::Wrong) engineLog.Error(name + "md5 不匹配，下载失败");
    if (digest == Digest::Wrong || !isWanted) {
        FileHelper::DeleteFile(run->TempFileFullName());
        return Fail(run, digest == Digest::Wrong ? emErrorCode::Md5 : emErrorCode::DownloadError);
    }
    run->State = DownloadContent::Completed;
    guard.unlock();
    run->Close();
    if (digest == Digest::Unlisted) throw IOException("the shipped manifest does not list the bundle");

    guard.lock();
    if (content != run) return;
    content = nullptr;
    isDone = true;
    engineLog.Info(name + " 下载完成");
    if (auto heard = std::exchange(callbacks, nullptr); heard->notify) heard->notify(*this, 0);
}

HttpAsyDownload::Digest HttpAsyDownload::Verify(const std::string& localName, const std::string& md5) {
    size_t version = localName.rfind('_');
    if (version == std::string::npos) return Digest::Right;
    auto manifest = Common::LoadResourcesManifestByPath(Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME));
    auto bundle = manifest.Find(localName.substr(0, version));
    return !bundle ? Digest::Unlisted : bundle->Md5 == md5 ? Digest::Right : Digest::Wrong;
}

}  // namespace quillo
