#include "models/Shape.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

namespace content {

thread_local float fineness = 1;
thread_local bool roundsEdges = true;
thread_local bool fromAfar = false;

int Segments(float wanted, int least) {
    if (fromAfar && least > 4) least = std::max(4, least / 2);
    return std::max(least, int(std::lround(wanted * fineness)));
}

// --- Shapes as such ---

void Shape::Add(const Shape& other) {
    uint32_t first = uint32_t(corners.size());
    corners.insert(corners.end(), other.corners.begin(), other.corners.end());
    for (uint32_t corner : other.triangles) triangles.push_back(first + corner);
}

void Shape::Place(const Mat4& matrix) {
    glm::mat3 turn(matrix), forNormals = glm::transpose(glm::inverse(turn));
    for (Corner& c : corners) {
        c.at = Vec3(matrix * Vec4(c.at, 1));
        c.normal = Normalized(forNormals * c.normal);
    }
    if (glm::determinant(turn) < 0)
        for (size_t i = 0; i + 2 < triangles.size(); i += 3) std::swap(triangles[i + 1], triangles[i + 2]);
}

void Shape::Bend(const std::function<Vec3(Vec3)>& warp) {
    constexpr float Step = 1e-3f;
    for (Corner& c : corners) {
        glm::mat3 change;
        for (int i = 0; i < 3; i++) {
            Vec3 step(0);
            step[i] = Step;
            change[i] = (warp(c.at + step) - warp(c.at - step)) / (2 * Step);
        }
        if (std::abs(glm::determinant(change)) > 1e-9f)
            c.normal = Normalized(glm::transpose(glm::inverse(change)) * c.normal);
        c.at = warp(c.at);
    }
}

void Shape::Paint(const std::vector<Band>& bands) {
    std::map<std::pair<uint32_t, const Band*>, uint32_t> copies;    // corners between two colours are doubled
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        float along = 0, around = 0;
        for (size_t k = 0; k < 3; k++)
            along += corners[triangles[i + k]].along / 3, around += corners[triangles[i + k]].around / 3;
        const Band* found = nullptr;
        for (const Band& band : bands) {
            auto within = [&](float angle) { return angle > band.around.x && angle < band.around.y; };
            bool whole = band.around.x == band.around.y;
            bool inside = (along > band.along.x || band.along.x <= 0) &&
                          (along < band.along.y || band.along.y >= 1);    // includes the round ends
            if (inside && (whole || within(around) || within(around - 360))) found = &band;
        }
        if (!found) continue;
        for (size_t k = 0; k < 3; k++) {
            auto [copy, fresh] = copies.try_emplace({triangles[i + k], found}, uint32_t(corners.size()));
            if (fresh) {
                corners.push_back(corners[triangles[i + k]]);
                corners.back().colour = found->colour;
                corners.back().coloured = true;
            }
            triangles[i + k] = copy->second;
        }
    }
}

namespace {

Vec3 Face(const Shape& shape, size_t triangle) {
    const auto& t = shape.triangles;
    Vec3 a = shape.corners[t[triangle]].at;
    return glm::cross(shape.corners[t[triangle + 1]].at - a, shape.corners[t[triangle + 2]].at - a);
}

// Makes the triangles face away from the point `inside`, removes those without an area, and calculates missing normals, such as
// at the poles.
void Settle(Shape& shape, Vec3 inside = Vec3(0)) {
    std::vector<uint32_t> kept;
    double volume = 0;
    for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3) {
        Vec3 face = Face(shape, i);
        if (glm::dot(face, face) < 1e-16f) continue;
        for (size_t k = 0; k < 3; k++) kept.push_back(shape.triangles[i + k]);
        volume += glm::dot(shape.corners[shape.triangles[i]].at - inside, face);
    }
    shape.triangles = std::move(kept);
    if (volume < 0)
        for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3)
            std::swap(shape.triangles[i + 1], shape.triangles[i + 2]);

    std::vector<Vec3> faces(shape.corners.size(), Vec3(0));
    for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3)
        for (size_t k = 0; k < 3; k++) faces[shape.triangles[i + k]] += Face(shape, i);
    for (size_t i = 0; i < faces.size(); i++) {
        Vec3& normal = shape.corners[i].normal;
        if (glm::dot(normal, normal) < 0.5f) normal = Normalized(faces[i]);
        else if (glm::dot(normal, faces[i]) < 0) normal = -normal;
    }
}

}  // namespace

