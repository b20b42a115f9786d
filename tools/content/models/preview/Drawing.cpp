/*
 * Draws posed glTF models into a picture without a graphics card. PosedModel applies a moment of a
 * clip to the nodes, moves the corners with their bones and collects the triangles of all meshes.
 * Drawing::Add builds a shadow map for the model, projects its triangles into a strip of the
 * picture and colours the nearest points with Lit. All calls of Add share the depths and colours
 * of the picture, which hold Fine by Fine samples per pixel. Colours stay squared until Pixels
 * takes their roots and averages the samples.
 */
#include "preview/Drawing.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"

namespace content {

// --- The model in one moment ---

namespace {

struct Node { Vec3 at{0}, size{1}; Quat turn{1, 0, 0, 0}; int parent = -1; };

Vec3 ThreeOf(const Data& data, Vec3 otherwise) {
    return data.Size() == 3 ? Vec3(data[0].Number(), data[1].Number(), data[2].Number()) : otherwise;
}

// Overwrites the nodes' values with those of the clip at this time. Nodes without a channel keep
// what they had, so the rest position must be filled in first.
void Play(const Glb& glb, const std::string& clip, float time, std::vector<Node>& nodes) {
    for (const Data& animation : glb.json["animations"].Items()) {
        if (animation["name"].Text() != clip) continue;
        for (const Data& channel : animation["channels"].Items()) {
            const Data& sampler = animation["samplers"][size_t(channel["sampler"].Integer())];
            std::vector<float> times = glb.Floats(sampler["input"].Integer()),
                               values = glb.Floats(sampler["output"].Integer());
            Node& node = nodes[size_t(channel["target"]["node"].Integer())];
            const std::string& path = channel["target"]["path"].Text();
            size_t next = size_t(std::upper_bound(times.begin(), times.end(), time) - times.begin());
            // `next` is the first key after `time`. With keys at 0, 0.5 and 1 and time 0.6, a is
            // 1, b is 2 and the share is 0.2. Before the first key or after the last, a equals b,
            // which holds the end value and avoids a division by 0.
            size_t b = std::min(next, times.size() - 1), a = next ? next - 1 : 0, wide = path == "rotation" ? 4 : 3;
            float share = a == b ? 0 : (time - times[a]) / (times[b] - times[a]);
            const float *from = &values[a * wide], *to = &values[b * wide];
            if (path == "rotation")
                node.turn = Slerp(Quat(from[3], from[0], from[1], from[2]), Quat(to[3], to[0], to[1], to[2]), share);
            else
                (path == "scale" ? node.size : node.at) =
                    Lerp(Vec3(from[0], from[1], from[2]), Vec3(to[0], to[1], to[2]), share);
        }
        return;
    }
    throw Exception("there is no clip " + clip);
}

}  // namespace

PosedModel::PosedModel(const Glb& glb, const std::string& clip, float time) {
    std::vector<Node> nodes(glb.json["nodes"].Size());
    for (size_t i = 0; i < nodes.size(); i++) {
        const Data& said = glb.json["nodes"][i];
        nodes[i].at = ThreeOf(said["translation"], Vec3(0));
        nodes[i].size = ThreeOf(said["scale"], Vec3(1));
        const Data& turn = said["rotation"];
        if (turn.Size() == 4)
            nodes[i].turn = Quat(float(turn[3].Number()), float(turn[0].Number()), float(turn[1].Number()),
                                 float(turn[2].Number()));
        // glTF lists children, while the matrices below need the way up. The child may come
        // earlier or later in the list, as all nodes already exist.
        for (const Data& child : said["children"].Items()) nodes[size_t(child.Integer())].parent = int(i);
    }
    if (!clip.empty()) Play(glb, clip, time, nodes);
    // Multiplies the placements from the node up to its root, each ancestor on the left. It reads
    // the nodes as they are now, so the clip must have been applied.
    auto world = [&](int node) {
        Mat4 place(1);
        for (; node >= 0; node = nodes[size_t(node)].parent)
            place = Placement(nodes[size_t(node)].at, nodes[size_t(node)].turn, nodes[size_t(node)].size) * place;
        return place;
    };
    std::vector<Mat4> bones;
    const Data& skin = glb.json["skins"][size_t(0)];
    if (!skin.IsNull()) {
        std::vector<float> inverse = glb.Floats(skin["inverseBindMatrices"].Integer());
        for (size_t i = 0; i < skin["joints"].Size(); i++) {
            Mat4 bind;
            std::copy_n(&inverse[i * 16], 16, &bind[0][0]);
            // The inverse bind matrix brings a corner from the mesh's rest position into the
            // joint's space; the joint's matrix then puts it where the pose has it.
            bones.push_back(world(int(skin["joints"][i].Integer())) * bind);
        }
    }

    for (size_t n = 0; n < nodes.size(); n++) {
        const Data& said = glb.json["nodes"][n];
        if (!said.Has("mesh")) continue;
        for (const Data& piece : glb.json["meshes"][size_t(said["mesh"].Integer())]["primitives"].Items()) {
            const Data& numbers = piece["attributes"];
            auto floats = [&](const char* name) {
                return numbers.Has(name) ? glb.Floats(numbers[name].Integer()) : std::vector<float>();
            };
            auto at = floats("POSITION"), normal = floats("NORMAL"), colour = floats("COLOR_0"),
                 surface = floats("_SURFACE"), weights = floats("WEIGHTS_0");
            std::vector<uint32_t> joints =
                numbers.Has("JOINTS_0") ? glb.Integers(numbers["JOINTS_0"].Integer()) : std::vector<uint32_t>();
            // All pieces share one list of corners, so the indices of this piece are shifted by
            // the number already there.
            uint32_t first = uint32_t(corners.size());
            for (size_t i = 0; i < at.size() / 3; i++) {
                // A piece without joints follows its node. A skinned one starts from a zero matrix
                // and adds up to four bones by weight, so its node's own placement plays no part.
                Mat4 place = joints.empty() ? world(int(n)) : Mat4(0);
                for (size_t k = 0; k < 4 && !joints.empty(); k++)
                    place += bones[joints[i * 4 + k]] * weights[i * 4 + k];
                Corner corner{};
                corner.at = FromGltf(Vec3(place * Vec4(at[i * 3], at[i * 3 + 1], at[i * 3 + 2], 1)));
                Vec3 way(normal[i * 3], normal[i * 3 + 1], normal[i * 3 + 2]);
                glm::mat3 turn(place);
                // The inverse transpose keeps normals upright on their surface under uneven
                // scaling. A part scaled to nothing has no inverse, so it gets a fixed normal.
                corner.normal = std::abs(glm::determinant(turn)) > 1e-12f
                                    ? Normalized(FromGltf(glm::transpose(glm::inverse(turn)) * way))
                                    : Vec3(0, 1, 0);
                corner.colour = colour.empty() ? Vec3(1) : Vec3(colour[i * 4], colour[i * 4 + 1], colour[i * 4 + 2]);
                corner.occlusion = 1, corner.gloss = 0.13f, corner.glow = 0, corner.rim = 1;
                // The four numbers per corner are occlusion, gloss, glow and rim; without them the
                // values above hold.
                if (!surface.empty())
                    corner.occlusion = surface[i * 4], corner.gloss = surface[i * 4 + 1],
                    corner.glow = surface[i * 4 + 2], corner.rim = surface[i * 4 + 3];
                corners.push_back(corner);
            }
            std::vector<uint32_t> order = glb.Integers(piece["indices"].Integer());
            for (size_t i = 0; i + 2 < order.size(); i += 3)
                for (size_t k : {0, 2, 1}) triangles.push_back(first + order[i + k]);    // the mirror turns them round
        }
    }
    // Goes through the triangles and not the corners, so corners that no triangle uses don't widen
    // the box.
    for (uint32_t i : triangles) low = glm::min(low, corners[i].at), high = glm::max(high, corners[i].at);
}

// --- Light ---

namespace {

// ToSun must have length 1, because its dot products are used as cosines.
const Vec3 ToSun = glm::normalize(Vec3(0.42f, 0.66f, 0.72f)), Sun(0.94f, 0.84f, 0.68f), Sky(0.46f, 0.50f, 0.61f),
           Ground(0.42f, 0.33f, 0.32f), Rim(0.55f, 0.55f, 0.60f);

// Fills a triangle given by x, y and depth; calls fill(column, row, shares of the three corners, depth).
template <class Fill>
void Scan(Vec3 a, Vec3 b, Vec3 c, int width, int height, Fill fill) {
    // Twice the signed area. The shares below have the same sign, so it cancels out and triangles
    // of either direction are filled. Triangles without area are left out, as the shares divide by
    // it.
    float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    if (std::abs(area) < 1e-9f) return;
    // The box is cut to the picture, so `fill` gets only columns and rows inside it.
    int left = std::max(0, int(std::floor(std::min({a.x, b.x, c.x})))),
        right = std::min(width - 1, int(std::ceil(std::max({a.x, b.x, c.x}))));
    int low = std::max(0, int(std::floor(std::min({a.y, b.y, c.y})))),
        high = std::min(height - 1, int(std::ceil(std::max({a.y, b.y, c.y}))));
    for (int y = low; y <= high; y++)
        for (int x = left; x <= right; x++) {
            Vec2 p(float(x) + 0.5f, float(y) + 0.5f);
            // Each share is the area opposite a corner. For (0, 0), (4, 0), (0, 4) and the pixel
            // centre (0.5, 0.5) the shares are 0.75, 0.125 and 0.125. Points on an edge count as
            // inside, so neighbouring triangles leave no gap.
            float u = ((b.x - p.x) * (c.y - p.y) - (b.y - p.y) * (c.x - p.x)) / area;
            float v = ((c.x - p.x) * (a.y - p.y) - (c.y - p.y) * (a.x - p.x)) / area;
            float w = 1 - u - v;
            if (u >= 0 && v >= 0 && w >= 0) fill(x, y, Vec3(u, v, w), u * a.z + v * b.z + w * c.z);
        }
}

// A map of the depths nearest to the sun, seen along its rays. The constructor sets `turn`,
// `middle` and `reach` before drawing, because On needs them.
class Shadow {
public:
    explicit Shadow(const PosedModel& model) : depths(Size * Size, 1e9f) {
        turn = glm::inverse(LookRotation(-ToSun));
        middle = (model.low + model.high) / 2.0f;
        reach = glm::length(model.high - model.low) / 2;
        for (size_t i = 0; i + 2 < model.triangles.size(); i += 3) {
            auto at = [&](size_t k) { return On(model.corners[model.triangles[i + k]].at); };
            Scan(at(0), at(1), at(2), Size, Size, [&](int x, int y, Vec3, float depth) {
                float& d = depths[size_t(y * Size + x)];
                d = std::min(d, depth);
            });
        }
    }
    // Returns the lit share of 25 samples around the point, which softens the shadow's edge: 10
    // lit samples give 0.4. The step along the normal and the margin of 0.004 keep a surface from
    // shading itself. Samples outside the map count as lit.
    float Light(Vec3 at, Vec3 normal) const {
        Vec3 p = On(at + normal * 0.025f);
        int lit = 0;
        for (int y = -2; y <= 2; y++)
            for (int x = -2; x <= 2; x++) {
                int column = int(p.x + float(x) * 1.6f), row = int(p.y + float(y) * 1.6f);
                lit += column < 0 || row < 0 || column >= Size || row >= Size ||
                       depths[size_t(row * Size + column)] > p.z - 0.004f;
            }
        return float(lit) / 25;
    }

private:
    static constexpr int Size = 1024;
    // Maps -reach to reach onto 0 to Size, so the middle lands at 512. `reach` is half the box's
    // diagonal, so the model fits from any direction. The depth stays in the model's units.
    Vec3 On(Vec3 at) const {
        Vec3 p = turn * (at - middle);
        return {(p.x / reach + 1) * Size / 2, (p.y / reach + 1) * Size / 2, p.z};
    }
    Quat turn;
    Vec3 middle;
    float reach;
    std::vector<float> depths;
};

// Rises from 0 to 1 with a level start and end: a quarter of the way gives 0.156, half gives 0.5.
float Smooth(float from, float to, float value) {
    float t = Clamp01((value - from) / (to - from));
    return t * t * (3 - 2 * t);
}

// Adds up sky and ground light, sunlight, highlights and a bright rim, then limits the brightness.
// The normal may have any length but 0, as it is normalized here.
Vec3 Lit(const PosedModel::Corner& c, Vec3 eye, const Shadow& shadow) {
    Vec3 n = Normalized(c.normal), v = Normalized(eye - c.at), half = Normalized(ToSun + v), a = c.colour;
    float o = c.occlusion, g = c.gloss, up = (n.y + 1) / 2, toSun = glm::dot(n, ToSun);
    float facing = 1 - Clamp01(glm::dot(n, v)), f = facing * facing * facing;
    // Shadows fade in only as the surface turns to the sun; a surface facing away is darkened by
    // `d` alone. `d` reaches 0 at a cosine of -0.25 and is still 0.2 at 0, which softens the edge
    // between light and dark.
    float s = Lerp(1, shadow.Light(c.at, n), Smooth(-0.05f, 0.20f, toSun)), d = Clamp01((toSun + 0.25f) / 1.25f);
    // Hidden places take on some of the surface's own colour instead of going grey: with occlusion
    // 0.5 this is 0.5 plus 0.2 times the colour.
    Vec3 tinted = Vec3(o) + a * (0.8f * (1 - o) * (1 - o));
    Vec3 lit = a * (Lerp(Ground, Sky, up) * tinted + Sun * (d * s * (1 + o) / 2));
    // Gloss raises the exponent from 12 to 160, so highlights get smaller and, through the factors
    // of g, brighter. Gloss 0 gives none.
    lit += Sun * (s * std::pow(Clamp01(glm::dot(n, half)), 12 + 148 * g * g) * g * g * (0.12f + 0.9f * g * g)) +
           Sky * (0.35f * g * g * o * f);
    lit += Rim * (f * up * c.rim * o) * (Vec3(0.35f) + a * 0.65f);
    // Comes after all the light, so a glow of 1 shows the plain colour whatever falls on it.
    lit = Lerp(lit, a, c.glow);
    for (int i = 0; i < 3; i++)
        if (lit[i] > 0.8f) lit[i] = 0.8f + (lit[i] - 0.8f) / (1 + 4 * (lit[i] - 0.8f));
    float grey = glm::dot(lit, Vec3(0.3f, 0.6f, 0.1f));
    // Moves each channel 8 percent further from the grey, for stronger colours. This can push a
    // channel below 0, hence the limit.
    return glm::max(Vec3(0), Vec3(grey) + (lit - grey) * 1.08f);
}

}  // namespace

// --- The picture ---

Drawing::Drawing(int width, int height) : width(width * Fine), height(height * Fine) {
    // The start depth is meant to lie behind every model, so the first triangle over a sample
    // replaces the sky.
    depths.assign(size_t(this->width * this->height), 1e9f);
    for (int y = 0; y < this->height; y++) {
        Vec3 sky = Lerp(Vec3(0.90f, 0.95f, 0.97f), Vec3(0.78f, 0.87f, 0.92f), float(y) / float(this->height));
        colours.insert(colours.end(), size_t(this->width), sky * sky);
    }
}

void Drawing::Add(const PosedModel& model, int x, int wide, float heading, float pitch) {
    Shadow shadow(model);
    Vec3 middle = (model.low + model.high) / 2.0f, size = model.high - model.low;
    // `x` and `wide` are in pixels of the finished picture. Scan clips to the strip's columns, so
    // the strip itself must lie within the picture.
    int from = x * Fine, columns = wide * Fine;
    constexpr float Opening = 0.18f;    // half the picture's height at distance 1
    // The height that the view must cover: the box's horizontal diagonal converted by the strip's
    // proportions, or the model's height plus a tenth. A diagonal of 2 in a strip twice as wide as
    // high needs 0.92, so a model of height 1 decides with 1.1.
    float across = std::max(std::hypot(size.x, size.z) * 0.92f * float(height) / float(columns), size.y * 1.1f);
    // Half the depth is added so that the front of the model, not its middle, is at the distance
    // calculated for the view.
    float distance = across / 2 / Opening + std::max(size.x, size.z) / 2;
    Quat turn = FromEuler({pitch, 180 + heading, 0});
    Vec3 eye = middle - turn * Vec3(0, 0, distance);
    Quat back = glm::inverse(turn);
    // Projects a point into the strip's samples; z keeps the distance ahead of the eye for the
    // depth comparison.
    auto on = [&](Vec3 at) {
        Vec3 p = back * (at - eye);
        float scale = float(height) / 2 / Opening / p.z;
        return Vec3(float(columns) / 2 + p.x * scale, float(height) / 2 + p.y * scale, p.z);
    };
    for (size_t i = 0; i + 2 < model.triangles.size(); i += 3) {
        const PosedModel::Corner* t[3];
        for (size_t k = 0; k < 3; k++) t[k] = &model.corners[model.triangles[i + k]];
        Vec3 a = on(t[0]->at), b = on(t[1]->at), c = on(t[2]->at);
        if ((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x) >= 0) continue;    // its back; fronts are clockwise
        Scan(a, b, c, columns, height, [&](int px, int py, Vec3 share, float depth) {
            size_t at = size_t(py * width + from + px);
            // Hidden samples are skipped before the costly shading. Nearer triangles that come
            // later draw over it, so their order doesn't matter.
            if (depth >= depths[at]) return;
            depths[at] = depth;
            // Starts at zero, because the shares of the three corners are added up.
            PosedModel::Corner mixed{};
            for (int k = 0; k < 3; k++) {
                const PosedModel::Corner& corner = *t[k];
                mixed.at += corner.at * share[k], mixed.normal += corner.normal * share[k],
                    mixed.colour += corner.colour * share[k];
                mixed.occlusion += corner.occlusion * share[k], mixed.gloss += corner.gloss * share[k];
                mixed.glow += corner.glow * share[k], mixed.rim += corner.rim * share[k];
            }
            colours[at] = Lit(mixed, eye, shadow);
        });
    }
}

// Packs each pixel with red in the lowest byte, then green, blue and a full alpha.
std::vector<uint32_t> Drawing::Pixels() const {
    std::vector<uint32_t> pixels;
    for (int y = 0; y < height; y += Fine)
        for (int x = 0; x < width; x += Fine) {
            Vec3 sum(0);
            for (int v = 0; v < Fine; v++)
                for (int u = 0; u < Fine; u++)
                    sum += glm::sqrt(glm::min(colours[size_t((y + v) * width + x + u)], Vec3(1)));
            sum *= 255.0f / (Fine * Fine);
            pixels.push_back(0xFF000000u | uint32_t(sum.b) << 16 | uint32_t(sum.g) << 8 | uint32_t(sum.r));
        }
    return pixels;
}

}  // namespace content
