#pragma once

#include <functional>
#include <string>

namespace quillo {

// What the phone calls when it knows more.
struct AppUpdateListener {
    std::function<void(std::string)> updateDelegate;
    void onCheckComplete(const std::string& url) const;
};

// Newer versions of this app, or of another one, as the phone finds them. Packages for home stores abroad have none.
struct AppUpdatePlugin {
    static void SelfUpdate(bool needProgressDialog);
    // Answers with where the newer version lies, on the phone's own thread.
    static void GetUpdateInfo(const std::string& packageName, int versionCode, std::function<void(std::string)> appUpdateListener);
    static void StartDownload(const std::string&, std::function<void(std::string)>) {}    // the phone loads it by itself
};

}  // namespace quillo
