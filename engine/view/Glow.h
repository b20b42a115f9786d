#pragma once

#include <memory>
#include <vector>

#include "view/Material.h"
#include "view/Roster.h"
#include "world/Object.h"

namespace engine {

// A bright rim around objects that the player may touch. If the Glow's own object has a Camera, only that camera shows the rim.
class Glow : public Component {
public:
    Colour colour{1, 0.86f, 0.36f, 1};
    float width = 0.036f;               // width of the rim, metres
    std::vector<Ref<Object>> things;    // the objects that glow, with their children; empty: the Glow's own object

    bool Covers(const Object& object) const;    // true if the object glows

    void OnEnabled() override { active.Join(*this); }
    void OnDisabled() override { active.Leave(*this); }
    ~Glow() override { active.Leave(*this); }
    static void Describe(Type<Glow>& type);

private:
    friend class Renderer;
    friend class Roster<Glow>;
    static Roster<Glow> active;
    int place = -1;
    Material rim;    // draws the rim
};

}  // namespace engine
