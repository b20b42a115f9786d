#pragma once

#include "traffic/PathCalculate.h"
#include "view/Renderers.h"

namespace police {

// Lays the way that a car takes on the ground: narrow while the finger still draws it, then as a road of its own. Each is
// a child of its object until somebody takes it away.
class LineDrawerControl : public Component, public StepDrawer {
public:
    std::shared_ptr<Material> mateOfTips, mate2;             // of the narrow one and of the road
    std::vector<std::shared_ptr<Texture>> textureOfTips, textureOfRoad;    // by CarColor
    float height = 0.2f;                                     // at which it lies

    // Draws the way anew. Its points, in even steps, are added to newPathList.
    void CreateMeshByPoint(const std::vector<Vec3>& path, Ref<PathCalculate> startPathca, Ref<PathCalculate> endPathca,
                           CarDirection carDirection, std::vector<Vec3>& newPathList, bool isTips);
    void OnMouseUp() { render = nullptr; }                   // the next way is another one
    void ClearMesh();                                        // away with all that still lie here
    Ref<Object> RoadMesh() const { return render ? render->object : nullptr; }

    static void Describe(Type<LineDrawerControl>& type);

private:
    void CreateMesh(const RouteRibbon& ribbon, CarColor color, bool isTips);
    Ref<MeshRenderer> render;                                // the way that is being drawn
};

}  // namespace police
