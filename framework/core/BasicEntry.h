#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Singletons.h"
#include "device/Plugin.h"

namespace quillo {

// The store or partner that distributes this package.
enum class QuibChannel {
    None, A000, A001, A002, A003, A003_SDK, A004, A005, A006, A008, A009, A011, A015, A016, A017, A018, A019, A020, A021,
    A022, A023, A023_SDK, A024, A029, A030, G001, G006, AppStore
};

struct QuibChannelHelper {
    using Channels = std::vector<QuibChannel>;
    static Channels GetPureChannels() { return {QuibChannel::A000}; }
    static Channels GetInternationalChannels() { return {QuibChannel::A005, QuibChannel::A024, QuibChannel::A030}; }
    static Channels GetChineseInternationalChannels() {
        return {QuibChannel::A004, QuibChannel::A023, QuibChannel::A016, QuibChannel::A022};
    }
    static std::vector<std::string> GetInternationalChannelsString() { return ToChannelStringArray(GetInternationalChannels()); }

    static bool IsPurePackeageChannel(QuibChannel channel);
    static bool IsInternationalChannel(QuibChannel channel);
    static bool IsInternationalChannel(const std::string& channel) { return IsInternationalChannel(FromString(channel)); }
    static bool IsChineseInternationalChannels(QuibChannel channel);

    static QuibChannel FromString(const std::string& name);    // ignores case; throws if unknown
    static std::string ToString(QuibChannel channel);
    static bool Equals(QuibChannel channel, const std::string& name) { return ToString(channel) == name; }
    static Channels ToQuibChannelArray(const std::vector<std::string>& names);
    static std::vector<std::string> ToChannelStringArray(const Channels& channels);
};

// Information about the running build and its platform.
class BasicEntry : public LazyEasyAccess<BasicEntry> {
public:
    static bool IsIOSPlatform();
    static bool IsAndroidPlatform();
    static bool IsDebugBuild();
    static bool IsPortrait();
    static std::string Identifier();
    static bool IsPadSize();
    static int InternetReachability();    // 0: none; 1: mobile data; 2: Wi-Fi
};

// Information from the company's editor. This program runs without that editor, so everything is false or empty.
class BasicEntryEditor : public LazyEasyAccess<BasicEntryEditor> {
public:
    static bool IsOrientationPortrait() { return false; }
    static bool IsInBatchMode() { return false; }
    static std::string ProjectRoot() { return ""; }
    static std::string VelmoRootDir() { return ""; }
    static std::string VelmoSecretDir() { return ""; }
    static std::string AssetDatabaseRelativePath(const std::string&) { return ""; }
};

// Information about this package: its game, its store and the app's language.
struct BasicEntryInternalExt {
    static std::string CodeName();        // the game's short name in the configuration
    static QuibChannel Channel();         // from the package's metadata; throws if missing
    static std::string ChannelString() { return QuibChannelHelper::ToString(Channel()); }
    static std::string GetLanguage();
    static bool IsChannelInternational();
    static bool IsChineseInternational();
    static bool IsKindofInternational() { return IsChannelInternational() || IsChineseInternational(); }
    static bool IsSimplifiedChineseOnly();
    static bool IsLanguageKindofChinese();
    static bool IsArabicApp();
    static float IOSSystemVersion() { return 9; }
    static void Describe(Type<BasicEntryInternalExt>& type);
};

// Results of Activity::CheckSelfPermission.
struct PackageManager {
    static constexpr int PERMISSION_GRANTED = 0, PERMISSION_DENIED = -1;
};
// The Android activity of the application.
struct Activity {
    static NativeClass CurrentActivity();
    static void RunOnUiThread(std::function<void()> action);
    static int CheckSelfPermission(const std::string& permission);
    // Ask the user for permissions that are not granted yet. To learn the answer, call CheckSelfPermission later.
    static void RequestPermission(const std::string& permission, int requestCode) { RequestPermissions({permission}, requestCode); }
    static void RequestPermissions(const std::vector<std::string>& permissions, int requestCode);
    static void BackPressed();    // ends the application, like the phone's back key
    // Open another screen of the phone, such as "android.settings.SETTINGS". StartActivity logs failures,
    // StartActivityForResult throws.
    static void StartActivity(const std::string& action);
    static void StartActivityForResult(const std::string& action, int requestCode);
};
// Reads the package's metadata. A missing value, or one of another type, gives the default.
struct ApplicationMetaData {
    static std::string GetString(const std::string& key, const std::string& defaultValue = "");
    static bool GetBoolean(const std::string& key, bool defaultValue = false);
    static int GetInt(const std::string& key, int defaultValue = 0);
    static float GetFloat(const std::string& key, float defaultValue = 0);
};

}  // namespace quillo
