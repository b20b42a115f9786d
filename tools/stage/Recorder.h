#pragma once

#include <string>

#include "stage/Program.h"

struct sf_private_tag;    // a type of the library libsndfile

namespace stage {

// Records the game's sound into a WAV file, while a play (a test script) runs.
class Recorder {
public:
    Recorder(const std::string& file, bool goOn);    // create a Recorder before Program::Start; goOn: append to the file
    void AfterFrame(const Program& program);

private:
    double heard = 0;       // simulated time at the last call of AfterFrame, seconds
    // The WAV file, complete after each frame. Never closed: closing it in a forked copy of this process would write to it.
    sf_private_tag* wav;
};

}  // namespace stage
