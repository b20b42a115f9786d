#include <gmock/gmock.h>

#include "base/Log.h"
#include "physics/Physics.h"
#include "physics/Start.h"
#include "world/World.h"

using namespace engine;

namespace {

class Watcher : public Component, public ContactListener {
public:
    std::vector<std::string> told;
    void OnTriggerEnter(Collider& other) override { told.push_back("in " + other.object->name); }
    void OnTriggerExit(Collider& other) override { told.push_back("out " + other.object->name); }
};

class PhysicsTest : public testing::Test {
protected:
    PhysicsTest() {
        static bool started = (StartPhysics(), true);
        (void)started;
        clocks.scale = 1;
    }
    ~PhysicsTest() override { world.Close(); }
    Ref<Object> Thing(const char* name, float z, bool trigger = false) {
        auto object = Object::Create(name);
        object->SetPosition({0, 0, z});
        auto box = object->Add<BoxCollider>();
        box->isTrigger = trigger;
        return object;
    }
    std::string Seen(uint32_t layers = AllButIgnored, bool triggers = false) {
        std::string names;
        for (const RayHit& hit : RaycastAll({{0, 0, -5}, {0, 0, 1}}, 100, layers, triggers)) names += hit.collider->object->name;
        return names;
    }
};

TEST_F(PhysicsTest, RaysSeeThingsWhereTheyAreNow) {
    auto a = Thing("a", 4), b = Thing("b", 2);
    Thing("t", 3, true);
    EXPECT_EQ(Seen(), "ba");
    EXPECT_EQ(Seen(AllButIgnored, true), "bta");
    b->SetPosition({0, 0, 6});
    EXPECT_EQ(Seen(), "ab");
    a->layer = IgnoreRays;
    EXPECT_EQ(Seen(), "b");
    b->SetActive(false);
    EXPECT_EQ(Seen(), "");
    b->SetActive(true);
    b->SetLocalScale({1, 1, 4});
    RayHit hit;
    ASSERT_TRUE(Raycast({{0, 0, -5}, {0, 0, 1}}, hit));
    EXPECT_NEAR(hit.point.z, 4, 0.01);
    EXPECT_NEAR(hit.normal.z, -1, 0.01);
}

TEST_F(PhysicsTest, BodiesMovedByHandMeetTriggersThatStandStill) {
    auto gate = Thing("gate", 0, true), car = Thing("car", 5);
    car->Add<Rigidbody>();
    auto watcher = gate->Add<Watcher>();
    for (float z : {5.0f, 0.5f, 0.2f, 5.0f}) {
        car->SetPosition({0, 0, z});
        world.Frame(0.02f);
    }
    EXPECT_THAT(watcher->told, testing::ElementsAre("in car", "out car"));
}

}  // namespace
