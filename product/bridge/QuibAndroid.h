#pragma once

#include <string>

#include "core/BasicEntry.h"
#include "device/Plugin.h"

namespace quillo {

// The road into the maker's plug-in on the phone. Without the plug-in, and in the editor, calls do nothing.
class QuibAndroid {
public:
    template <class Result = void, class... Arguments>
    static Result CallStatic(std::string_view method, const Arguments&... arguments) {
        NativeClass platform = platformSystemClass();
        if (phoneIsEditor() || platform.IsMissing()) return Result();
        return platform.Call<Result>(method, Boxed(arguments)...);
    }

    static std::string OpenProtocol(const std::string& request);
    static void ShowToast(const std::string& str);
    static void SetKeyChain(const std::string& key, const std::string& value);
    static std::string GetKeyChain(const std::string& key);
    static bool DeleteKeyChain(const std::string& key);
    static std::string GetStringForKey(const std::string& key);    // a product switch: off is "0"
    static void ShowAdView(int layout);
    static void HideAdView();
    static void ShowClosingAdvertisement();
    static void ShowOlderAgeNative() { CallStatic("showNative"); }
    static int GetAppAge();

    // Videos and pages of its own.
    static void PlayVideoList(const std::string& urlList, const std::string& iqyId);
    static void PlayVideoMovie(const std::string& path) { Try("playLocalVideo", path); }
    static void PlayBoxVideo(const std::string& videoName) { Try("playBoxMovie", "assets/" + videoName); }
    static void AddQuilloWebView() { CallStatic("openWebNavigator", "", 0); }
    static void JoinQQGroup() { CallStatic("joinQQGroup"); }
    static std::string GetAdvertisementData(int type);
    static void WriteShowTime(const std::string& key, const std::string& updateTime, int showNum) { CallStatic("writeShowTime", key, updateTime, showNum); }

    // Space and files.
    static int GetSDCardAvailableSizeInMB();    // -1 when it doesn't answer
    static std::string GetSDTotalSize() { return CallStatic<std::string>("getSDTotalSize"); }
    static int GetSDTotalSizeInMB();
    static std::string GetSDCardQuilloPath();
    using Bytes = std::vector<uint8_t>;
    static bool IsExistInFilesDir(const std::string& path) { return CallStatic<bool>("checkFileInFilesDir", path); }
    static Bytes ReadFromFilesDir(const std::string& path) { return CallStatic<Bytes>("readFromFilesDir", path); }
    static void WriteToFilesDir(const std::string& path, const Bytes& bytes) { CallStatic("writeToFilesDir", path, bytes); }
    static Bytes ReadFromAssets(const std::string& path) { return CallStatic<Bytes>("readFromAssets", path); }
    static bool ExistsApk(const std::string& appkey) { return phoneIsEditor() || CallStatic<bool>("existsApk", appkey); }

private:
    static NativeClass platformSystemClass();
    static bool phoneIsEditor();
    static void Try(const char* method, const std::string& argument);    // a failure is logged
    template <class T> static auto Boxed(const T& value) {
        if constexpr (std::is_convertible_v<T, std::string_view>) return std::string(value);
        else return value;
    }
};

// The other class of the plug-in: further apps on the phone.
struct QuibAndroidExpand {
    static bool IsAppInstalled(const std::string& packageName);
    static void LaunchApp(const std::string& packageName);
    static void UnInstallApp(const std::string& appKey);
    static void MakeText(const std::string& text, int duration);    // a short notice
    static bool IsFullScreenSize();

private:
    static NativeClass _pluginSystem();
};

}  // namespace quillo
