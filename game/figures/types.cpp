/*
 * Enters the components for figures, their shadows, clothes and movements into the program's list
 * of types, under the module "game"; a component gets its own line here.
 */
#include "figures/DynamicMeshCollider.h"
#include "figures/Gait.h"
#include "figures/Lead.h"
#include "figures/Lively.h"
#include "figures/NimsaCloth.h"
#include "figures/Shadows.h"

namespace rooms {

void figures(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<TavikShadow>();
    types.Add<FollowerShadow>();
    types.Add<LockShadow>();
    types.Add<DynamicMeshCollider>();
    types.Add<NimsaCloth>();
    types.Add<Lively>();
    types.Add<Gait>();
    types.Add<Lead>();
}

}  // namespace rooms
