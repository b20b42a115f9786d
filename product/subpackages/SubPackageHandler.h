#pragma once

#include "core/AppInitializer.h"

namespace quillo {

// A game inside the company's host app, which is an app that contains many games.
struct SubPackageHandlerData {
    std::string id, iconPath, name;    // `name` identifies the game; `id` is only stored
    std::string timestamp;             // when the game was last played, in Unix seconds; or a value of SubPackageTimeSettings
    std::string subpkgPath, isOpen;    // isOpen: "1" while the game is played
    static void Describe(Type<SubPackageHandlerData>& type);
};

enum class SubPackageTimeSettings { Now = -1000, NotDeletable = -1, NeverPlayed = 0 };
void Describe(EnumType<SubPackageTimeSettings>& type);

// Maintains the phone's list of the games in the host app. The host app uses the list to find and delete games that have not
// been played for long. The resource PaviloSubPackageData names the games in the list.
class SubPackageHandler : public IAppInitializer {
public:
    using List = std::vector<SubPackageHandlerData>;
    static constexpr const char *SP_KEY = "child_package_list", *VELMO_CFG_KEY = "sub_package_parent_folder";
    static constexpr std::string SubPackageHandlerData::*FIELDS_2_UPDATE[] = {
        &SubPackageHandlerData::iconPath, &SubPackageHandlerData::name, &SubPackageHandlerData::subpkgPath};

    void Initialize() override;
    static void InitlializeStaticly();

    static void SetPlayTime(const std::string& name, SubPackageTimeSettings settings);    // call with Now when a game starts
    static void EndPlay();    // marks all games as not being played

    // Read and replace the phone's list.
    static List GetData();
    static void SetData(const List& data);

    static void Describe(Type<SubPackageHandler>& type) { type.Base<IAppInitializer>(); }

private:
    static bool Load(List& data);    // false: the phone has a list but didn't return it; then don't overwrite it
    static void ReplaceData(SubPackageHandlerData& target, const SubPackageHandlerData& item);
    static void InitData(SubPackageHandlerData& item, bool resetTimestamp);
    static std::string GetParentFolder();
};

}  // namespace quillo
