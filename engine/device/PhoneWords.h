#pragma once

#include <string>

namespace engine {

// The phone's own texts, in its language or else in English.
struct Words {
    const char *language, *leave, *yes, *no, *noApp, *allow, *allowed, *refused, *microphone, *camera, *files;
};
const Words& PhoneWords();

}  // namespace engine
