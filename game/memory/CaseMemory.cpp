/*
 * Draws the random parts of the cases and finds the pictures for the clues. The clues are kept as
 * indexes; a table, loaded once, turns them into names for the current difficulty, and the names
 * lead to the textures. Because the difficulty limits the valid indexes, KeepClues() has to check
 * clues that were drawn earlier.
 */
#include "memory/CaseMemory.h"

#include <algorithm>
#include <numeric>

#include "memory/DebugBuild.h"

namespace police {

void LostThingData::SetLostThingType() {
    constexpr const char* Last = "LostThingTypePolice";
    int drawn;
    // A stored number counts only if its key exists, so the very first draw always stands. There
    // must be at least two types, or the loop couldn't end.
    do drawn = chance.Range(0, int(LostThingType::None));
    while (PlayerPrefsDataManage::isHasKey(Last) && drawn == PlayerPrefsDataManage::GetInt(Last));
    lostThingType = LostThingType(drawn);
    PlayerPrefsDataManage::SetInt(Last, drawn);
}

// --- The clues ---

void CluesData::Describe(Type<CluesData>& type) {
    type.Field("levelType", &CluesData::levelType);
    type.Field("cluesName", &CluesData::cluesName);
    type.Field("targetName", &CluesData::targetName);
}
void CluesDataConfig::Describe(Type<CluesDataConfig>& type) {
    type.Base<Table>();
    type.Field("cluesDataConfig", &CluesDataConfig::cluesDataConfig);
}

const CluesDataConfig& SecurityCheckMemory::cluesData() {
    // The table is loaded on the first call and then kept. If loading fails, an empty table takes
    // its place, and at() in GetCluesName() throws std::out_of_range.
    static const auto table = [] {
        DebugBuild::LogError("后续发布版本如有错误请注意这里");
        auto loaded = resources.Load<CluesDataConfig>("安检/CluesData");
        return loaded ? loaded : std::make_shared<CluesDataConfig>();
    }();
    return *table;
}

std::string SecurityCheckMemory::GetCluesName(LevelType level, int index) {
    return cluesData().cluesDataConfig.at(size_t(level)).cluesName.at(size_t(index));
}

// The table needs at least this many names for each difficulty, since any index below the number
// can be drawn.
static int CluesOfLevel() { return SecurityCheckMemory::levelType() == LevelType::Easy ? 6 : 8; }

void CluesDataManage::SetClues() {
    cluesList.resize(size_t(CluesOfLevel()));
    std::iota(cluesList.begin(), cluesList.end(), 0);
    chance.Shuffle(cluesList);
    // Keeping the front of a shuffled list gives three different indexes: {4, 1, 5, 0, 3, 2}
    // becomes {4, 1, 5}.
    cluesList.resize(3);
}

void CluesDataManage::KeepClues() {
    auto isKnown = [](int clue) { return clue < CluesOfLevel(); };
    // Clues such as {7, 2, 4} from a harder level are drawn again at Easy, where 7 isn't below 6.
    if (cluesList.size() != 3 || !std::ranges::all_of(cluesList, isKnown)) SetClues();
}

std::vector<std::shared_ptr<Texture>> CluesDataManage::GetListSprite() {
    if (cluesList.empty()) {
        DebugBuild::LogError("错误");
        SetClues();
    }
    std::vector<std::string> names;
    for (int clue : cluesList) names.push_back(SecurityCheckMemory::GetCluesName(SecurityCheckMemory::levelType(), clue));
    // Sorting also brings equal names together, which adjacent_find needs to notice a duplicate.
    std::sort(names.begin(), names.end());
    if (std::adjacent_find(names.begin(), names.end()) != names.end()) DebugBuild::LogError("错误");
    std::vector<std::shared_ptr<Texture>> sprites;
    // A picture that can't be loaded is logged and left out, so the result can hold fewer than
    // three.
    for (const std::string& name : names)
        if (auto sprite = resources.Load<Texture>("安检/UI/线索/" + name)) sprites.push_back(sprite);
        else DebugBuild::LogError("没有线索图片: " + name);
    return sprites;
}

}  // namespace police
