#include "parts/LineRenderer.h"

#include "view/Camera.h"

namespace police {

void ZRKTPath::Add(Vec3 position, float time) {
    x.Add(time, position.x);
    y.Add(time, position.y);
    z.Add(time, position.z);
}

ZRKTPath ZRKTPath::Through(const std::vector<Vec3>& points) {
    std::vector<float> way{0};
    for (size_t i = 1; i < points.size(); i++) way.push_back(way.back() + glm::distance(points[i - 1], points[i]));
    ZRKTPath path;
    for (size_t i = 0; i < points.size(); i++) path.Add(points[i], way.back() > 0 ? way[i] / way.back() : 0);
    return path;
}

ZRKTPath ZRKTPath::Through(const Object& chain) {
    std::vector<Vec3> points;
    for (const auto& point : chain.Children()) points.push_back(point->Position());
    return Through(points);
}

void LineRenderer::Describe(Type<LineRenderer>& type) {
    type.FullName("ZRKT.Tools.LineRenderer");
    type.Requires<MeshRenderer>();
    type.Field("pathPoints", &LineRenderer::pathPoints);
    type.Field("lineWidth", &LineRenderer::lineWidth);
    type.Field("lineSegmentCount", &LineRenderer::lineSegmentCount);
    type.Field("referenceCamera", &LineRenderer::referenceCamera);
    type.Method<&LineRenderer::InitWithRespectToXYPlane>("InitWithRespectToXYPlane");
    type.Method<&LineRenderer::DisplayLine>("DisplayLine");
    type.Method<&LineRenderer::Test>("Test");
}

void LineRenderer::OnCreated() {
    mesh = std::make_shared<Mesh>();
    Get<MeshRenderer>()->mesh = mesh;
}

void LineRenderer::InitWithRespectToXYPlane() {
    object->SetPosition({0, 0, 45});    // moves the ribbon behind its points
    if (pathPoints.empty()) return DebugBuild::LogError("Path points missing!");
    if (pathPoints.size() < 2) return DebugBuild::LogError("Path needs at least two points");

    std::vector<Vec3> points;
    for (const auto& point : pathPoints) points.push_back(point->Position());
    const ZRKTPath path = ZRKTPath::Through(points);
    if (lineSegmentCount < 1 || path.IsPoint())
        return DebugBuild::LogError(object->name + ": needs points at different places and at least one segment");

    Ref<Object> eye = referenceCamera ? referenceCamera : Ref<Object>(Camera::Main()->object);
    const Vec3 normal{0, 0, eye->Position().z > object->Position().z ? 1 : -1};
    const int last = lineSegmentCount;
    mesh->positions.clear();
    mesh->coordinates.clear();
    mesh->normals.clear();
    triangles.clear();
    for (int i = 0; i <= last; i++) {
        auto at = [&](int step) { return path.Evaluate(Clamp01(float(step) / float(last))); };
        Vec3 side = Normalized(glm::cross(at(i + 1) - at(i - 1), normal)) * (lineWidth / 2);
        float u = i == 0 ? 0 : i == last ? 1 : 0.5f;    // only the middle of the picture is stretched
        for (float edge : {1.0f, -1.0f}) {
            mesh->positions.push_back(at(i) + side * edge);
            mesh->coordinates.push_back({u, edge > 0 ? 0 : 1});
            mesh->normals.push_back(normal);
        }
        if (uint32_t k = 2 * uint32_t(i); i < last) triangles.insert(triangles.end(), {k, k + 2, k + 1, k + 1, k + 2, k + 3});
    }
    // The part shown so far may be longer than the new ribbon.
    for (auto& part : mesh->parts) part.resize(std::min(part.size(), triangles.size()));
    mesh->Changed();
}

void LineRenderer::DisplayLine(float percentage) {
    size_t corners = size_t(float(triangles.size()) * Clamp01(percentage));
    corners = std::min((corners + 2) / 3 * 3, triangles.size());
    mesh->parts = {{triangles.begin(), triangles.begin() + std::ptrdiff_t(corners)}};
    mesh->Changed();
}

Routine LineRenderer::Grow() {
    for (int step = 0; step < 200; step++) {
        DisplayLine(float(step) / 100);
        co_await NextFrame();
    }
}

}  // namespace police
