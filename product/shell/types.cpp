#include "shell/BackKey.h"
#include "shell/QLInitScene.h"

namespace rooms {

void shell(engine::TypeList& types) {
    types.Module("product");
    types.Add<quillo::QLInitScene>();
    types.Add<quillo::QLProductIntializerInternal>();
    types.Add<quillo::QuibAndroidEscapeController>();
    types.Add<quillo::QuibEscapeAndroid>();
}

}  // namespace rooms
