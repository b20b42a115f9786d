#include "securitycheck/Belt.h"

#include <utility>

#include "core/ObjectExtensions.h"
#include "securitycheck/NPCImageCheck.h"
#include "securitycheck/SwitchCheck.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police {
namespace {

constexpr const char* Running = "CJ06_02安检机传";

}  // namespace

void LuggageCheck::Describe(Type<LuggageCheck>& type) {
    type.Field("boxes", &LuggageCheck::boxes);
    type.Needs("chuanSongDai", &LuggageCheck::chuanSongDai);
    type.Field("endTime", &LuggageCheck::endTime);
    type.Field("moveTime", &LuggageCheck::moveTime);
    type.Field("offset", &LuggageCheck::offset);
    type.Field("force", &LuggageCheck::force);
    type.Field("isComplete", &LuggageCheck::isComplete);
    type.Property("Pattern", &LuggageCheck::Pattern);
}

void LuggageCheck::OnFirstFrame() {
    for (Ref<Object> box : boxes) box->SetActive(false);
    chuanSongDai->OwnMaterial().texture->clamped = false;
    SetPattern(0);
    SwitchCheck::Instance()->TurnOnComplete.Add<&LuggageCheck::StartMove>(this);
    After(RealSeconds(0.1), [this] { Init(); });
}

void LuggageCheck::Init() {
    const Vec3 place = boxes.at(2)->LocalPosition();
    std::vector<Ref<Object>> drawn = boxes;
    chance.Shuffle(drawn);
    for (size_t i = 0; i < 3; i++) {
        drawn[i]->SetLocalPosition({2 - 0.5f * float(i), place.y, place.z});
        Ref<SpriteRenderer> tag = FingNotActi(drawn[i], "头像")->Get<SpriteRenderer>();
        if (tag) tag->sprite = NPCImageCheck::Instance()->touXiang.at(i);
        threeBox.push_back(drawn[i]);
    }
}

Ref<Object> LuggageCheck::FingNotActi(Ref<Object> parent, const std::string& name) const {
    for (const auto& child : parent->Children())
        if (child->name.find(name) != std::string::npos) return child.get();
    DebugBuild::LogError("查找子物体错误");
    return object;
}

void LuggageCheck::InitBox() {
    if (boxIndex >= threeBox.size()) return;
    Ref<Object> box = threeBox[threeBox.size() - ++boxIndex];
    const Vec3 size = box->LocalScale();
    box->SetActive(true);
    box->SetLocalScale(Vec3(0));
    ScaleTo(box, size, 0.5f).With(Ease::BackOut);
}

void LuggageCheck::StartMove() {
    Sounds().PlaySceneSound(Running, 0, true);
    isStartMove = true;
    TweenTo(this, [this] { return Pattern(); }, [this](float x) { SetPattern(x); }, offset, moveTime).With(Ease::Linear).Named(Running);
}

void LuggageCheck::OnFixedStep() {
    if (!isStartMove) return;
    speed += force * clocks.step;
    for (Ref<Object> box : threeBox) SetX(*box, box->Position().x + speed * clocks.step);
    endTime -= clocks.step;
    if (endTime > 0) return;
    isStartMove = false;
    isComplete = true;
    StopTweens(Running);
    OnComplete.Raise();
    Sounds().DestorySound(Running, true);
}

// --- With the scanner's screen ---

void GameObjBool::Describe(Type<GameObjBool>& type) {
    type.Needs("luggage", &GameObjBool::luggage);
    type.Field("isLeft", &GameObjBool::isLeft);
}

void DragLuggageCheck::Describe(Type<DragLuggageCheck>& type) {
    type.Field("luggageSpeed", &DragLuggageCheck::luggageSpeed);
    type.Field("chuanSongSpeed", &DragLuggageCheck::chuanSongSpeed);
    type.Field("luggageObjs", &DragLuggageCheck::luggageObjs);
}

void DragLuggageCheck::StartDrag(Vec3 startPosi) {
    delta = startPosi * luggageSpeed - object->Position();
    startOffset = chuanSongSpeed * startPosi.x - Get<LuggageCheck>()->Pattern();
}

void DragLuggageCheck::OnDrag(Vec3 posi) {
    if (!Get<LuggageCheck>()->isComplete) return;
    SetX(*object, luggageSpeed * posi.x - delta.x);
    Get<LuggageCheck>()->SetPattern(chuanSongSpeed * posi.x - startOffset);
}

void DragLuggageCheck::Shift(Ref<Object> suitcase, bool toLeft) {
    for (GameObjBool& each : luggageObjs)
        if (each.luggage == suitcase && std::exchange(each.isLeft, toLeft) != toLeft)
            SetX(*suitcase, suitcase->Position().x + (toLeft ? 0.7f : -0.7f));
}

void OnTriggerCheck::Describe(Type<OnTriggerCheck>& type) {
    type.Needs("dragLugg", &OnTriggerCheck::dragLugg);
    type.Field("isLeft", &OnTriggerCheck::isLeft);
}

void OnTriggerCheck::OnTriggerEnter(Collider& other) {
    const float from = other.object->Position().x - object->Position().x;
    if (isLeft && from > 0) dragLugg->OnTriggLeft(other.object);
    if (!isLeft && from < 0) dragLugg->OnTriggRight(other.object);
}

}  // namespace police
