#include "monitor/NumberDrawingData.h"

#include "parts/Geometry.h"

namespace police::MonitorScene {
namespace {

// Units of the canvas; a digit's line is 76 wide.
constexpr float CornerReach = 80, EndReach = 20;

float DistanceTo(Vec2 from, Vec2 to, Vec2 point) {
    const Vec2 way = to - from;
    return glm::distance(point, from + way * Clamp01(glm::dot(point - from, way) / glm::dot(way, way)));
}

}  // namespace

NumberDrawingStrokeMaskData::NumberDrawingStrokeMaskData(std::vector<Vec2> points) : checkPoints(std::move(points)) {
    float length = 0;
    checkPointMaskProgressMapping.push_back(0);
    for (size_t i = 1; i < checkPoints.size(); i++)
        checkPointMaskProgressMapping.push_back(length += glm::distance(checkPoints[i - 1], checkPoints[i]));
    for (float& share : checkPointMaskProgressMapping) share /= length;
}

void NumberDrawingStrokeMaskData::SetCurrentProgress(float percentage) {
    const float* passed = &checkPointMaskProgressMapping[size_t(previousIndex)];
    progress = glm::mix(passed[0], passed[1], Clamp01(percentage));
}

bool NumberDrawingStrokeMaskData::IsPastNext(Vec2 finger) const {
    const float left = glm::dot(Next() - finger, glm::normalize(Next() - Previous()));
    if (left <= (IsAtLast() ? EndReach : 0)) return true;
    const float here = DistanceTo(Previous(), Next(), finger);
    float ahead = 0;
    for (size_t i = size_t(previousIndex) + 1; i + 1 < checkPoints.size() && ahead < CornerReach; i++) {
        if (DistanceTo(checkPoints[i], checkPoints[i + 1], finger) < here) return true;
        ahead += glm::distance(checkPoints[i], checkPoints[i + 1]);
    }
    return false;
}

bool NumberDrawingStrokeMaskData::Increment() {
    SetCurrentProgress(1);
    if (IsAtLast()) return false;
    previousIndex++;
    return true;
}

void NumberDrawingCharacterData::Reset() {
    for (auto& stroke : strokeList) stroke.Reset();
    currentIndex = 0;
    isFinished = false;
    arrow = GetStartingPosition();
}

void NumberDrawingCharacterData::SetToFinish() {
    for (auto& stroke : strokeList) stroke.progress = 1;
    isFinished = true;
    arrow = GetEndingPosition();
}

NumberDrawingCharacterData::Step NumberDrawingCharacterData::Follow(Vec2 finger) {
    while (!isFinished) {
        NumberDrawingStrokeData& stroke = Stroke();
        const Vec2 from = stroke.Previous(), way = stroke.Next() - from;
        if (!stroke.IsPastNext(finger)) {
            const float share = glm::dot(finger - from, way) / glm::dot(way, way);
            arrow = from + way * std::max(share, 0.0f);
            if (share >= 0) stroke.SetCurrentProgress(share);
            return Step::Along;
        }
        arrow = stroke.Next();
        if (stroke.Increment()) continue;
        if (currentIndex + 1 == int(strokeList.size())) {
            SetToFinish();
            break;
        }
        currentIndex++;
        arrow = Stroke().Previous();
        return Step::NextStroke;
    }
    return Step::Finished;
}

float NumberDrawingCharacterData::ArrowAngle() const {
    return Extensions::GetRelativeAngle(Stroke().Previous(), Stroke().Next());
}

}  // namespace police::MonitorScene
