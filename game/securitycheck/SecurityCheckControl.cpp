#include "securitycheck/SecurityCheckControl.h"

#include "memory/LeagueTotal.h"
#include "parts/SceneLoader.h"
#include "securitycheck/CameraCheck.h"
#include "securitycheck/Packing.h"
#include "securitycheck/Suitcase.h"
#include "securitycheck/TeacherCheck.h"

namespace police {
namespace {

constexpr const char* PageTimer = "场景时长-车站小偷案页面";

std::string LevelText() { return LeagueTotal::LevelMessage(int(SecurityCheckControl::levelType())); }

}  // namespace

void SecurityCheckControl::Describe(Type<SecurityCheckControl>& type) {
    type.Field("ClickWrongCount", &SecurityCheckControl::ClickWrongCount);
    type.Field("isKaiChang", &SecurityCheckControl::isKaiChang);
    type.Field("isGameOver", &SecurityCheckControl::isGameOver);
    type.Field("PrisonerBoxIndex", &SecurityCheckControl::PrisonerBoxIndex);
    type.Static("Prisoner", &SecurityCheckControl::Prisoner);
}

void SecurityCheckControl::OnCreated() {
    Singleton::OnCreated();
    // The city sets the clues. If the scene was opened directly, this chooses some: without them there is no thief to find.
    CluesDataManage::KeepClues();
    ChoosePrisoner();
    Pack();
}

void SecurityCheckControl::OnFirstFrame() {
    LeagueTotal::SendEvent("zqmpl037", LevelText());
    LeagueTotal::SendTotalTimeBegin(PageTimer);
    CameraCheck::Instance()->moveComplete.Add<&SecurityCheckControl::luggageCheckComplete>(this);
}

void SecurityCheckControl::luggageCheckComplete() {
    isKaiChang = true;
    for (Ref<InitSpriteCheck> suitcase : object->GetAllBelow<InitSpriteCheck>()) suitcase->Active();
}

void SecurityCheckControl::OnDestroyed() {
    LeagueTotal::SendTotalTimeEnd(PageTimer);
    Singleton::OnDestroyed();
}

void SecurityCheckControl::ChoosePrisoner() {
    constexpr const char* Last = "Prisoner";
    const int thief = NextThief(PlayerPrefsDataManage::isHasKey(Last) ? PlayerPrefsDataManage::GetInt(Last) : -1, chance);
    PlayerPrefsDataManage::SetInt(Last, thief);
    Prisoner = NPCType(thief);
    DebugBuild::Log(InfoOf<NPCType>().NameOf(int(Prisoner)) + "是犯人");
}

void SecurityCheckControl::Pack() {
    using Pictures = std::vector<std::shared_ptr<Texture>>;
    const LevelType level = levelType();
    Pictures stolen, alike;
    for (int clue : CluesDataManage::cluesList) {
        if (auto picture = resources.Load<Texture>("安检/UI/线索/" + GetCluesTargetName(level, clue))) stolen.push_back(picture);
        if (level == LevelType::Hard) alike.push_back(resources.LoadAll<Texture>("安检/UI/困难的干扰物").at(size_t(clue)));
    }
    const Packing luggage(int(level), stolen, alike, resources.LoadAll<Texture>("安检/UI/干扰物"), chance);
    PrisonerBoxIndex = luggage.ofThief;
    auto suitcases = object->GetAllBelow<InitSpriteCheck>();
    for (size_t i = 0; i < luggage.suitcases.size(); i++) suitcases.at(i)->Init(luggage.suitcases[i]);
}

void SecurityCheckControl::SetSecurityCheckLevel(int level) {
    if (level == int(LevelType::None)) DebugBuild::LogError("空的");
    else PlayerPrefsDataManage::SetInt("SecurityCheckLevel", level);
}

std::string SecurityCheckControl::GetCluesTargetName(LevelType level, int index) {
    return cluesData().cluesDataConfig.at(size_t(level)).targetName.at(size_t(index));
}

static bool IsIn(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}
bool SecurityCheckControl::isInClues(LevelType level, const std::string& name) {
    return IsIn(cluesData().cluesDataConfig.at(size_t(level)).cluesName, name);
}
bool SecurityCheckControl::isInCluesTarget(LevelType level, const std::string& name) {
    return IsIn(cluesData().cluesDataConfig.at(size_t(level)).targetName, name);
}

void SecurityCheckControl::Won() {
    DebugBuild::Log("游戏成功");
    isGameOver = true;
    SceneLoader::won = this;
    UIControlCheck::Instance()->back->SetActive(false);
    LeagueTotal::SendEvent("zqmpl038", LevelText());
}

}  // namespace police
