#include "chase/ChaseRules.h"

namespace police::chase {

DragDirectionEnum ChaseRules::CalculateDirection(Vec2 drag) {
    if (std::abs(drag.x) > std::abs(drag.y)) return drag.x > 0 ? DragDirectionEnum::Right : DragDirectionEnum::Left;
    return drag.y > 0 ? DragDirectionEnum::Up : DragDirectionEnum::Down;
}

bool ChaseRules::Clears(ObstacleType type, ParkourAnimationStates state) {
    using enum ParkourAnimationStates;
    switch (type) {
        case ObstacleType::蓝色高栏:
        case ObstacleType::红色高栏: return state != Run && state != Jump;
        case ObstacleType::红色底栏:
        case ObstacleType::黄色低栏: return state != Run && state != Roll;
        case ObstacleType::箱子: return state == Jump;
        default: return true;
    }
}

GameDifficultyEnum ChaseRules::NextDifficulty(GameDifficultyEnum now, int falls) {
    using enum GameDifficultyEnum;
    switch (now) {
        case Easy: return falls <= 3 ? Normal : Easy;
        case Normal: return falls <= 5 ? Hard : Easy;
        case Hard: return falls >= TooManyFalls ? Normal : Hard;
    }
    return now;
}

}  // namespace police::chase
