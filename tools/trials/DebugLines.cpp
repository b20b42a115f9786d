/*
 * Collects lines during the frame and turns them into a single mesh in OnLateFrame, which then
 * empties the list. The object that renders them is created on first use and kept.
 */
#include "trials/DebugLines.h"

#include "view/Camera.h"

namespace police {

void DebugLines::Draw(Vec3 from, Vec3 to, Colour colour) { Instance()->lines.push_back({from, to, colour}); }

// Each line is a strip that faces the camera.
void DebugLines::OnLateFrame() {
    constexpr float Width = 0.004f;    // at one metre from the camera
    if (!render) {
        render = Object::Create("lines")->Add<MeshRenderer>();
        render->mesh = std::make_shared<Mesh>();
        render->materials = {std::make_shared<Material>()};
        render->materials[0]->shader = "plain";
        render->castsShadow = false;
    }
    Mesh& mesh = *render->mesh;
    // When the lines stop, one more pass is needed to remove the old strips from the mesh.
    if (lines.empty() && mesh.positions.empty()) return;
    mesh.positions.clear();
    mesh.normals.clear();
    mesh.colours.clear();
    mesh.parts.assign(1, {});
    const Ref<Camera> camera = Camera::Main();
    const Vec3 eye = camera ? camera->object->Position() : Vec3(0);
    for (const Line& line : lines) {
        const uint32_t at = uint32_t(mesh.positions.size());
        for (Vec3 end : {line.from, line.to}) {
            // Perpendicular to the line and to the view. The width grows with the distance, so it
            // looks constant on the screen: 0.02 at five metres.
            const Vec3 side = Normalized(glm::cross(line.to - line.from, end - eye)) * glm::distance(end, eye) * Width / 2.0f;
            mesh.positions.insert(mesh.positions.end(), {end + side, end - side});
        }
        auto channel = [](float value) { return uint32_t(std::lround(Clamp01(value) * 255)); };
        const Colour& c = line.colour;
        // Red is in the lowest byte, alpha in the highest.
        mesh.colours.insert(mesh.colours.end(), 4, channel(c.a) << 24 | channel(c.b) << 16 | channel(c.g) << 8 | channel(c.r));
        mesh.normals.insert(mesh.normals.end(), 4, Vec3(0, 1, 0));
        // Two triangles, which share the edge between the second and third corner.
        mesh.parts[0].insert(mesh.parts[0].end(), {at, at + 1, at + 2, at + 1, at + 3, at + 2});
    }
    mesh.Changed();
    lines.clear();
}

}  // namespace police