std::vector<float> Even(int count, float from, float to) {
    std::vector<float> values;
    for (int i = 0; i <= count; i++) values.push_back(Lerp(from, to, float(i) / float(count)));
    return values;
}

namespace {

Shape Grid(const std::vector<float>& us, const std::vector<float>& vs, const std::function<Vec3(float, float)>& at) {
    constexpr float Step = 1e-3f;
    Shape shape;
    for (float v : vs)
        for (float u : us) {
            Vec3 alongU = at(u + Step, v) - at(u - Step, v), alongV = at(u, v + Step) - at(u, v - Step);
            Vec3 normal = glm::cross(alongU, alongV);
            float size = glm::length(normal), most = glm::length(alongU) * glm::length(alongV);
            bool clear = glm::length(alongU) > 1e-6f && glm::length(alongV) > 1e-6f && size > 0.05f * most;
            shape.corners.push_back({at(u, v), clear ? normal / size : Vec3(0), v, {}, false});
        }
    uint32_t wide = uint32_t(us.size());
    for (uint32_t j = 0; j + 1 < vs.size(); j++)
        for (uint32_t i = 0; i + 1 < wide; i++) {
            uint32_t a = j * wide + i, b = a + 1, c = a + wide, d = c + 1;
            for (uint32_t corner : {a, c, b, b, c, d}) shape.triangles.push_back(corner);
        }
    return shape;
}

}  // namespace

Shape Sheet(const std::vector<float>& us, const std::vector<float>& vs, const std::function<Vec3(float, float)>& at,
            Vec3 inside) {
    Shape shape = Grid(us, vs, at);
    Settle(shape, inside);
    return shape;
}

// --- Boxes and balls: cubes with rounded faces ---

namespace {

struct Sample { float flat, tangent; };    // position on the flat part, and tangent of the angle on the round part

std::vector<Sample> RoundedEdge(float flat, int arcs, int flats) {
    std::vector<Sample> samples;
    if (flats == 0) {    // a ball: round from edge to edge
        for (int i = 0; i <= arcs; i++) samples.push_back({0, std::tan(Radians(-45 + 90.0f * float(i) / float(arcs)))});
        return samples;
    }
    for (int i = 0; i <= arcs; i++) samples.push_back({-flat, std::tan(Radians(-45 + 45.0f * float(i) / float(arcs)))});
    for (int i = 1; i < flats; i++) samples.push_back({Lerp(-flat, flat, float(i) / float(flats)), 0});
    for (int i = flat > 1e-5f ? 0 : 1; i <= arcs; i++)
        samples.push_back({flat, std::tan(Radians(45.0f * float(i) / float(arcs)))});
    return samples;
}

Shape Rounded(Vec3 flat, float radius, int arcs, int flats) {
    Shape shape;
    for (int axis = 0; axis < 3; axis++)
        for (float side : {-1.0f, 1.0f}) {
            int u = (axis + 1) % 3, v = (axis + 2) % 3;
            auto us = RoundedEdge(flat[u], arcs, flats), vs = RoundedEdge(flat[v], arcs, flats);
            uint32_t first = uint32_t(shape.corners.size()), wide = uint32_t(us.size());
            for (const Sample& sv : vs)
                for (const Sample& su : us) {
                    Vec3 normal(0), middle(0);
                    normal[axis] = side, normal[u] = su.tangent, normal[v] = sv.tangent;
                    middle[axis] = side * flat[axis], middle[u] = su.flat, middle[v] = sv.flat;
                    normal = glm::normalize(normal);
                    shape.corners.push_back({middle + normal * radius, normal, 0, {}, false});
                }
            for (uint32_t j = 0; j + 1 < vs.size(); j++)
                for (uint32_t i = 0; i + 1 < wide; i++) {
                    uint32_t a = first + j * wide + i, b = a + 1, c = a + wide, d = c + 1;
                    if (side > 0) for (uint32_t corner : {a, b, c, b, d, c}) shape.triangles.push_back(corner);
                    else for (uint32_t corner : {a, c, b, b, c, d}) shape.triangles.push_back(corner);
                }
        }
    Settle(shape);
    float low = 1e9f, high = -1e9f;
    for (auto& c : shape.corners) low = std::min(low, c.at.y), high = std::max(high, c.at.y);
    for (auto& c : shape.corners) c.along = (c.at.y - low) / std::max(high - low, 1e-6f);
    return shape;
}

}  // namespace

