#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Type.h"

namespace quillo {

// Shares a text, a picture and a link through the phone's share module. Callbacks are called on the phone's own thread.
class Social {
public:
    using Text = const std::string&;
    enum class Platform { SINA = 1, QZONE = 6, FACEBOOK = 10, TWITTER = 11, WEIXIN = 22, WEIXIN_CIRCLE = 23, QQ = 24 };
    using Platforms = std::vector<Platform>;

    using Action = std::function<void()>;
    using ShareDelegate = std::function<void(Platform platform, int stCode, std::string errorMsg)>;
    using AuthDelegate = std::function<void(Platform platform, int stCode, std::map<std::string, std::string> values)>;
    using AuthHandler = std::function<void(Platform platform, int stCode, std::string key, std::string value)>;
    using ShareBoardDismissDelegate = std::function<void()>;

    static constexpr int SUCCESS = 200;    // value of stCode; all other values are failures

    // DirectShare shares to the given platform. OpenShareWithImagePath lets the user choose one on the phone's share board.
    // Without a callback, an alert reports failures.
    static void DirectShare(Platform platform, Text text, Text imagePath, Text title, Text targeturl,
                            ShareDelegate callback = nullptr);
    static void OpenShareWithImagePath(const Platforms& platforms, Text text, Text imagePath, Text title, Text targeturl,
                                       ShareDelegate callback = nullptr);
    static void DefaultShareCallbak(Platform platform, int stCode, std::string errorMsg);

    // The share module does not support these functions yet: it never calls the callbacks.
    static void Authorize(Platform platform, AuthDelegate callback);
    static void DeleteAuthorization(Platform platform, AuthDelegate callback);
    static bool IsAuthorized(Platform) { return false; }
    static void setDismissDelegate(ShareBoardDismissDelegate callback);

    inline static std::string appKey;      // identifies this app to the share module; set before Authorize

    // For a share module that cannot use the callbacks given to the functions above: it calls these functions, which pass the
    // result to authDelegate, shareDelegate or dismissDelegate.
    static void AuthCallback(int platform, int stCode, Text key, Text value);
    static void ShareCallback(int platform, int stCode, Text errorMsg);
    static void ShareBoardCallback();
    inline static AuthDelegate authDelegate;
    inline static ShareDelegate shareDelegate;
    inline static ShareBoardDismissDelegate dismissDelegate;

private:
    static void SetPlatforms(const Platforms& platforms);
    static void Run(Action action);        // runs the action on the phone's own thread
};

// Listeners that the phone's share module calls.
struct AndroidShareListener {
    Social::ShareDelegate shareDelegate;
    void onShare(int platform, int stCode, const std::string& errorMsg) const;
};
struct AndroidAuthListener {
    Social::AuthDelegate authDelegate;
    // `key` and `value` are comma-separated lists.
    void onAuth(int platform, int stCode, const std::string& key, const std::string& value) const;
};
struct AndroidDismissListener {
    Social::ShareBoardDismissDelegate dismissDelegate;
    void onDismiss() const;
};

}  // namespace quillo
