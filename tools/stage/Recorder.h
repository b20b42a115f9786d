#pragma once

#include <string>

#include "stage/Program.h"

struct sf_private_tag;    // libsndfile's

namespace stage {

// Records the sound of a play in a WAV file.
class Recorder {
public:
    Recorder(const std::string& file, bool goOn);    // create it before the program starts; goOn: append to the file
    void AfterFrame(const Program& program);

private:
    double heard = 0;       // recorded until this time of the program, seconds
    sf_private_tag* wav;    // complete after each frame. Never closed: a copy of the program would write to it
};

}  // namespace stage
