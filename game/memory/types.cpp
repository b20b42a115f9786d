#include "memory/CaseMemory.h"
#include "memory/CaseState.h"

namespace rooms {

void memory(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<DataManage>();
    types.Add<CluesDataConfig>();
}

}  // namespace rooms
