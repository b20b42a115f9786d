#include "town/PlayerStorageData.h"

#include <algorithm>

#include "base/Text.h"
#include "town/TownTables.h"

namespace police {
namespace {

constexpr const char* Difficulties = "BranchTaskDifficulty";

// The names are what is saved.
std::string NameOf(BranchTaskEnum game) {
    static const char* names[] = {"果园种果树", "果园灭虫", "果园装箱", "果园售卖", "超市采购零食", "超市采购水果",
                                  "超市抓娃娃", "超市做蛋糕", "超市跑酷", "超市采购零食和水果", "超市零食和抓娃娃机",
                                  "超市零食和蛋糕区", "超市水果和抓娃娃机", "超市水果和蛋糕区", "超市抓娃娃机和蛋糕区"};
    return names[int(game)];
}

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
