#pragma once

#include <string>
#include <vector>

#include "base/Type.h"
#include "data/Asset.h"

namespace engine {

// Poses over time for the objects of one figure, found by name below its animator. Read from the animations of a glTF
// file: "common/tavik#wave".
class Clip : public Asset {
public:
    enum class Channel { Position, Rotation, Scale, Shown };
    struct Track {
        std::string target;              // the object's name
        Channel channel = Channel::Position;
        std::vector<float> times;        // ascending
        std::vector<Vec4> values;        // rotation: x y z w; shown: x is 1 or 0
        bool relative = false;           // the values are added to the object's rest pose
        bool smooth = false;             // true: a curve through the values; false: straight lines

        Vec4 At(float time) const;
        static void Describe(Type<Track>& type);
    };
    // A call of a method, by name, on the components beside the animator.
    struct Call {
        float time = 0;
        std::string method, text;
        static void Describe(Type<Call>& type);
    };

    float length = 0;                    // seconds
    float pace = 0;                      // walking speed, metres a second; 0: it doesn't walk
    std::vector<Track> tracks;
    std::vector<Call> calls;

    static std::shared_ptr<Asset> Read(const std::string& file, const std::string& name);    // null if not in the file
};

inline void Describe(EnumType<Clip::Channel>& type) {
    type.Value("position", Clip::Channel::Position);
    type.Value("rotation", Clip::Channel::Rotation);
    type.Value("scale", Clip::Channel::Scale);
    type.Value("shown", Clip::Channel::Shown);
}

}  // namespace engine
