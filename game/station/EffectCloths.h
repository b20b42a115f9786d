#pragma once

#include "parts/Singleton.h"
#include "view/Particles.h"

namespace police {

// The particle effects for the pieces of the officer's outfit in the changing room. A piece plays the effects at its
// DragCloths::index; pieces with the same index share them.
class EffectCloths : public Component {
public:
    std::vector<Ref<ParticleSystem>> tipsEffect, actiEffect;    // shown as a hint to drag the piece; shown when it appears
    Ref<ParticleSystem> clothsEffect;                           // played when the officer puts on the uniform
    static void Describe(Type<EffectCloths>& type) {
        type.Field("tipsEffect", &EffectCloths::tipsEffect);
        type.Field("actiEffect", &EffectCloths::actiEffect);
        type.Field("clothsEffect", &EffectCloths::clothsEffect);
    }
};

}  // namespace police
