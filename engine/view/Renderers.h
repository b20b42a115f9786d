#pragma once

#include <memory>
#include <set>
#include <vector>

#include "view/Material.h"
#include "view/Mesh.h"
#include "view/Roster.h"
#include "world/Object.h"

namespace engine {

// Draws a mesh at the position of its object. The mesh may consist of parts with different materials.
class MeshRenderer : public Component {
public:
    std::shared_ptr<Mesh> mesh;
    std::vector<std::shared_ptr<Material>> materials;    // one per part of the mesh; parts without a material use the first
    bool castsShadow = true;
    int order = 0;    // among parts whose materials have the same queue, a lower order draws first

    const Material* MaterialOf(int part) const;    // null: the part is lit and has the mesh's colours
    Material& OwnMaterial(int index = 0);          // a material that may be changed: a copy that only this renderer uses
    virtual Mesh::Box Bounds() const;              // the box around the mesh, in world space
    virtual bool Bends() const { return false; }    // true if bones deform the mesh
    bool IsVisible() const { return visible; }     // true if the mesh was in a camera's view in the last frame

    Event<> onBecameVisible, onBecameInvisible;

    void OnEnabled() override;
    void OnDisabled() override;
    ~MeshRenderer() override;
    static void Describe(Type<MeshRenderer>& type);

protected:
    friend class Roster<MeshRenderer>;
    static Roster<MeshRenderer> active;
    virtual void Prepare() {}    // updates the mesh from the component's fields; called before each picture
    bool isTransparent = false;    // the mesh has transparent parts, even if its material is opaque

private:
    friend class Renderer;
    friend class Scenery;
    friend class Sight;
    int place = -1;
    bool visible = false;

    // What Renderer and Sight know of this object.
    struct Standing {
        Mesh::Box bounds;
        const Mesh* mesh = nullptr;
        unsigned version = 0, moves = ~0u;
        bool Rests() const { return still >= 15; }
        int still = 1000;     // frames since the last movement or change; a new object counts as still
        int piece = -1;       // index in Scenery::pieces; -1: not drawn by Scenery
        float share = 0;      // fraction of the picture's height that the object fills, for the last camera that saw it
        int level = 0;        // level of detail to draw, see Mesh::LevelFor
        int pose = 0;         // index of the object's first bone in the buffer of all bones
        bool seen = false;    // true: the object is in a camera's view in this frame
    } standing;
    std::set<Material*> owned;
};

// Draws a mesh that follows its bones, which are objects. If `bones` is empty, Bones() searches the bones by name, in the
// smallest part of the object tree that contains both this object and the bones.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    mutable std::vector<Ref<Object>> bones;    // in the order of Mesh::bones

    const std::vector<Ref<Object>>& Bones() const;
    std::vector<Mat4> Pose() const;        // matrices from mesh space to world space, one per bone
    std::shared_ptr<Mesh> Bake() const;    // a copy of the mesh in its current pose, in the object's space
    bool Bends() const override { return mesh && !mesh->bones.empty(); }
    // Estimates the box: takes the box of the rest pose, moves it with the first bone, and adds room for stretched arms.
    Mesh::Box Bounds() const override;

    static void Describe(Type<SkinnedMeshRenderer>& type);
};

// A flat picture in the scene. Its front is visible to a camera that looks along the object's z axis.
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
