#include "sound/AudioSource.h"

namespace rooms {

void sound(engine::TypeList& types) {
    types.Add<engine::AudioClip>();
    types.Add<engine::AudioSource>();
    types.Add<engine::AudioListener>();
}

}  // namespace rooms
