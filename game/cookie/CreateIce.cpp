#include "cookie/CreateIce.h"

#include <algorithm>

#include "memory/DebugBuild.h"

namespace police {

int CreateIce::IceCountOfLevel(LevelType level) {
    return level == LevelType::Normal ? 8 : level == LevelType::Hard ? 13 : 0;
}

void CreateIce::SetIceLevel(LevelType level) {
    if (level == LevelType::None) return DebugBuild::LogError("空的");
    PlayerPrefsDataManage::SetInt("CreateIce", int(level));
}

void CreateIce::SetLevel(bool isSuccess) {
    SetIceLevel(LevelType(std::clamp(int(levelType()) + (isSuccess ? 1 : -1), int(LevelType::Easy), int(LevelType::Hard))));
}

}  // namespace police
