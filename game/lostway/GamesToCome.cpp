#include "lostway/CarManager.h"
#include "lostway/FruitManager.h"
#include "lostway/ShowWhichLight.h"

// Stands for the games of the ride until they are there.
namespace police {

[[gnu::weak]] void CarManager::OnInitialScene() {}
[[gnu::weak]] void FruitManager::OnPreInitial() {}

}  // namespace police
