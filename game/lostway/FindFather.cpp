#include "lostway/FindFather.h"

#include "citymap/ControlMap.h"

namespace police {

void SpawnManager::OnSpawnObject() { ControlMap::mapState = MapState::Idle; }

}  // namespace police
