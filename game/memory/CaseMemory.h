#pragma once

#include "memory/CaseState.h"
#include "view/Texture.h"
#include "world/Scene.h"

namespace police {

// Returns the difficulty that PlayerPrefsDataManage stores under `key`; Easy if there is none or the value is invalid.
inline LevelType GetLevelType(const char* key) {
    const int kept = PlayerPrefsDataManage::GetInt(key);
    return kept > 0 && kept < int(LevelType::None) ? LevelType(kept) : LevelType::Easy;
}

// Each of the next three structs belongs to one game: the cookie game, the traffic jam, or the security check at the subway
// station. The struct holds values that other scenes need too, such as the game's saved difficulty.
struct CookieMemory {
    static LevelType levelType() { return GetLevelType("CreateIce"); }
    inline static LevelType oldLevel = LevelType::Easy;    // difficulty of the last game started
};
struct TrafficMemory {
    static constexpr const char* Scenes[] = {"交通堵塞案简单", "交通堵塞案中等", "交通堵塞案高级"};    // in the order of LevelType
    static LevelType levelType() { return GetLevelType("TrafficGameControl"); }
};
struct SecurityCheckMemory {
    static LevelType levelType() { return GetLevelType("SecurityCheckLevel"); }
    inline static NPCType Prisoner = NPCType::None;    // the thief who was caught

    static const class CluesDataConfig& cluesData();
    static std::string GetCluesName(LevelType level, int index);    // returns element `index` of CluesData::cluesName
};

// The thing that the hippo has lost (CaseType::Losthings). SetLostThingType chooses it at random, never the same twice in a
// row.
struct LostThingData {
    static LostThingData& Instance() { static LostThingData one; return one; }
    inline static LostThingType lostThingType = LostThingType::None;
    static void SetLostThingType();
};

// The things that can be stolen at the subway station (CaseType::Station) at one difficulty. As clues, the child sees pictures
// of the things that were stolen; the pictures are in "安检/UI/线索".
struct CluesData {
    LevelType levelType{};
    std::vector<std::string> cluesName;     // names of the pictures that the child sees as clues
    std::vector<std::string> targetName;    // names of the pictures that show the things in the luggage
    static void Describe(Type<CluesData>& type);
};
class CluesDataConfig : public Table {
public:
    std::vector<CluesData> cluesDataConfig;    // in the order of LevelType
    static void Describe(Type<CluesDataConfig>& type);
};

// The three things that were stolen at the subway station. The child hears of them on the city map, and finds them in the
// security check.
struct CluesDataManage {
    static CluesDataManage& Instance() { static CluesDataManage one; return one; }
    inline static std::vector<int> cluesList;    // indexes into CluesData::cluesName
    static void SetClues();     // chooses three things at random
    static void KeepClues();    // calls SetClues if no things are chosen, or one doesn't exist at the current difficulty
    static std::vector<std::shared_ptr<Texture>> GetListSprite();    // pictures of the three stolen things, sorted by name
};

}  // namespace police
