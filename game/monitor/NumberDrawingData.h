#pragma once

#include "memory/Prelude.h"

namespace police::MonitorScene {

// A stroke of a digit, and how much of it is painted. The stroke is a chain of points, along which the finger spreads the
// paint. All positions, also the finger's, are relative to the digit, in units of the canvas.
struct NumberDrawingStrokeMaskData {
    std::vector<Vec2> checkPoints;                       // the points of the stroke, at least two
    std::vector<float> checkPointMaskProgressMapping;    // for each point: its distance along the stroke, 0 to 1
    int previousIndex = 0;                               // index of the last point that the finger has passed
    float progress = 0;                                  // the painted fraction of the stroke's length

    explicit NumberDrawingStrokeMaskData(std::vector<Vec2> points);
    Vec2 Previous() const { return checkPoints[size_t(previousIndex)]; }
    Vec2 Next() const { return checkPoints[size_t(previousIndex) + 1]; }
    void SetCurrentProgress(float percentage);           // percentage: 0 at Previous(), 1 at Next()
    bool IsAtLast() const { return previousIndex + 2 == int(checkPoints.size()); }
    // Returns true if the finger has passed the point Next(), even at some distance. If Next() is the end of the stroke, it is
    // enough to come close.
    bool IsPastNext(Vec2 finger) const;
    bool Increment();                                    // makes Next() the new Previous(); returns false at the stroke's end
    void Reset() { previousIndex = 0, progress = 0; }
};

using NumberDrawingStrokeData = NumberDrawingStrokeMaskData;

// A digit that a child traces, stroke by stroke, with an arrow that follows the finger. Nobody can fail: the arrow stays on the
// digit wherever the finger is, the finger may cut corners, and a point that was passed stays passed.
class NumberDrawingCharacterData {
public:
    enum class Step { Along, NextStroke, Finished };     // NextStroke: this stroke is complete; the next needs a new touch

    std::vector<NumberDrawingStrokeData> strokeList;
    int currentIndex = 0;                                // the stroke being traced
    bool isFinished = false;

    void Reset();
    void SetToFinish();
    Step Follow(Vec2 finger);                            // moves the arrow towards the finger, past several points if needed
    Vec2 GetStartingPosition() const { return strokeList.front().checkPoints.front(); }
    Vec2 GetEndingPosition() const { return strokeList.back().checkPoints.back(); }
    Vec2 GetCurrentPosition() const { return arrow; }
    float ArrowAngle() const;                            // direction to the next point, in degrees: 0 is right, 90 up
    NumberDrawingStrokeData& Stroke() { return strokeList[size_t(currentIndex)]; }
    const NumberDrawingStrokeData& Stroke() const { return strokeList[size_t(currentIndex)]; }

private:
    Vec2 arrow{0};
};

}  // namespace police::MonitorScene
