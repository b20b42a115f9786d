/*
 * Requests for updates are queued for the main thread, where the phone's plug-in is called, and
 * its answer travels back through AppUpdateListener to the caller's function.
 */
#include "shell/AppUpdatePlugin.h"

#include "bridge/QuibAndroid.h"
#include "core/ThreadHelper.h"

namespace quillo {

void AppUpdateListener::onCheckComplete(const std::string& url) const {
    ULog::Info("AppUpdateListener onCheckComplete " + url);
    if (updateDelegate) updateDelegate(url);
}

void AppUpdatePlugin::SelfUpdate(bool needProgressDialog) {
    if (BasicEntryInternalExt::IsChineseInternational()) return;
    ThreadHelper::QueueOnMainThread([=] { QuibAndroid::CallStatic("selfUpdate", needProgressDialog); });
}

void AppUpdatePlugin::GetUpdateInfo(const std::string& packageName, int versionCode,
                                    std::function<void(std::string)> appUpdateListener) {
    // In the editor the callback is not called at all.
    if (phone.inEditor) return;
    if (BasicEntryInternalExt::IsChineseInternational()) {
        // This answer comes at once, on the caller's thread.
        if (appUpdateListener) appUpdateListener("");
        return;
    }
    // Captures copies, since the queued work may run after this function has returned.
    ThreadHelper::QueueOnMainThread([=] {
        UpdateListener listener = [answer = AppUpdateListener{appUpdateListener}](const std::string& url) {
            answer.onCheckComplete(url);
        };
        QuibAndroid::CallStatic("getUpdateInfo", packageName, versionCode, listener);
    });
}

}  // namespace quillo
