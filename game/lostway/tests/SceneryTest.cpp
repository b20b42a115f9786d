/*
 * Tests components of the lost-way game one by one in a small world without real scenes. The
 * fixture holds an inactive root object; a test hangs children and components on it, and Run()
 * activates it and advances the world in frames of 0.05 seconds. Expected results are mostly
 * positions and states before and after a known time. Some state, such as `screen` and
 * ControlMap::mapState, is global and outlasts a test.
 */
#include <gmock/gmock.h>

#include "citymap/AStarMap.h"
#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "lostway/CanvasManager.h"
#include "lostway/DragButton.h"
#include "lostway/FruitManager.h"
#include "lostway/Panels.h"
#include "lostway/RoadSide.h"
#include "lostway/TalkScenes.h"
#include "world/World.h"

using namespace police;
using testing::Each;

namespace {

// Components that scenes place beside the road or on the screen.
class SceneryTest : public testing::Test {
protected:
    SceneryTest() {
        engineLog.printing = false;
        // The root stays inactive until Run(), so a test can fill in the fields of its components
        // before the first frame.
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
        // The margin of 0.001 keeps rounding errors in `t` from adding a frame: Run(0.05f) is one
        // frame and Run(0.9f) is 18.
        for (float t = 0; t < seconds - 0.001f; t += 0.05f) world.Frame(0.05f);
    }
    Ref<Object> Eye() {
        Ref<Object> eye = Child("eye");
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        return eye;
    }
    Ref<Object> root = Object::Create("scene");
};

TEST_F(SceneryTest, HandleReachesItsEndButCrossesNoWall) {
    Ref<DragButton> handle = Child("handle", {2, 3, 0})->Add<DragButton>();
    // Neighbouring corners aren't always connected: (2, 2) and (2, 1) are one unit apart, yet a
    // wall lies between them. The way through is (2, 3), (2, 2), (1, 2), (1, 1), (2, 1), (2, 0),
    // (1, 0), (1, -1).
    for (Vec2 corner : {Vec2(2, 3), {2, 2}, {1, 2}, {0, 2}, {1, 1}, {2, 1}, {2, 0}, {1, 0}, {0, 0}, {1, -1}})
        handle->m_directObj.push_back(Child("corner", Vec3(corner, 0)));
    int ends = 0;
    handle->OnInitial([&] { ends++; });
    auto drag = [&](std::vector<Vec2> fingers) {
        for (Vec2 to : fingers) {
            // Each stroke starts at the handle, not at the last finger position, so after a
            // blocked stroke the next one begins where the handle really stopped.
            const Vec2 from(handle->object->Position());
            for (int step = 1; step <= 30; step++) {
                Vec2 finger = glm::mix(from, to, float(step) / 30);
                handle->SetJudgeDis(finger.x, finger.y, 0);
            }
        }
        return Vec2(handle->object->Position());
    };
    EXPECT_EQ(drag({{2, 2}, {2, 1}}), Vec2(2, 2));     // blocked by a wall
    EXPECT_EQ(drag({{1, 2}, {0, 2}}), Vec2(0, 2));     // a dead end
    EXPECT_EQ(drag({{1, 2}, {1, 1}, {2, 1}, {2, 0}, {1, 0}}), Vec2(1, 0));
    // The handle is now one corner before the last, which must not count as finished.
    EXPECT_EQ(ends, 0);
    EXPECT_EQ(drag({{1, -1}}), Vec2(1, -1));
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(handle->m_isComplete);
}

TEST_F(SceneryTest, HandleOfAPanelNeverCompletes) {
    Ref<DragButton> handle = Child("handle")->Add<DragButton>();
    for (int i = 0; i < 10; i++) handle->m_directObj.push_back(Child("corner", {i, 0, 0}));
    // Starting at index 7 puts the last corner, index 9, within reach of the single call below.
    // Reaching it must neither set m_isComplete nor call the function, because a TraffictManage
    // holds this handle.
    handle->m_rountinue = 7;
    handle->OnInitial([] { FAIL(); });
    root->Add<TraffictManage>()->m_drag = handle;
    Run(0.05f);
    handle->SetJudgeDis(9, 0, 0);
    EXPECT_EQ(handle->m_rountinue, 9);
    EXPECT_FALSE(handle->m_isComplete);
}

TEST_F(SceneryTest, ScreenFitSlidesToThePlaceForTheAspectRatio) {
    // `screen` is global, so the test puts this copy back at the end; otherwise later tests would
    // run with a square screen.
    const Screen before = screen;
    Eye();
    Ref<Object> sign = Child("sign", {160, 2, 3});
    sign->Add<ScreenFit>();
    Run(0.9f);
    // The slide hasn't begun after 0.9 seconds, so the sign is still exactly at its starting
    // place.
    EXPECT_EQ(sign->Position().x, 160);
    Run(1.2f);
    EXPECT_TRUE(Same(sign->Position(), {168.8f, 2, 3}));
    // With width equal to height, a second component has to move the same sign from 168.8 to
    // 167.18.
    screen.width = screen.height;
    sign->Add<ScreenFit>();
    Run(2.1f);
    EXPECT_TRUE(Same(sign->Position(), {167.18f, 2, 3}));
    screen = before;
}

TEST_F(SceneryTest, TalkWithoutLinesEndsAfterTheSalute) {
    root->Add<ControlMap>();
    Ref<Object> eye = Eye();
    eye->Add<CameraMap>();
    Ref<SubTruckScene> talk = root->Add<SubTruckScene>();
    talk->m_sceneCamera = Child("view", {0, 1, 5})->Add<Camera>();
    // One animator plays both roles. The hedgehog can stay unset because only the loop over the
    // lines uses it, and this talk has none.
    talk->m_tavik = talk->m_friend = Child("officer")->Add<Animator>();
    Run(0.05f);
    int ends = 0;
    talk->Oninitialize([&] { ends++; });
    talk->OnEnterTalk();
    // Without lines, the talk lasts 0.1 + 1.2 = 1.3 seconds. The callback must therefore be
    // missing after 1.2 seconds and have come after 1.4.
    Run(1.2f);
    EXPECT_TRUE(Same(eye->Position(), {0, 1, 5}));
    EXPECT_EQ(ends, 0);
    Run(0.2f);
    EXPECT_EQ(ends, 1);
}

TEST_F(SceneryTest, ChildCannotDriveUntilTheFruitIsGone) {
    Ref<CarBlocks> block = root->Add<CarBlocks>();
    block->m_rubbishFruit = Child("fruit");
    block->m_effect = Child("puff");
    block->m_effect->SetActive(false);
    Run(0.05f);
    block->ShowCar();
    block->ShowCar();                                  // a child taps twice
    EXPECT_TRUE(block->m_effect->IsActive());
    for (float t = 0; t < 1.7f; t += 0.05f) {
        // Each round allows driving again just before a frame, so the check below passes only if
        // the block takes it back in that same frame, not just once at the start.
        ControlMap::mapState = MapState::Idle;         // another component allows driving
        Run(0.05f);
        ASSERT_EQ(ControlMap::mapState, MapState::None) << t;
    }
    EXPECT_TRUE(block->m_rubbishFruit.IsMissing());
    Run(0.2f);
    block->ShowCar();
    // The last round left the state at None, so Idle shows that driving was given back, and that a
    // late tap doesn't block it again.
    EXPECT_EQ(ControlMap::mapState, MapState::Idle);
}

TEST_F(SceneryTest, HouseIsTransparentWhileTheOfficerIsBehindIt) {
    Ref<HideHouse> house = root->Add<HideHouse>();
    house->m_house = Child("house")->Add<MeshRenderer>();
    house->m_door = Child("door")->Add<MeshRenderer>();
    Ref<BoxCollider> car = Child("car")->Add<BoxCollider>();
    auto alpha = [&] { return std::vector{house->m_house->OwnMaterial().colour.a, house->m_door->OwnMaterial().colour.a}; };
    house->OnTriggerEnter(*car);
    // The collider has no "Player" tag yet, so entering must change nothing.
    EXPECT_THAT(alpha(), Each(1));
    car->object->tag = "Player";
    house->OnTriggerEnter(*car);
    EXPECT_THAT(alpha(), Each(0.3f));
    house->OnTriggerExit(*car);
    EXPECT_THAT(alpha(), Each(1));
    // After this call the house has to stay transparent even when the player leaves, whereas the
    // exit before it restored full opacity.
    house->HideStillHouse();
    house->OnTriggerExit(*car);
    EXPECT_THAT(alpha(), Each(0.3f));
}

TEST_F(SceneryTest, PanelSlidesInWhenShownAndOutWhenHidden) {
    Ref<Rect> edge = Child("edge")->Add<Rect>(), panel = Child("panel")->Add<Rect>();
    edge->position = {0, 500};
    panel->position = {30, 40};
    Ref<ShowOrHide> slide = panel->object->Add<ShowOrHide>();
    slide->m_originRectTransform = edge;
    // The second round begins with the panel left at the edge, so it passes only if the resting
    // place (30, 40) was remembered and not read again from the current position.
    for (int time = 0; time < 2; time++) {
        panel->object->SetActive(true);
        Run(0.05f);
        // One frame after being shown, the panel must still be near the edge at y = 500, far from
        // its resting place at y = 40.
        EXPECT_GT(panel->position.y, 100);
        Run(0.6f);
        EXPECT_EQ(panel->position, Vec2(30, 40));
        slide->HideTween(0.2f);
        Run(0.3f);
        EXPECT_EQ(panel->position, Vec2(0, 500));
        EXPECT_FALSE(panel->object->ActiveSelf());
    }
}

TEST_F(SceneryTest, LeaveButtonSlidesInWithoutACollierManager) {
    Ref<CanvasManager> buttons = root->Add<CanvasManager>();
    // Both buttons start hidden at their resting height, y = -75, which the shown button must have
    // reached again at the end.
    for (Ref<Object>* button : {&buttons->m_callBack, &buttons->m_callBack1}) {
        *button = Child("button");
        (*button)->Add<Rect>()->position.y = -75;
        (*button)->SetActive(false);
    }
    buttons->m_callBack2 = buttons->m_callBack->Add<RoadTipsMap>();
    buttons->m_callBack2->button = buttons->m_callBack->Add<Button>();
    buttons->eventSystem = Child("fingers");
    Run(0.05f);
    buttons->ReplaceButtonCallBack(ButtonCallBack::returnCurrentScene, 0);
    // Input is switched off while the button slides and must be back on after 1.6 seconds.
    EXPECT_FALSE(buttons->eventSystem->ActiveSelf());
    Run(1.6f);
    EXPECT_TRUE(buttons->m_callBack1->ActiveSelf());
    EXPECT_EQ(buttons->m_callBack1->Get<Rect>()->position.y, -75);
    EXPECT_TRUE(buttons->eventSystem->ActiveSelf());
}

TEST_F(SceneryTest, ArrowFollowsTheTrailRoundACorner) {
    Ref<ShowTipsByAStarMap> trail = root->Add<ShowTipsByAStarMap>();
    trail->aStar = root->Add<AStarMap>();
    trail->aStar->Tavik = Child("car", {0.4f, 0, 0.9f});    // beside the corner
    trail->pathEffectList = {Child("north", {0, 0, -1}), Child("east", {0, 0, 1})};    // the first piece is longer than its way
    trail->pathEffectList[0]->SetRotation(LookRotation({0, 0, -1}));
    trail->pathEffectList[1]->SetRotation(LookRotation({-1, 0, 0}));
    trail->twoTipsDis = 3;
    // The expected point is twoTipsDis = 3 units along x from the second piece at (0, 0, 1), and
    // not from the car, which would give x = 3.4. The argument Vec3(9) is far away, so handing it
    // back unchanged would fail.
    EXPECT_LT(glm::distance(trail->Ahead(Vec3(9)), Vec3(3, 0, 1)), 0.01f);
}

TEST_F(SceneryTest, LoadWithoutLayoutsLosesACrateFromEachRowButTwo) {
    Ref<RussiaBlockManage> load = root->Add<RussiaBlockManage>();
    Ref<StoreManager> store = root->Add<StoreManager>();
    // Five rows of three crates each face one stand per row. Two rows stay whole, so 5 - 2 = 3
    // crates must go.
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
    EXPECT_EQ(store->m_posMessage[0]->ChildCount(), 0);    // the crates are still falling
    Run(2);
    int gaps = 0, beside = 0;
    // A lost crate stays in its row with its renderer switched off, so gaps are counted by
    // disabled renderers and not by missing objects.
    for (const Nodes& row : load->m_node)
        for (Ref<Object> crate : row.m_obj) gaps += !crate->Get<MeshRenderer>()->Enabled();
    // The crates beside the load are children of the stands. Only those with an enabled renderer
    // count, and their number must match the gaps.
    for (Ref<Object> stand : store->m_posMessage)
        for (const auto& crate : stand->Children()) beside += crate->Get<MeshRenderer>()->Enabled();
    EXPECT_EQ(gaps, 3);
    EXPECT_EQ(beside, 3);

    load->m_gameList.emplace_back();                       // with layouts, no row loses anything
    load->m_showList = {Child("crates")};
    load->m_showList[0]->SetActive(false);
    load->OnDropObj(*store);
    EXPECT_TRUE(load->m_showList[0]->IsActive());
}

}  // namespace
