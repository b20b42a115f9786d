#pragma once

#include "foundation/Singleton.h"
#include "motion/Animator.h"
#include "view/Renderers.h"

namespace police {

struct Utility {
    // Every reported state of every animator; the stories go on by these.
    inline static auto& OnStateEnterAction = animatorReports.onEnter;
    inline static auto& OnStateExitAction = animatorReports.onExit;

    // Puts the skinned meshes of a model on another's skeleton, bones matched by name, as a new object below it. A bone that
    // the target lacks is replaced by the nearest one above it, with a line in the log. Missing when there is nothing to
    // put on. The collider is the target's own, in its pose of now.
    static Ref<Object> AddSkinnedMeshFromModle(Ref<Object> target, Ref<Object> source, bool isAddCollider);
};

}  // namespace police
