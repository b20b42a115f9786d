#pragma once

#include <optional>

#include "traffic/PathCalculate.h"
#include "trials/Way.h"
#include "view/Renderers.h"

namespace police {

// Tests the ribbons that show routes in the traffic game: lays a ribbon along given points, and changes its ends and bends. The
// ribbons are children of the component's object. The key A deletes them.
class teshmeshcre : public Component, public StepDrawer, public Way {
public:
    float width = 0.2f;                      // half the width of the ribbon
    float height = 0.2f;                     // height of the ribbon above the ground
    std::shared_ptr<Material> mate;
    std::optional<RouteRibbon> ribbon;       // the current ribbon; empty if its line has fewer than three points
    std::vector<int> errorIndex;             // indices of the points at which the ribbon bends

    // Replaces all ribbons by one along `path`. Sets the y of all points in `path` to `height`.
    Ref<Object> CreatepOint(std::vector<Vec3>& path);
    // Replaces all ribbons by one along `path`, which leads from the first road (startPathca) to the second (endPathca).
    // Appends the points of the ribbon's middle line to newPathList. If isTips is true, also prepares a ribbon along the second
    // road; the next call of CreateMesh shows it.
    Ref<Object> CreateMeshByPoint(std::vector<Vec3>& path, Ref<PathCalculate> startPathca, Ref<PathCalculate> endPathca,
                                  CarDirection direction, std::vector<Vec3>& newPathList, bool isTips);
    Ref<Object> CreateMesh();                // shows the current ribbon as a new mesh
    void ClearMesh();
    bool isUpOrDowm() const { return false; }

    // The next functions change the current ribbon. Call CreateMesh to show the result.
    void ReStartPoint();                     // cuts off the parts that lie on the first and on the second road
    void ReEndPoint();                       // cuts off only the part that lies on the second road
    void AddSlider();                        // rounds the end: inserts a pair of vertices before the last pair
    void ReCalculateVertices2();             // removes overlaps in sharp bends: merges the vertices on their inner side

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
