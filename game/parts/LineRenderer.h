#pragma once

#include "motion/Curve.h"
#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A path in space. Evaluate() returns the position at a fraction of the path, from 0 (start) to 1 (end).
class ZRKTPath {
public:
    static ZRKTPath Through(const std::vector<Vec3>& points);    // equal fractions cover equal distances
    static ZRKTPath Through(const Object& chain);                // passes through the child objects of `chain`
    void Reset() { *this = {}; }
    void AddKeyFrame(Vec3 position, float percentage) { Add(position, Clamp01(percentage)); }
    void Add(Vec3 position, float time);    // adds a point at the fraction `time`, unless that fraction has a point already
    bool IsPoint() const { return x.Keys().size() < 2; }          // true if the path has no length
    Vec3 Evaluate(float percentage) const { return {x.At(percentage), y.At(percentage), z.At(percentage)}; }

private:
    Curve x, y, z;
};

// A flat ribbon through a chain of points, parallel to the x and y axes. It can be drawn gradually.
class LineRenderer : public Component {
public:
    std::vector<Ref<Object>> pathPoints;
    float lineWidth = 1;
    int lineSegmentCount = 10;
    Ref<Object> referenceCamera;             // the ribbon's front is on this camera's side; null: the main camera

    void InitWithRespectToXYPlane();         // builds the ribbon through pathPoints; then call DisplayLine to show it
    void DisplayLine(float percentage);      // shows the ribbon from its start to this fraction (0 to 1)
    void Test() { Start(Grow()); }           // draws the ribbon gradually

    void OnCreated() override;
    static void Describe(Type<LineRenderer>& type);

private:
    Routine Grow();
    std::shared_ptr<Mesh> mesh;
    std::vector<uint32_t> triangles;         // all triangles of the ribbon, also hidden ones
};

}  // namespace police
