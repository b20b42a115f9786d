#pragma once

#include <algorithm>

#include "core/ObjectExtensions.h"
#include "core/StringExtension.h"
#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Renderers.h"
#include "world/Scene.h"

namespace police {

// What every animator tells of its reported states; the stories go on by it.
using AnimaAction = Event<Animator&, const StateInfo&>;

struct Utility {
    inline static AnimaAction& OnStateEnterAction = animatorReports.onEnter;
    inline static AnimaAction& OnStateExitAction = animatorReports.onExit;

    // Puts the skinned meshes of a model on another's skeleton, bones matched by name, as a new object below it. A bone that
    // the target lacks is replaced by the nearest one above it, with a line in the log. Missing when there is nothing to
    // put on. The collider is the target's own, in its pose of now.
    static Ref<Object> AddSkinnedMeshFromModle(Ref<Object> target, Ref<Object> source, bool isAddCollider);

    // Makes an object from a template: right where the parent is, or, "local", from there as the template itself stands, and
    // so many lanes of the street further to the right. Without a parent it stands where the template says.
    static Ref<Object> InstantiateGO(const std::shared_ptr<Template>& prefab, Ref<Object> parent);
    static Ref<Object> InstantiateLocalGO(const std::shared_ptr<Template>& prefab, Ref<Object> parent, int offset = 0);
    static Ref<Object> InstantiateGOByResources(const std::string& path, Ref<Object> parent);

    // Puts an outfit on a body, which shows it as one mesh of its own.
    static void ChangeCloth(Ref<Object> playerBody, const std::vector<Ref<Object>>& cloth) {
        quillo::ChangeCloth(playerBody, cloth);
    }

    static bool IsTouchCountGreaterOne();

    static Vec3 CalculateBezierPoint(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);
    static float CalculateBezierLength(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, int steps);    // of so many straight pieces

    // Any one of a list, but none of the excluded: at least one must be left.
    template <class T> static T Range(const std::vector<T>& list, const std::vector<T>& exclude = {}) {
        std::vector<T> left;
        for (const T& one : list)
            if (std::ranges::count(exclude, one) == 0) left.push_back(one);
        return left.at(size_t(chance.Range(0, int(left.size()))));
    }
    template <class T> static T RandomEnum() {
        const auto& values = InfoOf<T>().values;
        return T(values.at(size_t(chance.Range(0, int(values.size())))).value);
    }
    template <class T> static std::string GetEnumDescription(T value) { return EnumExtension::GetDescription(value); }
};

}  // namespace police
