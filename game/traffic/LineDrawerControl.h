#pragma once

#include "traffic/PathCalculate.h"
#include "view/Renderers.h"

namespace police {

// Draws a car's route on the ground: as a narrow band while the child drags, then as a new road. The route is a child object of
// this object until the car drives off on it.
class LineDrawerControl : public Component, public StepDrawer {
public:
    std::shared_ptr<Material> mateOfTips, mate2;             // materials of the narrow band, and of the new road
    // Textures of the narrow band and of the new road, by CarColor.
    std::vector<std::shared_ptr<Texture>> textureOfTips, textureOfRoad;
    float height = 0.2f;                                     // height of the route above the ground, metres

    // Draws the current route along `path`, in place of its last drawing: as a narrow band (isTips true) or a new road (false).
    // Appends points along the route to newPathList, in even steps.
    void CreateMeshByPoint(const std::vector<Vec3>& path, Ref<PathCalculate> startPathca, Ref<PathCalculate> endPathca,
                           CarDirection carDirection, std::vector<Vec3>& newPathList, bool isTips);
    void OnMouseUp() { render = nullptr; }    // call when the finger is lifted: the next CreateMeshByPoint draws a new route
    void ClearMesh();                                        // removes all routes on which no car drives
    Ref<Object> RoadMesh() const { return render ? render->object : nullptr; }    // the current route, or null

    static void Describe(Type<LineDrawerControl>& type);

private:
    void CreateMesh(const RouteRibbon& ribbon, CarColor color, bool isTips);
    Ref<MeshRenderer> render;                                // the current route
};

}  // namespace police