Shape Box(Vec3 half, float radius, int flats) {
    radius = std::min({radius, half.x, half.y, half.z});
    float middle = half.x + half.y + half.z - std::min({half.x, half.y, half.z}) - std::max({half.x, half.y, half.z});
    if (!roundsEdges && radius < 0.4f * middle) radius = 0;    // very round ones, such as cushions, stay round
    int arcs = Segments(radius > 0.1f ? 3 : radius > 0.0125f ? 2 : 1, 1);
    return Rounded(half - radius, radius, arcs, flats);
}

Shape Ball(Vec3 half) {
    float size = std::max({half.x, half.y, half.z});
    int segments = size > 0.3f     ? 12
                   : size > 0.16f  ? 8
                   : size > 0.085f ? 6
                   : size > 0.008f ? 4
                                   : 2;    // a quarter of the way round
    Shape shape = Rounded(Vec3(0), 1, Segments(float(segments), 2), 0);
    shape.Place(Placement(Vec3(0), Quat(1, 0, 0, 0), half));
    return shape;
}

Shape Ring(float radius, float thickness, float from, float to) {
    float share = std::abs(to - from) / 360;
    int around = Segments((radius > 0.15f   ? 30
                           : radius > 0.06f ? 20
                                            : 14) *
                              share,
                          4),
        tube = Segments(thickness > 0.03f    ? 10
                        : thickness > 0.015f ? 7
                                             : 5,
                        4);
    auto at = [&](float u, float v) {
        float a = Radians(Lerp(from, to, v)), b = Radians(u * 360);
        float out = radius + thickness * std::cos(b);
        return Vec3(out * std::sin(a), thickness * std::sin(b), out * std::cos(a));
    };
    return Sheet(Even(tube), Even(around), at);
}

// --- Splines ---

namespace {

template <class Value>
Value Spline(const std::vector<Value>& points, float share) {
    if (points.size() == 1) return points[0];
    float at = Clamp01(share) * float(points.size() - 1);
    int i = std::min(int(at), int(points.size()) - 2);
    float t = at - float(i);
    auto point = [&](int k) {
        if (k < 0) return points[0] * 2.0f - points[1];
        if (k >= int(points.size())) return points.back() * 2.0f - points[points.size() - 2];
        return points[size_t(k)];
    };
    Value a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
    return (b * 2.0f + (c - a) * t + (a * 2.0f - b * 5.0f + c * 4.0f - d) * (t * t) +
            (b * 3.0f - a - c * 3.0f + d) * (t * t * t)) *
           0.5f;
}

}  // namespace

Vec3 Along(const Points& points, float share) { return Spline(points, share); }
float Along(const std::vector<float>& values, float share) { return Spline(values, share); }

