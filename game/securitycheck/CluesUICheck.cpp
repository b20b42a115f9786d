#include "securitycheck/CluesUICheck.h"

#include <algorithm>

#include "memory/CaseState.h"
#include "securitycheck/CameraCheck.h"
#include "securitycheck/CatchPrisonerCheck.h"
#include "securitycheck/ClickLeftRightButton.h"
#include "securitycheck/NPCImageCheck.h"
#include "securitycheck/Packing.h"
#include "securitycheck/SecurityCheckControl.h"
#include "securitycheck/TeacherCheck.h"
#include "soundtrack/SoundManager.h"

namespace police {

void ClueCheck::Describe(Type<ClueCheck>& type) {
    type.Needs("old", &ClueCheck::old);
    type.Needs("found", &ClueCheck::found);
    type.Needs("aside", &ClueCheck::aside);
    type.Needs("effect", &ClueCheck::effect);
}

void CluesUICheck::Describe(Type<CluesUICheck>& type) {
    type.Field("cluesUIs", &CluesUICheck::cluesUIs);
    type.Needs("effectObj", &CluesUICheck::effectObj);
}

void CluesUICheck::OnFirstFrame() {
    const LevelType level = SecurityCheckControl::levelType();
    for (size_t i = 0; i < cluesUIs.size(); i++) {
        const int clue = CluesDataManage::cluesList.at(i);
        auto picture = [](const std::string& name) { return resources.Load<Texture>("安检/UI/线索/" + name); };
        cluesUIs[i]->old->sprite = picture(SecurityCheckControl::GetCluesName(level, clue));
        cluesUIs[i]->found->sprite = picture(SecurityCheckControl::GetCluesTargetName(level, clue));
    }
    std::erase_if(cluesUIs, [](Ref<ClueCheck> clue) {    // a thing without a picture can't be found
        clue->object->SetActive(bool(clue->found->sprite));
        return !clue->found->sprite;
    });
    oldPosi = object->Position();
    object->SetPosition(oldPosi - Vec3(0, 0.8f, 0));
    CameraCheck::Instance()->moveComplete.Add<&CluesUICheck::StartCheckUI>(this);
}

void CluesUICheck::StartCheckUI() {
    Sounds().PlaySceneSound("TY00_03UI板滑出");
    MoveTo(object, oldPosi, 1).With(Ease::BackOut);
}

void CluesUICheck::ShakeUI() {
    for (size_t i = 0; i < cluesUIs.size(); i++)
        After(RealSeconds(double(i)), [picture = cluesUIs[i]->old->object] {
            ShakeTurn(picture, {0, 0, 44}, 1).InRealTime();
            Sounds().PlaySceneSound("CJ06_06长时间未操作物品抖动提示");
        });
}

void CluesUICheck::ShowRightEffect(Vec3 place) {
    Ref<Object> effect = effectObj->Clone();
    effect->SetPosition(place + Vec3(0, 0, 0.04f));
    effect->SetActive(true);
}

void CluesUICheck::OnClickRight(Vec3 from, const std::string& name) {
    auto place = std::ranges::find_if(cluesUIs, [&](Ref<ClueCheck> clue) { return clue->found->sprite->name == name; });
    if (place == cluesUIs.end()) return;
    Ref<ClueCheck> clue = *place;
    Ref<Object> old = clue->old->object, found = clue->found->object;
    MoveTo(old, clue->aside->Position(), 0.1f);
    ScaleTo(old, clue->aside->LocalScale(), 0.1f);

    const Vec3 onBoard = found->Position();
    found->SetPosition(from);
    found->SetActive(true);
    MoveTo(found, onBoard, 0.5f).OnComplete(this, [clue] {
        clue->effect->SetActive(true);
        UIControlCheck::Instance()->RightImage(clue->aside);
    });
    if (++nowIndex == cluesUIs.size()) Win();
}

void CluesUICheck::SetLevel() {
    const int wrongTaps = SecurityCheckControl::Instance()->ClickWrongCount;
    SecurityCheckControl::SetSecurityCheckLevel(NextLevel(int(SecurityCheckControl::levelType()), wrongTaps));
}

void CluesUICheck::Win() {
    SecurityCheckControl::Instance()->Won();
    SetLevel();
    ClickLeftRightButton::Instance()->HideButton();
    NPCImageCheck::Instance()->GameOver();
    object->SetLayerOfAll(LayerNamed("daolu"));    // in front of the dark layer, as the thief's face
    const float spoken = Sounds().PlayVoice("04004")->Length();
    After(RealSeconds(spoken + 0.5), [] {
        Ref<NPCImageCheck> thief = NPCImageCheck::Instance();
        for (Ref<Object> shown : {Ref<Object>(thief->object), thief->zheZhao, thief->criticalEffect}) shown->SetActive(false);
        CatchPrisonerCheck::Instance()->ShowCatch();
    });
}

}  // namespace police
