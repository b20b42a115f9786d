#pragma once

#include <atomic>
#include <functional>
#include <memory>

#include "base/Date.h"
#include "base/FileStream.h"
#include "data/Bytes.h"
#include "web/HttpRequest.h"

namespace quillo {

using namespace engine;

// The disk side of one download. What arrives goes to a file beside the target, "FILE.download", which takes the target's
// place once all is there. Behind its last byte that file says, in 32 digits, when the server had last changed it: so a later
// download can go on from there. Where that is missing, as after a kill in the middle of a write, it begins anew.
class DownloadContent {
public:
    static constexpr int FILE_LAST_MODIFIED_SIZE = 32;
    static constexpr int BUFFER_SIZE = 1024;             // the most bytes that are told of at once
    static constexpr const char* TEMP_EXTENSION_NAME = ".download";

    enum emState { Downloading, Canceling, Completed, Failed };
    std::atomic<emState> State = Downloading;            // whoever sets Canceling stops the download

    // Goes on with what an earlier download has left, unless told to begin anew. Throws when the target's folder cannot be
    // made.
    DownloadContent(std::string file_name, bool is_new);

    bool IsOpen() const { return FS != nullptr; }        // not when another one is downloading the same file
    bool IsContinuedBy(const HttpAnswer& answer) const;  // it sends what follows here, of the same file
    void WebResponse(const HttpAnswer& answer);          // the server has begun to send
    bool HasResponse() const { return !lastModified.empty(); }
    void ResponseStream(std::string_view bytes);         // what it sends; lost when another thread has closed this meanwhile
    void Close();                                        // throws when a completed file cannot take its place
    void OpenFileAsNew();                                // forgets what is there

    const std::string FileFullName;
    std::string TempFileFullName() const { return FileFullName + TEMP_EXTENSION_NAME; }
    int64_t LastTimeCompletedLength = 0;                 // bytes that earlier downloads have left
    int64_t Length = 0;                                  // bytes that are there now
    Date LastModified;                                   // as the earlier download was told, on the phone's clock
    std::string Md5();

private:
    FileStream& File() const;                            // throws when it could not be opened
    void OpenFile(bool is_new);
    bool OpenFileAsOld();
    bool ReadLastModified(Date& time) const;
    void AtWork(const std::function<void()>& work);
    void Write(std::string_view bytes);
    void TakePlace();
    void CloseFile();
    void WriteLastModified();

    std::unique_ptr<FileStream> FS;                      // null when it could not be opened, and after the end
    std::string Buffer, lastModified;                    // the latter as the file says it; "" before the server's answer
    bool isTorn = false;                                 // the date isn't behind the last byte, as when the disk was full
    bool isBusy = false;                                 // the disk is at work for it
};

}  // namespace quillo
