/*
 * Keeps the child's name and birthday under keys and works out the age from them. Reads and writes
 * go through KeyChainPrefs, which uses AppSettings in the editor and the plug-in on Android;
 * elsewhere writes are dropped and reads give "". A birthday is checked when it is read, not when
 * it is stored, so BabyAge can cut up the text from Birthday() without checking it again.
 */
#include "bridge/ParentCenterData.h"

#include <algorithm>
#include <chrono>

#include "base/Date.h"
#include "bridge/QuibAndroid.h"
#include "core/AppSettings.h"

namespace quillo {
namespace {

Date::Parts Today() { return Date::FromUnixMilliseconds(clocks.milliseconds).ToLocal().InParts(); }
std::string Written(const Date::Parts& date) { return fmt::format("{:04}{:02}{:02}", date.year, date.month, date.day); }

// The digit test comes first so that stoul can't throw. 20201301 passes it but is refused, since
// month 13 doesn't exist.
bool IsDate(const std::string& text) {
    if (text.size() != 8 || !std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; })) return false;
    unsigned number = unsigned(std::stoul(text));
    namespace chrono = std::chrono;
    return (chrono::year(int(number / 10000)) / chrono::month(number / 100 % 100) / chrono::day(number % 100)).ok();
}

}  // namespace

void KeyChainPrefs::SetKeyChain(const std::string& key, const std::string& value) {
    if (phone.inEditor) AppSettings::Current().SetValue(key, Any(value));
    else SetKeychainValue(key, value);
}
std::string KeyChainPrefs::GetKeyChain(const std::string& key) {
    return phone.inEditor ? AppSettings::Current().GetString(key) : GetKeychainValue(key);
}
void KeyChainPrefs::DeleteKeyChain(const std::string& key) {
    if (phone.inEditor) AppSettings::Current().DeleteKey(key);
    else DeleteKeychain(key);
}

void KeyChainPrefs::SetKeychainValue(const std::string& key, const std::string& value) {
    if (BasicEntry::IsAndroidPlatform()) QuibAndroid::SetKeyChain(key, value);
}
std::string KeyChainPrefs::GetKeychainValue(const std::string& key) {
    return BasicEntry::IsAndroidPlatform() ? QuibAndroid::GetKeyChain(key) : "";
}
void KeyChainPrefs::DeleteKeychain(const std::string& key) {
    if (BasicEntry::IsAndroidPlatform()) QuibAndroid::DeleteKeyChain(key);
}

std::string ParentCenterData::BabyName() {
    std::string name = KeyChainPrefs::GetKeyChain("nickname");
    return name.empty() ? KeyChainPrefs::GetKeyChain("PCData_Name") : name;
}
std::string ParentCenterData::Birthday() {
    std::string birthday = KeyChainPrefs::GetKeyChain("PCData_Birthday");
    return IsDate(birthday) ? birthday : Written(Today());
}
// Today's date doubles as the mark for "not set", so a stored birthday equal to today also counts
// as not set.
bool ParentCenterData::IsBirthdaySet() { return Birthday() != Written(Today()); }
int ParentCenterData::BabyAge() {
    std::string birthday = Birthday();
    Date::Parts today = Today();
    if (birthday == Written(today)) return -1;
    int year = std::stoi(birthday.substr(0, 4)), month = std::stoi(birthday.substr(4, 2));
    // Counts whole months and ignores the day. In December 2026, 20210101 gives 12 + 5 * 12 - 1 =
    // 71 months, which is 5 years.
    int months = today.month + (today.year - year) * 12 - month;
    return std::clamp(months / 12, 0, 10);
}

}  // namespace quillo
