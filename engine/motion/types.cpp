/*
 * Adds clips, animator graphs and animators to the given type list.
 */
#include "motion/Animator.h"

namespace rooms {

void motion(engine::TypeList& types) {
    types.Add<engine::Clip>();
    types.Add<engine::AnimatorGraph>();
    types.Add<engine::Animator>();
}

}  // namespace rooms
