#include "citymap/RoadBlockMap.h"

#include "citymap/ControlMap.h"
#include "memory/CaseState.h"
#include "physics/NavArea.h"
#include "world/Scene.h"

namespace police {

void RoadBlockMap::OnFirstFrame() {
    ControlMap::Instance()->showCaseAction.Add<&RoadBlockMap::ShowObj>(this);
    CaseType now = ControlMap::Instance()->caseType();
    bool isNew = DataManage::GetMedalType(now) == MedalType::None;
    Load((isNew ? "大地图/路障/" : "大地图/路障/less/") + NameOf(now));
    for (int other = 0; other < int(CaseType::None); other++)
        if (CaseType(other) != now) Load("大地图/路障/各案件遮挡/" + NameOf(CaseType(other)));
}

Routine RoadBlockMap::LoadAsyncObjs(std::string name) {
    co_await GameSeconds(chance.Range(0.5f, 2.0f));
    auto block = resources.Load<Template>(name);
    if (!block) co_return;
    Ref<Object> made = block->Make(object);
    made->SetActive(false);
    listObjs.push_back(made);
}

void RoadBlockMap::LoadObj(const std::string& name) {
    if (auto block = resources.Load<Template>(name)) block->Make(object);
}

void RoadBlockMap::Open() {
    for (const auto& barrier : object->GetAllBelow<NavObstacle>()) barrier->object->SetActive(false);
}

void RoadBlockMap::ShowObj() {
    for (const auto& block : listObjs) block->SetActive(true);
}

}  // namespace police
