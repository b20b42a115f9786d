#pragma once

#include <memory>
#include <set>
#include <vector>

#include "view/Material.h"
#include "view/Mesh.h"
#include "view/Roster.h"
#include "world/Object.h"

namespace engine {

// Draws a mesh where its object stands.
class MeshRenderer : public Component {
public:
    std::shared_ptr<Mesh> mesh;
    std::vector<std::shared_ptr<Material>> materials;    // one a part; the first serves for those that lack one
    bool castsShadow = true;
    int order = 0;    // within the queue

    const Material* MaterialOf(int part) const;    // null: the colours of the mesh, lit
    Material& OwnMaterial(int index = 0);          // from here on its own copy
    virtual Mesh::Box Bounds() const;              // in the world
    virtual bool Bends() const { return false; }    // by bones
    bool IsVisible() const { return visible; }     // a camera saw it in the last frame, drawn or not

    Event<> onBecameVisible, onBecameInvisible;

    void OnEnabled() override;
    void OnDisabled() override;
    ~MeshRenderer() override;
    static void Describe(Type<MeshRenderer>& type);

protected:
    friend class Roster<MeshRenderer>;
    static Roster<MeshRenderer> active;
    virtual void Prepare() {}    // a picture is about to be drawn: brings the mesh in line with its fields
    bool fades = false;          // the mesh itself is clear in places, whatever the material says

private:
    friend class Renderer;
    friend class Scenery;
    friend class Sight;
    int place = -1;
    bool visible = false;

    // What drawing remembers of it between frames.
    struct Standing {
        Mesh::Box bounds;
        const Mesh* mesh = nullptr;
        unsigned version = 0, moves = ~0u;
        bool Rests() const { return still >= 15; }
        int still = 1000;     // frames since it last moved or changed; what has just come stands, until it moves
        int piece = -1;       // of the scenery
        float share = 0;      // of the picture's height, for the camera that saw it last
        int level = 0;        // of the mesh, for that camera
        int pose = 0;         // where its bones begin among those of all
        bool seen = false;    // by a camera, in this frame
    } standing;
    std::set<Material*> owned;
};

// Draws a mesh bent by its bones, which are objects. A mesh whose bones are not set finds them by name among the
// objects around it: below the nearest ancestor that has them all.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    mutable std::vector<Ref<Object>> bones;    // in the mesh's order

    const std::vector<Ref<Object>>& Bones() const;
    std::vector<Mat4> Pose() const;        // from the mesh to the world, by bone
    std::shared_ptr<Mesh> Bake() const;    // the mesh as it is bent now, in the object's space
    bool Bends() const override { return mesh && !mesh->bones.empty(); }
    Mesh::Box Bounds() const override;     // draws also when its rest pose is out of view

    static void Describe(Type<SkinnedMeshRenderer>& type);
};

// A picture in space, as large as its pixels say. Its front is seen by who looks along its z axis.
class SpriteRenderer : public MeshRenderer {
public:
    std::shared_ptr<Texture> sprite;
    Colour colour;
    float pixelsPerUnit = 100;    // pixels a metre

    static void Describe(Type<SpriteRenderer>& type);

protected:
    void Prepare() override;

private:
    std::shared_ptr<Mesh> quad;
};

}  // namespace engine
