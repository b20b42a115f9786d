#include "citymap/JoystackCcMap.h"

#include "citymap/ControlMap.h"
#include "citymap/PlayerMoveMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/TeacherMap.h"
#include "touch/BannerUtility.h"
#include "ui/Pointer.h"

namespace police {

void JoystackCcMap::Describe(Type<JoystackCcMap>& type) {
    type.Static("isCanTap", &isCanTap);
    type.Static("isMoveStart", &isMoveStart);
    type.Static("isClickStart", &isClickStart);
    type.Static("isDoubleClickStart", &isDoubleClickStart);
    type.Field("UICamera", &JoystackCcMap::UICamera);
    type.Field("reference", &JoystackCcMap::reference);
    type.Field("MoveMaxDistance", &JoystackCcMap::MoveMaxDistance);
    type.Field("ActiveMoveDistance", &JoystackCcMap::ActiveMoveDistance);
    type.Field("longtime", &JoystackCcMap::longtime);
}

void JoystackCcMap::OnEnabled() {
    circlePoint = Get<Image>();
    circlePoint->SetEnabled(false);
    isCanTap = true;
}

void JoystackCcMap::OnDisabled() {
    isCanTap = true;
    isClickStart = isDoubleClickStart = isMoveStart = false;
    if (circlePoint) circlePoint->SetEnabled(false);
    tapDownTime = 0;
    ForgetTaps();
    time = clocks.sinceScene;
    if (Ref<PlayerControlMap> player = PlayerControlMap::Instance()) player->MoveEnd();
}

bool JoystackCcMap::IsOnMap() {
    static bool isOnMap = true;
    if (input.Pressed()) {
        const std::vector<PointerHit> hits = EventSystem::HitsAt(input.Pointer());
        isOnMap = hits.empty() || !hits.front().ui;
    }
    return isOnMap;
}

void JoystackCcMap::OnFrame() {
    const bool isOnMap = IsOnMap();
    if (!input.Held()) tapDownTime = 0;    // also during a talk
    if (ControlMap::mapState != MapState::Idle) return circlePoint->SetEnabled(false);
    if (!IsShown()) isMoveStart = false;
    CountTaps();

    if (input.Held()) {
        time = clocks.sinceScene;
        if (isOnMap) tapDownTime += clocks.frame;
        if (tapDownTime > longtime) StartLongPress();
    } else if (clocks.sinceScene - time > 5) {
        time = clocks.sinceScene;
        if (!ControlMap::Instance()->teacherMap->isDragTeach) ShowTipsByAStarMap::Instance()->ShowTips(true);
    }
    if (input.Released() && !isMoveStart) input.Resume();    // after a tap beside the driving finger, that one drives on
    if (input.Released() && isOnMap) Release();
    coolDownDoubletime += clocks.frame;
    if (isMoveStart) FollowFinger();
}

void JoystackCcMap::CountTaps() {
    if (clickNumber > 0) doubleClickTime += clocks.frame;
    if (doubleClickTime <= waitDoubleTime) return;
    clickNumber = 0;
    doubleClickTime = 0;    // isDoubleClickStart stays set for the next touch
}

void JoystackCcMap::ForgetTaps() {
    clickNumber = 0;
    doubleClickTime = 0;
    isDoubleClickStart = false;
}

void JoystackCcMap::ResetDoubleClick(float waitTime) {
    if (waitTime > 0) After(GameSeconds(waitTime), [this] { ForgetTaps(); });
    else ForgetTaps();
}

void JoystackCcMap::Release() {
    const bool hasDashed = std::exchange(isDoubleClickStart, false);
    if (!hasDashed && coolDownDoubletime > coolDownDoubleMaxtime) {
        clickNumber++;
        if (clickNumber > 1 && doubleClickTime < waitDoubleTime && !isMoveStart) {
            DebugBuild::Log("双重点击");
            isDoubleClickStart = true;
            coolDownDoubletime = 0;
        }
    }
    if (!isMoveStart && !isDoubleClickStart) isClickStart = true;
    circlePoint->SetEnabled(false);
    if (std::exchange(isMoveStart, false)) PlayerMoveMap::moveEnd.Raise();
}

void JoystackCcMap::StartLongPress() {
    if (std::exchange(isMoveStart, true)) return;
    PlayerMoveMap::moveStart.Raise();
    circlePoint->SetEnabled(true);
    ControlMap::Instance()->teacherMap->StopDragTeach();
}

void JoystackCcMap::FollowFinger() {
    Vec2 finger = input.Pointer();
    if (reference && UICamera) {
        Ref<BannerUtility> banner = BannerUtility::Instance();
        banner->Initial(reference->Position(), object->Position(), UICamera);
        finger.y = banner->CalculatorOffset(finger);
    }
    Get<Rect>()->PutAt(finger);
    Vec3 away = object->Position() - Origin;
    if (float distance = glm::length(away); distance >= MoveMaxDistance) object->SetPosition(Origin + away * (MoveMaxDistance / distance));
    Vec3 way = glm::length(away) > ActiveMoveDistance ? Normalized(away) : Vec3(0);
    MovePosiNorm = {way.x, 0, way.y};
}

}  // namespace police
