#pragma once

#include "parts/Singleton.h"

namespace police::town {

// Adds and removes energy balls. The child spends them on the officer's needs and to wake the letters on the map. One ball
// comes back every ten minutes of real time, also while the game is closed. The child gets these balls only when the scene of
// the officer's home opens. Call ReduceEnergy only in that scene, and only if the child has enough balls:
// PlayerStorageData::EnergyBoll is their number.
class EnergyManager : public HelperSingleton<EnergyManager> {
public:
    static constexpr float TimeInterval = 10;    // minutes until a ball comes back
    static constexpr int MaxEnergy = 6;          // additional balls are lost

    void AddEnergy(int value);
    void ReduceEnergy(int value);
    // Spends one ball. The ball flies to `position` (in world coordinates); then `callback` is called.
    void ReduceEnergy(Vec3 position, Thing* owner, std::function<void()> callback);

    void OnFirstFrame() override;
    static void Describe(Type<EnergyManager>& type) { type.FullName("Vurodu.VivEr.EnergyManager"); }
};

}  // namespace police::town
