#pragma once

#include "view/Renderers.h"

namespace engine {

// The soft shade on the ground right under a thing, which makes it stand instead of float. It belongs on the thing's
// root: a figure that jumps leaves it below.
class ContactBlob : public MeshRenderer {
public:
    Vec2 size{0};              // metres, side to side and front to back; 0: as the thing's foot asks
    float strength = 0.55f;    // 0.4 under a house, 0.55 a figure, 0.62 a car

    static void Describe(Type<ContactBlob>& type);

protected:
    void Prepare() override;

private:
    void FindFoot(Vec2& low, Vec2& high) const;
    std::shared_ptr<Mesh> quad;
    Vec2 drawn{-1};
};

}  // namespace engine
