#include "base/Type.h"

namespace rooms {

void downloads(engine::TypeList& types) {
    types.Module("ql-velmo");
}

}  // namespace rooms
