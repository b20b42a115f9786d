#include <gmock/gmock.h>

#include "chase/Buffs.h"
#include "chase/ChaseRules.h"
#include "chase/ParkourInputManager.h"

using namespace police::chase;
using namespace police;
using testing::ElementsAre;
using testing::IsEmpty;
using enum DragDirectionEnum;
using enum GameDifficultyEnum;
using States = ParkourAnimationStates;

namespace {

TEST(ChaseRules, EachObstacleNeedsItsMovement) {
    const struct {
        ObstacleType type;
        std::vector<States> cleared;
    } cases[] = {
        {ObstacleType::蓝色高栏, {States::Roll, States::MoveSide, States::Fall, States::Fly}},
        {ObstacleType::红色高栏, {States::Roll, States::MoveSide, States::Fall, States::Fly}},
        {ObstacleType::红色底栏, {States::Jump, States::MoveSide, States::Fall, States::Fly}},
        {ObstacleType::黄色低栏, {States::Jump, States::MoveSide, States::Fall, States::Fly}},
        {ObstacleType::箱子, {States::Jump}},
    };
    for (const auto& [type, cleared] : cases) {
        std::vector<States> found;
        for (int state = 0; state <= int(States::Fly); state++)
            if (ChaseRules::Clears(type, States(state))) found.push_back(States(state));
        EXPECT_EQ(found, cleared) << "obstacle " << int(type);
    }
}

TEST(ChaseRules, FewFallsMakeTheNextChaseHarder) {
    const struct {
        GameDifficultyEnum now;
        int falls;
        GameDifficultyEnum next;
    } cases[] = {{Easy, 3, Normal}, {Easy, 4, Easy}, {Easy, 7, Easy}, {Normal, 5, Hard},
                 {Normal, 6, Easy}, {Hard, 6, Hard}, {Hard, 7, Normal}};
    for (auto [now, falls, next] : cases)
        EXPECT_EQ(ChaseRules::NextDifficulty(now, falls), next) << int(now) << " " << falls;
    EXPECT_EQ(ChaseRules::LayoutOf(2, 1), 5);
    EXPECT_EQ(ChaseRules::LayoutOf(4, 2), 8);
}

class SwipeTest : public testing::Test {
protected:
    Ref<EventTrigger> screen = Object::Create("screen")->Add<EventTrigger>();
    Ref<ParkourInputManager> manager;
    std::vector<DragDirectionEnum> told;

    SwipeTest() {
        Ref<Object> object = Object::Create("InputManager");
        object->SetActive(false);    // until DragGesture is set
        manager = object->Add<ParkourInputManager>();
        manager->DragGesture = screen;
        manager->dragEndCallBack.Add(manager.Get(), [this](DragDirectionEnum way) { told.push_back(way); });
        object->SetActive(true);
    }
    ~SwipeTest() override { world.Close(); }

    void Start(int finger = 0) { screen->dragStart.Raise({.id = finger}); }
    void Drag(Vec2 way, int finger = 0) { screen->drag.Raise({.id = finger, .delta = way}); }
    void End(int finger = 0) { screen->dragEnd.Raise({.id = finger}); }
    std::vector<DragDirectionEnum> Told() { return std::exchange(told, {}); }
};

TEST_F(SwipeTest, EachDragMakesOneSwipe) {
    Start();
    Drag({40, 10});
    EXPECT_THAT(Told(), IsEmpty());
    Drag({20, 0});
    EXPECT_THAT(Told(), ElementsAre(Right));
    Drag({-200, 0});
    End();
    EXPECT_THAT(Told(), IsEmpty());

    const std::pair<Vec2, DragDirectionEnum> shorts[] = {{{-20, 10}, Left}, {{20, 20}, Up}, {{5, -30}, Down}};
    for (auto [way, direction] : shorts) {    // short drags count when they end
        Start();
        Drag(way);
        End();
        EXPECT_THAT(Told(), ElementsAre(direction));
    }
}

TEST_F(SwipeTest, OnlyTheLastFingerSwipes) {
    Start(0);    // a thumb that moves slowly
    Drag({10, 0}, 0);
    Start(1);
    Drag({0, -60}, 1);
    End(1);
    EXPECT_THAT(Told(), ElementsAre(Down));
    Drag({60, 0}, 0);
    End(0);
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(SwipeTest, IgnoresDragsWhileInactive) {
    Start();
    manager->SetActive(false);
    Drag({0, 60});
    manager->SetActive(true);
    Drag({0, 60});
    EXPECT_THAT(Told(), IsEmpty());    // this drag began while it was inactive
    End();
    Start();
    Drag({0, 60});
    EXPECT_THAT(Told(), ElementsAre(Up));
}

TEST(Buffs, EndByThemselvesAndCanBeginAgain) {
    Ref<Object> object = Object::Create("buff");
    auto buff = object->Add<BaseBuff>();
    buff->lifeTime = 0.5f;
    buff->Exit();    // ending a shield is allowed before it has begun
    for (int round = 0; round < 2; round++) {
        buff->Begin();
        world.Frame(0.3f);
        EXPECT_NEAR(buff->lifeTime, 0.2f, 1e-4f);
        world.Frame(0.3f);
        EXPECT_NEAR(buff->lifeTime, 0.5f, 1e-4f);
    }
    buff->isDestroy = true;
    buff->Begin();
    buff->Exit();
    world.Frame(0);
    EXPECT_TRUE(buff.IsMissing());
    world.Close();
}

}  // namespace
