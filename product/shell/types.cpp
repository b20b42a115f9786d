#include "shell/QLInitScene.h"

namespace rooms {

void shell(engine::TypeList& types) {
    types.Module("product");
    types.Add<quillo::QLInitScene>();
}

}  // namespace rooms
