#pragma once

#include "parts/Singleton.h"
#include "view/Particles.h"

namespace police {

// The particle effects for the pieces of the officer's outfit in the changing room. The DragCloths::index of a piece is
// the index of its effects in tipsEffect and actiEffect. Pieces with the same index share their effects.
class EffectCloths : public Component {
public:
    // tipsEffect shows the child which piece to drag; actiEffect plays when a piece appears.
    std::vector<Ref<ParticleSystem>> tipsEffect, actiEffect;
    Ref<ParticleSystem> clothsEffect;    // played when the officer puts on the uniform
    static void Describe(Type<EffectCloths>& type) {
        type.Field("tipsEffect", &EffectCloths::tipsEffect);
        type.Field("actiEffect", &EffectCloths::actiEffect);
        type.Field("clothsEffect", &EffectCloths::clothsEffect);
    }
};

}  // namespace police
