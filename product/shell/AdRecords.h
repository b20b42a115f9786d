#pragma once

#include <optional>
#include <string>
#include <vector>

#include "bridge/QuibAndroid.h"

namespace quillo {

// The places at which the phone shows advertisements, by the numbers that it knows.
enum class ADType {
    STARTUP = 1, SHUTDOWN, INFIX, WELCOME_RE, GAME_RE, PUSH, BOX, INTRODUCTION, UNLOCK, REST, WELCOME, WELFARE, HomeRe,
    MV = 16, STARTUPRE = 19
};

// What may stand in a record's adType and mediaType.
struct AdKind {
    static constexpr const char *AD = "ad", *INDEPENDENTAD = "independentad", *SELFAD = "selfad", *THIRDAD = "thirdad",
                                *DEFAULTAD = "default";
};
struct MediaType {
    static constexpr const char *INDEPENDENT = "1", *ALL_AGE = "2", *ONE_AGE = "3";
};
using QuibAdMediaType = MediaType;
struct QuibAdType {};

// One advertisement as the plug-in has stored it. The fields are named as in its JSON; one that it leaves out is empty.
struct QuibAdvertismentData {
    std::string adID, adType, appLink, appKey, appName, ident, iconPath, localApkPath, localImagePath, mediaType, openType,
        showNum, updateTime, vertiserId, tag, adId, adKey, folderPath;
    std::optional<std::string> mediaAge;    // the statistics tell none from an empty one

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
    static List StartUpData(const List& list);    // the one to show at the start; an empty record when none of them fits
    static List SortQLData(const List& list);     // those to promote, first the most important
    // What the plug-in answers: one record or a list of them. Unreadable text is none.
    static List Read(const std::string& json, ADType type);
};

}  // namespace quillo
