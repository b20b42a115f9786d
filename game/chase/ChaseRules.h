#pragma once

#include "town/PlayerStorageData.h"

namespace police::chase {

// The officer's movement. At an obstacle, his current movement decides whether he passes or falls.
enum class ParkourAnimationStates { Run, Jump, Roll, MoveSide, Fall, Fly };

// Direction of a swipe. Middle means no direction.
enum class DragDirectionEnum { Up, Down, Left, Right, Middle };

// Things on the street: high bars to roll under, low ones to jump over, boxes to jump onto, a shield and a flying device.
enum class ObstacleType { 蓝色高栏, 红色高栏, 红色底栏, 黄色低栏, 箱子, 盾, 飞行器, none };

// The rules of the chase: the officer runs after a robber, and the child swipes to make him avoid obstacles.
struct ChaseRules {
    static constexpr int Lanes = 3, LastLayout = 8;
    static constexpr int TooManyFalls = 7;                // after this number of falls, the robber escapes

    // Returns the main direction of a drag, but never Middle. In `drag`, x grows to the right and y upwards.
    static DragDirectionEnum CalculateDirection(Vec2 drag);
    static bool Clears(ObstacleType type, ParkourAnimationStates state);    // true: the officer doesn't fall
    // Returns the index of the obstacle layout for a piece of the street. level: number of earlier pieces; grade: the
    // difficulty, 0 to 2.
    static int LayoutOf(int level, int grade) { return std::clamp(level + 3 * grade, 0, LastLayout); }
    // Returns the difficulty of the next chase: harder after few falls, easier after many.
    static GameDifficultyEnum NextDifficulty(GameDifficultyEnum now, int falls);
};

}  // namespace police::chase
