#include "woodcabin/OverlayWood.h"

#include "soundtrack/SoundManager.h"
#include "touch/InputBases.h"
#include "ui/Canvas.h"
#include "woodcabin/InteractWood.h"
#include "woodcabin/Motions.h"

namespace police {
namespace {

InteractWood& Cabin() { return *InteractWood::Instance(); }

// Puts something on the canvas over a place in the room.
void PutOver(Ref<Object> thing, Vec3 worldPos) { thing->Get<Rect>()->PutAt(Camera::Main()->ToScreen(worldPos)); }

}  // namespace

// --- Nothing here ---

void ClickWrongWood::Describe(Type<ClickWrongWood>& type) { type.Needs("tipsImageTrans", &ClickWrongWood::tipsImageTrans); }

void ClickWrongWood::ShowWrongImage(Vec3 worldPos) {
    Hide();
    Ref<Object> mark = tipsImageTrans->object;
    tipsImageTrans->colour = Colour();
    mark->SetActive(true);
    PutOver(mark, worldPos);
    mark->SetLocalEuler(Vec3(0));
    ShakeTurn(mark, {0, 0, 44}, 1);
    TweenTo(tipsImageTrans.Get(), tipsImageTrans->colour.a, 0, 1).After(3).Named("ShowWrongImage");
}

void ClickWrongWood::Hide() {
    StopTweens("ShowWrongImage");
    tipsImageTrans->object->SetActive(false);
}

// --- The corner button ---

void OverlayWood::Describe(Type<OverlayWood>& type) {
    type.Needs("UIObjs", &OverlayWood::UIObjs);
    type.Needs("clickWrong", &OverlayWood::clickWrong);
    type.Method<&OverlayWood::OnClick>("OnClick");
}

void OverlayWood::OnFirstFrame() {
    button = UIObjs[0]->Parent()->Get<Button>();
    startPosi = button->object->Position();
    Show(0);
}

void OverlayWood::OnClick() {
    OnButtonClick.Raise();
    DebugBuild::Log("点击返回按钮");
}

void OverlayWood::Show(int index) {
    UIObjs[0]->SetActive(index != 1);
    UIObjs[1]->SetActive(index == 1);
}

void OverlayWood::DisableButton() {
    isShut = true;
    button->interactable = false;
}

void OverlayWood::SetImage(int index) {
    Ref<Object> panel = button->object;
    StopTweens(this);
    IsFinding = false;
    button->interactable = false;
    MoveTo(panel, startPosi + Vec3(0, 3, 0), 0.7f).For(this).OnComplete(this, [this, panel, index] {
        Show(index);
        if (index == 1) IsFinding = true;
        MoveTo(panel, startPosi, 0.7f).For(this).OnComplete(this, [this] { button->interactable = !isShut; });
    });
}

// --- Left and right ---

void LeftRightButtonWood::Describe(Type<LeftRightButtonWood>& type) {
    type.Needs("leftButton", &LeftRightButtonWood::leftButton);
    type.Needs("rightButton", &LeftRightButtonWood::rightButton);
    type.Field("isCanClick", &LeftRightButtonWood::isCanClick);
    type.Field("movetime", &LeftRightButtonWood::movetime);
}

void LeftRightButtonWood::OnFirstFrame() {
    for (Ref<Object> button : {leftButton, rightButton}) {
        EventTriggerListener::Get(button).onClick.Add(this, [this](Ref<Object> obj) { Click(obj == leftButton); });
        button->SetLocalScale(Vec3(0));
    }
}

void LeftRightButtonWood::Init() {
    Sounds().PlaySceneSound("10038按钮弹出音效");
    ScaleTo(leftButton, Vec3(1), 1).With(Ease::BackOut);
    ScaleTo(rightButton, Vec3(1), 1).With(Ease::BackOut).OnComplete(this, [this] { isCanClick = true; });
    Cabin().OpenRoom(1);
}

void LeftRightButtonWood::Hide() {
    DebugBuild::LogError("Hide");
    isCanClick = false;
    leftButton->SetLocalScale(Vec3(0));
    rightButton->SetLocalScale(Vec3(0));
}

void LeftRightButtonWood::Click(bool left) {
    auto word = [](bool is) { return is ? "True" : "False"; };
    DebugBuild::LogError(std::string("--!isCanClick--") + word(!isCanClick) + "---" + word(Cabin().isOnMoveCamera));
    if (!isCanClick || Cabin().isOnMoveCamera) return;
    isCanClick = false;
    Cabin().OpenRoom(1);
    Squeeze(left ? leftButton : rightButton, 0.85f);
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
    Cabin().UntilReturn(this, 0.5f, [this, left] { Move(left); });
    After(RealSeconds(1), [this] { isCanClick = true; });
}

namespace {

const char* PoseOf(CameraStateWood view) {
    return view == CameraStateWood::left ? "leftClick" : view == CameraStateWood::right ? "rightClick" : "mainCamera";
}

}  // namespace

void LeftRightButtonWood::Move(bool left) {
    constexpr CameraStateWood Middle = CameraStateWood::main;
    CameraWood& camera = *CameraWood::Instance();
    CameraStateWood side = left ? CameraStateWood::left : CameraStateWood::right;
    if (camera.cameraState == side) return;
    bool isAway = camera.cameraState == Middle;    // else back to the middle, where both arrows show
    ScaleTo(isAway == left ? leftButton : rightButton, Vec3(isAway ? 0 : 1), movetime / 2).With(Ease::Linear);
    CameraStateWood next = isAway ? side : Middle;
    camera.MoveToByEase(PoseOf(next), movetime, [&camera, next] { camera.cameraState = next; }, Ease::CubicOut);
}

void LeftRightButtonWood::ShowFor(CameraStateWood view) {
    leftButton->SetLocalScale(Vec3(view == CameraStateWood::left ? 0 : 1));
    rightButton->SetLocalScale(Vec3(view == CameraStateWood::right ? 0 : 1));
}

// Waits for the next frame, because the piece of furniture first stops its own camera flights.
void LeftRightButtonWood::ReturnMain(bool isNeedCallBack) {
    if (isNeedCallBack) isCanClick = true;
    After(RealSeconds(0), [this, isNeedCallBack] {
        CameraStateWood view = CameraWood::Instance()->cameraState;
        CameraWood::Instance()->MoveCamera(PoseOf(view), 1, [this, isNeedCallBack, view] {
            if (!Cabin().isGameOver && (isNeedCallBack || view == CameraStateWood::right)) ShowFor(view);
        });
        Cabin().uiControl->SetImage(0);
        if (isNeedCallBack) Cabin().OpenRoom(1.1f);
    });
}

// --- The hand ---

void TeachControlWood::Describe(Type<TeachControlWood>& type) { type.Needs("tipsImage", &TeachControlWood::tipsImage); }

void TeachControlWood::StartTips(TipsDirection dir, Vec3 worldPos, float moveDis, int count) {
    struct Way {
        float turn;
        Vec2 step;
    };
    static constexpr Way Ways[] = {{180, {0, 1}}, {90, {1, 0}}, {-90, {-1, 0}}, {0, {0, 0}}};    // by TipsDirection
    if (tipsImage->ActiveSelf()) return;
    tipsImage->SetActive(true);
    PutOver(tipsImage, worldPos);
    Way way = Ways[size_t(dir)];
    tipsImage->SetLocalEuler({0, 0, way.turn});
    if (dir == TipsDirection::down) return;
    Vec3 step = tipsImage->Parent()->Rotation() * Vec3(way.step * moveDis, 0);
    MoveTo(tipsImage, tipsImage->Position() + step, 0.5f).Loops(count, true).Named("tipsMove").OnComplete(this, [this] {
        StopTips();
    });
}

void TeachControlWood::StopTips() {
    StopTweens("tipsMove");
    tipsImage->SetActive(false);
}

}  // namespace police
