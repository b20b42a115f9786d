#include "memory/LeagueTotal.h"

#include "bridge/ParentCenterData.h"
#include "shell/Analytics.h"

namespace police {

namespace {

// Returns the child's age as the statistics expect it: "3-4周岁".
std::string GetAgeData() {
    int age = ParentCenterData::BabyAge();
    if (age <= 0) return "null周岁";
    return (age == 6 ? "6+" : std::to_string(age) + "-" + std::to_string(age + 1)) + "周岁";
}

}  // namespace

void LeagueTotal::SendEventByNoLabel(const std::string& eventId) { Analytics::Event(eventId, GetAgeData(), false, false); }
void LeagueTotal::SendEvent(const std::string& eventId, const std::string& label) {
    Analytics::Event(eventId, Analytics::Attributes{{GetAgeData(), label}}, false, false);
}
void LeagueTotal::SendTotalTimeBegin(const std::string& id) { Analytics::PageBegin(id); }
void LeagueTotal::SendTotalTimeEnd(const std::string& id) { Analytics::PageEnd(id); }

std::string LeagueTotal::LevelMessage(int level) { return level == 2 ? "困难" : level == 1 ? "普通" : "简单"; }

std::string LeagueTotal::CaseMessage(CaseType caseType) {
    switch (caseType) {
        case CaseType::Rob: return "银行抢劫案";
        case CaseType::Losthings: return "河马丢失案";
        case CaseType::LostWay: return "刺猬迷路案";
        case CaseType::Traffic: return "交通指挥案";
        case CaseType::LostPet: return "小狗丢失案";
        case CaseType::Station: return "车站小偷案";
        default: return "糖果店丢钥匙案";
    }
}

}  // namespace police
