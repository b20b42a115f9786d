/*
 * Adds the folder's types to the engine's list; GetParentFolder can find a getter by name after it
 * was added.
 */
#include "subpackages/OmniApi.h"
#include "subpackages/SubPackageHandler.h"
#include "subpackages/SubPackagePaths.h"

namespace rooms {

void subpackages(engine::TypeList& types) {
    using namespace quillo;
    types.Module("game");
    types.Add<SubPackageHandler>();
    types.Add<SubPackageHandlerOmniApi>();
    types.Add<SubPackagePathGetterExample>();
    types.Add<VelmoSubPackageData>();
}

}  // namespace rooms
