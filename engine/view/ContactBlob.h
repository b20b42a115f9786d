#pragma once

#include "view/Renderers.h"

namespace engine {

// A soft shadow on the ground directly below an object. Without this shadow, the object seems to float. Add the component to a
// figure's root, which stays on the ground when the figure jumps.
class ContactBlob : public MeshRenderer {
public:
    Vec2 size{0};              // width and depth, metres; {0, 0}: the size of the object's footprint
    float strength = 0.55f;    // opacity of the shadow: 0.4 under a house, 0.55 under a figure, 0.62 under a car

    static void Describe(Type<ContactBlob>& type);

protected:
    void Prepare() override;

private:
    void FindFoot(Vec2& low, Vec2& high) const;
    std::shared_ptr<Mesh> quad;
    Vec2 drawn{-1};
};

}  // namespace engine
