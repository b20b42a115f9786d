/*
 * Builds a flat ribbon mesh along a path. LayOut feeds the points to the step drawer, whose
 * `positions` then yield the ribbon's pairs of corners, and CreateMesh turns these into a child
 * object. The experiments at the end change the pairs of the present ribbon without building a
 * mesh, so CreateMesh has to follow to show the result. They need a ribbon: without one, value()
 * throws.
 */
#include "trials/teshmeshcre.h"

#include "parts/Geometry.h"
#include "ui/Input.h"

namespace police {

void teshmeshcre::Describe(Type<teshmeshcre>& type) {
    type.Base<StepDrawer>();
    type.Needs("mate", &teshmeshcre::mate);
    type.Field("width", &teshmeshcre::width);
    type.Field("height", &teshmeshcre::height);
}

void teshmeshcre::OnFrame() {
    if (input.KeyPressed("a")) ClearMesh();
}

void teshmeshcre::ClearMesh() {
    // Every child goes, not only meshes made here, so nothing else should be attached to this
    // object.
    for (const auto& laid : object->Children()) laid->Destroy();
    Clear();
    ribbon.reset();
}

// Overwrites the height of the caller's points as well, because the path is changed in place.
void teshmeshcre::LayOut(std::vector<Vec3>& path) {
    Clear();
    for (Vec3& point : path) {
        point.y = height;
        execute_step_drawing_sub(point);
    }
    errorIndex.clear();
    ribbon.reset();
    // With fewer than three positions there is no ribbon, and CreateMesh logs an error and returns
    // null.
    if (positions.size() >= 3) ribbon = GetVertices(width);
}

Ref<Object> teshmeshcre::CreatepOint(std::vector<Vec3>& path) {
    ClearMesh();
    LayOut(path);
    return CreateMesh();
}

Ref<Object> teshmeshcre::CreateMeshByPoint(std::vector<Vec3>& path, Ref<PathCalculate> startPathca,
                                           Ref<PathCalculate> endPathca, CarDirection direction,
                                           std::vector<Vec3>& newPathList, bool isTips) {
    startPathCalculate = startPathca;
    endPathCalculate = endPathca;
    carDirection = direction;
    const Ref<Object> made = CreatepOint(path);
    // Appends to what the caller already has. This must come before the second LayOut, which
    // replaces `positions`.
    newPathList.insert(newPathList.end(), positions.begin(), positions.end());
    if (isTips && path.size() > 1) {
        std::vector<Vec3> on{path[1]};
        // Walks along the end path: each step goes 0.5 in x and then to the nearest point on the
        // path. Without the starting point, 20 points remain.
        for (int i = 0; i < 20; i++) on.push_back(endPathca->NearlyPointInPath(on.back() + Vec3(0.5f, 0, 0), 1000));
        on.erase(on.begin());
        // From here on, ribbon and positions belong to these 20 points, while the returned object
        // still shows the original path.
        LayOut(on);
    }
    return made;
}

Ref<Object> teshmeshcre::CreateMesh() {
    if (!ribbon) return DebugBuild::LogError("错误"), nullptr;
    Ref<MeshRenderer> render = Object::Create("mesh", object)->Add<MeshRenderer>();
    // Raised a little so that the ribbon doesn't coincide with a surface at the same height.
    render->object->SetPosition(object->Position() + Vec3(0, 0.01f, 0));
    render->castsShadow = false;
    render->materials = {mate};
    render->OwnMaterial().textureScale = {1, 1};
    render->mesh = std::make_shared<Mesh>();
    ribbon->Show(*render->mesh);
    return render->object;
}

// --- Experiments ---

void teshmeshcre::ReStartPoint() {
    ribbon.value().ReStartPoint(startPathCalculate->Edges(), carDirection);
    ReEndPoint();
}

void teshmeshcre::ReEndPoint() { ribbon.value().ReEndPoint(endPathCalculate->Edges(), carDirection); }

void teshmeshcre::AddSlider() {
    std::vector<RouteRibbon::Pair>& pairs = ribbon.value().pairs;
    // Copies, because the insertion below may move the vector's contents. At least two pairs must
    // exist.
    const RouteRibbon::Pair last = pairs.back(), before = pairs.end()[-2];
    const bool isUp = last[0].z + last[1].z > before[0].z + before[1].z;
    const size_t outer = isUp ? 1 : 0;
    Vec3 middle = (last[outer] + before[outer]) / 2.0f;
    middle.y = height;
    // Goes from the hub through the middle of the outer edge: with a width of 2, the new corner is
    // 4.6 from the hub if the ribbon runs up in z, otherwise 5.
    const Vec3 hub = last[1 - outer], out = hub + Normalized(middle - hub) * width * (isUp ? 2.3f : 2.5f);
    pairs.insert(pairs.end() - 1, isUp ? RouteRibbon::Pair{hub, out} : RouteRibbon::Pair{out, before[1]});
}

void teshmeshcre::ReCalculateVertices2() {
    std::vector<RouteRibbon::Pair>& pairs = ribbon.value().pairs;
    const std::vector<Vec3>& line = positions;
    // Corners closer together than 80% of the first segment's edge count as one further down.
    const float near = 0.8f * glm::distance(pairs[0][0], pairs[1][0]);
    for (size_t k = 1; k + 1 < line.size(); k++)
        if (Angle(line[k - 1] - line[k], line[k + 1] - line[k]) < 175) errorIndex.push_back(int(k));
    // A line without a bend sharper than 175 degrees leaves the ribbon untouched, including the
    // merging of corners.
    if (errorIndex.empty()) return;

    for (int bend : errorIndex) {
        // `here` is a copy because the loop below also writes to this pair while comparing the
        // others with it.
        const RouteRibbon::Pair &before = pairs[size_t(bend - 1)], here = pairs[size_t(bend)], &after = pairs[size_t(bend + 1)];
        Vec3 meeting(0), crossing;
        LineIntersect::GetIntersection(after[0], after[1], before[0], before[1], meeting);
        // The extended cross-sections before and after a bend meet on its inner side, so the
        // corner nearer to that point is the inner one.
        const size_t inner = glm::distance(meeting, here[1]) < glm::distance(meeting, here[0]) ? 1 : 0;
        for (RouteRibbon::Pair& pair : pairs)
            if (LineIntersect::GetIntersection(pair[0], pair[1], here[0], here[1], crossing) == 1) pair[inner] = here[inner];
    }
    auto forAll = [&pairs](auto&& call) {
        for (RouteRibbon::Pair& pair : pairs)
            for (Vec3& corner : pair) call(corner);
    };
    forAll([&](Vec3& a) { forAll([&](Vec3& b) { if (glm::distance(a, b) < near) a = b; }); });
    // The roads of the game run towards -x: vertices that turn back are held in place.
    for (size_t side : {0u, 1u}) {
        float bound = pairs[0][side].x;
        for (size_t i = 1; i < pairs.size(); i++)
            if (pairs[i][side].x > bound) pairs[i][side].x = bound = pairs[i - 1][side].x;
    }
}

}  // namespace police
