#include "town/PlayerAttributeValuesManager.h"

#include <limits>

#include "town/MainSceneManager.h"
#include "town/MainSceneUIManager.h"
#include "town/TimeSteps.h"

namespace police::town {

using enum PlayerAttributeTypeEnum;

SavedAmount& PlayerAttributeValuesManager::ValueOf(PlayerAttributeTypeEnum need) {
    return need == 饥饿   ? PlayerStorageData::PlayerHungerValue
           : need == 健康 ? PlayerStorageData::PlayerHealthValue
                          : PlayerStorageData::PlayerMoodValue;
}

void PlayerAttributeValuesManager::StartRunning() {
    for (auto [need, interval] : {std::pair(饥饿, hungerInterval), std::pair(健康, healthInterval), std::pair(心情, moodInterval)})
        Lose(need, StartLostValue(ValueOf(need), need, interval), false);
}

int PlayerAttributeValuesManager::StartLostValue(int, PlayerAttributeTypeEnum need, float interval) {
    Saved<Date>& since = need == 饥饿   ? PlayerStorageData::LastLostHungerTime
                         : need == 健康 ? PlayerStorageData::LastLostHealthTime
                                        : PlayerStorageData::LastLostMoodTime;
    const TimeSteps steps = TimeSteps::Since(since, Date::FromUnixMilliseconds(clocks.milliseconds), interval);
    since = steps.begun;
    return int(std::min<int64_t>(steps.passed * 10, std::numeric_limits<int>::max()));
}

void PlayerAttributeValuesManager::Lose(PlayerAttributeTypeEnum need, int value, bool needEffect) {
    SavedAmount& left = ValueOf(need);
    left = left - value;
    if (auto ui = MainSceneUIManager::Instance()) ui->AttributeUI->SetValue(need, float(left) / 100, needEffect);
    if (auto home = MainSceneManager::Instance()) home->PlayerPlayLostAttributeAnim(need);
}

void PlayerAttributeValuesManager::Gain(PlayerAttributeTypeEnum need, int value, bool needShow) {
    SavedAmount& now = ValueOf(need);
    now = now + value;
    if (!needShow) return;
    if (auto ui = MainSceneUIManager::Instance()) ui->AttributeUI->SetValue(need, float(now) / 100, true);
    if (auto home = MainSceneManager::Instance()) home->PlayerPlayRecoverAttributeAnim(need);
}

}  // namespace police::town
