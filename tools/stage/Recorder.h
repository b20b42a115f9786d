#pragma once

#include <string>

#include "stage/Program.h"

struct sf_private_tag;    // libsndfile's

namespace stage {

// Keeps what a play sounds like in a WAV file, to be listened to or measured.
class Recorder {
public:
    Recorder(const std::string& file, bool goOn);    // before the program starts; goOn: after what the file holds
    void AfterFrame(const Program& program);

private:
    double heard = 0;       // until then: the program's seconds
    sf_private_tag* wav;    // whole after each frame. Never closed: a copy of the program would write into it
};

}  // namespace stage
