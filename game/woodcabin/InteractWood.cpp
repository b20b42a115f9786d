/*
 * Runs the room around the furniture: it flies the camera to a tapped piece and back, gives hints
 * and decides when taps count. State is the gate: furniture accepts taps while it is idle,
 * ShutRoom() closes it and OpenRoom() opens it again after a delay. OnClickFurniture() starts a
 * flight, and the corner button ends a visit through OnButtonClick(), which stops what is still
 * pending before ReturnMain() restores the room. cameraState remembers which part of the room is
 * in view, and later flights depend on it.
 */
#include "woodcabin/InteractWood.h"

#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"
#include "woodcabin/BaseFurniture.h"
#include "woodcabin/CameraWood.h"
#include "woodcabin/LostThingWood.h"
#include "woodcabin/OverlayWood.h"

namespace police {
namespace {

constexpr const char* PageName = "场景时长-河马丢东西案页面";

struct FurnitureNames {
    const char *view, *event;
};
// The order must match the enum, because NamesOf() uses the type as an index. The first name
// selects a camera view and the second goes to the statistics: KaoXiang is 1, so it flies to "烤箱"
// but is reported as "保险柜".
constexpr FurnitureNames Furniture[] = {    // by FurnitureType
    {"微波炉", "微波炉"}, {"烤箱", "保险柜"}, {"冰箱", "冰箱"},     {"玩具箱", "工具箱"}, {"窗帘", "窗户"},
    {"垃圾", "垃圾桶"},   {"药箱", "急救箱"}, {"电饭煲", "电饭煲"}, {"书柜", "书柜"},     {"衣柜", "衣柜"}};

const FurnitureNames& NamesOf(FurnitureType type) {
    static constexpr FurnitureNames None = {"", ""};
    // The cast turns a negative value into a huge one, so this one comparison rejects values on
    // both sides of the table. They get empty names.
    return size_t(type) < std::size(Furniture) ? Furniture[size_t(type)] : None;
}

// Horizontal position on the screen: 0 is the left edge, 1 the right one.
float Across(Vec3 place) { return Camera::Main()->ToScreen(place).x / float(screen.width); }
// Accepts 0.05 to 0.95 of the screen's width, so a piece at the very edge counts as out of view.
// Height isn't checked.
bool IsInView(Vec3 place) { return std::abs(Across(place) - 0.5f) < 0.45f; }

}  // namespace

void InteractWood::Describe(Type<InteractWood>& type) {
    type.Field("isGameOver", &InteractWood::isGameOver);
    type.Needs("cameraWood", &InteractWood::cameraWood);
    type.Needs("uiControl", &InteractWood::uiControl);
    type.Needs("zhuoZi", &InteractWood::zhuoZi);
    type.Field("State", &InteractWood::State);
    type.Field("isOnMoveCamera", &InteractWood::isOnMoveCamera);
}

std::string InteractWood::GetFurnitureName(FurnitureType type) { return NamesOf(type).view; }
std::string InteractWood::GetEvenFurnitureName(FurnitureType type) { return NamesOf(type).event; }

std::string InteractWood::soundName() const {
    switch (LostThingControlWood::Instance()->lostType) {
        case LostThingType::QianBao: return "10001_2";
        case LostThingType::ShouHuan: return "10001_1";
        default: return "10001_3";
    }
}

void InteractWood::OnFirstFrame() {
    uiControl->OnButtonClick.Add<&InteractWood::OnButtonClick>(this);
    ControlUV::Ins()->StartTavikAnima(UVAnimaType::Out, this, [this] {
        DebugBuild::Log("播放查找线索的语音");
        Sounds().PlayVoice(soundName());
    });
    LeagueTotal::SendEventByNoLabel("zqmpl014");
    LeagueTotal::SendTotalTimeBegin(PageName);
}

void InteractWood::OnDestroyed() {
    // Must use the same page name as SendTotalTimeBegin() in OnFirstFrame(), so that the two calls
    // belong together.
    LeagueTotal::SendTotalTimeEnd(PageName);
    Singleton::OnDestroyed();
}

// --- Furniture ---

void InteractWood::AddGameobj(Ref<Object> obj) {
    // An object without a BaseFurniture is skipped silently.
    if (Ref<BaseFurniture> piece = obj->Get<BaseFurniture>()) furnitureScrite.push_back(piece);
}

Ref<Object> InteractWood::GetTrans(FurnitureType type) {
    for (Ref<BaseFurniture> piece : furnitureScrite)
        if (piece->type == type) return piece->object;
    DebugBuild::LogError("错误的家具类型");
    // Callers use the result without a check, so it falls back to the cabin's own object instead
    // of null.
    return object;
}

void InteractWood::HideObjs(const std::string& nameIndex, bool isActi) {
    // A place is the parent object of its furniture, so the whole place is switched. The piece
    // stays in furnitureScrite while hidden.
    for (Ref<BaseFurniture> piece : furnitureScrite)
        if (piece->object->Parent()->name == nameIndex) piece->object->Parent()->SetActive(isActi);
    if (nameIndex == "0") zhuoZi->SetActive(isActi);
}

// --- Hints ---

void InteractWood::OnFrame() {
    // The timer stands still while the room is busy, so time spent at a piece doesn't count
    // towards the next hint.
    if (State != WoodHouseState::idle) return;
    if (tipsTime < 8) {
        tipsTime += clocks.frame;
        return;
    }
    tipsTime = float(chance.Range(0, 3));
    PlayTips();
    After(RealSeconds(3), [this] { tipsTime = 0; });
}

void InteractWood::PlayTips() {
    if (isGameOver) return;
    // Works on a copy, because the erasing below must not remove pieces from the round.
    std::vector<Ref<BaseFurniture>> left = furnitureScrite;
    // An opened piece stays in the draw if the lost thing is in it, since the child may have
    // overlooked the thing.
    std::erase_if(left, [](Ref<BaseFurniture> piece) { return piece->isOncomplete && !piece->isLostThingIn; });
    auto isOutOfView = [](Ref<BaseFurniture> piece) { return !IsInView(piece->tipsEffect->object->Position()); };
    // Pieces out of view are dropped only if at least one is in view. Otherwise the hint goes to a
    // piece that the child must first turn to.
    if (!std::ranges::all_of(left, isOutOfView)) std::erase_if(left, isOutOfView);
    if (!left.empty()) left[size_t(chance.Range(0, int(left.size())))]->PlayTipsBy();
}

// --- To a piece and back ---

void InteractWood::ShutRoom() {
    // Without this, an earlier OpenRoom() could make the furniture accept taps in the middle of a
    // new flight.
    delays.Cancel(opening);
    State = WoodHouseState::busy;
}

void InteractWood::OpenRoom(float seconds) {
    ShutRoom();
    // Once the lost thing has been found, the room stays busy for good.
    if (!isGameOver) opening = After(RealSeconds(seconds), [this] { State = WoodHouseState::idle; });
}

void InteractWood::UntilReturn(Thing* owner, float seconds, std::function<void()> call) {
    // The ids are kept until OnButtonClick() cancels them, including those of calls that have
    // already run.
    untilReturn.push_back(delays.After(owner, RealSeconds(seconds), std::move(call)));
}

float InteractWood::GetCameraMoveTime(FurnitureType type) const {
    using enum FurnitureType;
    bool far = type == WeiBoLu || type == YaoXiang || type == DianFanBao;
    // The longer flight applies only from the middle view. From the left or right half, these
    // three also take 1 second.
    return far && cameraWood->cameraState == CameraStateWood::main ? 2.1f : 1;
}

void InteractWood::OnClickFurniture(FurnitureType type, std::function<void()> complete) {
    cameraWood->leftRightButton->Hide();
    isOnMoveCamera = true;
    uiControl->SetImage(1);
    // The order matters: `complete` runs before ChangeCameraState(), so it still sees the
    // cameraState from which the flight began.
    auto arrive = [this, type, complete = std::move(complete)] {
        isOnMoveCamera = false;
        complete();
        ChangeCameraState(type);
    };
    cameraWood->MoveToByEase(GetFurnitureName(type), GetCameraMoveTime(type), arrive, Ease::CubicOut);
    LeagueTotal::SendEvent("zqmpl018", GetEvenFurnitureName(type));
}

// The camera will return to the half of the room where the piece stands.
void InteractWood::ChangeCameraState(FurnitureType type) {
    // A camera that was already turned to one half returns to that half. From the middle, place
    // "0" leads to the left and "3" or "4" to the right, while "1" and "2" keep the middle.
    if (cameraWood->cameraState != CameraStateWood::main) return;
    const std::string& place = GetTrans(type)->Parent()->name;
    if (place == "0") cameraWood->cameraState = CameraStateWood::left;
    if (place == "3" || place == "4") cameraWood->cameraState = CameraStateWood::right;
}

void InteractWood::OnButtonClick() {
    if (input.Held()) return;    // back key during a drag: the door would still open after the child has left
    if (State == WoodHouseState::idle || isOnMoveCamera) {
        if (uiControl->GetPoliceImageIsActive()) SceneLoader::Instance().LoadPolice();
        return;
    }
    // For one second, further taps end in the branch above, so a double tap can't start the return
    // twice.
    isOnMoveCamera = true;
    After(RealSeconds(1), [this] { isOnMoveCamera = false; });
    // Old flights and delayed calls must end before ReturnMain(). Otherwise they could pull the
    // camera back or start a puzzle after the child has left.
    StopTweens("OnReturnMain");
    StopTweens("MoveCamera");
    for (CallId call : std::exchange(untilReturn, {})) delays.Cancel(call);
    DebugBuild::LogError("--按钮点击");
    ReturnMain(true);
    for (Ref<BaseFurniture> piece : furnitureScrite) piece->OnReturnMain();
    DebugBuild::Log("返回一级场景");
}

void InteractWood::ReturnMain(bool IsNeedCallBack) {
    // Starting above 0 brings the next hint sooner: from 3, it takes 5 idle seconds instead of 8.
    tipsTime = float(chance.Range(1, 4));
    // Brings back furniture that was hidden because it blocked the view of a piece.
    for (const char* place : {"0", "1", "2", "3", "4"}) HideObjs(place, true);
    cameraWood->ResetCamera(IsNeedCallBack);
}

void InteractWood::GetCameraByIndex(FurnitureType type, std::function<void()> complete) {
    float across = Across(GetTrans(type)->Position());
    // A piece in the middle 60% of the screen needs no turn, so `complete` runs at once, within
    // this call.
    if (across >= 0.2f && across <= 0.8f) return complete();
    using enum CameraStateWood;
    CameraStateWood& now = cameraWood->cameraState;
    // Moves one step: from a side to the middle, from the middle to the side of the piece. With a
    // piece at 0.9, the middle view becomes right, but the left view becomes main. `now` is a
    // reference, so cameraState changes before the camera arrives.
    now = now != main ? main : across > 0.8f ? right : left;
    cameraWood->MoveCamera(now == main ? "main" : now == right ? "right" : "left", 1, std::move(complete));
}

}  // namespace police
