/*
 * Runs the wall display of the phone room: the camera flies to it, the map lights up, and a
 * building leads to the dialog of its case. The shared phoneState decides what a tap does:
 * buildings answer only in mapIdle, and the display itself only outside mapIdle and mapTalk. The
 * events of TavikControlPhone switch the map on and later call ShowDialog(), which either opens
 * the free choice or brings forward the building of the case already set. Both ways end in
 * ChooseCasePhone::Scale(), whose callback creates the dialog, and ReturnOrigin() undoes the zoom.
 */
#include "station/WallDisplay.h"

#include "shell/Ads.h"
#include "soundtrack/SoundManager.h"
#include "station/CallBubble.h"
#include "station/PhoneRoom.h"

namespace police {
namespace {

// Returns a reference, so assigning to State() changes the phase for the whole phone room.
PhoneState& State() { return TavikControlPhone::Instance()->phoneState; }

constexpr const char* Zoom = "mapScale";       // names the tweens of all buildings
constexpr const char* Flight = "CameraPhone";

}  // namespace

// --- A building ---

void ChooseCasePhone::Describe(Type<ChooseCasePhone>& type) {
    type.Base<BaseClick>();
    type.Field("caseType", &ChooseCasePhone::caseType);
    type.Needs("map", &ChooseCasePhone::map);
    type.Needs("dialogPosi", &ChooseCasePhone::dialogPosi);
    type.Field("colorTexture", &ChooseCasePhone::colorTexture);
}

void ChooseCasePhone::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    clickScale = object->Child("放大");
    dialogPhone = Find<DialogPhone>();
    map->SetActive(MapControlPhone::isClick());
    mapOldPosi = map->Position();
    TavikControlPhone::Instance()->OnMoveToMap.Add<&ChooseCasePhone::ShowBack>(this);
    if (!colorTexture) return;
    // The map may have been hidden a few lines above, so the search has to include inactive
    // objects.
    render = map->GetBelow<MeshRenderer>(true);
    originTexture = render->OwnMaterial().texture;
}

void ChooseCasePhone::ShowBack() {
    After(GameSeconds(0.5), [this] { map->SetActive(true); });
}

void ChooseCasePhone::OnClick() {
    if (State() != PhoneState::mapIdle) return;
    // Set before the zoom starts, so that a tap on a second building during the 0.8 seconds until
    // the dialog is ignored.
    State() = PhoneState::mapTalk;
    DataManage::Instance().NowCaseType = caseType;
    Scale(true, [this] { dialogPhone->CreateDialog(caseType, dialogPosi); });
}

void ChooseCasePhone::Scale(bool isClick, std::function<void()> complete) {
    Sounds().PlaySceneSound("CJ02_04弹出浮想框");
    // Without a target the dialog opens at once. isScale stays false, so ReturnOrigin() has
    // nothing to undo.
    if (!clickScale) return complete();
    isScale = true;
    if (!isClick) return PopOut(complete);
    ScaleTo(map, Vec3(0.85f), 0.3f).Named(Zoom).OnComplete(this, [this, complete] { PopOut(complete); });
}

void ChooseCasePhone::PopOut(std::function<void()> complete) {
    if (colorTexture) render->OwnMaterial().texture = colorTexture;
    ScaleTo(map, clickScale->LocalScale(), 0.5f).Named(Zoom);
    // Scale and move both take 0.5 seconds; only the move reports the end, so `complete` runs
    // once.
    MoveTo(map, clickScale->Position(), 0.5f).Named(Zoom).OnComplete(this, [this, complete] {
        complete();
        // A building with a texture of its own for the choice then pulses between full size and
        // 0.9 of it, until ReturnOrigin() stops the tweens named Zoom.
        if (colorTexture) ScaleTo(map, clickScale->LocalScale() * 0.9f, 2).With(Ease::Linear).Loops(-1, true).Named(Zoom);
    });
}

