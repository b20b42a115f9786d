#pragma once

#include "memory/CaseState.h"
#include "view/Texture.h"
#include "world/Scene.h"

namespace police {

// How hard a game is for this child: kept from run to run. Easy at first, and when what was kept is no level.
inline LevelType GetLevelType(const char* key) {
    const int kept = PlayerPrefsDataManage::GetInt(key);
    return kept > 0 && kept < int(LevelType::None) ? LevelType(kept) : LevelType::Easy;
}

// What outlives the games of the cases. Their controllers are these.
struct CookieMemory {
    static LevelType levelType() { return GetLevelType("CreateIce"); }
    inline static LevelType oldLevel = LevelType::Easy;    // at which the last game was begun
};
struct TrafficMemory {
    static constexpr const char* Scenes[] = {"交通堵塞案简单", "交通堵塞案中等", "交通堵塞案高级"};    // by LevelType
    static LevelType levelType() { return GetLevelType("TrafficGameControl"); }
};
struct SecurityCheckMemory {
    static LevelType levelType() { return GetLevelType("SecurityCheckLevel"); }
    inline static NPCType Prisoner = NPCType::None;    // whom it caught

    static const class CluesDataConfig& cluesData();
    static std::string GetCluesName(LevelType level, int index);
};

// What somebody has lost. It is drawn when he tells of it, and never the same twice in a row.
struct LostThingData {
    static LostThingData& Instance() { static LostThingData one; return one; }
    inline static LostThingType lostThingType = LostThingType::None;
    static void SetLostThingType();
};

// What can be stolen at the subway station: pictures in "安检/UI/线索".
struct CluesData {
    LevelType levelType{};
    std::vector<std::string> cluesName;     // as the map shows them
    std::vector<std::string> targetName;    // as they lie in the luggage
    static void Describe(Type<CluesData>& type);
};
class CluesDataConfig : public Table {
public:
    std::vector<CluesData> cluesDataConfig;    // by LevelType
    static void Describe(Type<CluesDataConfig>& type);
};

// The three things that were stolen: told on the map, looked for in the security check.
struct CluesDataManage {
    static CluesDataManage& Instance() { static CluesDataManage one; return one; }
    inline static std::vector<int> cluesList;
    static void SetClues();
    static void KeepClues();    // unless they aren't three of those that the present level has
    static std::vector<std::shared_ptr<Texture>> GetListSprite();    // by their names, not in the order of the list
};

}  // namespace police
