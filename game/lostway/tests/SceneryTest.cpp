#include <gmock/gmock.h>

#include "citymap/ControlMap.h"
#include "lostway/DragButton.h"
#include "lostway/FruitManager.h"
#include "lostway/Panels.h"
#include "lostway/RoadSide.h"
#include "world/World.h"

using namespace police;
using testing::Each;

namespace {

// What scenes may place beside the road, or on the screen.
class SceneryTest : public testing::Test {
protected:
    SceneryTest() {
        engineLog.printing = false;
        root->SetActive(false);
    }
    ~SceneryTest() override { world.Close(); }
    Ref<Object> Child(const std::string& name, Vec3 at = Vec3(0)) {
        Ref<Object> child = Object::Create(name, root.Get());
        child->SetPosition(at);
        return child;
    }
    void Run(float seconds) {
        root->SetActive(true);
        for (float t = 0; t < seconds - 0.001f; t += 0.05f) world.Frame(0.05f);
    }
    Ref<Object> root = Object::Create("scene");
};

TEST_F(SceneryTest, TheHandleComesToItsEndButThroughNoWall) {
    Ref<DragButton> handle = Child("handle", {2, 3, 0})->Add<DragButton>();
    for (Vec2 corner : {Vec2(2, 3), {2, 2}, {1, 2}, {0, 2}, {1, 1}, {2, 1}, {2, 0}, {1, 0}, {0, 0}, {1, -1}})
        handle->m_directObj.push_back(Child("corner", Vec3(corner, 0)));
    int ends = 0;
    handle->OnInitial([&] { ends++; });
    auto drag = [&](std::vector<Vec2> fingers) {
        for (Vec2 to : fingers) {
            const Vec2 from(handle->object->Position());
            for (int step = 1; step <= 30; step++) {
                Vec2 finger = glm::mix(from, to, float(step) / 30);
                handle->SetJudgeDis(finger.x, finger.y, 0);
            }
        }
        return Vec2(handle->object->Position());
    };
    EXPECT_EQ(drag({{2, 2}, {2, 1}}), Vec2(2, 2));     // a wall
    EXPECT_EQ(drag({{1, 2}, {0, 2}}), Vec2(0, 2));     // leads nowhere
    EXPECT_EQ(drag({{1, 2}, {1, 1}, {2, 1}, {2, 0}, {1, 0}}), Vec2(1, 0));
    EXPECT_EQ(ends, 0);
    EXPECT_EQ(drag({{1, -1}}), Vec2(1, -1));
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(handle->m_isComplete);
}

TEST_F(SceneryTest, TheChildWaitsUntilTheRoadIsClear) {
    Ref<CarBlocks> block = root->Add<CarBlocks>();
    block->m_rubbishFruit = Child("fruit");
    block->m_effect = Child("puff");
    block->m_effect->SetActive(false);
    Run(0.05f);
    block->ShowCar();
    block->ShowCar();                                  // a child taps twice
    EXPECT_TRUE(block->m_effect->IsActive());
    for (float t = 0; t < 1.7f; t += 0.05f) {
        ControlMap::mapState = MapState::Idle;         // somebody else thinks that it is
        Run(0.05f);
        ASSERT_EQ(ControlMap::mapState, MapState::None) << t;
    }
    EXPECT_TRUE(block->m_rubbishFruit.IsMissing());
    Run(0.2f);
    block->ShowCar();
    EXPECT_EQ(ControlMap::mapState, MapState::Idle);
}

TEST_F(SceneryTest, TheHouseIsClearWhileTheOfficerIsBehindIt) {
    Ref<HideHouse> house = root->Add<HideHouse>();
    house->m_house = Child("house")->Add<MeshRenderer>();
    house->m_door = Child("door")->Add<MeshRenderer>();
    Ref<BoxCollider> car = Child("car")->Add<BoxCollider>();
    auto alpha = [&] { return std::vector{house->m_house->OwnMaterial().colour.a, house->m_door->OwnMaterial().colour.a}; };
    house->OnTriggerEnter(*car);
    EXPECT_THAT(alpha(), Each(1));
    car->object->tag = "Player";
    house->OnTriggerEnter(*car);
    EXPECT_THAT(alpha(), Each(0.3f));
    house->OnTriggerExit(*car);
    EXPECT_THAT(alpha(), Each(1));
    house->HideStillHouse();
    house->OnTriggerExit(*car);
    EXPECT_THAT(alpha(), Each(0.3f));
}

TEST_F(SceneryTest, ThePanelComesFromItsEdgeAndGoesThere) {
    Ref<Rect> edge = Child("edge")->Add<Rect>(), panel = Child("panel")->Add<Rect>();
    edge->position = {0, 500};
    panel->position = {30, 40};
    Ref<ShowOrHide> slide = panel->object->Add<ShowOrHide>();
    slide->m_originRectTransform = edge;
    for (int time = 0; time < 2; time++) {
        panel->object->SetActive(true);
        Run(0.05f);
        EXPECT_GT(panel->position.y, 100);
        Run(0.6f);
        EXPECT_EQ(panel->position, Vec2(30, 40));
        slide->HideTween(0.2f);
        Run(0.3f);
        EXPECT_EQ(panel->position, Vec2(0, 500));
        EXPECT_FALSE(panel->object->ActiveSelf());
    }
}

TEST_F(SceneryTest, ALoadInRowsLosesACrateOfEachRowButTwo) {
    Ref<RussiaBlockManage> load = root->Add<RussiaBlockManage>();
    Ref<StoreManager> store = root->Add<StoreManager>();
    for (int row = 0; row < 5; row++) {
        load->m_node.emplace_back();
        for (int i = 0; i < 3; i++) {
            Ref<Object> crate = Child("crate", {i, 2, row});
            Object::Create("edge", crate.Get());
            crate->Add<MeshRenderer>();
            load->m_node.back().m_obj.push_back(crate);
        }
        store->m_posMessage.push_back(Child("stand", {5, 0, row}));
    }
    load->OnDropObj(*store);
    Run(1);
    EXPECT_EQ(store->m_posMessage[0]->ChildCount(), 0);    // they still fall
    Run(2);
    int gaps = 0, beside = 0;
    for (const Nodes& row : load->m_node)
        for (Ref<Object> crate : row.m_obj) gaps += !crate->Get<MeshRenderer>()->Enabled();
    for (Ref<Object> stand : store->m_posMessage)
        for (const auto& crate : stand->Children()) beside += crate->Get<MeshRenderer>()->Enabled();
    EXPECT_EQ(gaps, 3);
    EXPECT_EQ(beside, 3);
}

}  // namespace
