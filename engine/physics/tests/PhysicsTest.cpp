#include <gmock/gmock.h>

#include <cstring>
#include <filesystem>

#include "base/Files.h"
#include "physics/CharacterController.h"
#include "physics/Physics.h"
#include "physics/Start.h"
#include "world/World.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Records the contacts of its object.
class Watcher : public Component, public ContactListener {
public:
    std::vector<std::string> told;
    std::function<void()> onEnter;
    void OnTriggerEnter(Collider& other) override {
        told.push_back("in " + other.object->name);
        if (onEnter) onEnter();
    }
    void OnTriggerStay(Collider& other) override { told.push_back("still " + other.object->name); }
    void OnTriggerExit(Collider& other) override { told.push_back("out " + other.object->name); }
    void OnCollisionEnter(Collider& other) override { told.push_back("hit " + other.object->name); }
    std::vector<std::string> Told() { return std::exchange(told, {}); }
};

class PhysicsTest : public testing::Test {
protected:
    PhysicsTest() {
        static bool started = (StartPhysics(), true);
        (void)started;
        clocks.scale = 1;
    }
    ~PhysicsTest() override { world.Close(); }

    static Ref<Object> Box(const char* name, float z, bool trigger = false) {
        auto object = Object::Create(name);
        object->SetPosition({0, 0, z});
        object->Add<BoxCollider>()->isTrigger = trigger;
        return object;
    }
    static std::string Seen(uint32_t layers = AllButIgnored, bool triggers = false) {
        std::string names;
        for (const RayHit& hit : RaycastAll({{0, 0, -5}, {0, 0, 1}}, 100, layers, triggers))
            names += hit.collider->object->name;
        return names;
    }
    static void Step() { world.Frame(clocks.step); }
};

TEST_F(PhysicsTest, RaysHitCollidersAtTheirCurrentPlace) {
    auto a = Box("a", 4), b = Box("b", 2);
    Box("t", 3, true);
    EXPECT_EQ(Seen(), "ba");
    EXPECT_EQ(Seen(AllButIgnored, true), "bta");
    b->SetPosition({0, 0, 6});
    EXPECT_EQ(Seen(), "ab");
    a->layer = IgnoreRays;
    EXPECT_EQ(Seen(), "b");
    EXPECT_EQ(Seen(1u << IgnoreRays), "a");
    b->Get<Collider>()->SetEnabled(false);
    EXPECT_EQ(Seen(), "");
    b->Get<Collider>()->SetEnabled(true);
    EXPECT_EQ(Seen(), "b");
    b->SetActive(false);
    EXPECT_EQ(Seen(), "");
}

// From far away, with directions of any length, on objects that are rotated, stretched, mirrored or children of others.
TEST_F(PhysicsTest, HitsAreExact) {
    auto parent = Object::Create("parent");
    parent->SetPosition({10, 0, 0});
    parent->SetLocalScale({-2, 2, 2});
    auto thing = Object::Create("thing", parent.Get());
    thing->SetLocalPosition({1, 0, 5});    // at 8, 0, 10
    auto box = thing->Add<BoxCollider>();
    auto expect = [&](Ray ray, Vec3 point, Vec3 normal) {
        RayHit hit;
        ASSERT_TRUE(Raycast(ray, hit));
        EXPECT_LT(glm::distance(hit.point, point), 0.003f) << hit.point.x << " " << hit.point.y << " " << hit.point.z;
        EXPECT_LT(glm::distance(hit.normal, normal), 0.01f)
            << hit.normal.x << " " << hit.normal.y << " " << hit.normal.z;
        EXPECT_NEAR(hit.distance, glm::distance(ray.from, point), 0.003f);
    };
    expect({{8.2f, 0.3f, -200}, {0, 0, 7}}, {8.2f, 0.3f, 9}, {0, 0, -1});
    thing->SetLocalEuler({0, 45, 0});    // an edge towards the ray: beside it the face lies further back
    expect({{8.5f, 0, 0}, {0, 0, 1}}, {8.5f, 0, 10 - std::sqrt(2.0f) + 0.5f},
           Vec3(std::sqrt(0.5f), 0, -std::sqrt(0.5f)));
    box->size = {1, 1, 3};
    box->centre = {0, 1, 0};
    box->Changed();
    thing->SetLocalEuler({0, 0, 0});
    expect({{8, 2, 0}, {0, 0, 1}}, {8, 2, 7}, {0, 0, -1});
    Destroy(*box);
    Step();
    thing->Add<SphereCollider>()->radius = 1;
    expect({{8, 20, 10}, {0, -1, 0}}, {8, 2, 10}, {0, 1, 0});
    Destroy(*thing->Get<Collider>());
    Step();
    thing->Add<CapsuleCollider>()->height = 4;
    expect({{8, 20, 10}, {0, -1, 0}}, {8, 4, 10}, {0, 1, 0});
    expect({{0, 2.5f, 10}, {1, 0, 0}}, {7, 2.5f, 10}, {-1, 0, 0});
}

