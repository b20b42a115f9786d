#pragma once

#include "memory/Prelude.h"

namespace police {

// The corner button of the wood cabin: leaves the piece that is looked at, else the cabin.
class UIControlWood : public Component {
public:
    bool IsFinding = false;    // a piece is looked at
    bool isShut = false;       // what is lost has come to light: only the story leads out
    virtual void OnClick() {}
};

}  // namespace police
