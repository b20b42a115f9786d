#pragma once

#include <algorithm>

#include "base/Date.h"
#include "town/EnglishDataTool.h"
#include "world/Clocks.h"

namespace police {

// A value that is saved in EnglishDataTool, but can be used like a variable. Before the first save, it reads as `otherwise`, or
// as the current time if it is a date.
template <class T> class Saved {
public:
    constexpr Saved(const char* key, T otherwise = {}) : key(key), otherwise(otherwise) {}
    operator T() const {
        if constexpr (std::is_enum_v<T>) return T(EnglishDataTool::GetInt(key, int(otherwise)));
        else if constexpr (std::same_as<T, Date>)    // a missing date reads as now
            return EnglishDataTool::Get(key, Date::FromUnixMilliseconds(clocks.milliseconds));
        else return EnglishDataTool::Get(key, otherwise);
    }
    Saved& operator=(const Saved&) = delete;    // would not save
    Saved& operator=(T value) {
        if constexpr (std::is_enum_v<T>) EnglishDataTool::SetInt(key, int(value));
        else EnglishDataTool::SetObject(key, value);
        return *this;
    }

private:
    const char* key;
    T otherwise;
};

// A saved integer from 0 to `most`, initially `most`. Values outside this range are clamped.
class SavedAmount {
public:
    constexpr SavedAmount(const char* key, int most) : number(key, most), most(most) {}
    operator int() const { return std::clamp(int(number), 0, most); }
    SavedAmount& operator=(int value) {
        number = std::clamp(value, 0, most);
        return *this;
    }

private:
    Saved<int> number;
    int most;
};

// A saved list without duplicates. operator() returns the list for reading. Change the list only with Add and Delete: other
// changes may be lost.
template <class T> class SavedList {
public:
    constexpr SavedList(const char* key) : key(key) {}
    std::vector<T>& operator()() {
        const Any stored = EnglishDataTool::GetObject(key);
        if (!list || generation != EnglishDataTool::generation) {
            const std::vector<T>* held = stored.As<std::vector<T>>();
            list = std::make_shared<std::vector<T>>(held ? *held : std::vector<T>());
            generation = EnglishDataTool::generation;
            if (held) EnglishDataTool::Storage().Set(key, Shared());    // Set() doesn't write to disk; Add() does
        }
        return *list;
    }
    void Add(const T& value) {
        std::vector<T>& all = (*this)();
        if (std::ranges::count(all, value) == 0) all.push_back(value);
        EnglishDataTool::SetObject(key, Shared());
    }
    void Delete() {
        if (list) list->clear();
        EnglishDataTool::DeleteKey(key);
    }

private:
    Any Shared() const { return Any(list, ValueOf<std::vector<T>>()); }

    const char* key;
    std::shared_ptr<std::vector<T>> list;    // shared with EnglishDataTool once the list has been saved
    unsigned generation = 0;
};

enum class SelectCharacterEnum { Null, 塔维, 妮莎 };
enum class GameDifficultyEnum { Easy, Normal, Hard };
enum class BranchTaskEnum {
    果园种果树, 果园灭虫, 果园装箱, 果园售卖, 超市采购零食, 超市采购水果, 超市抓娃娃, 超市做蛋糕, 超市跑酷,
    超市采购零食和水果, 超市零食和抓娃娃机, 超市零食和蛋糕区, 超市水果和抓娃娃机, 超市水果和蛋糕区, 超市抓娃娃机和蛋糕区
};

// The child's saved progress in the town and in the chase after the bank robber. Assigning a value saves it.
struct PlayerStorageData {
    inline static SavedAmount PlayerHungerValue{"PlayerHungerValue", 100};
    inline static SavedAmount PlayerHealthValue{"PlayerHealthValue", 100};
    inline static SavedAmount PlayerMoodValue{"PlayerMoodValue", 100};
    inline static SavedAmount EnergyBoll{"EnergyBoll", 6};
    inline static Saved<Date> LastGetEnergyTime{"LastGetEnergyTime"};
    inline static Saved<Date> LastLostHungerTime{"LastLostHungerTime"};
    inline static Saved<Date> LastLostHealthTime{"LastLostHealthTime"};
    inline static Saved<Date> LastLostMoodTime{"LastLostMoodTime"};
    inline static Saved<SelectCharacterEnum> SelectCharacter{"SelectCharacter"};

    inline static Saved<int> PlantSeedFailedCount{"PlantSeedFailedCount", -1};
    inline static Saved<int> InstallBoxFailedCount{"InstallBoxFailedCount", -1};
    inline static Saved<int> SellFruitFailedCount{"SellFruitFailedCount", -1};
    inline static Saved<int> FruitGameFailedCount{"FruitGameFailedCount", -1};
    inline static Saved<int> SnacksGameFailedCount{"SnacksGameFailedCount", -1};
    inline static Saved<int> BabyGameFailedCount{"BabyGameFailedCount", -1};

    inline static Saved<bool> HasGuideEnterSmmgr{"HasGuideFirstEnterSmmgr"};
    inline static Saved<bool> HasGuideFirstTaskBefore{"HasGuideFirstTaskBefore"};
    inline static Saved<bool> HasFirstEnterTaskMap{"HasFirstEnterTaskMap"};
    inline static Saved<bool> HasGuideSecondTaskBefore{"HasGuideSecondTaskBefore"};
    inline static Saved<bool> HasSecondEnterTaskMap{"HasSecondEnterTaskMap"};
    inline static Saved<bool> HasGuideTaskBook{"HasGuideTaskBook"};
    inline static Saved<bool> HasGuideParkourBefore{"HasGuideParkourBefore"};
    inline static Saved<bool> HasGuideRecoverAttributeBefore{"HasGuideRecoverAttributeBefore"};
    inline static Saved<bool> HasGuideSideQuestForHoldBaby{"HasGuideSideQuestForHoldBaby"};

    // The letters of the alphabet that the child has woken on the map, in lower case.
    inline static SavedList<std::string> BoughtWords{"BoughtWords"};
    inline static SavedList<int> CompletedMainTask{"CompletedMainTask"};
    inline static SavedList<std::string> PlayerCloth{"PlayerCloth"};
    inline static SavedList<int> SideQuestHavedCompleteWordID{"SideQuestHavedCompleteWordID"};
    inline static SavedList<int> SuperMarketMgrHavedCompleteWordID{"SuperMarketMgrHavedCompleteWordID"};

    static void BuyNewWord(const std::string& word);    // saves a woken letter, but doesn't spend the energy ball that it costs
    static bool HasBought(const std::string& word);     // `word` can be in upper or lower case
    static void CompleteMainTask(int taskID) { CompletedMainTask.Add(taskID); }
    static void UnlockCloth(const std::string& cloth) { PlayerCloth.Add(cloth); }
    static void AddSideQuestHavedCompleteWordID(int id) { SideQuestHavedCompleteWordID.Add(id); }
    static void AddSuperMarketMgrHavedCompleteWordID(int id) { SuperMarketMgrHavedCompleteWordID.Add(id); }
    static void DeleteSideQuestHavedCompleteWordID() { SideQuestHavedCompleteWordID.Delete(); }
    static void DeleteSuperMarketMgrHavedCompleteWordID() { SuperMarketMgrHavedCompleteWordID.Delete(); }

    static GameDifficultyEnum GetBranchTaskDifficulty(BranchTaskEnum game);
    static void SetBranchTaskDifficulty(BranchTaskEnum game, GameDifficultyEnum difficulty);
    static std::vector<std::string> UnlockedWords();    // the letters that the completed parts of the story needed
};

}  // namespace police
