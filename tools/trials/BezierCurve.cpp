/*
 * Turns a list of nodes into a curve of Bezier segments, one between each node and the next, and a
 * closed curve also joins the last node to the first. Setters and node edits mark the data as
 * dirty; the next length query then measures the segments again and empties the table for constant
 * speed, which is rebuilt when it is next needed. A position query picks the segment by its share
 * of the length, evaluates it from its control points and moves the result to the world.
 */
#include "trials/BezierCurve.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "trials/DebugLines.h"

namespace police {

void BezierCurve::BezierCurveNode::Describe(Type<BezierCurveNode>& type) {
    type.Field("type", &BezierCurveNode::type);
    type.Field("origin", &BezierCurveNode::origin);
    type.Field("handle0", &BezierCurveNode::handle0);
    type.Field("handle1", &BezierCurveNode::handle1);
}

// The caches are not listed. `dirty` starts as true, so the first length query builds them.
void BezierCurve::Describe(Type<BezierCurve>& type) {
    type.Field("nodes", &BezierCurve::nodes);
    type.Field("debugColor", &BezierCurve::debugColor);
    type.Field("resolutionFactor", &BezierCurve::resolutionFactor);
    type.Field("isClosedLoop", &BezierCurve::isClosedLoop);
    type.Field("applyRootTransform", &BezierCurve::applyRootTransform);
    type.Field("customLinearModeRes", &BezierCurve::customLinearModeRes);
    type.Field("alwaysDrawCurve", &BezierCurve::alwaysDrawCurve);
}

// --- Nodes ---

int BezierCurve::IndexOf(const Node& node) const {
    // The projection yields addresses, so a copy of a node gives -1.
    auto found = std::ranges::find(nodes, &node, [](const Node& one) { return &one; });
    return found == nodes.end() ? -1 : int(found - nodes.begin());
}

// The reference is valid until `nodes` grows or shrinks. Changes made through it after a length
// query need UpdateCurveData.
BezierCurve::Node& BezierCurve::AddNode(const Node& node) {
    dirty = true;
    return nodes.emplace_back(node);
}

void BezierCurve::RemoveNode(int index) {
    // Also absorbs the -1 from IndexOf for an unknown node.
    if (index < 0 || index >= NodeCount()) return;
    nodes.erase(nodes.begin() + index);
    dirty = true;
}

// --- Between two nodes ---

std::vector<Vec3> BezierCurve::GetVectorsBetweenNodes(const Node& from, const Node& to) {
    std::vector<Vec3> vecs{from.origin};
    // No handles give two points and a straight line, one handle gives three points, two handles
    // give four.
    if (from.type != ConnectionType::None) vecs.push_back(from.origin + from.handle1);
    if (to.type != ConnectionType::None) vecs.push_back(to.origin + to.handle0);
    vecs.push_back(to.origin);
    return vecs;
}

Vec3 BezierCurve::GetCurvedVector(const std::vector<Vec3>& vecs, float time) {
    int n = int(vecs.size()) - 1;
    Vec3 point(0);
    for (int i = 0; i <= n; i++) point += vecs[size_t(i)] * CalcBezier(1, n, i, Clamp01(time));
    return point;
}

float BezierCurve::CalcBezier(float f, int n, int i, float t) {
    // pow(0, 0) is 1, so the curve starts exactly at the first control point and ends at the last.
    return float(Binominal(n, i)) * f * std::pow(1 - t, float(n - i)) * std::pow(t, float(i));
}

int BezierCurve::Binominal(int n, int k) {
    if (n < 0) throw ArgumentException("n");
    if (n < k) throw ArgumentException("k");
    // Cancels the larger factorial first to keep the products small: n = 3, k = 1 gives
    // Factorial(3, 2) / Factorial(1, 1) = 3 / 1 = 3.
    return Factorial(n, std::max(k, n - k)) / Factorial(std::min(k, n - k), 1);
}

int BezierCurve::Factorial(int n, int cut) {
    cut = std::max(cut, 1);
    // n = 0 must pass although `cut` is now at least 1: Binominal needs 0! = 1 for the end points.
    if (n != 0 && n < cut) throw ArgumentException("cut");
    int product = 1;
    while (n > cut) product *= n--;
    return product;
}

// The polygon through the control points is at least as long as the curve, so it serves as an
// estimate before the real measurement.
int BezierCurve::GetResolution(const std::vector<Vec3>& vecs, ResFactor resFactor) {
    float length = 0;
    for (size_t i = 1; i < vecs.size(); i++) length += glm::distance(vecs[i - 1], vecs[i]);
    return int(length * float(resFactor));
}

// Adds up straight chords, in the coordinates of the nodes, without the object's scale. A segment
// too short for one step counts as 0.
float BezierCurve::GetLengthBetweenNodes(const Node& from, const Node& to, ResFactor resFactor) {
    const std::vector<Vec3> vecs = GetVectorsBetweenNodes(from, to);
    const int steps = GetResolution(vecs, resFactor);
    float length = 0;
    Vec3 last = vecs[0];
    for (int i = 1; i <= steps; i++) {
        const Vec3 next = GetCurvedVector(vecs, float(i) / float(steps));
        length += glm::distance(last, next);
        last = next;
    }
    return length;
}

// --- All of it ---

float BezierCurve::CalculateCurveLength(ResFactor res) const {
    // Measures afresh and leaves the cache alone, so any precision can be asked for.
    float length = 0;
    for (int i = 0; i < PieceCount(); i++) length += GetLengthBetweenNodes(nodes[size_t(i)], End(i), res);
    return length;
}

void BezierCurve::UpdateCurveData() {
    dirty = false;
    float length = 0;
    cachedLengths.clear();
    for (int i = 0; i < PieceCount(); i++) {
        cachedLengths.push_back(GetLengthBetweenNodes(nodes[size_t(i)], End(i), resolutionFactor));
        length += cachedLengths.back();
    }
    // Added even without segments, so that CurveLength can read back() of a curve with no nodes.
    cachedLengths.push_back(length);
    linearMappedPoints.clear();
}

float BezierCurve::CurveLength() {
    UpdateCurveDataIfNecessary();
    return cachedLengths.back();
}

// A closed curve wraps: 1.25 becomes 0.25, and -0.25 becomes 0.75. Exactly 1 stays 1, the end of
// the last segment.
float BezierCurve::Within(float t) const { return isClosedLoop && (t < 0 || t > 1) ? t - std::floor(t) : Clamp01(t); }

Mat4 BezierCurve::GetCurveMatrix() const {
    return applyRootTransform ? object->Matrix() : Placement(object->Position(), Quat(1, 0, 0, 0), Vec3(1));
}

Vec3 BezierCurve::GetVector(float t) {
    // A positive length also guarantees at least one segment for the code below.
    if (CurveLength() <= 0) return object->Position();
    float left = Within(t) * CurveLength();
    int piece = 0;
    // With lengths 2 and 3 and t = 0.6, `left` starts at 3, and 1 remains in the second segment,
    // at time 1/3. The loop stops at the last segment, so rounding can't lead past it.
    for (; piece + 1 < PieceCount() && left > cachedLengths[size_t(piece)]; piece++) left -= cachedLengths[size_t(piece)];
    const float length = cachedLengths[size_t(piece)];
    const std::vector<Vec3> vecs = GetVectorsBetweenNodes(nodes[size_t(piece)], End(piece));
    return ActualPositionByNodeOrigin(GetCurvedVector(vecs, length > 0 ? left / length : 0));
}

// Equal steps of t are longer where the handles are long. This table lists the t for each fraction of the length.
void BezierCurve::UpdateLinearData() {
    const int steps = customLinearModeRes > 0 ? customLinearModeRes : std::max(1, int(CurveLength() * float(resolutionFactor)));
    linearMappedPoints = {{0, 0}};
    Vec3 last = GetVector(0);
    for (int i = 1; i <= steps; i++) {
        const float t = float(i) / float(steps);
        const Vec3 next = GetVector(t);
        // `time` holds the distance so far; the loop at the end turns it into a fraction.
        linearMappedPoints.push_back({linearMappedPoints.back().time + glm::distance(last, next), t});
        last = next;
    }
    if (const float length = linearMappedPoints.back().time; length > 0)
        for (LinearModeData& point : linearMappedPoints) point.time /= length;
}

Vec3 BezierCurve::GetVectorLinearMode(float t) {
    if (CurveLength() <= 0) return object->Position();
    // CurveLength above must come first: if the curve is dirty, it empties the table, which is
    // then rebuilt here.
    if (linearMappedPoints.empty()) UpdateLinearData();
    t = Within(t);
    // Finds the first entry beyond t, so `to.time` is greater than `from.time` and the division is
    // valid. Entries (0.4, 0.25) and (0.8, 0.5) turn t = 0.5 into 0.3125. At t = 1 there is no
    // such entry.
    auto after = std::ranges::upper_bound(linearMappedPoints, t, {}, &LinearModeData::time);
    if (after == linearMappedPoints.begin() || after == linearMappedPoints.end()) return GetVector(t);
    const LinearModeData &from = *(after - 1), &to = *after;
    return GetVector(Lerp(from.mappedTime, to.mappedTime, (t - from.time) / (to.time - from.time)));
}

void BezierCurve::DrawCurveLine() {
    const int steps = int(CurveLength() * float(resolutionFactor));
    for (int i = 1; i <= steps; i++)
        DebugLines::Draw(GetVector(float(i - 1) / float(steps)), GetVector(float(i) / float(steps)), debugColor);
}

}  // namespace police
