#pragma once

#include <optional>

#include "parts/Singleton.h"
#include "trials/Way.h"

namespace police {

// A smooth line through nodes, as a loop if need be. It knows how long it is, so that a thing can travel along it evenly.
class BezierCurve : public Component, public Way {
public:
    enum class ResFactor { VeryPoor = 3, Poor = 5, Normal = 10, High = 20, VeryHigh = 30 };    // samples a metre
    enum class ConnectionType { None, Linked, UnLinked };    // None: the node has no handles
    // The handles, from the origin on, draw the curve towards them where it arrives and where it leaves.
    struct BezierCurveNode {
        ConnectionType type = ConnectionType::None;
        Vec3 origin{0}, handle0{0}, handle1{0};
        static void Describe(Type<BezierCurveNode>& type);
    };
    using Node = BezierCurveNode;

    Colour debugColor;
    bool applyRootTransform = true;      // the curve turns and grows with its object; else it only moves with it
    bool alwaysDrawCurve = true;

    int NodeCount() const { return int(nodes.size()); }
    Node& operator[](int index) { return nodes.at(size_t(index)); }    // after a change call UpdateCurveData
    int IndexOf(const Node& node) const;                               // -1: it is none of them
    Node& AddNode(const Node& node);
    void RemoveNode(int index);
    void RemoveNode(const Node& node) { RemoveNode(IndexOf(node)); }

    ResFactor ResolutionFactor() const { return resolutionFactor; }
    bool IsClosedLoop() const { return isClosedLoop; }
    int CustomLinearModeRes() const { return customLinearModeRes; }    // steps of the table for even travel; 0: as the curve's
    void SetResolutionFactor(ResFactor value) { resolutionFactor = value, dirty = true; }
    void SetIsClosedLoop(bool value) { isClosedLoop = value, dirty = true; }
    void SetCustomLinearModeRes(int value) { customLinearModeRes = value, dirty = true; }

    float CurveLength();
    float CalculateCurveLength(ResFactor res) const;    // measured anew, more or less finely
    void UpdateCurveData();
    void UpdateCurveDataIfNecessary() { if (dirty) UpdateCurveData(); }
    int GetCachedLength() const { return NodeCount() + isClosedLoop; }    // lengths kept: of each piece, and of all

    // Its point in the world. t: 0 to 1; a loop goes on beyond. In linear mode equal steps of t are equally long.
    Vec3 GetVector(float t);
    Vec3 GetVectorLinearMode(float t);
    Vec3 ActualPositionByNodeOrigin(Vec3 origin) const { return Vec3(GetCurveMatrix() * Vec4(origin, 1)); }
    Mat4 GetCurveMatrix() const;
    void DrawCurveLine();                // for this frame

    Vec3 At(float share) override { return GetVectorLinearMode(share); }
    float Length() override { return CurveLength(); }

    // The curve between two nodes: its two to four control points, its length, and how finely that is measured.
    static std::vector<Vec3> GetVectorsBetweenNodes(const Node& from, const Node& to);
    static Vec3 GetCurvedVector(const std::vector<Vec3>& vecs, float time);
    static float GetLengthBetweenNodes(const Node& from, const Node& to, ResFactor resFactor);
    static int GetResolution(const std::vector<Vec3>& vecs, ResFactor resFactor);

    static float CalcBezier(float f, int n, int i, float t);    // what one control point of n + 1 adds
    static int Binominal(int n, int k);
    static int Factorial(int n, int cut);                       // n * (n - 1) * ... * (cut + 1)

    void OnCreated() override { CurveLength(); }
    void OnFrame() override { if (alwaysDrawCurve) DrawCurveLine(); }
    static void Describe(Type<BezierCurve>& type);

private:
    struct LinearModeData {
        float time, mappedTime;          // the share of the length, and the t that leads there
    };
    int PieceCount() const { return NodeCount() < 2 ? 0 : GetCachedLength() - 1; }
    const Node& End(int piece) const { return nodes[size_t(piece + 1) % nodes.size()]; }
    float Within(float t) const;
    void UpdateLinearData();

    std::vector<Node> nodes;
    ResFactor resolutionFactor = ResFactor::Normal;
    bool isClosedLoop = false;
    int customLinearModeRes = 0;
    std::vector<float> cachedLengths;    // piece by piece, and of all
    std::vector<LinearModeData> linearMappedPoints;
    bool dirty = true;
};

}  // namespace police
