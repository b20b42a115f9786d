#pragma once

#include <functional>
#include <string>

namespace quillo {

// The phone calls this listener with the result of a search for updates.
struct AppUpdateListener {
    std::function<void(std::string)> updateDelegate;
    void onCheckComplete(const std::string& url) const;
};

// Asks the phone for updates of this app or of other apps. If this package is for a Chinese store but its language isn't
// simplified Chinese, there are no updates: the phone isn't asked.
struct AppUpdatePlugin {
    static void SelfUpdate(bool needProgressDialog);
    // Calls back with the web address of a newer version, or "" if there is none. The callback runs on the phone's own thread.
    static void GetUpdateInfo(const std::string& packageName, int versionCode, std::function<void(std::string)> appUpdateListener);
    // Does nothing: the phone downloads by itself.
    static void StartDownload(const std::string&, std::function<void(std::string)>) {}
};

}  // namespace quillo
