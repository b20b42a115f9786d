#pragma once

#include <memory>
#include <set>
#include <vector>

#include "view/Material.h"
#include "view/Mesh.h"
#include "world/Object.h"

namespace engine {

// Draws a mesh where its object stands.
class MeshRenderer : public Component {
public:
    std::shared_ptr<Mesh> mesh;
    std::vector<std::shared_ptr<Material>> materials;    // one a part; the first serves for those that lack one
    bool castsShadow = true;
    bool moves = true;           // false: part of the scenery, may be drawn together with others
    int order = 0;               // within the queue

    Material& OwnMaterial(int index = 0);    // from here on its own copy
    virtual Mesh::Box Bounds() const;        // in the world
    bool IsVisible() const { return visible; }    // a camera had it in view in the last frame

    Event<> onBecameVisible, onBecameInvisible;

    static void Describe(Type<MeshRenderer>& type);

protected:
    friend class Renderer;
    bool visible = false, shown = false;     // in view; and the listeners know

private:
    std::set<Material*> owned;
};

// Draws a mesh bent by its bones, which are objects. A mesh whose bones are not set finds them by name among the objects
// around it: below the nearest ancestor that has them all.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    mutable std::vector<Ref<Object>> bones;  // in the mesh's order

    const std::vector<Ref<Object>>& Bones() const;
    std::vector<Mat4> Pose() const;          // from the mesh to the world, by bone
    std::shared_ptr<Mesh> Bake() const;      // the mesh as it is bent now, in the object's space
    Mesh::Box Bounds() const override;       // draws also when its rest pose is out of view

    static void Describe(Type<SkinnedMeshRenderer>& type);
};

}  // namespace engine
