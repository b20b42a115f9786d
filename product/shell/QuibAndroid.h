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

private:
    static NativeClass platformSystemClass();
    static bool phoneIsEditor();
    template <class T> static auto Boxed(const T& value) {
        if constexpr (std::is_convertible_v<T, std::string_view>) return std::string(value);
        else return value;
    }
};

// Requests to the plug-in by path, "base/getLanguage", answered at once. Neither what they carry nor the answers are
// written to the log.
struct OpenProtocol {
    static bool Invoke(std::string url, const Data& keyValueObject, Data& data);
    static bool Invoke(const std::string& url, const Data& keyValueObject = {});
    static Data InvokeDirectly(const std::string& url, const Data& keyValueObject = {});
};

// A store of texts on the phone that outlives the app. The child's profile in it is never written to the log.
struct KeyChainPrefs {
    static void SetKeyChain(const std::string& key, const std::string& value);
    static std::string GetKeyChain(const std::string& key);
    static void DeleteKeyChain(const std::string& key);
};

struct ParentCenterData {
    static std::string BabyName();
    static void SetBabyName(const std::string& name) { KeyChainPrefs::SetKeyChain("nickname", name); }
    static std::string Birthday();    // yyyyMMdd; today's date when none is set
    static void SetBirthday(const std::string& birthday) { KeyChainPrefs::SetKeyChain("PCData_Birthday", birthday); }
    static bool IsBirthdaySet();
    static int BabyAge();             // 0 to 10; -1 when no birthday is set
};

}  // namespace quillo
