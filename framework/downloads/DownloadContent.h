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

// The file of one download: "FILE.download", which replaces the target when complete. Until then its last 32 bytes are the
// time at which the server's file was modified. A later download resumes only if the server's file still has this time. If the
// time is missing, for example because the app was killed during a write, the download starts from the beginning.
class DownloadContent {
public:
    static constexpr int FILE_LAST_MODIFIED_SIZE = 32;
    static constexpr int BUFFER_SIZE = 1024;             // maximum number of bytes that one notification reports
    static constexpr const char* TEMP_EXTENSION_NAME = ".download";

    enum emState { Downloading, Canceling, Completed, Failed };
    std::atomic<emState> State = Downloading;            // set Canceling to stop the download

    // Resumes an earlier download unless `is_new` is true. Throws if the target's folder cannot be created.
    DownloadContent(std::string file_name, bool is_new);

    bool IsOpen() const { return FS != nullptr; }        // false if another download writes the file
    bool IsContinuedBy(const HttpAnswer& answer) const;  // true if the answer holds the missing rest of this file
    void WebResponse(const HttpAnswer& answer);          // stores the file's modification time; call before ResponseStream
    bool HasResponse() const { return !lastModified.empty(); }
    void ResponseStream(std::string_view bytes);         // appends data; ignored if another thread has called Close
    void Close();                                        // if State is Completed, replaces the target; throws on failure
    void OpenFileAsNew();                                // deletes the received data

    const std::string FileFullName;
    std::string TempFileFullName() const { return FileFullName + TEMP_EXTENSION_NAME; }
    int64_t LastTimeCompletedLength = 0;                 // bytes that an earlier, interrupted download has saved
    int64_t Length = 0;                                  // bytes in the file now
    Date LastModified;                                   // when the resumed file was modified on the server, local time
    std::string Md5();

private:
    FileStream& File() const;                            // throws if the file is not open
    void OpenFile(bool is_new);
    bool OpenFileAsOld();
    bool ReadLastModified(Date& time) const;
    void AtWork(const std::function<void()>& work);
    void Write(std::string_view bytes);
    void TakePlace();
    void CloseFile();
    void WriteLastModified();

    std::unique_ptr<FileStream> FS;                      // the open file; null if it could not be opened, and after Close
    std::string Buffer, lastModified;                    // lastModified: the time in 32 digits; "" before the server's answer
    bool isTorn = false;                                 // the last write failed: the file may not end with the time
    bool isBusy = false;                                 // a disk operation is running
};

}  // namespace quillo
