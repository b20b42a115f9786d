/*
 * Tries out engine features in components that work independently of each other. Code in
 * OnFirstFrame runs once and sets something up or logs a finding, while code in OnFrame repeats
 * its work and so follows changed fields and moving objects. Results appear in the debug log, as
 * debug lines or as changes to objects in the scene. The trigger check instead leaves its result
 * in static flags, which can be read without a reference to the tool.
 */
#include "trials/TestComponents.h"

#include "parts/Geometry.h"
#include "parts/Utility.h"
#include "trials/DebugLines.h"
#include "ui/Input.h"
#include "ui/Text.h"
#include "ui/Widgets.h"
#include "view/Light.h"
#include "world/Clocks.h"

namespace police {

// Zones are collected by name in a set, so entering the same zone twice counts once. Both tools
// share this code, and the name of the object decides which flag is set.
void CheckTrigger::OnTriggerEnter(Collider& other) {
    constexpr int Watered = 12;    // the layer of what can be watered
    const std::string& zone = other.object->name;
    const bool isPenHu = object->name == "喷壶";
    if (isPenHu && other.object->layer == Watered) Get<Animator>()->SetBool("pen", true);
    if (zone == "trigger1" || zone == "trigger2" || zone == "trigger3" || zone == "trigger4") reached.insert(zone);
    if (Finished() < 3) return;
    if (isPenHu) {
        completePenHu = true;
        // Once three zones are reached, each further contact comes here too, so a "pen" that was
        // switched on above goes off again in the same call.
        Get<Animator>()->SetBool("pen", false);
    }
    if (object->name == "熨斗") completeYunDou = true;
}

// --- Meshes ---

void listMeshTest::OnFirstFrame() {
    for (uint32_t colour : Get<SkinnedMeshRenderer>()->mesh->colours) DebugBuild::Log(fmt::format("#{:08X}", colour));
}

void LookAtNormalTest::OnFrame() {
    const Mesh& mesh = *Get<SkinnedMeshRenderer>()->mesh;
    for (size_t i = 0; i < mesh.positions.size(); i++) {
        const Vec3 from = object->ToWorld(mesh.positions[i]);
        DebugLines::Draw(from, from + mesh.normals[i], {1, 0, 0});
    }
}

void testclosth::OnFirstFrame() { Utility::AddSkinnedMeshFromModle(object, trans); }
void testrescol::OnFirstFrame() { Utility::AddSkinnedMeshFromModle(object, head); }

void testclothsee::AddSkinnedMeshFromModle(Ref<Object> target, Ref<Object> source, bool isAddCollider) {
    ChangeCloth(target, {source});
    const Ref<SkinnedMeshRenderer> worn = target ? target->Get<SkinnedMeshRenderer>() : nullptr;
    // The clothes are already changed at this point; what follows concerns the collider alone and
    // needs a renderer to take the shape from.
    if (!isAddCollider || !source || !worn) return;
    // A collider that is already there gets the new triangles, so dressing the figure again
    // doesn't pile up colliders.
    const Ref<MeshCollider> collider = target->Get<MeshCollider>();
    (collider ? collider : target->Add<MeshCollider>())->SetTriangles(worn->Bake()->Triangles());
}

// --- Lines ---

void testUVmesh::Describe(Type<testUVmesh>& type) {
    // OnFirstFrame hands the points to the teshmeshcre on the same object, so there must be one.
    type.Requires<teshmeshcre>();
    type.Field("list", &testUVmesh::list);
}

void testlined::Describe(Type<testlined>& type) {
    type.Field("judge", &testlined::judge);
    type.Field("judgeEnd", &testlined::judgeEnd);
}

void testlined::OnFirstFrame() {
    // Starts at zero so that the log has a defined value even if no crossing is written; the
    // number logged before it is the result code.
    Vec3 crossing(0);
    const int result = LineIntersect::GetIntersection({0, 0, 0}, {1, 0, 1}, judge, judgeEnd, crossing);
    DebugBuild::Log(std::to_string(result) + ",," + Extensions::ToPreciseString(crossing));
}

void testlogi::Describe(Type<testlogi>& type) {
    type.Field("Logistic_L", &testlogi::Logistic_L);
    type.Field("Logistic_K", &testlogi::Logistic_K);
    type.Field("Logistic_X0", &testlogi::Logistic_X0);
    type.Field("startPoint", &testlogi::startPoint);
    type.Field("endPoint", &testlogi::endPoint);
    type.Needs("cube", &testlogi::cube);
}

// x advances evenly while z follows the S-curve. With Logistic_K = 1 and z from 0 to 100, the
// first point (share 0.01) has z of about 0.7, the middle one 50 and the last 99.3, so the curve
// comes close to both ends in z without touching them.
std::vector<Vec3> testlogi::Curve(Vec3 start, Vec3 end) const {
    std::vector<Vec3> points;
    const float width = end.x - start.x;
    DebugBuild::LogOnce(fmt::format("{}", (start.x + end.x) / 2));    // called in every frame
    if (width == 0) return points;
    for (int i = 1; i <= Count; i++) {
        const float share = float(i) / Count, risen = 1 / (1 + std::exp(-Logistic_K * 10 * (share - 0.5f)));
        points.push_back({Lerp(start.x, end.x, share), 0, Lerp(start.z, end.z, risen)});
    }
    return points;
}

void testlogi::OnFirstFrame() {
    // This fixes the number of cubes. Their places are provisional, because OnFrame moves them to
    // the curve between startPoint and endPoint.
    for (Vec3 point : Curve({0, 0, 0}, {100, 0, 100})) objList.emplace_back(cube->Make())->SetPosition(point);
}

void testlogi::OnFrame() {
    const std::vector<Vec3> points = Curve(startPoint, endPoint);
    // If startPoint and endPoint have the same x, there are no points, and the cubes stay where
    // they are.
    for (size_t i = 0; i < std::min(points.size(), objList.size()); i++) objList[i]->SetPosition(points[i]);
}

// --- Things that move, and fingers ---

void testforce::Describe(Type<testforce>& type) {
    type.Requires<Rigidbody>();
    type.Field("a", &testforce::a);
}

void testforce::OnFrame() {
    // The velocity changes before the position, so the new speed already counts in this frame.
    // With a = 1 and frames of 0.1 s, the object moves 0.01 m in the first frame and 0.02 m in the
    // second.
    velocity += a * clocks.frame;
    object->SetPosition(object->Position() + Vec3(velocity * clocks.frame, 0, 0));
}

void testnav::Describe(Type<testnav>& type) {
    type.Requires<NavAgent>();
    type.Needs("end", &testnav::end);
}

void testclickds::Describe(Type<testclickds>& type) {
    type.Base<BaseClick>();
    type.Needs("camera", &testclickds::camera);
}

void testclickds::OnFrame() {
    // The base class must see every frame, also those without a touch, so this comes before the
    // early return.
    BaseClick::OnFrame();
    if (!input.Held()) return;
    const Ray ray = camera->RayThrough(input.Pointer());
    DebugLines::Draw(ray.At(0), ray.At(111));
    // The search reaches farther than the line drawn above, so a collider beyond the line's end is
    // logged as well.
    for (const RayHit& hit : engine::RaycastAll(ray, 1000)) {
        // A hit on the component's own object gives two messages, the first one with the game
        // time.
        if (hit.collider->object->name == object->name) DebugBuild::Log(object->name + std::to_string(clocks.game));
        DebugBuild::Log(object->name);
    }
}

// --- The scene ---

void testChildcount::OnFirstFrame() {
    DebugBuild::Log(object->ChildCount());
    if (object->ChildCount() < 2) return;
    std::vector<Ref<Object>> list{object->Child(0), object->Child(1)};
    list[1]->Destroy();
    // Drops the list's reference only; the object's own children aren't affected. If destruction
    // waits for the end of the frame, an object with two children logs "2" and then "2,1".
    list.pop_back();
    DebugBuild::Log(fmt::format("{},{}", object->ChildCount(), list.size()));
}

void testmentry::OnFirstFrame() {
    for (const auto& one : objs) one->Make();
}

void NewBehaviourScript::Describe(Type<NewBehaviourScript>& type) {
    type.Needs("greenLightMap", &NewBehaviourScript::greenLightMap);
    type.Needs("redLightMap", &NewBehaviourScript::redLightMap);
}

void NewBehaviourScript::OnFirstFrame() {
    const Ref<Object> canvas = Object::Create("buttons");
    canvas->Add<Canvas>();
    // The buttons are 80 high and 100 apart, which leaves a gap of 20 between them.
    AddButton(*canvas, "green", 50, greenLightMap);
    AddButton(*canvas, "red", 150, redLightMap);
}

void NewBehaviourScript::AddButton(Object& canvas, const char* name, float down, std::shared_ptr<Texture> map) {
    const Ref<Object> button = Object::Create(name, &canvas), words = Object::Create("text", button.Get());
    const Ref<Rect> rect = button->Add<Rect>();
    rect->anchorMin = rect->anchorMax = {0, 1};
    // The anchor is the top left corner and y points up, hence the minus sign.
    rect->position = {100, -down};
    rect->size = {160, 80};
    button->Add<Image>()->colour = {0.2f, 0.2f, 0.25f, 0.8f};
    // The callback holds its own shared pointer to the map, so the texture lives as long as the
    // button can use it.
    button->Add<Button>()->click.Add(this, [map] { Shine(*map); });
    words->Add<Rect>()->size = rect->size;
    const Ref<Text> label = words->Add<Text>();
    label->text = name;
    // The label is as large as the button and lies over it; as a raycast target it would catch the
    // touches meant for the button.
    label->raycastTarget = false;
}

// The pixel in the middle of the map gives the colour of all lights.
void NewBehaviourScript::Shine(const Texture& map) {
    const uint32_t pixel = map.Pixels()[map.Pixels().size() / 2];
    // Red is in the lowest byte, then green, then blue. A pixel of 0x00FF0080 gives red 0.5, green
    // 0 and blue 1.
    auto channel = [pixel](int shift) { return float(pixel >> shift & 255) / 255; };
    const Vec3 light = Linear({channel(0), channel(8), channel(16)});
    for (const Ref<Light>& lamp : FindAll<Light>()) lamp->sun = lamp->sky = lamp->ground = light;
}

void Point::Describe(Type<Point>& type) {
    type.Field("x", &Point::x);
    type.Field("y", &Point::y);
}

}  // namespace police
