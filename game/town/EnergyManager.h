#pragma once

#include "parts/Singleton.h"

namespace police::town {

// Adds and removes energy balls, with which the child feeds the officer and wakes letters. A ball returns every ten minutes of
// real time, also while the game is closed; they are added when the home scene opens. ReduceEnergy expects that there is one.
class EnergyManager : public HelperSingleton<EnergyManager> {
public:
    static constexpr float TimeInterval = 10;    // minutes
    static constexpr int MaxEnergy = 6;

    void AddEnergy(int value);
    void ReduceEnergy(int value);
    void ReduceEnergy(Vec3 position, Thing* owner, std::function<void()> callback);    // the ball flies there; then calls back

    void OnFirstFrame() override;
    static void Describe(Type<EnergyManager>& type) { type.FullName("Vurodu.VivEr.EnergyManager"); }
};

}  // namespace police::town
