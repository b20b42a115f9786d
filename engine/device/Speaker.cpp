#include "device/Speaker.h"

#include <SDL2/SDL.h>

#include "base/Log.h"
#include "sound/Mixer.h"

namespace engine {

void Speaker::Open() {
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = [](void*, Uint8* to, int bytes) {
        mixer.Render(reinterpret_cast<float*>(to), bytes / int(2 * sizeof(float)));
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device && mixer.Open()) SDL_PauseAudioDevice(device, 0);
    else engineLog.Trouble(std::string("there is no sound: ") + SDL_GetError());
}

void Speaker::Close() {
    if (!device) return;
    SDL_CloseAudioDevice(device);    // waits for the callback to return
    device = 0;
    mixer.Close();
}

}  // namespace engine
