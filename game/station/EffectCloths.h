#pragma once

#include "parts/Singleton.h"
#include "view/Particles.h"

namespace police {

// The sparkles that clothes share: each takes the slot of its place in the order of appearing.
class EffectCloths : public Component {
public:
    std::vector<Ref<ParticleSystem>> tipsEffect, actiEffect;    // a hint; it appears
    Ref<ParticleSystem> clothsEffect;                           // the uniform is on
    static void Describe(Type<EffectCloths>& type) {
        type.Field("tipsEffect", &EffectCloths::tipsEffect);
        type.Field("actiEffect", &EffectCloths::actiEffect);
        type.Field("clothsEffect", &EffectCloths::clothsEffect);
    }
};

}  // namespace police
