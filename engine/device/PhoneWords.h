#pragma once

#include <string>

namespace engine {

// The texts of the phone's own messages and dialogs, in the phone's language, or in English if they are not translated.
struct Words {
    const char *language, *leave, *yes, *no, *noApp, *allow, *allowed, *refused, *microphone, *camera, *files;
};
const Words& PhoneWords();

}  // namespace engine
