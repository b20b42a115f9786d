#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// Texts that the phone stores by key, as in a dictionary. They remain when the app is uninstalled. In the editor they are
// stored in AppSettings instead. An unknown key gives "". Never log the texts: they include the child's profile.
struct KeyChainPrefs {
    static void SetKeyChain(const std::string& key, const std::string& value);
    static std::string GetKeyChain(const std::string& key);
    static void DeleteKeyChain(const std::string& key);

    // Like the functions above, but these never use AppSettings, not even in the editor.
    static void SetKeychainValue(const std::string& key, const std::string& value);
    static std::string GetKeychainValue(const std::string& key);
    static void DeleteKeychain(const std::string& key);
};

// The child's profile, as the parents have entered it. Never log it.
struct ParentCenterData {
    static std::string BabyName();
    static void SetBabyName(const std::string& name) { KeyChainPrefs::SetKeyChain("nickname", name); }
    static std::string Birthday();    // yyyyMMdd; today's date if no birthday is set
    static void SetBirthday(const std::string& birthday) { KeyChainPrefs::SetKeyChain("PCData_Birthday", birthday); }
    static bool IsBirthdaySet();
    static int BabyAge();             // years, 0 to 10; -1 if no birthday is set
};

}  // namespace quillo
