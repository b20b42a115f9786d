/*
 * Picks the update notice that counts, works out the usual play time and decides when recorded
 * play times are dropped. The date comes from SelfADServiceProvider::WatchDog, which must be set
 * before GetLatestVersionUpdateData or SelfADReset::Calculate runs. Calculate changes the data it
 * is given but does not save it.
 */
#include "promotion/SelfADUtil.h"

#include <algorithm>

#include "base/Text.h"
#include "core/TimeUtil.h"
#include "core/ULog.h"

namespace quillo {

const SelfADServerData* SelfADUtil::GetLatestVersionUpdateData(const std::vector<SelfADServerData>& serverData) {
    uint32_t now = TimeUtil::ToTimeStamp(SelfADServiceProvider::WatchDog->CurrentTime());
    const SelfADServerData* latest = nullptr;
    int highest = 0;
    for (const SelfADServerData& record : serverData) {
        if (record.type != SelfADServerDataType::UPDATE) continue;
        // Both ends are inclusive: a record whose endtime equals now still counts.
        if (now < record.starttime || now > record.endtime) {
            ULog::Info("更新数据时间不吻合，更新版本：", record.version, "，开始时间：", record.starttime, "，当前时间：", now,
                       "，结束时间：", record.endtime);
            continue;
        }
        int number = VersionNumber(record.version);
        // Since highest starts at 0, an unreadable version never wins; among equal versions the
        // first stays. The result points into serverData and is valid only while that vector is
        // unchanged.
        if (number > highest) highest = number, latest = &record;
    }
    return latest;
}

int SelfADUtil::VersionNumber(const std::string& version) {
    int64_t number = 0;
    // Text such as "new", or a number too large for int, becomes 0.
    bool fits = ParseNumber(Replace(version, ".", ""), number) && std::in_range<int>(number);
    return fits ? int(number) : 0;
}

float SelfADUtil::CalculateAveragePlayTime(const SelfADData& data) {
    float average = 0;
    if (size_t count = data.averagePlayTimes.size(); count >= 2) {
        float before = data.averagePlayTimes[count - 2], last = data.averagePlayTimes[count - 1];
        ULog::Info("SelfAD Most Recent Play Time:", before, last);
        // {600, 620} gives 610, but {600, 2000} gives 0 because 2000 is above 1800.
        if (CheckPlayTimeCondition(before) && CheckPlayTimeCondition(last)) average = (before + last) * 0.5f;
    }
    ULog::Info("SelfAD APT:", average);
    return average;
}

bool SelfADReset::IsStable(const std::vector<float>& playTimes) {
    if (playTimes.size() < PLAY_TIME_CHECK_NUM) return false;
    // The size check above makes this subtraction valid. If the shortest and the longest pass, the
    // two between them pass too.
    auto [shortest, longest] = std::minmax_element(playTimes.end() - PLAY_TIME_CHECK_NUM, playTimes.end());
    bool stable = SelfADUtil::CheckPlayTimeCondition(*shortest) && SelfADUtil::CheckPlayTimeCondition(*longest) &&
                  *longest - *shortest <= 180;
    ULog::Info("SelfAD 4次游玩时间小于3min：", stable);
    return stable;
}

void SelfADReset::Calculate(SelfADData& data) {
    // Returns before the holiday is looked at, so holidayIndex keeps its old value and a holiday
    // that has just begun or ended is noticed at the next call.
    if (IsStable(data.averagePlayTimes)) return data.averagePlayTimes.clear();
    ChineseHoliday holiday = HolidayUtil::GetHoliday(SelfADServiceProvider::WatchDog->CurrentTime());
    // An index of 0 or -1 both mean that no holiday was stored.
    bool isHoliday = holiday != ChineseHoliday::无, wasHoliday = data.holidayIndex > 0;
    if (!isHoliday && !wasHoliday) return ULog::Info("SelfAD 非节日");
    if (isHoliday && wasHoliday) return ULog::Info("SelfAD 继续节日:", holiday);
    if (isHoliday) ULog::Info("SelfAD 进入节日:", holiday);
    else ULog::Info("SelfAD 离开节日:", ChineseHoliday(data.holidayIndex));
    Reset(data, holiday);
}

void SelfADReset::Reset(SelfADData& data, ChineseHoliday holiday) {
    data.holidayIndex = int(holiday);
    data.averagePlayTimes.clear();
    ULog::Info("SelfAD 节日清空AT:", holiday);
}

}  // namespace quillo
