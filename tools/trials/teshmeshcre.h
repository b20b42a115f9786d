#pragma once

#include <optional>

#include "traffic/PathCalculate.h"
#include "trials/Way.h"
#include "view/Renderers.h"

namespace police {

// A bench for the ribbons of the traffic game: lays one along any points, and tries out what could be done about its ends
// and bends. What it has laid are its children; the key A takes them away.
class teshmeshcre : public Component, public StepDrawer, public Way {
public:
    float width = 0.2f;                      // half of the ribbon's
    float height = 0.2f;                     // at which it lies
    std::shared_ptr<Material> mate;
    std::optional<RouteRibbon> ribbon;       // none: the line is too short
    std::vector<int> errorIndex;             // points at which it bends

    // In place of what lies here. Lifts the points to its height.
    Ref<Object> CreatepOint(std::vector<Vec3>& path);
    // The same from road to road; the points of the middle line are added to newPathList. With isTips it then lays out, but
    // does not show, how the way would go on along the second road.
    Ref<Object> CreateMeshByPoint(std::vector<Vec3>& path, Ref<PathCalculate> startPathca, Ref<PathCalculate> endPathca,
                                  CarDirection direction, std::vector<Vec3>& newPathList, bool isTips);
    Ref<Object> CreateMesh();                // one more, of the ribbon as it is now
    void ClearMesh();
    bool isUpOrDowm() const { return false; }

    // Experiments with the ribbon, before it is shown.
    void ReStartPoint();                     // cuts off what lies on the two roads
    void ReEndPoint();                       // only on the second one
    void AddSlider();                        // bends its last piece outwards
    void ReCalculateVertices2();             // gathers the corners on the inner side of sharp bends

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
