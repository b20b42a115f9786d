#pragma once

#include "motion/Curve.h"
#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A path in space: a position for each fraction from 0 to 1.
class ZRKTPath {
public:
    static ZRKTPath Through(const std::vector<Vec3>& points);    // fractions in proportion to the distances
    static ZRKTPath Through(const Object& chain);                // through its children's positions
    void Reset() { *this = {}; }
    void AddKeyFrame(Vec3 position, float percentage) { Add(position, Clamp01(percentage)); }
    void Add(Vec3 position, float time);    // ignored if there is a point at that time
    bool IsPoint() const { return x.Keys().size() < 2; }          // it has no length
    Vec3 Evaluate(float percentage) const { return {x.At(percentage), y.At(percentage), z.At(percentage)}; }

private:
    Curve x, y, z;
};

// A flat ribbon through a chain of points. It faces the camera and can be drawn gradually.
class LineRenderer : public Component {
public:
    std::vector<Ref<Object>> pathPoints;
    float lineWidth = 1;
    int lineSegmentCount = 10;
    Ref<Object> referenceCamera;             // missing: the main camera

    void InitWithRespectToXYPlane();         // rebuilds the ribbon; DisplayLine then shows it
    void DisplayLine(float percentage);      // shows it from the start to this fraction
    void Test() { Start(Grow()); }           // draws it gradually

    void OnCreated() override;
    static void Describe(Type<LineRenderer>& type);

private:
    Routine Grow();
    std::shared_ptr<Mesh> mesh;
    std::vector<uint32_t> triangles;         // of the whole ribbon
};

}  // namespace police
