#pragma once

#include "parts/Singleton.h"
#include "town/PlayerStorageData.h"

namespace police::town {

// What the officer needs: food, health, fun. Each is 0 to 100.
enum class PlayerAttributeTypeEnum { 饥饿, 健康, 心情 };

// Lowers the needs with real time, also while the game is closed: by 10 per interval, computed once when the home scene opens.
class PlayerAttributeValuesManager : public HelperSingleton<PlayerAttributeValuesManager> {
public:
    void StartRunning();
    // Returns what a need has lost since the last call. An incomplete interval counts in the next one. `value` is not used.
    int StartLostValue(int value, PlayerAttributeTypeEnum need, float interval);

    void LostHunger(int value, bool needEffect) { Lose(PlayerAttributeTypeEnum::饥饿, value, needEffect); }
    void LostHealth(int value, bool needEffect) { Lose(PlayerAttributeTypeEnum::健康, value, needEffect); }
    void LostMood(int value, bool needEffect) { Lose(PlayerAttributeTypeEnum::心情, value, needEffect); }
    void AddHunger(int value, bool needShow) { Gain(PlayerAttributeTypeEnum::饥饿, value, needShow); }
    void AddHealth(int value, bool needShow) { Gain(PlayerAttributeTypeEnum::健康, value, needShow); }
    void AddMood(int value, bool needShow) { Gain(PlayerAttributeTypeEnum::心情, value, needShow); }

    static const SavedAmount& ValueOf(PlayerAttributeTypeEnum need);
    static void Describe(Type<PlayerAttributeValuesManager>& type) { type.FullName("Vurodu.VivEr.PlayerAttributeValuesManager"); }

private:
    void Lose(PlayerAttributeTypeEnum need, int value, bool needEffect);
    void Gain(PlayerAttributeTypeEnum need, int value, bool needShow);

    static constexpr float hungerInterval = 1, healthInterval = 2, moodInterval = 3;    // minutes
};

}  // namespace police::town
