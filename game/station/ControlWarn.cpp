/*
 * Ends a case: shows the steps of the closing panel one after another, stores the medal and
 * returns to the phone room. If the panel isn't there yet, Show leaves the request with an
 * InitWarn, which loads the panel and then calls Show again. Steps are chained by callbacks, each
 * one starting the next when it completes.
 */
#include "station/ControlWarn.h"

#include "memory/LeagueTotal.h"
#include "parts/SceneLoader.h"

namespace police {

void ControlWarn::Describe(Type<ControlWarn>& type) {
    type.Needs("MainImage", &ControlWarn::MainImage);
    type.Field("caseType", &ControlWarn::caseType);
    type.Field("Steps", &ControlWarn::Steps);
    type.Field("index", &ControlWarn::index);
    type.Field("medalType", &ControlWarn::medalType);
    type.Needs("button", &ControlWarn::button);
    type.Field("isClick", &ControlWarn::isClick);
    type.Method<&ControlWarn::OnClickCloseButton>("OnClickCloseButton");
}

void ControlWarn::OnCreated() {
    Singleton::OnCreated();
    CaseType now = DataManage::Instance().NowCaseType;
    // Without a current case, the value set in the scene stays.
    if (now != CaseType::None) caseType = now;
}

void ControlWarn::Show(MedalType type) {
    if (Ref<ControlWarn> panel = Instance()) return panel->Run(type);
    Ref<InitWarn> coming = Find<InitWarn>();
    if (!coming) coming = Object::Create("InitWarn")->Add<InitWarn>();
    // Set before InitObj, but it also works when loading is already under way, because Bring reads
    // it after the panel is made.
    coming->asked = type;
    coming->InitObj();
}

void ControlWarn::Run(MedalType type) {
    if (std::exchange(shown, true)) return;
    DebugBuild::Log("奖牌是:" + NameOf(type));
    DataManage& data = DataManage::Instance();
    data.isLoseGame = false;
    SceneLoader::won = nullptr;
    StepsComplete();
    DataManage::SetMedalType(data.NowCaseType, medalType);
    LeagueTotal::SendEvent("zqmpl039", LeagueTotal::CaseMessage(data.NowCaseType));
}

// With three steps and index starting at 0, the calls show steps 0, 1 and 2, and the fourth call
// loads the phone room. The panel's image appears once step 0 has completed.
void ControlWarn::StepsComplete() {
    if (index >= int(Steps.size())) {
        DebugBuild::Log("完成叮嘱,加载返回场景");
        After(RealSeconds(1), [] { SceneLoader::Instance().LoadPolice(); });
        return;
    }
    if (index == 1) MainImage->SetActive(true);
    Steps[size_t(index++)]->Get<IShowDialogSteps>()->IShow([this] { StepsComplete(); });
}

void ControlWarn::OnClickCloseButton() {
    if (std::exchange(isClick, true)) return;
    LeagueTotal::SendEvent("zqmpl040", LeagueTotal::CaseMessage(DataManage::Instance().NowCaseType));
    SceneLoader::Instance().LoadPolice();
}

void InitWarn::Describe(Type<InitWarn>& type) {
    type.Field("warm", &InitWarn::warm);
    type.Method<&InitWarn::InitObj>("InitObj");
}

void InitWarn::InitObj() {
    if (!std::exchange(coming, true)) Start(Bring());
}

Routine InitWarn::Bring() {
    co_await NextFrame();    // so that the caller's frame doesn't wait for the file
    warm = resources.Need<Template>("Common/警察叮嘱")->Make();
    warm->SetActive(true);
    // If nobody has called Show yet, the panel just waits.
    if (asked) ControlWarn::Show(*asked);
}

}  // namespace police
