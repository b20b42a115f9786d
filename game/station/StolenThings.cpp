#include "station/StolenThings.h"

#include "memory/CaseMemory.h"
#include "world/Tween.h"

namespace police {

void StolenToys::OnCreated() {
    if (CluesDataManage::cluesList.empty()) CluesDataManage::SetClues();
    float x = -0.118f;
    for (int clue : CluesDataManage::cluesList) {
        Ref<Object> toy = object->Child(SecurityCheckMemory::GetCluesName(LevelType::Hard, clue));    // that level has them all
        toy->SetActive(true);
        toy->SetLocalPosition(toy->LocalPosition() + Vec3(x, 0, 0));
        x += 0.118f;
    }
}

void FetchOwner(Ref<Animator> owner, Ref<Object> place, float seconds) {
    MoveTo(owner->object, place->Position(), seconds).With(Ease::Linear).OnComplete(owner.Get(), [owner, place] {
        owner->SetTrigger("arrived");
        RotateTo(owner->object, place->Rotation(), 0.3f);
    });
}

}  // namespace police
