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
        std::vector<float> times;        // rising
        std::vector<Vec4> values;        // rotations as x y z w, what is shown as 1 or 0 in x
        bool relative = false;           // counts from where the object stands at rest
        bool smooth = false;             // a curve through the values, else straight lines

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
    float pace = 0;                      // metres a second that its steps carry the figure; 0: it does not walk
    std::vector<Track> tracks;
    std::vector<Call> calls;

    static std::shared_ptr<Asset> Read(const std::string& file, const std::string& name);    // null: not in that file
};

inline void Describe(EnumType<Clip::Channel>& type) {
    type.Value("position", Clip::Channel::Position);
    type.Value("rotation", Clip::Channel::Rotation);
    type.Value("scale", Clip::Channel::Scale);
    type.Value("shown", Clip::Channel::Shown);
}

}  // namespace engine
