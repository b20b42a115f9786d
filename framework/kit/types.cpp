#include "base/Type.h"

namespace rooms {

void kit(engine::TypeList& types) { types.Module("ql-velmo"); }

}  // namespace rooms
