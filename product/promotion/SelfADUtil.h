#pragma once

#include "kit/HolidayUtil.h"
#include "promotion/SelfADServices.h"

namespace quillo {

struct SelfADUtil {
    // Returns the current update notice with the highest version, or null.
    static const SelfADServerData* GetLatestVersionUpdateData(const std::vector<SelfADServerData>& serverData);
    static int VersionNumber(const std::string& version);    // 201 for "2.0.1"; 0 if invalid

    // Average of the last two launches in seconds; 0 unless both satisfy the condition below.
    static float CalculateAveragePlayTime(const SelfADData& data);
    static bool CheckPlayTimeCondition(float time) { return 300 <= time && time <= 1800; }    // long enough, not left running
};

// Deletes the recorded play times when they no longer show how the child plays now.
struct SelfADReset {
    static constexpr int MAX_PLAY_TIME_COUNT = 8;    // launches recorded
    static constexpr int PLAY_TIME_CHECK_NUM = 4;    // launches compared
    static void Calculate(SelfADData& data);         // after similar launches, and when a holiday begins or ends

private:
    static bool IsStable(const std::vector<float>& playTimes);
    static void Reset(SelfADData& data, ChineseHoliday holiday);
};

}  // namespace quillo
