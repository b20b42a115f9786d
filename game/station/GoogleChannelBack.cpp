#include "station/GoogleChannelBack.h"

#include <algorithm>

#include "memory/CaseMemory.h"
#include "parts/SceneLoader.h"
#include "station/PhoneRoom.h"
#include "station/UIControlWood.h"

namespace police {

void GoogleChannelBack::OnEscape(const std::string& sceneName) {
    static const char* cases[] = {"警察局内部场景_换衣间", "大场景", "警察局内部场景_监狱", "抢劫案", "chibinggan", "地铁安监场景",
                                  "查看监控场景"};
    auto isIn = [&sceneName](const auto& list) { return std::ranges::find(list, sceneName) != std::end(list); };
    if (sceneName == SceneLoader::PoliceScene) return LeavePhoneRoom();
    if (sceneName == "小木屋") return LeaveCabin();
    if (isIn(cases) || isIn(TrafficMemory::Scenes)) SceneLoader::Instance().LoadScene(SceneLoader::PoliceScene);
}

void GoogleChannelBack::LeaveCabin() {
    if (!controlWood) controlWood = Find<UIControlWood>();
    if (!controlWood || controlWood->isShut) return;
    if (controlWood->IsFinding) controlWood->OnClick();
    else SceneLoader::Instance().LoadScene(SceneLoader::PoliceScene);
}

void GoogleChannelBack::LeavePhoneRoom() {
    if (!controlPhone) controlPhone = Find<UIControlPhone>();
    if (!controlPhone) return;
    if (std::exchange(controlPhone->isTakingPhone, false)) controlPhone->LoadScene();
    else SceneLoader::Instance().LoadScene("开场");
}

}  // namespace police
