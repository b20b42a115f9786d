/*
 * Turns the JSON from the phone's plug-in into advertisement records and chooses among them. Read
 * parses the text using the names registered in Describe, and passes a non-empty start-up list on
 * to StartUpData. SortQLData is a separate choice that works on records already read.
 */
#include "shell/AdRecords.h"

#include <algorithm>

#include "core/QLJson.h"

namespace quillo {

void QuibAdvertismentData::Describe(Type<QuibAdvertismentData>& type) {
    using T = QuibAdvertismentData;
    // The names are case-sensitive: adID and adId fill two different members, and AdID() prefers
    // the second.
    constexpr std::pair<const char*, std::string T::*> fields[] = {
        {"adID", &T::adID}, {"adType", &T::adType}, {"appLink", &T::appLink}, {"appKey", &T::appKey}, {"appName", &T::appName},
        {"ident", &T::ident}, {"iconPath", &T::iconPath}, {"localApkPath", &T::localApkPath},
        {"localImagePath", &T::localImagePath}, {"mediaType", &T::mediaType},
        {"openType", &T::openType}, {"showNum", &T::showNum}, {"updateTime", &T::updateTime}, {"vertiserId", &T::vertiserId},
        {"tag", &T::tag}, {"adId", &T::adId}, {"adKey", &T::adKey}, {"folderPath", &T::folderPath}};
    for (const auto& [name, member] : fields) type.Field(name, member);
    // Kept out of the table because its member is an optional, not a string. Setting it to ""
    // still marks it as present, while reading a missing one gives "".
    type.Property("mediaAge", &T::MediaAge, [](T& data, const std::string& age) { data.mediaAge = age; });
}

std::string QuibAdvertismentData::LocalImagePath() const {
    if (!iconPath.empty()) return iconPath;
    // Only a DEFAULTAD path is relative to the package: "a.png" becomes the assets folder plus
    // "/a.png". Other paths are returned unchanged.
    return adType == AdKind::DEFAULTAD ? phone.AssetsFolder() + "/" + localImagePath : localImagePath;
}

QuibAdDataHelper::List QuibAdDataHelper::StartUpData(const List& list) {
    if (list.empty()) return ULog::Error("StartUpData null "), List();
    using Data = QuibAdvertismentData;
    struct {
        std::string Data::*field;
        const char *wanted, *said;
    } passes[] = {{&Data::adType, AdKind::AD, "StartUpData ad "},
                  {&Data::mediaType, MediaType::INDEPENDENT, "StartUpData INDEPENDENT "},
                  {&Data::mediaType, MediaType::ALL_AGE, "StartUpData ALL_AGE "},
                  {&Data::mediaType, MediaType::ONE_AGE, "StartUpData ONE_AGE "}};
    // Each pass searches the whole list, so the order of passes outranks the order of records.
    // With mediaType "2" first and adType "ad" second, the second record is chosen. Within a pass
    // the first match wins.
    for (const auto& [field, wanted, said] : passes)
        if (auto found = std::ranges::find(list, wanted, field); found != list.end()) return ULog::Error(said), List{*found};
    // One default-constructed record, so a non-empty list always gives exactly one item.
    return ULog::Error("data error"), List(1);
}

QuibAdDataHelper::List QuibAdDataHelper::SortQLData(const List& list) {
    if (auto ad = std::ranges::find(list, AdKind::AD, &QuibAdvertismentData::adType); ad != list.end()) return {*ad};
    List sorted;
    // One pass per media type keeps the plug-in's order within each group: SELFAD records with
    // types "3", "2", "1" give "2", "3". The last is left out.
    for (const char* media : {MediaType::ALL_AGE, MediaType::ONE_AGE})
        std::ranges::copy_if(list, std::back_inserter(sorted), [&](const QuibAdvertismentData& data) {
            return data.adType == AdKind::SELFAD && data.mediaType == media;
        });
    return sorted;
}

QuibAdDataHelper::List QuibAdDataHelper::Read(const std::string& json, ADType type) {
    if (json.size() < 2) return {};
    bool isList = json.starts_with('[') && json.ends_with(']');
    // A bare array is wrapped so that lists and single records both reach the reader as an object:
    // [] becomes {"array":[]}.
    std::string text = isList ? "{\"array\":" + json + "}" : json;
    try {
        QLJsonObject read = QLJson::Deserialize(text);
        if (!read.IsDictionary()) throw FormatException("an advertisement must be a JSON object");
        // A single record is returned as it is, even for STARTUP; StartUpData chooses only from
        // lists.
        if (!isList) return {read.To(ValueOf<QuibAdvertismentData>()).To<QuibAdvertismentData>()};
        List list = read.To(ValueOf<QuibAdvertismentDataArrayWrapper>()).To<QuibAdvertismentDataArrayWrapper>().array;
        return type == ADType::STARTUP && !list.empty() ? StartUpData(list) : list;
    } catch (const std::exception& exception) {
        // Failed parsing and failed conversion both end here. The logged text is the one parsed,
        // including the wrapper around a list.
        ULog::Info("json = " + text);
        ULog::Exception(exception);
        return {};
    }
}

}  // namespace quillo