void ChooseCasePhone::ReturnOrigin() {
    // Clearing isScale here makes a repeated call harmless and skips the buildings that were never
    // brought forward.
    if (!clickScale || !std::exchange(isScale, false)) return;
    StopTweens(Zoom);
    if (colorTexture) render->OwnMaterial().texture = originTexture;
    // These tweens carry no name: MapControlPhone::ReturnOrigin() goes through all buildings, and
    // a StopTweens(Zoom) for a later one must not halt this way back. They end at scale 1 without
    // rotation, so the model has to rest like that in the scene.
    MoveTo(map, mapOldPosi, 0.5f);
    ScaleTo(map, Vec3(1), 0.5f);
    TurnLocalTo(map, Vec3(0), 0.5f);
}

// --- The camera ---

void CameraPhone::Describe(Type<CameraPhone>& type) {
    type.Needs("mapPoint", &CameraPhone::mapPoint);
    type.Needs("originPoint", &CameraPhone::originPoint);
    type.Field("defaultAddCamera", &CameraPhone::defaultAddCamera);
    type.Field("maxCamera", &CameraPhone::maxCamera);
    type.Needs("clickPhone", &CameraPhone::clickPhone);
}

void CameraPhone::OnFirstFrame() {
    clickPhone->OnPhoneClick.Add(this, [this] {
        if (clickPhone->isOnPhoneCall) MoveToMap();
    });
}

void CameraPhone::MoveToMap() {
    StopTweens(Flight);    // a second call replaces the first flight
    MoveTo(object, mapPoint->Position(), 1).After(1.5f).Named(Flight);
    RotateTo(object, mapPoint->Rotation(), 1).After(1.5f).Named(Flight).OnComplete(this, [] {
        // The flight ends 2.5 seconds after the call. If ShowDialog() has opened the free choice
        // by then, mapIdle must survive, or the buildings would ignore taps.
        if (State() != PhoneState::mapIdle) State() = PhoneState::mapTalk;
    });
    MoveAddCamera(mapPoint, 1, 1.5f);
}

void CameraPhone::ReturnOrigin() {
    // Also cancels a flight to the map that is still waiting or under way, which would otherwise
    // compete with this one.
    StopTweens(Flight);
    MoveTo(object, originPoint->Position(), 1).After(0.5f).Named(Flight);
    RotateTo(object, originPoint->Rotation(), 1).After(0.5f).Named(Flight);
    MoveAddCamera(originPoint, 1, 0.5f);
}

void CameraPhone::MoveAddCamera(Ref<Object> tar, float time, float delay) {
    for (Ref<Camera> companion : {defaultAddCamera, maxCamera}) {
        if (!companion) continue;
        // Shares the name Flight with the main camera, so that StopTweens(Flight) halts all of
        // them together and their pictures stay aligned.
        MoveTo(companion->object, tar->Position(), time).After(delay).Named(Flight);
        RotateTo(companion->object, tar->Rotation(), time).After(delay).Named(Flight);
    }
}

// --- The display ---

void MapControlPhone::Describe(Type<MapControlPhone>& type) {
    type.Base<BaseClick>();
    type.Needs("glowEffect", &MapControlPhone::glowEffect);
    type.Needs("backGround", &MapControlPhone::backGround);
    type.Field("effectObj", &MapControlPhone::effectObj);
    type.Field("effectTips", &MapControlPhone::effectTips);
    type.Field("openEffect", &MapControlPhone::openEffect);
    type.Field("choose", &MapControlPhone::choose);
}

// Only the presence of the key counts; the stored value is not read.
bool MapControlPhone::isClick() { return PlayerPrefsDataManage::isHasKey("MapControlIsClick"); }
void MapControlPhone::SetClick() { PlayerPrefsDataManage::SetInt("MapControlIsClick", 1); }

void MapControlPhone::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    BannerAD::Show();
    dialog = object->GetBelow<DialogPhone>(true);
    TavikControlPhone::Instance()->onMoveToMapComplete.Add<&MapControlPhone::ShowDialog>(this);
    TavikControlPhone::Instance()->OnMoveToMap.Add<&MapControlPhone::ShowBack>(this);
    if (effectObj) effectObj->SetActive(false);
    backGround->SetActive(isClick());
    if (effectTips) effectTips->object->SetActive(isClick());
    glowEffect->SetEnabled(false);
    // The glow sits on the same object as CameraPhone, whose companion camera is switched on only
    // for the free choice.
    if (Ref<Camera> lights = glowEffect->Get<CameraPhone>()->defaultAddCamera) lights->SetEnabled(false);
}

