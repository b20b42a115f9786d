#include "motion/Start.h"

#include "data/Resources.h"
#include "motion/Animator.h"
#include "world/World.h"

namespace engine {

void StartMotion() {
    resources.Reads<Clip>(".glb", Clip::Read);
    resources.Reads<AnimatorGraph>(".animator.json", AnimatorGraph::Read);
    world.At(Moment::Animate, AdvanceAnimators);
}

}  // namespace engine
