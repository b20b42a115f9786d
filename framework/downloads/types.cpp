/*
 * Names the module "ql-velmo" and then adds four download types to the engine's type list, so they
 * can be found there.
 */
#include "downloads/DomainManager.h"
#include "downloads/KeyValueList.h"
#include "downloads/SectionedFileStreamDebugDrawer.h"

namespace rooms {

void downloads(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<KeyValueList>();
    types.Add<PackageDownloader>();
    types.Add<DomainManager>();
    types.Add<SectionedFileStreamDebugDrawer>();
}

}  // namespace rooms
