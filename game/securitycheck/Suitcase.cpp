#include "securitycheck/Suitcase.h"

#include "securitycheck/CatchPrisonerCheck.h"
#include "securitycheck/ClickLeftRightButton.h"
#include "securitycheck/CluesUICheck.h"
#include "securitycheck/SecurityCheckControl.h"
#include "securitycheck/TeacherCheck.h"
#include "soundtrack/SoundManager.h"
#include "touch/InputBases.h"
#include "world/Tween.h"

namespace police {

void SpriteButtonCheck::Describe(Type<SpriteButtonCheck>& type) {
    type.Needs("spriteRender", &SpriteButtonCheck::spriteRender);
    type.Needs("wrongObj", &SpriteButtonCheck::wrongObj);
    type.Field("isComplete", &SpriteButtonCheck::isComplete);
}

void SpriteButtonCheck::OnFirstFrame() {
    ClickSpriteCheck::Instance()->OnClickSprite.Add<&SpriteButtonCheck::Click>(this);
}

void SpriteButtonCheck::Click(Ref<Object> trans) {
    SecurityCheckControl& game = *SecurityCheckControl::Instance();
    if (trans.Get() != object || isComplete || game.isGameOver) return;
    const ClickLeftRightButton& strip = *ClickLeftRightButton::Instance();
    if (strip.centerObj.Get() != object->Parent() || strip.IsSliding()) return;
    object->GetBelow<Animator>()->SetTrigger("Pressed");

    SoundManager& sounds = Sounds();
    if (SecurityCheckControl::isInCluesTarget(SecurityCheckControl::levelType(), spriteRender->sprite->name)) {
        isComplete = true;
        sounds.PlaySceneSound("CJ06_04点击正确");
        CluesUICheck::Instance()->ShowRightEffect(object->Position());
        After(RealSeconds(0.5), [this] {
            spriteRender->SetEnabled(false);
            CluesUICheck::Instance()->OnClickRight(object->Position(), spriteRender->sprite->name);
        });
        return;
    }
    Hide();
    if (++game.ClickWrongCount % 3 == 0) Find<ClickTavikCheck>()->Say("04001");
    DebugBuild::Log(fmt::format("错误{},,,{},,{}", game.ClickWrongCount, object->name, object->Parent()->name));
}

// Shows the cross, which fades.
void SpriteButtonCheck::Hide() {
    StopTweens(this);
    wrongObj->colour.a = 1;
    wrongObj->object->SetActive(true);
    TweenTo(this, [this] { return wrongObj->colour.a; }, [this](float alpha) { wrongObj->colour.a = alpha; }, 0, 3)
        .After(2)
        .OnComplete(this, [this] { wrongObj->object->SetActive(false); });
    Sounds().PlaySceneSound("CJ06_03点击错误");
}

void ClickSpriteCheck::OnFirstFrame() {
    for (Ref<SpriteButtonCheck> thing : object->GetAllBelow<SpriteButtonCheck>(true))
        EventTriggerListener::Get(thing->object).onClick.Add<&ClickSpriteCheck::OnClick>(this);
}

void ClickSpriteCheck::OnClick(Ref<Object> obj) {
    if (TeacherCheck::Instance()->isStartTeach2) return;
    DebugBuild::Log("点击物品" + obj->name);
    OnClickSprite.Raise(obj);
}

// --- The contents ---

void InitSpriteCheck::Init(const std::vector<std::shared_ptr<Texture>>& pictures) {
    // In two rows, as large as the suitcase allows. In metres, as the suitcase's outline and the pictures are drawn.
    constexpr float Inside = 2.12f, RowFromMiddle = 0.31f;    // width inside the outline; each row's distance from the middle
    constexpr float PictureWithGap = 0.46f, Largest = 1.35f;  // room that a picture of size 1 needs; above this size, the rows touch
    count = pictures.size();
    const size_t above = (count + 1) / 2;
    const float apart = Inside / float(above);
    for (size_t i = 0; i < things.size(); i++) {
        things[i]->object->SetActive(false);
        if (i >= count) continue;
        const bool isAbove = i < above;
        const size_t inRow = isAbove ? above : count - above, place = isAbove ? i : i - above;
        const float x = (float(place) - float(inRow - 1) / 2) * apart;
        things[i]->object->SetLocalPosition({x, isAbove ? RowFromMiddle : -RowFromMiddle, 0});
        things[i]->object->SetLocalScale(Vec3(std::min(apart / PictureWithGap, Largest)));
        things[i]->spriteRender->sprite = pictures[i];
        things[i]->spriteRender->object->SetLocalEuler({0, 0, chance.Range(-14.0f, 14.0f)});
    }
}

void InitSpriteCheck::Active() {
    for (size_t i = 0; i < count; i++) things[i]->object->SetActive(true);
}

}  // namespace police
