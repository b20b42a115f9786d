#pragma once

#include "parts/Singleton.h"
#include "view/Particles.h"

namespace police {

// The sparkles shared by the clothes. DragCloths::index selects from the lists.
class EffectCloths : public Component {
public:
    std::vector<Ref<ParticleSystem>> tipsEffect, actiEffect;    // for hints; for appearing
    Ref<ParticleSystem> clothsEffect;                           // for putting on the uniform
    static void Describe(Type<EffectCloths>& type) {
        type.Field("tipsEffect", &EffectCloths::tipsEffect);
        type.Field("actiEffect", &EffectCloths::actiEffect);
        type.Field("clothsEffect", &EffectCloths::clothsEffect);
    }
};

}  // namespace police
