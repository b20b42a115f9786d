#pragma once

#include "memory/Prelude.h"

namespace police::MonitorScene {

// The paint of a stroke. The finger spreads it along a chain of points.
struct NumberDrawingStrokeMaskData {
    std::vector<Vec2> checkPoints;                       // at least two
    std::vector<float> checkPointMaskProgressMapping;    // place of each point, as a fraction of the length
    int previousIndex = 0;                               // the finger is between this point and the next
    float progress = 0;                                  // the painted fraction of the length

    explicit NumberDrawingStrokeMaskData(std::vector<Vec2> points);
    Vec2 Previous() const { return checkPoints[size_t(previousIndex)]; }
    Vec2 Next() const { return checkPoints[size_t(previousIndex) + 1]; }
    void SetCurrentProgress(float percentage);           // 0 to 1, between Previous and Next
    bool IsAtLast() const { return previousIndex + 2 == int(checkPoints.size()); }
    bool IsPastNext(Vec2 finger) const;                  // also if it cuts the corner, or is close to the end
    bool Increment();                                    // on to the next two points; false at the end
    void Reset() { previousIndex = 0, progress = 0; }
};

using NumberDrawingStrokeData = NumberDrawingStrokeMaskData;    // each stroke has one mask

// A digit that a child traces, stroke by stroke. Nobody can fail: the arrow keeps to the digit wherever the finger is, a
// corner may be cut, and a point that was passed stays passed.
class NumberDrawingCharacterData {
public:
    enum class Step { Along, NextStroke, Finished };     // a new stroke begins elsewhere, with a new touch

    std::vector<NumberDrawingStrokeData> strokeList;
    int currentIndex = 0;                                // the stroke being traced
    bool isFinished = false;

    void Reset();
    void SetToFinish();
    Step Follow(Vec2 finger);                            // one long move may pass several points
    Vec2 GetStartingPosition() const { return strokeList.front().checkPoints.front(); }
    Vec2 GetEndingPosition() const { return strokeList.back().checkPoints.back(); }
    Vec2 GetCurrentPosition() const { return arrow; }
    float ArrowAngle() const;                            // towards the next point, degrees: 0 to the right, 90 up
    NumberDrawingStrokeData& Stroke() { return strokeList[size_t(currentIndex)]; }
    const NumberDrawingStrokeData& Stroke() const { return strokeList[size_t(currentIndex)]; }

private:
    Vec2 arrow{0};
};

}  // namespace police::MonitorScene
