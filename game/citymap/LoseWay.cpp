#include "citymap/LoseWay.h"

#include "citymap/ControlMap.h"
#include "station/ControlWarn.h"

namespace police {

void LoseWayMap::BeginTalk(int) {
    object->GetBelow<ThinkOfLostMap>()->ShowLoseWay();
    sound = SoundManager::Instance().PlayVoice("01008");
}

void LoseWayMoveToMap::GetOff(Ref<ReporterMap> reporterMap) {
    object->Add<InitWarn>()->InitObj();
    TalkMap::GetOff(reporterMap);
}

Routine LoseWayMoveToMap::Talk() {
    co_await Salute("11001");
    co_await Listen();
    co_await Say("11003");
    ControlMap::Instance()->HideScreen();
    ControlWarn::Show(MedalType::Bronze);
}

}  // namespace police