Shape Tube(const Points& points, const std::vector<float>& radii, const std::vector<Shape::Band>& bands,
           const std::vector<float>& rings) {
    float thickest = *std::max_element(radii.begin(), radii.end());
    int around = thickest > 0.08f ? 14 : thickest > 0.04f ? 10 : thickest > 0.02f ? 8 : thickest > 0.01f ? 6 : 5;
    around = Segments(float(around), 5);

    // The total bend of the spline sets the number of segments.
    float bend = 0;
    Vec3 before = points[0], way(0);
    constexpr int Fine = 64;
    for (int i = 1; i <= Fine; i++) {
        Vec3 at = Along(points, float(i) / Fine), now = Normalized(at - before);
        if (i > 1) bend += Angle(way, now);
        before = at, way = now;
    }
    int steps = Segments(
        std::max({1.0f, bend / (thickest > 0.02f ? 11 : 16), radii.size() > 2 ? float(radii.size() - 1) * 1.5f : 1.0f}),
        2);
    int caps = thickest > 0.05f ? 3 : thickest > 0.015f ? 2 : 1;

    struct Slice { Vec3 at, way; float radius, along; };
    std::vector<Slice> slices;
    Vec3 startWay = Normalized(Along(points, 0.001f) - Along(points, 0)),
         endWay = Normalized(Along(points, 1) - Along(points, 0.999f));
    for (int i = 0; i < caps; i++) {
        float a = Radians(90.0f * float(i) / float(caps));
        slices.push_back(
            {Along(points, 0) - startWay * (radii.front() * std::cos(a)), startWay, radii.front() * std::sin(a), 0});
    }
    std::vector<float> shares = Even(steps);
    std::erase_if(shares, [&](float share) {    // the required rings replace nearby ones
        return share > 0 && share < 1 &&
               std::any_of(rings.begin(), rings.end(), [&](float ring) { return std::abs(share - ring) < 0.05f; });
    });
    for (float ring : rings)
        if (ring > 0 && ring < 1) shares.push_back(ring);
    for (const Shape::Band& band : bands)
        for (float cut : {band.along.x, band.along.y})
            if (cut > 0 && cut < 1) shares.push_back(cut);
    std::sort(shares.begin(), shares.end());
    shares.erase(std::unique(shares.begin(), shares.end(), [](float a, float b) { return b - a < 1e-4f; }), shares.end());
    for (float t : shares) {
        Vec3 way = Normalized(Along(points, std::min(t + 0.001f, 1.0f)) - Along(points, std::max(t - 0.001f, 0.0f)));
        slices.push_back({Along(points, t), way, std::max(Along(radii, t), 0.0005f), t});
    }
    for (int i = caps - 1; i >= 0; i--) {
        float a = Radians(90.0f * float(i) / float(caps));
        slices.push_back(
            {Along(points, 1) + endWay * (radii.back() * std::cos(a)), endWay, radii.back() * std::sin(a), 1});
    }

    Shape shape;
    Vec3 side = Normalized(glm::cross(std::abs(startWay.y) < 0.9f ? Vec3(0, 1, 0) : Vec3(1, 0, 0), startWay)),
         direction = startWay;
    for (size_t j = 0; j < slices.size(); j++) {
        side = FromTo(direction, slices[j].way) * side;    // follows the bend without twisting
        direction = slices[j].way;
        Vec3 up = glm::cross(direction, side);
        float slope = 0;
        if (j && j + 1 < slices.size())
            slope = (slices[j + 1].radius - slices[j - 1].radius) /
                    std::max(glm::length(slices[j + 1].at - slices[j - 1].at), 1e-5f);
        for (int i = 0; i <= around; i++) {
            float a = 2 * Pi * float(i) / float(around);
            Vec3 out = side * std::cos(a) + up * std::sin(a);
            Vec3 normal = Normalized(out - direction * slope);
            if (j == 0) normal = -startWay;
            if (j + 1 == slices.size()) normal = endWay;
            shape.corners.push_back({slices[j].at + out * slices[j].radius, normal, slices[j].along, {}, false});
        }
    }
    uint32_t wide = uint32_t(around) + 1;
    for (uint32_t j = 0; j + 1 < slices.size(); j++)
        for (uint32_t i = 0; i + 1 < wide; i++) {
            uint32_t a = j * wide + i;
            for (uint32_t corner : {a, a + wide, a + 1, a + 1, a + wide, a + wide + 1})
                shape.triangles.push_back(corner);
        }
    Settle(shape);
    shape.Paint(bands);
    return shape;
}

