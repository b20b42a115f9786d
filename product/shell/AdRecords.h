#pragma once

#include <optional>
#include <string>
#include <vector>

#include "bridge/QuibAndroid.h"

namespace quillo {

// The places where the phone shows advertisements. The numbers are those of the phone's plug-in.
enum class ADType {
    STARTUP = 1, SHUTDOWN, INFIX, WELCOME_RE, GAME_RE, PUSH, BOX, INTRODUCTION, UNLOCK, REST, WELCOME, WELFARE, HomeRe,
    MV = 16, STARTUPRE = 19
};

// Values of QuibAdvertismentData::adType: who advertises. SELFAD is the company itself, DEFAULTAD a picture in the package.
struct AdKind {
    static constexpr const char *AD = "ad", *INDEPENDENTAD = "independentad", *SELFAD = "selfad", *THIRDAD = "thirdad",
                                *DEFAULTAD = "default";
};
// Values of QuibAdvertismentData::mediaType: a separate splash screen, an advertisement for all ages, or one for a single age.
struct MediaType {
    static constexpr const char *INDEPENDENT = "1", *ALL_AGE = "2", *ONE_AGE = "3";
};
using QuibAdMediaType = MediaType;
struct QuibAdType {};

// One advertisement, as the phone's plug-in sends it in JSON. Fields that the JSON doesn't contain are empty.
struct QuibAdvertismentData {
    std::string adID, adType, appLink, appKey, appName, ident, iconPath, localApkPath, localImagePath, mediaType, openType,
        showNum, updateTime, vertiserId, tag, adId, adKey, folderPath;
    std::optional<std::string> mediaAge;    // nullopt if missing: the statistics distinguish that from ""

    const std::string& AdID() const { return adId.empty() ? adID : adId; }
    const std::string& AdType() const { return adType; }
    const std::string& AppLink() const { return appLink; }
    const std::string& AppKey() const { return appKey; }
    const std::string& AppName() const { return appName; }
    const std::string& Ident() const { return ident; }
    const std::string& IconPath() const { return iconPath; }
    const std::string& LocalApkPath() const { return localApkPath; }
    std::string LocalImagePath() const;     // file of the picture to show: the icon if there is one
    std::string MediaAge() const { return mediaAge.value_or(""); }
    const std::string& MediaType() const { return mediaType; }
    const std::string& OpenType() const { return openType; }
    const std::string& ShowNum() const { return showNum; }
    const std::string& UpdateTime() const { return updateTime; }
    const std::string& VertiserId() const { return vertiserId; }
    const std::string& Tag() const { return tag; }
    const std::string& AdKey() const { return adKey; }
    const std::string& FolderPath() const { return folderPath; }    // the folder on the phone with the advertisement's files

    static void Describe(Type<QuibAdvertismentData>& type);
};
using QuibAdvertismentDataArrayWrapper = NativeDataList<QuibAdvertismentData>;

struct QuibAdDataHelper {
    using List = std::vector<QuibAdvertismentData>;
    // Returns a list with one item, the advertisement to show at the start. Prefers an advertisement whose adType is AD, then
    // the mediaTypes INDEPENDENT, ALL_AGE and ONE_AGE. The item is an empty record if `list` contains none of these. If `list`
    // is empty, returns an empty list.
    static List StartUpData(const List& list);
    // Returns only the first advertisement of type AD. If there is none, returns all of type SELFAD: first those for all ages,
    // then those for a single age.
    static List SortQLData(const List& list);
    // Reads an answer of the phone's plug-in: one advertisement or a list. Unreadable text gives an empty list. If `type` is
    // STARTUP, returns only the advertisement that StartUpData chooses.
    static List Read(const std::string& json, ADType type);
};

}  // namespace quillo
