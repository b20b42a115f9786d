#pragma once

#include <algorithm>

#include "core/ObjectExtensions.h"
#include "core/StringExtension.h"
#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Renderers.h"
#include "world/Scene.h"

namespace police {

// Type of the two events below. They are raised when any animator enters or leaves a state that has `report: true` in the
// animator's source file.
using AnimaAction = Event<Animator&, const StateInfo&>;

struct Utility {
    inline static AnimaAction& OnStateEnterAction = animatorReports.onEnter;
    inline static AnimaAction& OnStateExitAction = animatorReports.onExit;

    // Copies the skinned meshes of `source` to a new child of `target`, where the skeleton of `target` moves them. Bones are
    // matched by name; a bone that `target` lacks is logged and replaced by its nearest ancestor. Returns the new child; null
    // if `source` has no skinned mesh.
    // If isAddCollider is true, the target gets a collider with the shape of the meshes in the current pose.
    static Ref<Object> AddSkinnedMeshFromModle(Ref<Object> target, Ref<Object> source, bool isAddCollider = false);

    // Create an object from a template, as a child of `parent`. InstantiateGO gives it the parent's position, rotation and
    // scale. InstantiateLocalGO gives it the template's local position, moved along x by `offset` street lanes of 1.5 metres,
    // and the template's rotation in world space. If `parent` is null, the template's values stay unchanged.
    static Ref<Object> InstantiateGO(const std::shared_ptr<Template>& prefab, Ref<Object> parent);
    static Ref<Object> InstantiateLocalGO(const std::shared_ptr<Template>& prefab, Ref<Object> parent, int offset = 0);
    // Like InstantiateGO, with the template at `path` in the resources, such as "主场景/角色/妮莎". Throws if not found.
    static Ref<Object> InstantiateGOByResources(const std::string& path, Ref<Object> parent);

    // Dresses the body in all these clothes, combined into one mesh.
    static void ChangeCloth(Ref<Object> playerBody, const std::vector<Ref<Object>>& cloth) {
        quillo::ChangeCloth(playerBody, cloth);
    }

    static bool IsTouchCountGreaterOne();

    static Vec3 CalculateBezierPoint(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);
    static float CalculateBezierLength(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, int steps);    // measured in `steps` straight pieces

    // Returns a random element of `list`. Throws if the list is empty.
    template <class T> static T Range(const std::vector<T>& list) { return list.at(size_t(chance.Range(0, int(list.size())))); }
    // Returns a random value of `list` that is not in `exclude`; values that are in the list more than once count once.
    template <class T> static T Range(const std::vector<T>& list, const std::vector<T>& exclude) {
        std::vector<T> left;
        for (const T& one : list)
            if (std::ranges::count(exclude, one) == 0 && std::ranges::count(left, one) == 0) left.push_back(one);
        return Range(left);
    }
    template <class T> static T RandomEnum() {
        const auto& values = InfoOf<T>().values;
        return T(values.at(size_t(chance.Range(0, int(values.size())))).value);
    }
    template <class T> static std::string GetEnumDescription(T value) { return EnumExtension::GetDescription(value); }
};

}  // namespace police