Shape Lathe(const Outline& profile, float depth, const std::vector<Shape::Band>& bands, int sides) {
    // Each stretch between two creases is a separate spline.
    std::vector<Outline> stretches(1);
    for (Vec2 point : profile) {
        if (!stretches.back().empty() && glm::length(point - stretches.back().back()) < 1e-6f)
            stretches.push_back({point});
        else stretches.back().push_back(point);
    }
    float widest = 0, low = 1e9f, high = -1e9f;
    for (Vec2 p : profile) widest = std::max(widest, p.x), low = std::min(low, p.y), high = std::max(high, p.y);
    int around = Segments(widest > 0.25f ? 32 : widest > 0.15f ? 24 : widest > 0.05f ? 14 : 9, 6);
    if (sides) around = sides;
    std::vector<float> columns = Even(around);
    for (const Shape::Band& band : bands)
        for (float edge : {band.around.x, band.around.y})
            if (band.around.x != band.around.y) columns.push_back(edge / 360 - std::floor(edge / 360));
    std::sort(columns.begin(), columns.end());
    Shape shape;
    for (const Outline& stretch : stretches) {
        if (stretch.size() < 2) continue;
        int steps = Segments(float(stretch.size() - 1) * (stretch.size() > 2 && stretch.size() < 7 ? 1.6f : 1.0f), 1);
        if (sides || steps < int(stretch.size()) - 1) steps = int(stretch.size()) - 1;
        auto at = [&](float u, float v) {
            Vec2 p = Spline(stretch, v);
            float a = 2 * Pi * u;
            return Vec3(std::max(p.x, 0.0f) * std::sin(a), p.y, std::max(p.x, 0.0f) * std::cos(a) * depth);
        };
        std::vector<float> rows = Even(steps);
        for (const Shape::Band& band : bands)
            for (float edge : {band.along.x, band.along.y})    // a row wherever the profile crosses the band's edge
                for (int i = 0; i < 200; i++) {
                    float a = Spline(stretch, float(i) / 200).y - Lerp(low, high, edge),
                          b = Spline(stretch, float(i + 1) / 200).y - Lerp(low, high, edge);
                    if ((a < 0) != (b < 0)) rows.push_back((float(i) + a / (a - b)) / 200);
                }
        std::sort(rows.begin(), rows.end());
        Shape part = Grid(columns, rows, at);
        for (size_t i = 0; i < part.corners.size(); i++) part.corners[i].around = 360 * columns[i % columns.size()];
        shape.Add(part);
    }
    Settle(shape);
    for (auto& c : shape.corners) c.along = (c.at.y - low) / std::max(high - low, 1e-6f);
    shape.Paint(bands);
    return shape;
}

// --- Plates ---

Outline Star(float outer, float inner, int points) {
    Outline outline;
    for (int i = 0; i < points * 2; i++) {
        float a = Pi * float(i) / float(points), r = i % 2 ? inner : outer;
        outline.push_back({r * std::sin(a), r * std::cos(a)});
    }
    return outline;
}

Outline Circle(float radius, int segments) {
    Outline outline;
    for (int i = 0; i < segments; i++) {
        float a = 2 * Pi * float(i) / float(segments);
        outline.push_back({radius * std::sin(a), radius * std::cos(a)});
    }
    return outline;
}

Outline Heart(float width) {
    Outline outline;
    for (int i = 0; i < 36; i++) {
        float a = 2 * Pi * float(i) / 36, s = std::sin(a);
        if (i % 18 && std::abs(s) < 0.4f) continue;    // too many points at the notch and the tip
        float x = 16 * s * s * s, y = 13 * std::cos(a) - 5 * std::cos(2 * a) - 2 * std::cos(3 * a) - std::cos(4 * a);
        outline.push_back(Vec2(x, y + 2) * (width / 32));
    }
    return outline;
}

