#pragma once

#include "memory/Prelude.h"
#include "motion/Animator.h"

namespace police {

// On an open suitcase in the subway case: shows the three toys that were stolen, side by side.
class StolenToys : public Component {
public:
    void OnCreated() override;
    static void Describe(Type<StolenToys>&) {}
};

// Makes the owner of the stolen things run to `place` in `seconds`, and then turn the way `place` is turned.
void FetchOwner(Ref<Animator> owner, Ref<Object> place, float seconds);

}  // namespace police
