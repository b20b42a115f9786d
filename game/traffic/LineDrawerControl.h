#pragma once

#include "traffic/PathCalculate.h"
#include "view/Renderers.h"

namespace police {

// Draws a car's route on the ground: narrow during the drag, then as a new road. The route is a child of this object until the
// car takes it over.
class LineDrawerControl : public Component, public StepDrawer {
public:
    std::shared_ptr<Material> mateOfTips, mate2;             // for the narrow route; for the road
    std::vector<std::shared_ptr<Texture>> textureOfTips, textureOfRoad;    // by CarColor
    float height = 0.2f;                                     // of the route, metres

    // Draws the current route again, and appends its points to newPathList, in even steps.
    void CreateMeshByPoint(const std::vector<Vec3>& path, Ref<PathCalculate> startPathca, Ref<PathCalculate> endPathca,
                           CarDirection carDirection, std::vector<Vec3>& newPathList, bool isTips);
    void OnMouseUp() { render = nullptr; }                   // the next call draws a new route
    void ClearMesh();                                        // removes all routes that no car has taken over
    Ref<Object> RoadMesh() const { return render ? render->object : nullptr; }

    static void Describe(Type<LineDrawerControl>& type);

private:
    void CreateMesh(const RouteRibbon& ribbon, CarColor color, bool isTips);
    Ref<MeshRenderer> render;                                // the current route
};

}  // namespace police
