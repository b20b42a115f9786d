#include "town/PlayerStorageData.h"

#include <algorithm>

#include "base/Text.h"
#include "town/TownTables.h"

namespace police {
namespace {

constexpr const char* Difficulties = "BranchTaskDifficulty";

// The difficulties are saved under these names.
std::string NameOf(BranchTaskEnum game) { return InfoOf<BranchTaskEnum>().NameOf(int(game)); }

}  // namespace

void PlayerStorageData::BuyNewWord(const std::string& word) { BoughtWords.Add(Lower(word)); }
bool PlayerStorageData::HasBought(const std::string& word) { return std::ranges::count(BoughtWords(), Lower(word)) > 0; }

GameDifficultyEnum PlayerStorageData::GetBranchTaskDifficulty(BranchTaskEnum game) {
    const auto table = EnglishDataTool::Get(Difficulties, ObjectStream::Table());
    const int kept = table.Get(NameOf(game), int(GameDifficultyEnum::Easy));
    return kept > 0 && kept <= int(GameDifficultyEnum::Hard) ? GameDifficultyEnum(kept) : GameDifficultyEnum::Easy;
}

void PlayerStorageData::SetBranchTaskDifficulty(BranchTaskEnum game, GameDifficultyEnum difficulty) {
    auto table = EnglishDataTool::Get(Difficulties, ObjectStream::Table());
    table.Set(NameOf(game), int(difficulty));
    EnglishDataTool::SetObject(Difficulties, table);
}

std::vector<std::string> PlayerStorageData::UnlockedWords() {
    std::vector<std::string> words;
    if (auto config = ConfigData::PlaceUnlockConfig())
        for (const PlaceUnlockItem& item : config->PlaceList)
            if (ConfigData::IsMainTaskComplete(item.Place, item.Index))
                words.insert(words.end(), item.UnlockWords.begin(), item.UnlockWords.end());
    return words;
}

}  // namespace police
