#pragma once

#include "kit/HolidayUtil.h"
#include "promotion/SelfADServices.h"

namespace quillo {

struct SelfADUtil {
    // Returns the record of the highest version among the updates that are valid today; null if there is none.
    static const SelfADServerData* GetLatestVersionUpdateData(const std::vector<SelfADServerData>& serverData);
    static int VersionNumber(const std::string& version);    // 201 for "2.0.1"; 0 if invalid

    // Average play time of the last two launches in seconds; 0 unless both fulfil CheckPlayTimeCondition.
    static float CalculateAveragePlayTime(const SelfADData& data);
    // Returns false if this play time, in seconds, is very short, or so long that the game was probably left running.
    static bool CheckPlayTimeCondition(float time) { return 300 <= time && time <= 1800; }
};

// Deletes the recorded play times from time to time, so that the child's usual play time is measured again.
struct SelfADReset {
    static constexpr int MAX_PLAY_TIME_COUNT = 8;    // number of launches whose play time is stored
    static constexpr int PLAY_TIME_CHECK_NUM = 4;    // number of launches that IsStable compares
    // Deletes the play times if the last four were about equal, or if a holiday has begun or ended since the last call.
    static void Calculate(SelfADData& data);

private:
    // True if the last four play times differ by three minutes at most.
    static bool IsStable(const std::vector<float>& playTimes);
    static void Reset(SelfADData& data, ChineseHoliday holiday);
};

}  // namespace quillo
