#include "citymap/TeacherMap.h"

#include "citymap/AStarMap.h"
#include "citymap/ControlMap.h"
#include "citymap/PlayerMoveMap.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/ShowTipsMap.h"
#include "citymap/TavikControlMap.h"
#include "memory/CaseState.h"
#include "soundtrack/SoundManager.h"
#include "touch/ControlMaskDiving.h"
#include "world/Tween.h"

namespace police {

constexpr const char* LessonsDone = "isClickTeachMap";

void TeacherMap::Describe(Type<TeacherMap>& type) {
    type.Field("isDragTeach", &TeacherMap::isDragTeach);
    type.Needs("anima", &TeacherMap::anima);
    type.Needs("uiShouZhi", &TeacherMap::uiShouZhi);
    type.Method<&TeacherMap::StartClickTeacher>("StartClickTeacher");
}

bool TeacherMap::isDoneClick() { return PlayerPrefsDataManage::isHasKey(LessonsDone); }
void TeacherMap::SetDoneClickTeacher() { PlayerPrefsDataManage::SetInt(LessonsDone, 1); }

// --- How to drive ---

void TeacherMap::OnFirstFrame() {
    shouZhi = anima->object;
    shouZhi->SetActive(false);
}

void TeacherMap::OnFrame() {
    if (!isDrag && !isDragTeach && ControlMap::mapState == MapState::Idle) DragTeach();
}

void TeacherMap::DragTeach() {
    isDrag = true;    // stays true if there is no way to show
    if (!std::exchange(isPlaySound, true)) Sounds().PlayVoice("06002");
    if (std::vector<Vec3> points = ShowTipsMap::Instance()->bubble_sort(); points.size() >= 2) return Slide(points);
    const Ref<ShowTipsByAStarMap> streets = ShowTipsByAStarMap::Instance();
    streets->aStar->GetRoad([=, this](auto roads) { Slide(streets->WayAhead(std::move(roads))); });
}

void TeacherMap::Slide(std::vector<Vec3> points) {
    if (points.size() < 2 || isDragTeach) return;
    shouZhi->SetActive(true);
    anima->SetTrigger("drag");
    shouZhi->SetPosition(points[0]);
    MoveTo(shouZhi, points[1], 1).After(1).For(this).OnComplete(this, [this] { isDrag = false; });
}

void TeacherMap::StopDragTeach() {
    if (std::exchange(isDragTeach, true)) return;
    StopTweens(this);
    shouZhi->SetActive(false);
    shouZhi->Destroy();
}

// --- The button that shows the way ---

void TeacherMap::StartClickTeacher() {
    if (isDoneClick()) return;
    isClickTeach = true;
    ControlMap::mapState = MapState::Talk;
    PlayerMoveMap::Instance->OnMoveEnd();
    if (clickIndex == 0) After(RealSeconds(3), [this] { ShowLesson(); });
    else ShowLesson();
    RoadTipsMap::Instance()->ClickTeacher(clickIndex);
}

void TeacherMap::ShowLesson() {
    Sounds().PlayVoice("11017");
    ControlMaskDiving::Instance()->MaskVector2Pos(RoadTipsMap::Instance()->Get<Rect>(), 1);
    uiShouZhi->object->SetActive(true);
    uiShouZhi->SetTrigger("click");
}

void TeacherMap::StopClick() {
    if (isDoneClick()) return;
    clickIndex++;
    ControlMaskDiving::Instance()->Hide();
    uiShouZhi->object->SetActive(false);
    if (std::exchange(isClickTeach, false)) ControlMap::mapState = MapState::Idle;    // only if a lesson had stopped the car
    if (clickIndex > 1) SetDoneClickTeacher();
}

}  // namespace police
