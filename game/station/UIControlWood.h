#pragma once

#include "foundation/Prelude.h"

namespace police {

// The corner button of the wood cabin: leaves the piece that is looked at, else the cabin.
class UIControlWood : public Component {
public:
    bool IsFinding = false;    // a piece is looked at
    virtual void OnClick() {}
};

}  // namespace police
