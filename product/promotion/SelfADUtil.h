#pragma once

#include "kit/HolidayUtil.h"
#include "promotion/SelfADServices.h"

namespace quillo {

struct SelfADUtil {
    // Of the notices whose time it is, the one with the highest version; null when there is none.
    static const SelfADServerData* GetLatestVersionUpdateData(const std::vector<SelfADServerData>& serverData);
    static int VersionNumber(const std::string& version);    // without its points: 201 for "2.0.1"; 0 when it is none

    // Of the last two launches, seconds; 0 unless both count.
    static float CalculateAveragePlayTime(const SelfADData& data);
    static bool CheckPlayTimeCondition(float time) { return 300 <= time && time <= 1800; }    // long enough, and not forgotten
};

// When the remembered play times no longer say how the child plays now, they are forgotten.
struct SelfADReset {
    static constexpr int MAX_PLAY_TIME_COUNT = 8;    // are remembered
    static constexpr int PLAY_TIME_CHECK_NUM = 4;    // are compared
    static void Calculate(SelfADData& data);         // at the start: after launches that are all alike, and around holidays

private:
    static bool IsStable(const std::vector<float>& playTimes);
    static void Reset(SelfADData& data, ChineseHoliday holiday);
};

}  // namespace quillo
