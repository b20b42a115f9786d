#pragma once

#include "motion/Curve.h"
#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A way through space, by shares of it.
class ZRKTPath {
public:
    static ZRKTPath Through(const std::vector<Vec3>& points);    // their shares follow from how far apart they are
    static ZRKTPath Through(const Object& chain);                // where its children stand
    void Reset() { *this = {}; }
    void AddKeyFrame(Vec3 position, float percentage) { Add(position, Clamp01(percentage)); }
    void Add(Vec3 position, float time);    // nothing where there is a point already
    bool IsPoint() const { return x.Keys().size() < 2; }          // it leads nowhere
    Vec3 Evaluate(float percentage) const { return {x.At(percentage), y.At(percentage), z.At(percentage)}; }

private:
    Curve x, y, z;
};

// A flat ribbon along a chain of points, which faces the camera and can be drawn little by little.
class LineRenderer : public Component {
public:
    std::vector<Ref<Object>> pathPoints;
    float lineWidth = 1;
    int lineSegmentCount = 10;
    Ref<Object> referenceCamera;             // missing: the main camera

    void InitWithRespectToXYPlane();         // anew from where the points are; shows nothing new by itself
    void DisplayLine(float percentage);      // its first part
    void Test() { Start(Grow()); }           // shows how it is drawn

    void OnCreated() override;
    static void Describe(Type<LineRenderer>& type);

private:
    Routine Grow();
    std::shared_ptr<Mesh> mesh;
    std::vector<uint32_t> triangles;         // of the whole ribbon
};

}  // namespace police