namespace {

float Area(const Outline& o) {
    float area = 0;
    for (size_t i = 0; i < o.size(); i++) {
        Vec2 a = o[i], b = o[(i + 1) % o.size()];
        area += a.x * b.y - b.x * a.y;
    }
    return area / 2;
}

float Extent(const Outline& outline) {
    float most = 0;
    for (Vec2 p : outline) most = std::max(most, glm::length(p));
    return most;
}

Outline RoundCorners(const Outline& outline, float corner) {
    if (corner <= 0 || outline.size() > 20) return outline;
    int least = corner > 0.18f ? 2 : 1;    // an arch stays round at every level of detail
    int steps = Segments(Extent(outline) > 0.25f ? 4 : Extent(outline) > 0.08f ? 2 : 1, least);
    Outline rounded;
    size_t count = outline.size();
    for (size_t i = 0; i < count; i++) {
        Vec2 before = outline[(i + count - 1) % count], at = outline[i], after = outline[(i + 1) % count];
        float reach = std::min({corner, glm::length(before - at) * 0.48f, glm::length(after - at) * 0.48f});
        Vec2 from = at + glm::normalize(before - at) * reach, to = at + glm::normalize(after - at) * reach;
        for (int s = 0; s <= steps; s++) {
            float t = float(s) / float(steps);
            rounded.push_back(from * ((1 - t) * (1 - t)) + at * (2 * t * (1 - t)) + to * (t * t));
        }
    }
    return rounded;
}

// Moves the outline inwards. Points that would cross, at tips, are merged.
Outline Inset(const Outline& outline, const std::vector<Vec2>& inwards, float by) {
    size_t count = outline.size();
    Outline inner(count);
    for (size_t i = 0; i < count; i++) inner[i] = outline[i] + inwards[i] * by;
    for (int round = 0; round < 8; round++)
        for (size_t i = 0; i < count; i++) {
            Vec2 &a = inner[i], &b = inner[(i + 1) % count];
            if (glm::dot(b - a, outline[(i + 1) % count] - outline[i]) < 0) a = b = (a + b) / 2.0f;
        }
    return inner;
}

}  // namespace

