#pragma once

#include <functional>
#include <string>

namespace quillo {

// The phone calls this with the result of the check.
struct AppUpdateListener {
    std::function<void(std::string)> updateDelegate;
    void onCheckComplete(const std::string& url) const;
};

// Updates of this app or of others, found by the phone. Chinese packages abroad have none.
struct AppUpdatePlugin {
    static void SelfUpdate(bool needProgressDialog);
    // Calls back with the address of the newer version, or "", on the phone's own thread.
    static void GetUpdateInfo(const std::string& packageName, int versionCode, std::function<void(std::string)> appUpdateListener);
    static void StartDownload(const std::string&, std::function<void(std::string)>) {}    // the phone downloads by itself
};

}  // namespace quillo
