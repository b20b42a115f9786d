#pragma once

#include <cstdint>

namespace engine {

// Plays the mix of all sounds. Without an audio device the game continues in silence.
class Speaker {
public:
    void Open();
    void Close();
    ~Speaker() { Close(); }

private:
    uint32_t device = 0;
};

}  // namespace engine