Shape Plate(Outline outline, float corner, float half, float bevel) {
    if (Area(outline) < 0) std::reverse(outline.begin(), outline.end());
    outline = RoundCorners(outline, corner);
    size_t count = outline.size();
    std::vector<Vec2> inwards(count);
    for (size_t i = 0; i < count; i++) {
        Vec2 a = outline[(i + count - 1) % count], b = outline[i], c = outline[(i + 1) % count];
        auto left = [](Vec2 d) { float l = glm::length(d); return l > 1e-9f ? Vec2(-d.y, d.x) / l : Vec2(0); };
        Vec2 sum = left(b - a) + left(c - b);
        float size = glm::length(sum);
        inwards[i] = size > 1e-4f ? sum / size / std::max(size / 2, 0.5f) : left(c - b);
    }
    bool rimless = !roundsEdges && bevel <= 0 && half < 0.04f;    // it lies on a wall, such as a window: no rim
    bevel = roundsEdges ? std::min(bevel, half) : 0;
    // From the front face around the rounded edge to the back face.
    struct Row { float inset, z, tilt; };    // tilt: 0 forwards, 90 outwards, 180 backwards
    std::vector<Row> rows;
    int arcs = Extent(outline) > 0.25f ? Segments(3, 2) : Extent(outline) > 0.06f ? 2 : 1;
    for (int i = 0; i <= arcs; i++) {
        float a = 90.0f * float(i) / float(arcs);
        rows.push_back({bevel * (1 - std::sin(Radians(a))), half - bevel * (1 - std::cos(Radians(a))), a});
    }
    for (int i = bevel < half - 1e-5f ? 0 : 1; i <= arcs; i++) {
        float a = 90 + 90.0f * float(i) / float(arcs);
        rows.push_back({bevel * (1 - std::sin(Radians(a))), -half + bevel * (1 + std::cos(Radians(a))), a});
    }
    Shape shape;
    for (const Row& row : rows) {
        Outline inner = Inset(outline, inwards, row.inset);
        for (size_t i = 0; i <= count; i++) {
            Vec2 in = inwards[i % count], at = inner[i % count];
            Vec2 out = -in / std::max(glm::length(in), 1e-5f);
            float a = Radians(row.tilt);
            shape.corners.push_back({Vec3(at, row.z), Vec3(out * std::sin(a), std::cos(a)), 0, {}, false});
        }
    }
    uint32_t wide = uint32_t(count) + 1;
    for (uint32_t j = 0; !rimless && j + 1 < rows.size(); j++)
        for (uint32_t i = 0; i + 1 < wide; i++) {
            uint32_t a = j * wide + i;
            for (uint32_t c : {a, a + wide, a + 1, a + 1, a + wide, a + wide + 1}) shape.triangles.push_back(c);
        }
    std::vector<uint32_t> flat = Triangulate(outline);
    uint32_t back = uint32_t(rows.size() - 1) * wide;
    for (size_t i = 0; i + 2 < flat.size(); i += 3) {
        for (uint32_t c : {flat[i], flat[i + 2], flat[i + 1]}) shape.triangles.push_back(c);
        for (uint32_t c : {flat[i], flat[i + 1], flat[i + 2]}) shape.triangles.push_back(back + c);
    }
    // Makes each triangle face the way of its normals, and removes those without an area.
    std::vector<uint32_t> kept;
    for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3) {
        uint32_t* t = &shape.triangles[i];
        Vec3 face = Face(shape, i);
        if (glm::dot(face, face) < 1e-16f) continue;
        if (glm::dot(face, shape.corners[t[0]].normal + shape.corners[t[1]].normal + shape.corners[t[2]].normal) < 0)
            std::swap(t[1], t[2]);
        kept.insert(kept.end(), t, t + 3);
    }
    shape.triangles = std::move(kept);
    return shape;
}

Shape Pillow(Outline outline, float corner, float dome) {
    outline = RoundCorners(outline, corner);
    Vec2 middle(0);
    for (Vec2 p : outline) middle += p / float(outline.size());
    auto at = [&](float u, float v) {
        float way = u * float(outline.size());
        size_t i = size_t(std::floor(way) + float(outline.size())) % outline.size();
        Vec2 edge = outline[i] + (outline[(i + 1) % outline.size()] - outline[i]) * (way - std::floor(way));
        return Vec3(middle + (edge - middle) * v, dome * (1 - v * v));
    };
    return Sheet(Even(int(outline.size())), Even(Segments(4, 2)), at, Vec3(middle, -1));
}

Shape Visor(const VisorForm& form) {
    auto on = [&](float side, float v, float up) {
        float a = Radians(form.arc * side), r = form.radius + form.out * v * std::cos(1.3f * a);
        float height = form.fall[0] + form.fall[1] * v + form.fall[2] * v * v + form.fall[3] * v * side * side;
        return Vec3(r * std::sin(a), height + up, r * std::cos(a));
    };
    return Sheet(
        Even(Segments(16, 8), -1, 1), {0, 0.2f, 0.38f, 0.46f, 0.5f, 0.54f, 0.62f, 0.8f, 1},
        [&](float u, float v) {    // along the top, around the edge and back along the bottom
            float out = 1 - std::abs(v * 2 - 1), side = v < 0.5f ? 1.0f : -1.0f;
            return on(u, out, form.half * side * std::sqrt(std::max(0.0f, 1 - out * out * out * out)));
        },
        on(0, 0.5f, 0));
}

}  // namespace content
