/*
 * Carries share requests to the phone's plug-in and brings the results back. A request copies its
 * arguments into an action, and Run posts that action to the phone's UI thread. Its listener turns
 * the plug-in's platform number back into a Platform before it calls the callback. Results that
 * arrive through the static callback functions take the same listeners, filled with the static
 * delegates.
 */
#include "sharing/Social.h"

#include <algorithm>

#include "base/Text.h"
#include "bridge/QuibAndroid.h"
#include "windows/AlertView.h"

namespace quillo {

// On other platforms the action is dropped: nothing is logged, and a share callback gets no
// answer.
void Social::Run(Action action) {
    if (BasicEntry::IsAndroidPlatform()) Activity::RunOnUiThread(std::move(action));
}

// --- Sharing ---

static ShareListener ToPhone(Social::ShareDelegate callback) {
    // Replaced before wrapping, so that a share without a callback still reports its result.
    if (!callback) callback = Social::DefaultShareCallbak;
    return [listener = AndroidShareListener{std::move(callback)}](int platform, int stCode, const std::string& errorMsg) {
        listener.onShare(platform, stCode, errorMsg);
    };
}

void Social::DirectShare(Platform platform, Text text, Text imagePath, Text title, Text targeturl, ShareDelegate callback) {
    ULog::Info(fmt::format("platform = {}, text = {}, imagePath = {}, title = {}, targeturl = {}", Any(platform).Text(), text,
                           imagePath, title, targeturl));
    // The action may run after this function has returned. Capturing with = copies the strings
    // themselves, although Text is a reference, so the caller's strings need not live on.
    Run([=, listener = ToPhone(std::move(callback))] {
        QuibAndroid::DirectShare(text, imagePath, title, targeturl, int(platform), listener);
    });
}

void Social::OpenShareWithImagePath(const Platforms& platforms, Text text, Text imagePath, Text title, Text targeturl,
                                    ShareDelegate callback) {
    if (platforms.empty() || phone.inEditor) return ULog::Error("平台不能为空");
    std::vector<int> numbers;
    // The plug-in takes the enum's numbers in the caller's order: {QQ, SINA} becomes {24, 1}.
    for (Platform platform : platforms) numbers.push_back(int(platform));
    Run([=, listener = ToPhone(std::move(callback))] {
        QuibAndroid::OpenShareWithImagePath(numbers, text, imagePath, title, targeturl, listener);
    });
}

void Social::DefaultShareCallbak(Platform platform, int stCode, std::string errorMsg) {
    ULog::Info(fmt::format("DefaultShareCallbak platform={} stCode={} errorMsg={}", Any(platform).Text(), stCode, errorMsg));
    if (stCode == SUCCESS) ULog::Info("分享成功");
    else AlertView::ShowAlert("", errorMsg, "确定");
}

// --- Authorisation ---

// The phone's plug-in does not support authorisation: the listeners are created but never called.

void Social::SetPlatforms(const Platforms&) {
    if (appKey.empty()) return ULog::Error("请设置appkey");
    Run([] {});
}

void Social::Authorize(Platform platform, AuthDelegate callback) {
    if (!BasicEntry::IsAndroidPlatform()) return;
    SetPlatforms({platform});
    Run([listener = AndroidAuthListener{std::move(callback)}] {});
}
void Social::DeleteAuthorization(Platform, AuthDelegate callback) {
    if (appKey.empty() || phone.inEditor) ULog::Error("请设置appkey");
    Run([listener = AndroidAuthListener{std::move(callback)}] {});
}
void Social::setDismissDelegate(ShareBoardDismissDelegate callback) {
    Run([listener = AndroidDismissListener{std::move(callback)}] {});
}

// --- What comes back ---

void AndroidShareListener::onShare(int platform, int stCode, const std::string& errorMsg) const {
    // ShareCallback passes shareDelegate on as it is, possibly empty. Such a result is dropped
    // here without the default alert, because only ToPhone fills that in.
    if (shareDelegate) shareDelegate(Social::Platform(platform), stCode, errorMsg);
}
void AndroidDismissListener::onDismiss() const {
    if (dismissDelegate) dismissDelegate();
}

// A key without a value is left out.
void AndroidAuthListener::onAuth(int platform, int stCode, const std::string& key, const std::string& value) const {
    ULog::Info("xxxxxx stCode=" + std::to_string(stCode));
    std::vector<std::string> keys = Split(key, ','), values = Split(value, ',');
    std::map<std::string, std::string> pairs;
    // Pairs by position and stops at the shorter list: keys "a,b,c" with values "1,2" give a=1 and
    // b=2. If a key occurs twice, the later value wins.
    for (size_t i = 0; i < std::min(keys.size(), values.size()); i++) pairs[keys[i]] = values[i];
    ULog::Info("xxxxxx length=" + std::to_string(values.size()));
    if (authDelegate) authDelegate(Social::Platform(platform), stCode, pairs);
}

void Social::AuthCallback(int platform, int stCode, Text key, Text value) {
    // The temporary listener holds its own copy of the delegate, so a delegate may replace
    // authDelegate while it is running.
    AndroidAuthListener{authDelegate}.onAuth(platform, stCode, key, value);
}
void Social::ShareCallback(int platform, int stCode, Text errorMsg) {
    AndroidShareListener{shareDelegate}.onShare(platform, stCode, errorMsg);
}
void Social::ShareBoardCallback() { AndroidDismissListener{dismissDelegate}.onDismiss(); }

}  // namespace quillo
