#pragma once

#include <optional>

#include "parts/Singleton.h"
#include "trials/Way.h"

namespace police {

// A smooth curve (Bezier curve) through several points, the nodes. It is open or closed. It measures its length, so that
// objects can travel along it at constant speed.
class BezierCurve : public Component, public Way {
public:
    // Number of samples per metre when the length of the curve is measured. More are more precise.
    enum class ResFactor { VeryPoor = 3, Poor = 5, Normal = 10, High = 20, VeryHigh = 30 };
    // Linked and UnLinked have the same effect: the node has handles, which set the curve's direction there. None: the node has
    // no handles.
    enum class ConnectionType { None, Linked, UnLinked };
    // A point of the curve. handle0 gives the direction of the curve before the node, handle1 after the node. Both are relative
    // to `origin`.
    struct BezierCurveNode {
        ConnectionType type = ConnectionType::None;
        Vec3 origin{0}, handle0{0}, handle1{0};
        static void Describe(Type<BezierCurveNode>& type);
    };
    using Node = BezierCurveNode;

    Colour debugColor;
    bool applyRootTransform = true;      // false: the curve ignores the rotation and scale of its object
    bool alwaysDrawCurve = false;        // true: draws the curve as a debug line

    int NodeCount() const { return int(nodes.size()); }
    Node& operator[](int index) { return nodes.at(size_t(index)); }    // call UpdateCurveData after changing a node
    int IndexOf(const Node& node) const;    // index of this very node, not of an equal one; -1 if not found
    Node& AddNode(const Node& node);
    void RemoveNode(int index);
    void RemoveNode(const Node& node) { RemoveNode(IndexOf(node)); }

    ResFactor ResolutionFactor() const { return resolutionFactor; }
    bool IsClosedLoop() const { return isClosedLoop; }
    int CustomLinearModeRes() const { return customLinearModeRes; }    // sample count for GetVectorLinearMode; 0: automatic
    void SetResolutionFactor(ResFactor value) { resolutionFactor = value, dirty = true; }
    void SetIsClosedLoop(bool value) { isClosedLoop = value, dirty = true; }
    void SetCustomLinearModeRes(int value) { customLinearModeRes = value, dirty = true; }

    float CurveLength();
    float CalculateCurveLength(ResFactor res) const;    // measures the length with this precision
    void UpdateCurveData();    // call after a node has changed
    void UpdateCurveDataIfNecessary() { if (dirty) UpdateCurveData(); }
    // Returns the number of cached lengths: one for each segment, and the total length.
    int GetCachedLength() const { return NodeCount() + isClosedLoop; }

    // Returns the world position at t: 0 is the start, 1 the end. On a closed curve, t can go on beyond 1. With
    // GetVectorLinearMode, equal steps of t cover equal distances.
    Vec3 GetVector(float t);
    Vec3 GetVectorLinearMode(float t);
    Vec3 ActualPositionByNodeOrigin(Vec3 origin) const { return Vec3(GetCurveMatrix() * Vec4(origin, 1)); }
    Mat4 GetCurveMatrix() const;
    void DrawCurveLine();                // draws the curve for one frame

    Vec3 At(float share) override { return GetVectorLinearMode(share); }
    float Length() override { return CurveLength(); }

    // Functions for the segment between two nodes. `vecs` are the segment's control points.
    static std::vector<Vec3> GetVectorsBetweenNodes(const Node& from, const Node& to);    // returns two to four control points
    static Vec3 GetCurvedVector(const std::vector<Vec3>& vecs, float time);               // the point at `time`, 0 to 1
    static float GetLengthBetweenNodes(const Node& from, const Node& to, ResFactor resFactor);
    static int GetResolution(const std::vector<Vec3>& vecs, ResFactor resFactor);    // number of samples to measure the length

    static float CalcBezier(float f, int n, int i, float t);    // weight of control point i (0 to n) at t, times f
    static int Binominal(int n, int k);
    static int Factorial(int n, int cut);                       // n * (n - 1) * ... * (cut + 1)

    void OnCreated() override { CurveLength(); }
    void OnFrame() override { if (alwaysDrawCurve) DrawCurveLine(); }
    static void Describe(Type<BezierCurve>& type);

private:
    struct LinearModeData {
        float time, mappedTime;          // time: fraction of the length; mappedTime: t at this length
    };
    int PieceCount() const { return NodeCount() < 2 ? 0 : GetCachedLength() - 1; }
    const Node& End(int piece) const { return nodes[size_t(piece + 1) % nodes.size()]; }
    float Within(float t) const;
    void UpdateLinearData();

    std::vector<Node> nodes;
    ResFactor resolutionFactor = ResFactor::Normal;
    bool isClosedLoop = false;
    int customLinearModeRes = 0;
    std::vector<float> cachedLengths;    // length of each segment, then the total length
    std::vector<LinearModeData> linearMappedPoints;
    bool dirty = true;
};

}  // namespace police
