#pragma once

#include <functional>
#include <mutex>

#include "base/Type.h"
#include "downloads/DownloadContent.h"

namespace quillo {

// Downloads one file into a folder, on its own thread. Resumes an earlier partial download if the server's file is unchanged.
// Until it is complete, the file has a temporary name. Create this object with std::make_shared: it stays alive during the
// download. Calling Start again aborts a running download.
//
// Threads, for all of framework/downloads:
// - Use PackageDownloader, DomainManager and QuilloSigner on the main thread.
// - Start and abort a download (this class, FileDownloader, AssetBundleDownloader) on the same thread. Any thread may read the
//   progress.
// - Callbacks run on the download's thread or on the thread that calls Abort, while the download is locked. They must not use
//   scene objects or wait for another thread.
// - Several threads may share a SectionedFileStream. Use an object of any other class on one thread at a time.
class HttpAsyDownload : public std::enable_shared_from_this<HttpAsyDownload> {
public:
    enum class emErrorCode { None, Cancel, NoResponse, DownloadError, TimeOut, Abort, Md5 };

    static constexpr int TIMEOUT_TIME = 300000;                // default of Patience
    inline static std::atomic<int> Patience = TIMEOUT_TIME;    // longest wait for an answer or more data, milliseconds
    // If true, file names in URLs are escaped by Common::EscapeURL, and downloads never resume.
    inline static std::atomic<bool> SpecialEscape = false;
    inline static std::atomic<bool> CheckMd5 = false;          // true: checks the MD5 of bundles, see Verify

    using Notify = std::function<void(HttpAsyDownload& download, int64_t bytes)>;
    using ErrorCallback = std::function<void(HttpAsyDownload& download)>;
    using BeginCallback = std::function<void(int64_t offset)>;

    // `url` is the address of the folder, or with `isSingleUrl` the address of the file itself.
    HttpAsyDownload(std::string url, bool isSingleUrl);

    // Optional: checks the complete file before it gets its final name, on the download's thread. Returning false deletes the
    // file, and the download fails.
    std::function<bool(const std::string& file)> IsWanted;

    // Saves the file in the folder `root`. First calls `begin_cb` with the number of bytes that an earlier download has saved.
    // Then calls `notify` with the size of each received piece. At the end calls `notify` with 0; after a failure or Abort(),
    // calls `error_cb` instead. Throws if the file name is empty or leads out of `root`.
    void Start(const std::string& root, const std::string& local_file_name, Notify notify = nullptr,
               ErrorCallback error_cb = nullptr, const BeginCallback& begin_cb = nullptr);
    void Abort();
    void ClearCallback();

    const std::string& URL() const { return url; }
    const std::string& Root() const { return root; }
    const std::string& LocalName() const { return localName; }
    std::string FullName() const;                       // full path of the target; "" before Start
    bool IsDone() const { return isDone; }
    emErrorCode ErrorCode() const { return errorCode; }
    int64_t Length() const { return length; }           // bytes of the whole file; below 1 while unknown
    int64_t CompletedLength() const { return completedLength; }    // bytes received by this download
    int64_t PresentLength() const { return presentLength; }        // bytes in the file, including earlier downloads
    std::shared_ptr<DownloadContent> Content() const;   // the file that is being written; null if no download runs

    // Compares `md5`, the checksum of a downloaded bundle, with the manifest in the application package. Returns Unlisted if
    // the manifest lacks the bundle. A file without a version number in its name is no bundle: it counts as Right.
    enum class Digest { Right, Wrong, Unlisted };
    static Digest Verify(const std::string& localName, const std::string& md5);

private:
    // Identifies one call of Start. As soon as `content` is another Run, the download of that call is aborted.
    using Run = std::shared_ptr<DownloadContent>;
    struct Callbacks {
        Notify notify;
        ErrorCallback error;
    };
    std::string DownloadUrl() const;
    void Download(const Run& run, const std::string& address, const std::string& name);
    HttpAnswer Ask(const Run& run, const std::string& address, const std::string& header, const std::string& value);
    void TakeUp(const HttpAnswer& answer);
    void Tell(const Run& run, int64_t bytes);
    void PutInPlace(const Run& run, const std::string& name);
    void Fail(Run run, emErrorCode code);

    const std::string url;
    const bool isSingleUrl;
    std::string root, localName;
    std::atomic<bool> isDone = false;
    std::atomic<emErrorCode> errorCode = emErrorCode::None;
    std::atomic<int64_t> length = 0, completedLength = 0, presentLength = 0;

    mutable std::recursive_mutex lock;
    Run content;
    std::shared_ptr<const Callbacks> callbacks;    // shared, since a callback may clear them
};

// Both functions return every complete answer, also a 404, and throw if the answer is missing or incomplete.
struct WebRequestExtensions {
    static HttpAnswer BetterEndGetResponse(HttpAnswer answer);
    static HttpAnswer BetterGetResponse(const HttpRequest& request) { return BetterEndGetResponse(request.Send()); }
};

}  // namespace quillo
