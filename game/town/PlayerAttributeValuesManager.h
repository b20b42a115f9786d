#pragma once

#include "parts/Singleton.h"
#include "town/PlayerStorageData.h"

namespace police::town {

// The officer's needs: food, health, fun. Each has a value from 0 (empty) to 100 (full).
enum class PlayerAttributeTypeEnum { 饥饿, 健康, 心情 };

// Changes the values of the officer's needs. Food loses 10 every minute of real time, health every two minutes, fun every
// three, also while the game is closed. StartRunning, which is called when the officer's home opens, subtracts the loss since
// its last call.
class PlayerAttributeValuesManager : public HelperSingleton<PlayerAttributeValuesManager> {
public:
    void StartRunning();
    // Returns how much a need has lost since the last call, without changing its value. The need loses 10 every `interval`
    // minutes; an incomplete interval counts in the next call. `value` is not used.
    int StartLostValue(int value, PlayerAttributeTypeEnum need, float interval);

    // Subtract `value` from a need. needEffect: an effect plays on the need's bar in the officer's home.
    void LostHunger(int value, bool needEffect) { Lose(PlayerAttributeTypeEnum::饥饿, value, needEffect); }
    void LostHealth(int value, bool needEffect) { Lose(PlayerAttributeTypeEnum::健康, value, needEffect); }
    void LostMood(int value, bool needEffect) { Lose(PlayerAttributeTypeEnum::心情, value, needEffect); }
    // Add `value` to a need. needShow: the officer's home shows the new value, and the officer recovers visibly.
    void AddHunger(int value, bool needShow) { Gain(PlayerAttributeTypeEnum::饥饿, value, needShow); }
    void AddHealth(int value, bool needShow) { Gain(PlayerAttributeTypeEnum::健康, value, needShow); }
    void AddMood(int value, bool needShow) { Gain(PlayerAttributeTypeEnum::心情, value, needShow); }

    static SavedAmount& ValueOf(PlayerAttributeTypeEnum need);
    static void Describe(Type<PlayerAttributeValuesManager>& type) { type.FullName("Vurodu.VivEr.PlayerAttributeValuesManager"); }

private:
    void Lose(PlayerAttributeTypeEnum need, int value, bool needEffect);
    void Gain(PlayerAttributeTypeEnum need, int value, bool needShow);

    static constexpr float hungerInterval = 1, healthInterval = 2, moodInterval = 3;    // minutes in which a need loses 10
};

}  // namespace police::town
