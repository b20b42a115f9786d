#pragma once

#include "memory/Prelude.h"

namespace police {

// The officer's cases, with the folder that contains the code of each.
enum class CaseType {
    Steal,        // the stolen key of the candy shop (game/cookie)
    Rob,          // the bank robbery (game/chase)
    Losthings,    // the hippo's lost things (game/woodcabin)
    LostWay,      // the little hedgehog who looks for his father (game/lostway)
    Traffic,      // the traffic jam (game/traffic)
    LostPet,      // the rabbit's lost puppy (game/monitor)
    Station,      // the thief at the subway station (game/securitycheck)
    None
};
enum class LevelType { Easy, Normal, Hard, None };
enum class MedalType { Bronze, Silver, Gold, None };
enum class NPCType { Fox, Mouse, Monkey, None };              // the suspects of the subway case
enum class LostThingType { QianBao, ShouHuan, XiangLian, None };    // wallet, bracelet, necklace

std::string NameOf(CaseType type);
std::string NameOf(MedalType type);

// The game's saved values. Missing ones read as 0 or "".
struct PlayerPrefsDataManage {
    static void SetFloat(const std::string& key, float value);
    static void SetInt(const std::string& key, int value);
    static void SetString(const std::string& key, const std::string& value);
    static bool isHasKey(const std::string& key);
    static float GetFloat(const std::string& key);
    static int GetInt(const std::string& key);
    static std::string GetString(const std::string& key);
    static void DeleteKey(const std::string& key);
};

// The current case, kept from scene to scene, and the saved results of earlier cases.
class DataManage {
public:
    static DataManage& Instance();

    CaseType NowCaseType = CaseType::None;
    CaseType errorCaseType = CaseType::None;    // the case that is offered again because the child did not solve it
    int errorCount = 0;                         // how often the child has failed in the current case
    bool isLoseGame = false;                    // true from the start of a case until the child gets the medal

    CaseType GetDefaultCase() const;            // the first case that isn't marked as played
    static void SetCaseType(CaseType ca);       // marks `ca` as played; once all cases are marked, removes all marks
    static MedalType GetMedalType(CaseType caseType);    // None if no medal is saved for the case
    static void SetMedalType(CaseType caseType, MedalType medalType);    // saves the medal unless the case has a better one

    static void Describe(Type<DataManage>& type);
};

}  // namespace police
