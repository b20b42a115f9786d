#pragma once

#include <string>
#include <vector>

#include "base/Maths.h"
#include "data/Asset.h"

namespace engine {

// Poses over time for the objects of one figure, found by name below its animator. Read from the animations of a glTF
// file: "common/figure#wave".
class Clip : public Asset {
public:
    struct Track {
        std::string target;              // the object's name; a path with "/" where names repeat
        enum { Position, Rotation, Scale, Active } what;
        std::vector<float> times;
        std::vector<Vec4> values;        // rotations as x y z w
        bool relative = false;           // to where the target stands at rest
    };
    // A call of a method, by name, on the components of the animator's object.
    struct Call {
        float time = 0;
        std::string method, text;
    };

    float length = 0;                    // seconds
    std::vector<Track> tracks;
    std::vector<Call> calls;
};

}  // namespace engine
