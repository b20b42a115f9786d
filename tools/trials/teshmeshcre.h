#pragma once

#include <optional>

#include "traffic/PathCalculate.h"
#include "trials/Way.h"
#include "view/Renderers.h"

namespace police {

// Tries out the ribbons of the traffic game: lays one along any points, and changes its ends and bends. The ribbons are its
// children; the key A deletes them.
class teshmeshcre : public Component, public StepDrawer, public Way {
public:
    float width = 0.2f;                      // half the width of the ribbon
    float height = 0.2f;                     // of the ribbon above the ground
    std::shared_ptr<Material> mate;
    std::optional<RouteRibbon> ribbon;       // none if the line is too short
    std::vector<int> errorIndex;             // indices of the points at which it bends

    // Replaces the ribbon. Sets the y of all points to `height`.
    Ref<Object> CreatepOint(std::vector<Vec3>& path);
    // Replaces the ribbon by one from road to road, and adds the points of its middle line to newPathList. With isTips it then
    // calculates the next part along the second road, but does not show it.
    Ref<Object> CreateMeshByPoint(std::vector<Vec3>& path, Ref<PathCalculate> startPathca, Ref<PathCalculate> endPathca,
                                  CarDirection direction, std::vector<Vec3>& newPathList, bool isTips);
    Ref<Object> CreateMesh();                // adds a mesh of the ribbon in its present form
    void ClearMesh();
    bool isUpOrDowm() const { return false; }

    // These change the ribbon; CreateMesh then shows it.
    void ReStartPoint();                     // cuts off the parts on the two roads
    void ReEndPoint();                       // only on the second road
    void AddSlider();                        // bends its last piece outwards
    void ReCalculateVertices2();             // merges the inner vertices of sharp bends

    Vec3 At(float share) override { return Polyline(positions).At(share * Length()); }
    float Length() override { return PathCalculate::GetLength(positions); }

    void OnFrame() override;
    static void Describe(Type<teshmeshcre>& type);

private:
    void LayOut(std::vector<Vec3>& path);
    Ref<PathCalculate> startPathCalculate, endPathCalculate;
    CarDirection carDirection = CarDirection::None;
};

}  // namespace police
