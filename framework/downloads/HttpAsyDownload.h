#pragma once

#include <functional>
#include <mutex>

#include "base/Type.h"
#include "downloads/DownloadContent.h"

namespace quillo {

// Downloads one file into a folder, on a thread of its own. It goes on where an earlier download of that file has stopped, if
// the server says that nothing has changed. What it fetches gets its name only once it is whole. Make it with
// std::make_shared: it lives on as long as it downloads. It may start again.
//
// Who may call what from which thread, in all of this room: components and whatever asks the app's servers (PackageDownloader,
// DomainManager, QuilloSigner) belong to the main thread. A download (this one, FileDownloader, AssetBundleDownloader) is
// started and aborted by one thread, and tells any thread how far it is. Its callbacks come from the download's own thread, or
// from whoever aborts it, and under its lock: they take notes for the next frame, touch no scene object and wait for no other
// thread. Several threads may share a SectionedFileStream; all else is for one at a time.
class HttpAsyDownload : public std::enable_shared_from_this<HttpAsyDownload> {
public:
    enum class emErrorCode { None, Cancel, NoResponse, DownloadError, TimeOut, Abort, Md5 };

    static constexpr int TIMEOUT_TIME = 300000;                // milliseconds without a word from the server
    inline static std::atomic<int> Patience = TIMEOUT_TIME;    // the same, as it is in effect
    inline static std::atomic<bool> SpecialEscape = false;     // file names are escaped as Common does; nothing is gone on with
    inline static std::atomic<bool> CheckMd5 = false;          // a bundle must be what the shipped manifest says

    using Notify = std::function<void(HttpAsyDownload& download, int64_t bytes)>;
    using ErrorCallback = std::function<void(HttpAsyDownload& download)>;
    using BeginCallback = std::function<void(int64_t offset)>;

    // The address of a folder, or of the file itself.
    HttpAsyDownload(std::string url, bool isSingleUrl);

    // Checks the complete file before it gets its name, on the download's thread. False deletes the file: the download fails.
    std::function<bool(const std::string& file)> IsWanted;

    // `begin_cb` hears at once how much is there already, `notify` of each piece that comes and of 0 bytes at the good end,
    // `error_cb` of any other end. Throws when the file has no place in that folder.
    void Start(const std::string& root, const std::string& local_file_name, Notify notify = nullptr,
               ErrorCallback error_cb = nullptr, const BeginCallback& begin_cb = nullptr);
    void Abort();
    void ClearCallback();

    const std::string& URL() const { return url; }
    const std::string& Root() const { return root; }
    const std::string& LocalName() const { return localName; }
    std::string FullName() const;                       // "" when there is none, or when it would lie outside of the folder
    bool IsDone() const { return isDone; }
    emErrorCode ErrorCode() const { return errorCode; }
    int64_t Length() const { return length; }           // of the whole file; below 1 while it is unknown
    int64_t CompletedLength() const { return completedLength; }    // what this download has received
    int64_t PresentLength() const { return presentLength; }        // with what it goes on with
    std::shared_ptr<DownloadContent> Content() const;   // null when nothing runs

    // What the shipped manifest says to the digest of a bundle's file; names that are no bundle's are right.
    enum class Digest { Right, Wrong, Unlisted };
    static Digest Verify(const std::string& localName, const std::string& md5);

private:
    using Run = std::shared_ptr<DownloadContent>;    // one download from its start to its end: `content` as long as it counts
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
    std::shared_ptr<const Callbacks> callbacks;    // held while one is called: it may clear them
};

// A server's "no" is an answer too; these throw only when none came, or not all of it.
struct WebRequestExtensions {
    static HttpAnswer BetterEndGetResponse(HttpAnswer answer);
    static HttpAnswer BetterGetResponse(const HttpRequest& request) { return BetterEndGetResponse(request.Send()); }
};

}  // namespace quillo
