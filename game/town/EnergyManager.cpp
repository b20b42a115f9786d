/*
 * Keeps the saved number of energy balls and the display in step: each change is stored first, and
 * then the UI is told. When the home scene opens, the balls earned since the last visit are added.
 */
#include "town/EnergyManager.h"

#include "town/MainSceneUIManager.h"
#include "town/PlayerStorageData.h"
#include "town/TimeSteps.h"

namespace police::town {

void EnergyManager::OnFirstFrame() {
    const TimeSteps steps = TimeSteps::Since(PlayerStorageData::LastGetEnergyTime,
                                             Date::FromUnixMilliseconds(clocks.milliseconds), TimeInterval);
    // The limit is applied before the cast, so the 64-bit count of a very long absence still fits
    // into an int.
    AddEnergy(int(std::min<int64_t>(steps.passed, MaxEnergy)));
    PlayerStorageData::LastGetEnergyTime = steps.begun;
    if (auto ui = MainSceneUIManager::Instance()) ui->InitEnergyBoll(PlayerStorageData::EnergyBoll);
}

void EnergyManager::AddEnergy(int value) {
    PlayerStorageData::EnergyBoll = PlayerStorageData::EnergyBoll + value;
    if (auto ui = MainSceneUIManager::Instance()) ui->GetEnergyBoll();
}

void EnergyManager::ReduceEnergy(int value) {
    PlayerStorageData::EnergyBoll = PlayerStorageData::EnergyBoll - value;
    MainSceneUIManager::Instance()->LostEnergyBoll();
}

void EnergyManager::ReduceEnergy(Vec3 position, Thing* owner, std::function<void()> callback) {
    // The number falls before the flight starts, not when `callback` runs.
    PlayerStorageData::EnergyBoll = PlayerStorageData::EnergyBoll - 1;
    MainSceneUIManager::Instance()->LostEnergyBoll(position, owner, std::move(callback));
}

}  // namespace police::town