void MapControlPhone::OnClick() {
    if (State() != PhoneState::mapIdle && State() != PhoneState::mapTalk) OnClickMap.Raise();
}

void MapControlPhone::ShowBack() {
    SetClick();
    // On a display that is already on, the effects and the sound are skipped.
    if (backGround->ActiveSelf()) return;
    After(GameSeconds(0.5), [this] { backGround->SetActive(true); });
    for (Ref<ParticleSystem> effect : {openEffect, effectTips})
        if (effect) effect->object->SetActive(true);
    Sounds().PlaySceneSound("CJ02_03显示屏开启");
}

void MapControlPhone::ShowDialog() {
    CaseType now = DataManage::Instance().NowCaseType;
    if (now == CaseType::None) {    // the display itself was tapped: any case may be chosen
        // ChooseCasePhone::OnClick() accepts a tap only in this state.
        State() = PhoneState::mapIdle;
        if (effectObj) effectObj->SetActive(true);
        glowEffect->SetEnabled(true);
        Sounds().PlaySceneSound("CJ02_06建筑出现红边，变大");
        if (Ref<Camera> lights = glowEffect->Get<CameraPhone>()->defaultAddCamera) lights->SetEnabled(true);
        return;
    }
    // The first building stands in when none matches the case, so `choose` must not be empty:
    // at(0) would throw.
    Ref<ChooseCasePhone> building = choose.at(0);
    for (Ref<ChooseCasePhone> one : choose)
        if (one->caseType == now) building = one;
    State() = PhoneState::mapTalk;
    // Nobody tapped the building, so it skips the shrinking of a pressed button and the dialog
    // follows after 0.5 seconds instead of 0.8.
    building->Scale(false, [this, building, now] { dialog->CreateDialog(now, building->dialogPosi); });
}

void MapControlPhone::OnShowDialog() {
    glowEffect->SetEnabled(false);
    if (effectObj) effectObj->SetActive(false);
}

void MapControlPhone::ReturnOrigin() {
    OnShowDialog();
    if (Ref<Camera> lights = glowEffect->Get<CameraPhone>()->defaultAddCamera) lights->SetEnabled(false);
    for (Ref<ChooseCasePhone> building : choose) building->ReturnOrigin();
}

// --- Tips ---

void MapTipsEffectPhone::Describe(Type<MapTipsEffectPhone>& type) {
    type.Field("map", &MapTipsEffectPhone::map);
    type.Field("tips", &MapTipsEffectPhone::tips);
    type.Method<&MapTipsEffectPhone::RandomShowMapTips>("RandomShowMapTips");
}

void MapTipsEffectPhone::Stop() {
    // Drops a pending call of RandomShowMapTips() as well, or sparkles would appear again after
    // the stop.
    delays.CancelInvoke(this, "RandomShowMapTips");
    if (nowIndex < int(tips.size())) tips[size_t(nowIndex)]->object->SetActive(false);
}

void MapTipsEffectPhone::RandomShowMapTips() {
    Stop();
    nowIndex = chance.Range(0, int(map.size()));
    // The index is drawn from the buildings, so a building without sparkles of its own simply
    // shows none.
    if (nowIndex < int(tips.size())) tips[size_t(nowIndex)]->object->SetActive(true);
}

void MapTipsEffectPhone::AllHide() {
    for (Ref<ParticleSystem> tip : tips) tip->object->SetActive(false);
}

void TeacherPhone::Describe(Type<TeacherPhone>& type) {
    type.Field("isClickTeach", &TeacherPhone::isClickTeach);
    type.Field("shouzhi", &TeacherPhone::shouzhi);
}

void TeacherPhone::OnFirstFrame() {
    if (shouzhi) shouzhi->SetActive(false);
}

void TeacherPhone::StartTeach() {
    if (!isClickTeach) return;
    TavikControlPhone::Instance()->anima->SetTrigger("PhoneClick");
    // The flag stays true for 3 seconds after the gesture starts, unless EndTeach() clears it
    // sooner.
    After(GameSeconds(3), [this] { isClickTeach = false; });
}

void TeacherPhone::EndTeach() {
    isClickTeach = false;
    if (shouzhi) shouzhi->SetActive(false);
}

}  // namespace police
