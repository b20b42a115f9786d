#pragma once

#include "town/TownTables.h"

namespace police::town {

// The games that make up one task in the orchard: planting and watering trees; removing pests and putting fruit into boxes;
// wrapping and selling fruit; or one of two longer combinations.
enum class PlantGameCombition {
    种果树和浇水, 灭虫和水果装箱, 包装和售卖, 种果树与浇水与灭虫和水果装箱, 灭虫与水果装箱与包装和售卖
};

// The steps of the story. The story goes through the four places in the order of TaskPlaceEnum. Step 2 at the first place has
// the value 1002, step 1 at the second place the value 2001, and so on. TaskInfo::ID has the same values.
enum class MastTaskPlotPart {
    Null,
    主线一剧情一 = 1001, 主线一剧情二, 主线一剧情三, 主线一剧情四, 主线一剧情五, 主线一剧情六,
    主线二剧情一 = 2001, 主线二剧情二, 主线二剧情三, 主线二剧情四, 主线二剧情五, 主线二剧情六,
    主线三剧情一 = 3001, 主线三剧情二, 主线三剧情三, 主线三剧情四, 主线三剧情五, 主线三剧情六,
    主线四剧情一 = 4001, 主线四剧情二, 主线四剧情三, 主线四剧情四, 主线四剧情五
};
void Describe(EnumType<MastTaskPlotPart>& type);

// Values passed between the scenes of the officer's home and of the town's places.
struct CommonData {
    inline static MastTaskPlotPart MainTaskID{};         // the next step of the story
    inline static bool ChangeToMainSceneShowMap = false; // true: the officer's home opens with the map shown
    inline static bool HasHelped = false;                // true: the officer comes home from a task, and is glad
    inline static bool SupermarketNeedParkour = false;
    inline static bool NeedTipMainTaskIcon = false;
    inline static TaskRoleEnum SuperMarketRole{};        // the friend for whom the officer shops
    inline static PlantGameCombition PlantGameIndex{};
};

struct CommonFunctions {};

}  // namespace police::town
