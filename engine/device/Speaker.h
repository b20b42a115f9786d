#pragma once

#include <cstdint>

namespace engine {

// Pulls the mix of all sounds in real time. Without a loudspeaker the game goes on in silence.
class Speaker {
public:
    void Open();
    void Close();
    ~Speaker() { Close(); }

private:
    uint32_t device = 0;
};

}  // namespace engine
