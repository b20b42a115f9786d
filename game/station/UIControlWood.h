#pragma once

#include "memory/Prelude.h"

namespace police {

// The corner button of the wood cabin: leaves the close-up of a piece of furniture, else the cabin.
class UIControlWood : public Component {
public:
    bool IsFinding = false;    // in a close-up
    bool isShut = false;       // the lost thing was found: button and back key are off
    virtual void OnClick() {}
};

}  // namespace police
