#pragma once

#include "foundation/Singleton.h"

namespace police::town {

// Lets a figure watch what goes on: its head follows the finger on the screen, and comes back to the child. Its animation
// goes on below that.
class Attentive : public Component {
public:
    void OnFirstFrame() override;
    void OnLateFrame() override;
    static void Describe(Type<Attentive>&) {}

private:
    Ref<Object> head;          // its y axis runs along the nose
    Vec3 seen{0};              // what it looks at
};

}  // namespace police::town
