#include <gmock/gmock.h>

#include <cmath>
#include <queue>

#include "base/Random.h"
#include "physics/NavAgent.h"
#include "physics/NavArea.h"
#include "world/World.h"

using namespace engine;

namespace {

NavMesh::Outline Rect(float x0, float z0, float x1, float z1, float y = 0) {
    return {{x0, y, z0}, {x0, y, z1}, {x1, y, z1}, {x1, y, z0}};
}

float Length(const std::vector<Vec3>& path) {
    float length = 0;
    for (size_t i = 1; i < path.size(); i++) length += glm::distance(path[i - 1], path[i]);
    return length;
}

TEST(NavMesh, PathsBendOnlyAtCorners) {
    struct Case {
        const char* what;
        std::vector<NavMesh::Outline> areas, obstacles;
        Vec3 from, to;
        std::vector<Vec3> path;
    };
    std::vector<NavMesh::Outline> room = {Rect(0, 0, 10, 10)};
    NavMesh::Outline corner = {{0, 0, 0}, {10, 0, 0}, {10, 0, 2}, {2, 0, 2}, {2, 0, 10}, {0, 0, 10}};
    for (const Case& c : std::vector<Case>{
             {"open ground", {}, {}, {-50, 1, 3}, {70, 2, -9}, {{-50, 1, 3}, {70, 2, -9}}},
             {"along a wall", room, {}, {0, 0, 0}, {0, 0, 10}, {{0, 0, 0}, {0, 0, 10}}},
             {"round a box",
              room,
              {Rect(4, 0, 6, 8)},
              {1, 0, 1},
              {9, 0, 1},
              {{1, 0, 1}, {4, 0, 8}, {6, 0, 8}, {9, 0, 1}}},
             {"round the corner", {corner}, {}, {1, 0, 9}, {9, 0, 1}, {{1, 0, 9}, {2, 0, 2}, {9, 0, 1}}},
             {"over a seam",
              {Rect(0, 0, 5, 9), Rect(5.005f, 0, 10, 9)},
              {},
              {1, 0, 1},
              {9, 0, 8},
              {{1, 0, 1}, {9, 0, 8}}},
             {"through a door",
              {Rect(0, 0, 5, 9), Rect(5, 4, 6, 5), Rect(6, 0, 10, 9)},
              {},
              {1, 0, 1},
              {9, 0, 1},
              {{1, 0, 1}, {5, 0, 4}, {6, 0, 4}, {9, 0, 1}}},
             {"up a ramp",
              {Rect(0, 0, 2, 2), {{2, 0, 0}, {2, 0, 2}, {4, 1, 2}, {4, 1, 0}}},
              {},
              {1, 0, 1},
              {4, 0, 1},
              {{1, 0, 1}, {4, 1, 1}}},
             {"to beside the ground", room, {}, {5, 0, 5}, {5, 0, 15}, {{5, 0, 5}, {5, 0, 10}}},
             {"out of a box", room, {Rect(4, 4, 6, 7)}, {5, 0, 4.5f}, {5, 0, 1}, {{5, 0, 4.5f}, {5, 0, 4}, {5, 0, 1}}},
             {"out of reach",
              {Rect(0, 0, 4, 4), Rect(6, 0, 9, 4)},
              {},
              {1, 0, 1},
              {8, 0, 2},
              {{1, 0, 1}, {4, 0, 2}}}}) {
        std::vector<Vec3> path = NavMesh(c.areas, c.obstacles).Path(c.from, c.to);
        ASSERT_EQ(path.size(), c.path.size()) << c.what;
        for (size_t i = 0; i < path.size(); i++)
            EXPECT_LT(glm::distance(path[i], c.path[i]), 0.01f)
                << c.what << ", corner " << i << ": " << path[i].x << " " << path[i].z;
    }
}

// Compares paths with those of a fine grid, in rooms full of rotated boxes that overlap.
TEST(NavMesh, PathsAreFreeAndShortest) {
    constexpr int Side = 80;
    constexpr float Cell = 20.0f / Side;
    int far = 0;
    for (unsigned seed = 1; seed <= 20; seed++) {
        Random random(seed);
        auto number = [&](float low, float high) { return random.Range(low, high); };
        struct Box {
            Vec3 middle, across, along;
        };
        std::vector<Box> boxes;
        std::vector<NavMesh::Outline> outlines;
        for (int i = 0; i < 14; i++) {
            Quat turn = FromEuler({0, i % 3 ? number(0, 90) : 0, 0});
            Box box{{number(0, 20), 0, number(0, 20)},
                    turn * Vec3(number(0.3f, 4), 0, 0),
                    turn * Vec3(0, 0, number(0.3f, 1.5f))};
            boxes.push_back(box);
            outlines.push_back({box.middle - box.across - box.along, box.middle - box.across + box.along,
                                box.middle + box.across + box.along, box.middle + box.across - box.along});
        }
        auto free = [&](Vec3 p, float distance) {
            for (const Box& box : boxes) {
                Vec3 d = p - box.middle;
                float across = glm::length(box.across), along = glm::length(box.along);
                if (std::abs(glm::dot(d, box.across / across)) < across + distance &&
                    std::abs(glm::dot(d, box.along / along)) < along + distance)
                    return false;
            }
            return true;
        };
        NavMesh mesh({Rect(0, 0, 9, 20), Rect(9, 0, 20, 20)}, outlines);

        std::vector<float> ways(Side * Side, INFINITY);
        auto at = [](int cell) {
            return Vec3((float(cell % Side) + 0.5f) * Cell, 0, (float(cell / Side) + 0.5f) * Cell);
        };
        int start = 0;
        while (!free(at(start), 0.1f)) start++;
        std::priority_queue<std::pair<float, int>, std::vector<std::pair<float, int>>, std::greater<>> open;
        open.push({ways[size_t(start)] = 0, start});
        while (!open.empty()) {
            auto [way, cell] = open.top();
            open.pop();
            if (way > ways[size_t(cell)]) continue;
            for (int dx = -3; dx <= 3; dx++)
                for (int dz = -3; dz <= 3; dz++) {
                    int x = cell % Side + dx, z = cell / Side + dz, next = z * Side + x;
                    if (x < 0 || z < 0 || x >= Side || z >= Side || !free(at(next), 0)) continue;
                    if (!free((at(cell) + at(next)) / 2.0f, 0) || !free(Lerp(at(cell), at(next), 0.25f), 0) ||
                        !free(Lerp(at(cell), at(next), 0.75f), 0))
                        continue;
                    float through = way + glm::distance(at(cell), at(next));
                    if (through < ways[size_t(next)]) open.push({ways[size_t(next)] = through, next});
                }
        }
        for (int goal = 7; goal < Side * Side; goal += 211) {
            if (!free(at(goal), 0.1f)) continue;
            std::vector<Vec3> path = mesh.Path(at(start), at(goal));
            for (size_t i = 1; i < path.size(); i++)
                for (float share = 0; share <= 1; share += 0.02f)
                    ASSERT_TRUE(free(Lerp(path[i - 1], path[i], share), -0.01f))
                        << "seed " << seed << ", goal " << goal;
            bool reached = glm::distance(path.back(), at(goal)) < 0.01f;
            if (ways[size_t(goal)] < INFINITY) {
                EXPECT_TRUE(reached) << "seed " << seed << ", goal " << goal;
                EXPECT_LT(Length(path), ways[size_t(goal)] + 0.01f) << "seed " << seed << ", goal " << goal;
                EXPECT_GT(Length(path), ways[size_t(goal)] * 0.9f - 0.5f) << "seed " << seed << ", goal " << goal;
                far += path.size() > 3;
            }
        }
    }
    EXPECT_GT(far, 100);    // otherwise the rooms are too easy
}

class NavAgentTest : public testing::Test {
protected:
    NavAgentTest() {
        clocks.scale = 1;
        agent = Object::Create("tavik")->Add<NavAgent>();
        agent->speed = 2;
    }
    ~NavAgentTest() override { world.Close(); }
    float Walk(float longest = 60) {    // returns the seconds until it arrives
        float seconds = 0;
        while (!agent->Arrived() && seconds < longest) world.Frame(1 / 60.0f), seconds += 1 / 60.0f;
        return seconds;
    }
    Vec3 At() { return agent->object->Position(); }
    Ref<NavAgent> agent;
};

TEST_F(NavAgentTest, WalksAroundObstaclesAndArrives) {
    auto floor = Object::Create("floor");
    floor->Add<NavArea>()->size = {10, 10};
    floor->SetPosition({0, 0.5f, 0});
    auto table = Object::Create("table");
    table->SetPosition({0, 0, 2});
    auto obstacle = table->Add<NavObstacle>();
    obstacle->size = {3.4f, 1, 1};
    agent->Go({0, 0, 4});
    EXPECT_NEAR(agent->Remaining(), 2 * std::hypot(2, 1.2f) + 1.6f, 0.1f);
    float seconds = Walk();
    EXPECT_NEAR(seconds, 3.2f, 0.6f);
    EXPECT_NEAR(At().y, 0.5f, 0.001f);
    EXPECT_LT(glm::distance(At(), {0, 0.5f, 4}), 0.1f);
    Vec3 stood = At();
    world.Frame(0.1f);
    EXPECT_EQ(At(), stood);

    table->SetActive(false);
    agent->Go({0, 0.5f, 0});
    EXPECT_NEAR(agent->Remaining(), stood.z, 0.05f);
}

TEST_F(NavAgentTest, StopsResumesAndFindsANewPathWhenMoved) {
    agent->Go({0, 0, 10});
    Walk(1);
    agent->Stop();
    float left = agent->Remaining();
    EXPECT_NEAR(left, 8, 0.1f);
    Walk(1);
    EXPECT_EQ(agent->Remaining(), left);
    agent->Resume();
    agent->object->SetPosition({6, 0, 10});    // a tween or the game has moved it
    EXPECT_NEAR(Walk(), 3, 0.4f);
    EXPECT_LT(Angle(agent->object->Forward(), {-1, 0, 0}), 5);

    agent->Go({0, 0, 0});
    agent->SetEnabled(false);
    Vec3 stood = At();
    agent->SetEnabled(true);
    world.Frame(0.1f);
    EXPECT_EQ(At(), stood);
}

TEST_F(NavAgentTest, StaysWhereNoGroundIsLeft) {
    Object::Create("floor")->Add<NavArea>();
    agent->Go({0, 0, 4});
    Object::Create("flood")->Add<NavObstacle>()->size = {30, 1, 30};
    agent->object->SetPosition({1, 0, 0});
    world.Frame(0.1f);
    EXPECT_EQ(At(), Vec3(1, 0, 0));
}

TEST_F(NavAgentTest, TurnsBeforeItWalks) {
    agent->turning = 180;
    agent->Go({0, 0, -5});
    world.Frame(0.25f);
    EXPECT_GT(At().z, -0.2f);
    EXPECT_NEAR(Angle(agent->object->Forward(), {0, 0, 1}), 45, 1);
    Walk();
    EXPECT_LT(Angle(agent->object->Forward(), {0, 0, -1}), 1);
    agent->turning = 0;
    agent->Go({0, 0, 5});
    Walk();
    EXPECT_LT(Angle(agent->object->Forward(), {0, 0, -1}), 1);
    EXPECT_NEAR(At().z, 5, 0.1f);
}

}  // namespace
