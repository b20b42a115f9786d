/*
 * Plays the meeting of the officer and one reporter, chosen by the current case. Call() repeats
 * the plea until the first tap; OnClick() then ends that loop and starts Help(), which waits for
 * the reporter's animation and leads on to the prison scene or the closing panel. The case is
 * settled in OnCreated(), because everything in OnFirstFrame() depends on it.
 */
#include "station/TownStop.h"

#include <map>

#include "foundation/SceneLoader.h"
#include "foundation/SoundManager.h"
#include "station/ControlWarn.h"
#include "station/Dressed.h"
#include "view/Renderers.h"

namespace police {

void TownStop::Describe(Type<TownStop>& type) {
    type.Base<BaseClick>();
    type.Needs("officer", &TownStop::officer);
    type.Needs("reporters", &TownStop::reporters);
    type.Needs("hint", &TownStop::hint);
    type.Field("marker", &TownStop::marker);
    type.Field("patience", &TownStop::patience);
    type.Field("caseType", &TownStop::caseType);
}

void TownStop::OnCreated() {
    DataManage& data = DataManage::Instance();
    // The default also goes into the shared data, so other users of it see the same case. Plea()
    // has no entry for None and would throw.
    if (data.NowCaseType == CaseType::None) data.NowCaseType = data.GetDefaultCase();
    caseType = data.NowCaseType;
}

void TownStop::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    for (const auto& each : reporters->Children()) each->SetActive(each->name == NameOf(caseType));
    // Comes after the loop, which leaves only this case's reporter active below the parent.
    reporter = reporters->GetBelow<Animator>();
    float crown = 0;
    for (const auto& part : reporter->object->GetAllBelow<SkinnedMeshRenderer>())
        crown = std::max(crown, part->object->ToWorld(part->Bake()->Bounds().high).y);
    // A crown at 1.50 puts the marker at 1.56. Without a skinned mesh the crown stays 0 and the
    // marker keeps its place.
    if (marker && crown > 0) marker->SetLocalPosition({0, crown + 0.06f, 0});
    Dressed::DressCaseCloths(officer->object, caseType);
    if (caseType != CaseType::Rob && caseType != CaseType::Station) object->Add<InitWarn>()->InitObj();
    Start(Call());
}

const char* TownStop::Plea() const {
    static const std::map<CaseType, const char*> pleas = {
        {CaseType::Steal, "01005"},   {CaseType::Rob, "01006"},     {CaseType::Losthings, "01007"}, {CaseType::LostWay, "01008"},
        {CaseType::Traffic, "01009"}, {CaseType::LostPet, "01013"}, {CaseType::Station, "01014"}};
    return pleas.at(caseType);
}

Routine TownStop::Call() {
    co_await GameSeconds(0.5);
    while (true) {
        reporter->SetTrigger("call");
        AudioRecord plea = SoundManager::Instance().PlayVoice(Plea());
        co_await WaitForAudioComplete(plea);
        reporter->SetTrigger("calm");
        co_await GameSeconds(patience);
    }
}

void TownStop::OnClick() {
    if (std::exchange(helped, true)) return;
    // Ends the endless loop of Call(). It must come before Start(Help()), or it would stop that
    // routine too.
    StopRoutines();
    hint->SetActive(false);
    SoundManager::Instance().DestorySound(Plea(), false);
    SoundManager::Instance().PlaySceneSound("TY00_02点击或拖动某个物品");
    Start(Help());
}

Routine TownStop::Help() {
    reporter->SetTrigger("helped");
    officer->SetTrigger("helped");
    co_await StateEntered(reporter, "高兴");
    if (caseType == CaseType::Rob || caseType == CaseType::Station) SceneLoader::Instance().LoadScene("警察局内部场景_监狱");
    else ControlWarn::Show(MedalType::Bronze);
}

}  // namespace police
