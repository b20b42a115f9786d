/*
 * Hands the game's events and page times to the plugin as lines of text, a keyword followed by its
 * values with blanks between them. The other two functions give the Chinese names of levels and
 * cases.
 */
#include "foundation/DebugBuild.h"

#include "device/Plugin.h"

namespace police {

void LeagueTotal::SendEventByNoLabel(const std::string& eventId) { plugin.Note("event " + eventId); }
void LeagueTotal::SendEvent(const std::string& eventId, const std::string& label) { plugin.Note("event " + eventId + " " + label); }
void LeagueTotal::SendTotalTimeBegin(const std::string& id) { plugin.Note("beginPage " + id); }
void LeagueTotal::SendTotalTimeEnd(const std::string& id) { plugin.Note("endPage " + id); }

// Any number but 1 and 2, also a negative one, counts as the easy level.
std::string LeagueTotal::LevelMessage(int level) { return level == 2 ? "困难" : level == 1 ? "普通" : "简单"; }

std::string LeagueTotal::CaseMessage(CaseType caseType) {
    switch (caseType) {
        case CaseType::Rob: return "银行抢劫案";
        case CaseType::Losthings: return "河马丢失案";
        case CaseType::LostWay: return "刺猬迷路案";
        case CaseType::Traffic: return "交通指挥案";
        case CaseType::LostPet: return "小狗丢失案";
        case CaseType::Station: return "车站小偷案";
        // Shared by the case types without a line of their own: they are named as the case of the
        // candy shop's lost key.
        default: return "糖果店丢钥匙案";
    }
}

}  // namespace police
