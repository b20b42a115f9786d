#include "traffic/GPoolManger.h"

namespace police {

void GPoolManger::Describe(Type<GPoolManger>& type) {
    type.Field("game", &GPoolManger::game);
    type.Method<&GPoolManger::ChooseType>("ChooseType");
}

void GPoolManger::ChooseType(int id) {
    const int count = int(game.size());
    if (id < 0 || id >= count)
        return DebugBuild::LogError(fmt::format("{} has no object {}: 0 to {} are allowed", object->name, id, count - 1));
    for (Ref<Object> thing : game) thing->SetActive(false);
    game[size_t(id)]->SetActive(true);
}

}  // namespace police
