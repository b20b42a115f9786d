#pragma once

#include <string>

namespace engine {

// What the phone says itself, in its own language; English where it has no other.
struct Words {
    const char *language, *leave, *yes, *no, *noApp, *allow, *allowed, *refused, *microphone, *camera, *files;
};
const Words& PhoneWords();

}  // namespace engine