// A binary glTF file with a slope that rises along z, 2 metres wide, long and high.
std::string Slope() {
    float corners[] = {1, 0, 0, -1, 0, 0, -1, 2, 2, 1, 2, 2};    // right-handed: x to the left
    uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
    std::string bytes(reinterpret_cast<char*>(corners), sizeof corners);
    bytes.append(reinterpret_cast<char*>(triangles), sizeof triangles);
    std::string json = R"({"nodes":[{"name":"other"},{"name":"slope","mesh":0}],
        "meshes":[{"primitives":[{"attributes":{"POSITION":0},"indices":1}]}],
        "accessors":[{"bufferView":0,"componentType":5126,"count":4,"type":"VEC3"},
                     {"bufferView":1,"componentType":5123,"count":6,"type":"SCALAR"}],
        "bufferViews":[{"buffer":0,"byteLength":48},{"buffer":0,"byteOffset":48,"byteLength":12}]})";
    json.resize((json.size() + 3) / 4 * 4, ' ');
    auto word = [](uint32_t value) { return std::string(reinterpret_cast<char*>(&value), 4); };
    auto chunk = [&](uint32_t kind, const std::string& content) {
        return word(uint32_t(content.size())) + word(kind) + content;
    };
    std::string chunks = chunk(0x4E4F534A, json) + chunk(0x004E4942, bytes);
    return word(0x46546C67) + word(2) + word(uint32_t(chunks.size() + 12)) + chunks;
}

TEST_F(PhysicsTest, RaysHitMeshesOnceAndOnlyFromTheFront) {
    resources.folder = testing::TempDir() + "physics";
    std::filesystem::create_directories(resources.folder + "/resources");
    ASSERT_TRUE(WriteFile(resources.folder + "/resources/hill.glb", Slope()));
    auto hill = Object::Create("hill");
    hill->SetLocalScale({1, 0.5f, 1});
    auto collider = hill->Add<MeshCollider>();
    EXPECT_THAT(RaycastAll({{0, 5, 1}, {0, -1, 0}}), IsEmpty());
    collider->mesh = resources.Load<CollisionMesh>("hill#slope");
    collider->Changed();

    auto hits = RaycastAll({{0, 5, 1}, {0, -1, 0}});    // where two triangles meet
    ASSERT_EQ(hits.size(), 1u);
    EXPECT_NEAR(hits[0].point.y, 0.5f, 0.001f);
    EXPECT_LT(glm::distance(hits[0].normal, Normalized({0, 2, -1})), 0.01f);
    EXPECT_THAT(RaycastAll({{0, -5, 1}, {0, 1, 0}}), IsEmpty());

    collider->SetTriangles({});
    EXPECT_THAT(RaycastAll({{0, 5, 1}, {0, -1, 0}}), IsEmpty());
}

TEST_F(PhysicsTest, TriggersReportBodiesThatMoveThrough) {
    auto gate = Box("gate", 0, true), car = Box("car", 5);
    Box("wall", -0.2f);
    car->Add<Rigidbody>();
    auto atGate = gate->Add<Watcher>(), inCar = car->Add<Watcher>();
    for (float z : {5.0f, 1.01f, 0.9f, 0.2f, 5.0f, 5.0f}) {
        car->SetPosition({0, 0, z});
        Step();
    }
    EXPECT_THAT(atGate->Told(), ElementsAre("in car", "still car", "out car"));
    EXPECT_THAT(inCar->Told(), ElementsAre("in gate", "still gate", "hit wall", "out gate"));
}

TEST_F(PhysicsTest, BodyReceivesContactsOfItsPartsButNotBetweenThem) {
    auto car = Object::Create("car");
    car->Add<Rigidbody>();
    auto watcher = car->Add<Watcher>();
    for (const char* name : {"front", "back"}) Box(name, name[0] == 'f' ? 0.3f : 0)->SetParent(car.Get());
    Step();
    EXPECT_THAT(watcher->Told(), IsEmpty());
    auto gate = Box("gate", 1.2f, true);
    Step();
    EXPECT_THAT(watcher->Told(), ElementsAre("in gate"));    // the back has not reached it yet
    gate->SetParent(car.Get());
    Step();
    EXPECT_THAT(watcher->Told(), IsEmpty());
}

