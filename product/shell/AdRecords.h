#pragma once

#include <optional>
#include <string>
#include <vector>

#include "bridge/QuibAndroid.h"

namespace quillo {

// Where the phone shows advertisements, with the plug-in's numbers.
enum class ADType {
    STARTUP = 1, SHUTDOWN, INFIX, WELCOME_RE, GAME_RE, PUSH, BOX, INTRODUCTION, UNLOCK, REST, WELCOME, WELFARE, HomeRe,
    MV = 16, STARTUPRE = 19
};

// Values of a record's adType and mediaType.
struct AdKind {
    static constexpr const char *AD = "ad", *INDEPENDENTAD = "independentad", *SELFAD = "selfad", *THIRDAD = "thirdad",
                                *DEFAULTAD = "default";
};
struct MediaType {
    static constexpr const char *INDEPENDENT = "1", *ALL_AGE = "2", *ONE_AGE = "3";
};
using QuibAdMediaType = MediaType;
struct QuibAdType {};

// One advertisement from the plug-in. The fields have the names of its JSON; missing ones are empty.
struct QuibAdvertismentData {
    std::string adID, adType, appLink, appKey, appName, ident, iconPath, localApkPath, localImagePath, mediaType, openType,
        showNum, updateTime, vertiserId, tag, adId, adKey, folderPath;
    std::optional<std::string> mediaAge;    // the statistics distinguish missing and empty

    const std::string& AdID() const { return adId.empty() ? adID : adId; }
    const std::string& AdType() const { return adType; }
    const std::string& AppLink() const { return appLink; }
    const std::string& AppKey() const { return appKey; }
    const std::string& AppName() const { return appName; }
    const std::string& Ident() const { return ident; }
    const std::string& IconPath() const { return iconPath; }
    const std::string& LocalApkPath() const { return localApkPath; }
    std::string LocalImagePath() const;
    std::string MediaAge() const { return mediaAge.value_or(""); }
    const std::string& MediaType() const { return mediaType; }
    const std::string& OpenType() const { return openType; }
    const std::string& ShowNum() const { return showNum; }
    const std::string& UpdateTime() const { return updateTime; }
    const std::string& VertiserId() const { return vertiserId; }
    const std::string& Tag() const { return tag; }
    const std::string& AdKey() const { return adKey; }
    const std::string& FolderPath() const { return folderPath; }    // of its files on the phone

    static void Describe(Type<QuibAdvertismentData>& type);
};
using QuibAdvertismentDataArrayWrapper = NativeDataList<QuibAdvertismentData>;

struct QuibAdDataHelper {
    using List = std::vector<QuibAdvertismentData>;
    static List StartUpData(const List& list);    // the one to show at the start, or an empty record if none fits
    static List SortQLData(const List& list);     // the first of type "ad"; else the company's own, those for all ages first
    // Reads the plug-in's answer, one record or a list. Unreadable text gives an empty list.
    static List Read(const std::string& json, ADType type);
};

}  // namespace quillo
