#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// Texts in the phone's key store, which stay when the app is uninstalled. In the editor, AppSettings replaces it. The child's
// profile is never logged.
struct KeyChainPrefs {
    static void SetKeyChain(const std::string& key, const std::string& value);
    static std::string GetKeyChain(const std::string& key);
    static void DeleteKeyChain(const std::string& key);

    // The phone's key store itself, without the editor's replacement.
    static void SetKeychainValue(const std::string& key, const std::string& value);
    static std::string GetKeychainValue(const std::string& key);
    static void DeleteKeychain(const std::string& key);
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
