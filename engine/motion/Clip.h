#pragma once

#include <string>
#include <vector>

#include "base/Type.h"
#include "data/Asset.h"

namespace engine {

// An animation of an Animator's child objects. The clip refers to these objects by name. Clips come from glTF files:
// "common/tavik#wave" is the animation "wave" in common/tavik.glb.
class Clip : public Asset {
public:
    enum class Channel { Position, Rotation, Scale, Shown };
    struct Track {
        std::string target;              // the object's name
        Channel channel = Channel::Position;
        std::vector<float> times;        // seconds, ascending
        std::vector<Vec4> values;        // one per time. Rotation: a quaternion (x y z w). Shown: x is 1 or 0
        bool relative = false;           // true: the values are relative to the object's rest pose
        bool smooth = false;             // true: a curve through the values; false: straight lines

        Vec4 At(float time) const;
        static void Describe(Type<Track>& type);
    };
    // Calls `method` at `time`, with `text` as argument, on each component of the Animator's object that has such a method.
    struct Call {
        float time = 0;                  // seconds
        std::string method, text;
        static void Describe(Type<Call>& type);
    };

    float length = 0;                    // seconds
    float pace = 0;                      // walking speed that fits the clip's steps, metres a second; 0: not a walking clip
    std::vector<Track> tracks;
    std::vector<Call> calls;

    static std::shared_ptr<Asset> Read(const std::string& file, const std::string& name);    // null if there is no such clip
};

inline void Describe(EnumType<Clip::Channel>& type) {
    type.Value("position", Clip::Channel::Position);
    type.Value("rotation", Clip::Channel::Rotation);
    type.Value("scale", Clip::Channel::Scale);
    type.Value("shown", Clip::Channel::Shown);
}

}  // namespace engine
