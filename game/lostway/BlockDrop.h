#pragma once

#include "memory/Prelude.h"

namespace police {

// A crate that falls off the truck: it slips over the edge, drops to the ground, and vanishes.
class BlockDrop : public Component {
public:
    std::function<void()> m_callBack;        // called when the crate has fallen
    void OnInitialDrop(std::function<void()> action) { m_callBack = std::move(action); }
    void OnFirstFrame() override { Start(Fall()); }

private:
    Routine Fall();
};

}  // namespace police
