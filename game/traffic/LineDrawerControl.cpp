#include "traffic/LineDrawerControl.h"

#include "traffic/TrafficGameControl.h"

namespace police {

void LineDrawerControl::Describe(Type<LineDrawerControl>& type) {
    type.Base<StepDrawer>();
    type.Needs("mateOfTips", &LineDrawerControl::mateOfTips);
    type.Needs("mate2", &LineDrawerControl::mate2);
    type.Needs("textureOfTips", &LineDrawerControl::textureOfTips);
    type.Needs("textureOfRoad", &LineDrawerControl::textureOfRoad);
    type.Field("height", &LineDrawerControl::height);
}

void LineDrawerControl::CreateMeshByPoint(const std::vector<Vec3>& path, Ref<PathCalculate> startPathca,
                                          Ref<PathCalculate> endPathca, CarDirection carDirection,
                                          std::vector<Vec3>& newPathList, bool isTips) {
    const TrafficGameControl& game = *TrafficGameControl::Instance();
    Clear();
    for (Vec3 point : path) execute_step_drawing_sub({point.x, height, point.z});
    newPathList.insert(newPathList.end(), positions.begin(), positions.end());
    if (positions.size() < 3) return DebugBuild::LogError("错误");

    if (isTips) positions = Rounded(positions);
    RouteRibbon ribbon = GetVertices(isTips ? 0.75f : 1.2f);
    if (!isTips && startPathca != endPathca) {
        ribbon.Join(startPathca->Edges(), endPathca->Edges(), carDirection);
        ribbon.StartAt(game.pathStartTraffic.at(size_t(startPathca->roadIndex))->object->Position().x, carDirection);
        // On a square without water, the last road is painted all the way across: the new road ends at its edge.
        if (game.brigdeTraffic.empty()) ribbon.EndBefore(endPathca->Edges());
    }
    CreateMesh(ribbon, game.ColorOfRoad(*endPathca), isTips);
}

void LineDrawerControl::CreateMesh(const RouteRibbon& ribbon, CarColor color, bool isTips) {
    if (!render) {
        render = Object::Create("mesh", object)->Add<MeshRenderer>();
        render->object->SetPosition(object->Position() + Vec3(0, 0.01f, 0));
        render->castsShadow = false;
        render->mesh = std::make_shared<Mesh>();
        render->materials = {mateOfTips};
    }
    if (!isTips) render->materials = {mate2};
    Material& material = render->OwnMaterial();
    material.texture = (isTips ? textureOfTips : textureOfRoad).at(size_t(color));
    material.texture->clamped = false;
    // Negative, so that the texture points in the driving direction.
    material.textureScale = {-float(ribbon.pairs.size()) / (isTips ? 8 : 15), 1};
    ribbon.Show(*render->mesh);
}

void LineDrawerControl::ClearMesh() {
    DebugBuild::Log("ClearMesh");
    for (const auto& way : object->Children()) way->Destroy();
    render = nullptr;
}

}  // namespace police
