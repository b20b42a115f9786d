#pragma once

#include "traffic/PathCalculate.h"
#include "view/Renderers.h"

namespace police {

// Draws a car's route on the ground: as a narrow band while the child drags, then as a new road. The route is a child object of
// this object until the car drives off on it.
class LineDrawerControl : public Component, public StepDrawer {
public:
    // mateOfTips: material of the narrow band. mate2: material of the new road.
    std::shared_ptr<Material> mateOfTips, mate2;
    // textureOfTips: the narrow band's textures, by CarColor. textureOfRoad: the new road's textures, by CarColor.
    std::vector<std::shared_ptr<Texture>> textureOfTips, textureOfRoad;
    float height = 0.2f;                                     // height of the route above the ground, metres

    // Draws the current route along `path`, from road startPathca to road endPathca, and replaces its previous drawing. isTips:
    // true draws the narrow band, false the new road. Appends points at equal distances along the route to newPathList.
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