TEST_F(PhysicsTest, DisablingSendsNoExitAndEnablingEntersAgain) {
    auto gate = Box("gate", 0, true), car = Box("car", 0);
    car->Add<Rigidbody>();
    auto watcher = car->Add<Watcher>(), atGate = gate->Add<Watcher>();
    watcher->onEnter = [&] { gate->SetActive(false); };    // a gate that closes after the first contact
    Step();
    Step();
    EXPECT_THAT(watcher->Told(), ElementsAre("in gate"));
    gate->SetActive(true);
    gate->Get<BoxCollider>()->size *= 2.0f;
    watcher->onEnter = [&] { throw std::runtime_error("flat tyre"); };
    Step();
    gate->Get<Collider>()->Changed();
    Step();
    EXPECT_THAT(watcher->Told(), ElementsAre("in gate", "still gate"));
    EXPECT_THAT(atGate->Told(), ElementsAre("in car", "in car", "still car"));
    car->Destroy();
    Step();
    Step();
    EXPECT_THAT(atGate->Told(), ElementsAre("still car"));
}

// A walker on a floor whose top is at y = 0.
class WalkingTest : public PhysicsTest {
protected:
    Ref<CharacterController> walker = Object::Create("walker")->Add<CharacterController>();

    WalkingTest() {
        Slab("floor", {0, -0.5f, 0}, {20, 1, 20});
        walker->radius = 0.25f;
        walker->height = 1.2f;
        walker->centre = {0, 0.6f, 0};
        walker->Changed();
    }
    static Ref<Object> Slab(const char* name, Vec3 at, Vec3 size) {
        auto object = Object::Create(name);
        object->SetPosition(at);
        object->Add<BoxCollider>()->size = size;
        return object;
    }
    Vec3 Walk(Vec3 way, int moves) {
        for (int i = 0; i < moves; i++) walker->Move(way / float(moves));
        return walker->object->Position();
    }
};

TEST_F(WalkingTest, FallsOntoTheFloorAndStaysThere) {
    walker->object->SetPosition({0, 1, 0});
    EXPECT_NEAR(Walk({0, -0.5f, 0}, 10).y, 0.5f, 0.001f);
    EXPECT_FALSE(walker->IsGrounded());
    EXPECT_NEAR(Walk({0, -3, 0}, 10).y, 0, 0.01f);
    for (int i = 0; i < 5; i++) {    // even if it hardly sinks in a frame
        walker->Move({0, -0.0001f, 0});
        EXPECT_TRUE(walker->IsGrounded());
    }
    EXPECT_NEAR(Walk({0, 0.8f, 0}, 10).y, 0.8f, 0.01f);
    EXPECT_FALSE(walker->IsGrounded());
}

TEST_F(WalkingTest, StandsAnywhereOnALongStreet) {
    Slab("street", {0, 9.5f, 300}, {12, 1, 900});
    for (float z = -149; z < 749; z += 7.13f) {
        walker->object->SetPosition({0, 10, z});
        EXPECT_NEAR(Walk({0, -1, 0}, 1).y, 10, 0.02f) << "at " << z;
    }
}

TEST_F(WalkingTest, ClimbsAKerbAndSlidesAlongAWall) {
    Slab("kerb", {0, 0, 3}, {20, 0.4f, 4});        // 0.2 high, from z 1 on
    Slab("wall", {0, 1, 4}, {20, 3, 1});           // from z 3.5 on
    Slab("gate", {0, 1, 2}, {20, 2, 0.5f})->Get<Collider>()->isTrigger = true;
    Vec3 there = Walk({2, -0.1f, 8}, 80);
    EXPECT_NEAR(there.x, 2, 0.02f);
    EXPECT_NEAR(there.y, 0.2f, 0.02f);
    EXPECT_NEAR(there.z, 3.25f, 0.02f);
}

// For example, a box that becomes solid just after the figure has jumped into it.
TEST_F(WalkingTest, IsLiftedOntoABoxThatAppearsAroundIt) {
    walker->object->SetPosition({0, 0.5f, 0});
    Slab("box", {0, 0.4f, 0.3f}, {1, 0.8f, 1});
    EXPECT_NEAR(Walk({0, -0.1f, 0}, 10).y, 0.8f, 0.02f);
    EXPECT_TRUE(walker->IsGrounded());
}

TEST_F(WalkingTest, TriggersReportTheWalker) {
    auto gate = Box("gate", 0, true);
    auto watcher = gate->Add<Watcher>();
    Step();
    EXPECT_THAT(watcher->Told(), ElementsAre("in walker"));
}

}  // namespace
