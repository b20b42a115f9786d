#pragma once

#include "core/AppInitializer.h"

namespace quillo {

// One of the games that the maker's host app holds.
struct SubPackageHandlerData {
    std::string id, iconPath, name;    // known by its name
    std::string timestamp;             // when it was last played, in Unix seconds; or one of SubPackageTimeSettings
    std::string subpkgPath, isOpen;    // "1": it is being played
    static void Describe(Type<SubPackageHandlerData>& type);
};

enum class SubPackageTimeSettings { Now = -1000, NotDeletable = -1, NeverPlayed = 0 };
void Describe(EnumType<SubPackageTimeSettings>& type);

// Keeps the list of these games, which host app and game share on the phone: which there are, and when each was played. The
// host deletes by it what nobody plays. What the game ships with decides which there are.
class SubPackageHandler : public IAppInitializer {
public:
    using List = std::vector<SubPackageHandlerData>;
    static constexpr const char *SP_KEY = "child_package_list", *VELMO_CFG_KEY = "sub_package_parent_folder";
    static constexpr std::string SubPackageHandlerData::*FIELDS_2_UPDATE[] = {
        &SubPackageHandlerData::iconPath, &SubPackageHandlerData::name, &SubPackageHandlerData::subpkgPath};

    void Initialize() override;
    static void InitlializeStaticly();

    static void SetPlayTime(const std::string& name, SubPackageTimeSettings settings);
    static void EndPlay();    // nothing is played any more

    static List GetData();
    static void SetData(const List& data);

    static void Describe(Type<SubPackageHandler>& type) { type.Base<IAppInitializer>(); }

private:
    static bool Load(List& data);    // false: the phone, which has told a list before, doesn't; it must not be written over
    static void ReplaceData(SubPackageHandlerData& target, const SubPackageHandlerData& item);
    static void InitData(SubPackageHandlerData& item, bool resetTimestamp);
    static std::string GetParentFolder();
};

}  // namespace quillo
