#pragma once

#include "parts/Singleton.h"

namespace police::town {

// Keeps the energy balls, with which the child feeds the officer and wakes letters. One comes back every ten minutes of
// real time, also while nobody plays; they are counted at the beginning of each visit. Who spends one looks first whether
// there is one.
class EnergyManager : public HelperSingleton<EnergyManager> {
public:
    static constexpr float TimeInterval = 10;    // minutes
    static constexpr int MaxEnergy = 6;

    void AddEnergy(int value);
    void ReduceEnergy(int value);
    void ReduceEnergy(Vec3 position, Thing* owner, std::function<void()> callback);    // it flies there

    void OnFirstFrame() override;
    static void Describe(Type<EnergyManager>& type) { type.FullName("Vurodu.VivEr.EnergyManager"); }
};

}  // namespace police::town
