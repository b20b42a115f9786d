#include "lostway/DragButton.h"

#include <fmt/format.h>

#include "memory/DebugBuild.h"
#include "view/Camera.h"

namespace police {

void DragButton::Describe(Type<DragButton>& type) {
    type.Needs("m_directObj", &DragButton::m_directObj);
    type.Field("m_margain", &DragButton::m_margain);
    type.Field("m_rountinue", &DragButton::m_rountinue);
    type.Field("m_isComplete", &DragButton::m_isComplete);
}

Vec3 DragButton::UnderFinger(const PointerEvent& event) const {
    return Camera::Main()->ToWorld(Vec3(event.position, offset));
}

void DragButton::OnDragStart(const PointerEvent& event) {
    offset = Camera::Main()->ToScreen(object->Position()).z;
    m_distance = object->Position() - UnderFinger(event);
}

void DragButton::OnDrag(const PointerEvent& event) {
    if (m_isComplete) return;
    const Vec3 place = UnderFinger(event) + m_distance;
    SetJudgeDis(place.x, place.y, place.z);
}

void DragButton::OnDragEnd(const PointerEvent&) { DebugBuild::LogError(m_rountinue); }

void DragButton::SetJudgeDis(float x, float y, float z) {
    constexpr std::pair<int, int> pieces[] = {{0, 1}, {1, 2}, {2, 3}, {2, 4}, {4, 5}, {5, 6}, {6, 7}, {7, 8}, {7, 9}};
    const Vec2 finger(x, y);
    for (auto [a, b] : pieces) {
        if (m_rountinue != a && m_rountinue != b) continue;    // there is a wall between
        const Vec2 from(m_directObj.at(size_t(a))->Position()), to(m_directObj.at(size_t(b))->Position());
        const float begun = glm::distance(finger, from), left = glm::distance(finger, to);
        if (begun + left - glm::distance(from, to) >= m_margain) continue;
        DebugBuild::LogError(fmt::format("Enter {}--{}", b - 1, b));
        object->SetPosition(Vec3(glm::clamp(finger, glm::min(from, to), glm::max(from, to)), z));
        m_rountinue = begun < left ? a : b;
        if (b == 9 && left < m_margain) {
            object->SetPosition(m_directObj[9]->Position());
            m_isComplete = bool(m_callBack);
            if (m_callBack) m_callBack();
        }
        return;
    }
}

}  // namespace police
