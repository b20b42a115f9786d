#include "downloads/FileDownloader.h"

#include <algorithm>

namespace quillo {

void FileDownloader::Reset(const std::string& newUrl, const std::string& root, const std::string& file_name) {
    url = newUrl;
    rootPath = root;
    fileName = file_name;
    isDone = false;
    errorCode = HttpAsyDownload::emErrorCode::None;
    completedSize = completedSizeTotal = totalSize = 0;
}

void FileDownloader::Start(Notify notifyCallback) {
    Reset(url, rootPath, fileName);
    download = std::make_shared<HttpAsyDownload>(url, false);
    download->Start(
        rootPath, fileName,
        [self = shared_from_this(), notify = std::move(notifyCallback)](HttpAsyDownload& engine, int64_t bytes) {
            self->Hear(engine, bytes, notify);
        },
        [self = shared_from_this()](HttpAsyDownload& engine) {
            self->errorCode = engine.ErrorCode();
            self->isDone = true;
        },
        [this](int64_t offset) { completedSizeTotal = offset; });
}

void FileDownloader::Hear(const HttpAsyDownload& engine, int64_t bytes, const Notify& notify) {
    completedSize = engine.CompletedLength();
    int64_t present = engine.PresentLength();    // falls if a changed file starts again
    completedSizeTotal = engine.IsDone() ? present : std::max(completedSizeTotal.load(), present);
    totalSize = engine.Length();
    if (notify) notify(*this, bytes);
    isDone = engine.IsDone();
}

void FileDownloader::Abort() {
    if (download) download->Abort();
}

}  // namespace quillo
