#pragma once

#include "memory/Prelude.h"

namespace police {

// The corner button in the scene of the wood cabin. It leads from the close-up of a piece of furniture back to the whole room,
// and from there out of the cabin.
class UIControlWood : public Component {
public:
    bool IsFinding = false;    // true in a close-up
    bool isShut = false;       // true once the lost thing is found; the button and the back key then do nothing
    virtual void OnClick() {}
};

}  // namespace police
