/*
 * Builds a whole figure, its skeleton and its meshes, from the entries of a source. The
 * constructor reads the proportions; Build then adds the joints and after them the body, tail,
 * arms and head. Each part makes shapes, gives them a Finish that holds colour, mesh and joints,
 * and hands both to model.Add. The parts find their joints by name, so BuildSkeleton must run
 * first. Missing entries get defaults that together make one complete figure. Arms and eyes are
 * built twice, with `side` 1 and -1.
 */
#include "models/Figure.h"

#include <algorithm>
#include <cmath>

#include "base/Value.h"

namespace content {

Colour FromHex(std::string_view hex) {
    Colour colour;
    Codec<Colour>::Read(std::string(hex), colour, nullptr);
    return colour;
}

// Returns a turn with y along `along` and z as near to `look` as a right angle allows. If the two
// are parallel, their cross product has no length, so another direction takes the place of `look`.
// Poser in Clips.cpp turns the hands with it too.
Quat Limb(Vec3 along, Vec3 look) {
    Vec3 y = Normalized(along), x = Normalized(glm::cross(y, look));
    if (glm::dot(x, x) < 0.5f) x = Normalized(glm::cross(y, Vec3(0.1f, 0.2f, 1)));
    return glm::normalize(glm::quat_cast(glm::mat3(x, y, glm::cross(x, y))));
}

namespace {

Mat4 Put(Vec3 at, float pitch = 0, float yaw = 0, float roll = 0, Vec3 size = Vec3(1)) {
    return Placement(at, FromEuler({pitch, yaw, roll}), size);
}

// `side` is 1 for the right and -1 for the left: measurements are written for the right and
// mirrored by the sign of x.
Vec3 Mirrored(Vec3 v, float side) { return {v.x * side, v.y, v.z}; }

Points Mirrored(Points points, float side) {
    for (Vec3& p : points) p.x *= side;
    return points;
}

float Number(const Data& data, size_t index, float otherwise) { return float(data[index].Number(otherwise)); }

}  // namespace

Figure::Figure(const Data& said, Model& model) : said(said), model(model) {
    const Data& size = said["body"];
    if (size.IsList()) body = {Number(size, 0, 1), Number(size, 1, 1), Number(size, 2, 1)};
    headSize = float(said["head"].Number(1));
    // Poser::Joints in Clips.cpp repeats this height to measure wrists from the head, so the two
    // must change together. A body and a head of size 1 put it at 0.90.
    headCentre = {0, 0.60f * body.y + 0.30f * headSize, 0.01f};
    const Data& skull = said["skull"];
    const Data& axes = skull["axes"];
    head.axes = {Number(axes, 0, 0.375f), Number(axes, 1, 0.315f), Number(axes, 2, 0.310f)};
    head.power = float(skull["power"].Number(2.35));
    head.cheeks = float(skull["cheeks"].Number(0.12));
    for (const Data& ruff : skull["ruffs"].Items()) head.ruffs.push_back({Number(ruff, 0, 0), Number(ruff, 1, 0), Number(ruff, 2, 0)});
    // Comes after the shape of the head is complete, because the muzzle sits on it, 23 degrees
    // below straight ahead.
    muzzleAt = head.At(0, -23);
}

Colour Figure::Named(const char* key, const char* otherwise) const {
    const std::string& hex = said["colours"][key].Text();
    return FromHex(hex.empty() ? otherwise : hex);
}

bool Figure::Wears(const char* part) const {
    for (const Data& worn : said["wears"].Items())
        if (worn.Text() == part) return true;
    return false;
}

// Binds a whole shape to one joint; parts that bend replace the stops. An unknown joint becomes
// number 0, `figure`, the first that BuildSkeleton adds.
Finish Figure::Cloth(const char* colour, const std::string& joint, float gloss) const {
    Finish finish;
    finish.colour = FromHex(colour);
    finish.gloss = gloss;
    finish.mesh = bodyMesh;
    finish.binding.stops = {{0, std::max(model.skeleton.Find(joint), 0)}};
    return finish;
}

void Figure::Build() {
    model.reach = 0.16f;
    BuildSkeleton();
    BuildBody();
    BuildTail();
    BuildArm(1);
    BuildArm(-1);
    BuildHead();
    BuildEye(1);
    BuildEye(-1);
    BuildMuzzle();
    BuildEars();
    if (Wears("cap")) BuildCap();
}

// --- Skeleton ---

int Figure::AddJoint(const std::string& name, const std::string& parent, Vec3 at, Quat turn, Vec3 size) {
    // The parent is looked up by name right away, so it must have been added before its children.
    // Place and turn are those in the whole figure, not relative to the parent.
    model.skeleton.joints.push_back({name, model.skeleton.Find(parent), at, turn, size});
    return int(model.skeleton.joints.size()) - 1;
}

void Figure::BuildSkeleton() {
    const Quat straight(1, 0, 0, 0);
    AddJoint("figure", "", {0, 0, 0});
    AddJoint("hips", "figure", OnBody({0, 0.30f, 0}));
    AddJoint("New_tavik_Hub001", "hips", OnBody({0, 0.365f, 0}));
    AddJoint("New_tavik_Hub002", "hips", OnBody({0, 0.46f, 0}));
    AddJoint("neck", "New_tavik_Hub002", OnBody({0, 0.62f, 0.01f}));
    const std::string headJoint = "New_tavik_Hub002Bone001Bone001";
    AddJoint(headJoint, "neck", headCentre, FromEuler({90, 0, 0}));    // y along the nose
    for (float side : {1.0f, -1.0f}) {
        float ear = float(said["ears"]["at"][0].Number(66)), high = float(said["ears"]["at"][1].Number(42));
        AddJoint(Side("ear", side), headJoint, OnHead(head.At(side * ear, high)));
        AddJoint(Side("brow", side), headJoint, OnHead(head.At(side * 25.5f, 29)));

        const Data& eye = said["eye"];
        float azimuth = Number(eye["at"], 0, 25.5f), elevation = Number(eye["at"], 1, -2);
        Vec3 half{Number(eye["size"], 0, 0.092f), Number(eye["size"], 1, 0.114f), 0};
        // Without a size, the depth is fixed at 0.051; with one, it follows the width.
        half.z = eye["size"].IsList() ? half.x * 0.55f : 0.051f;
        Mat4 frame = head.Frame(side * azimuth, elevation);
        // Eyes that followed the surface of the head would look sideways. Mixing in the forward
        // direction turns them to the front: a surface that points 30 degrees aside gives a look
        // of about 17 degrees.
        Vec3 look = Normalized(Vec3(frame[2]) * 0.55f + Vec3(0, 0, 0.45f));
        Quat turn = LookRotation(look);
        Vec3 at = OnHead(Vec3(frame[3]) - Vec3(frame[2]) * 0.012f);
        // The joint's size turns the unit ball of BuildEye into the real eye, and `gaze` and `lid`
        // move inside it. `face` hangs on the head instead, so it keeps its size when a pose
        // scales the eye to 0.
        AddJoint(Side("eye", side), headJoint, at, turn, half * headSize);
        AddJoint(Side("gaze", side), Side("eye", side), at, turn);
        AddJoint(Side("lid", side), Side("eye", side), at, turn);
        AddJoint(Side("face", side), headJoint, at, turn);
    }
    for (int i = 1; i <= 5; i++) {
        AddJoint("mouth " + std::to_string(i), headJoint, OnHead(muzzleAt + Vec3(0, -0.05f, 0.05f)));
        model.skeleton.joints.back().start = i == 1 ? 1.0f : 0.0f;
    }
    for (float side : {1.0f, -1.0f}) {
        // The same numbers as elbow and wrist in Rest() of Clips.cpp, and as the sleeve in
        // BuildArm. If they differ, the rest pose no longer matches the skeleton, or the sleeve no
        // longer fits its joints.
        Vec3 shoulder = OnBody(Mirrored({0.165f, 0.545f, 0}, side)), elbow = OnBody(Mirrored({0.262f, 0.455f, 0.015f}, side));
        Vec3 wrist = OnBody(Mirrored({0.30f, 0.365f, 0.055f}, side));
        AddJoint(Side("shoulder", side), "New_tavik_Hub002", shoulder);
        AddJoint(Side("upper arm", side), Side("shoulder", side), shoulder, Limb(elbow - shoulder, {0, 0, 1}));
        AddJoint(Side("elbow", side), Side("shoulder", side), elbow);
        AddJoint(Side("forearm", side), Side("elbow", side), elbow, Limb(wrist - elbow, {0, 0, 1}));
        Quat hand = Limb(wrist - elbow, {-side, 0, -0.35f});
        AddJoint(Side("hand", side), Side("elbow", side), wrist, hand);
        float thick = (body.x + body.y) / 2;
        // The fingers turn about their roots: BuildArm starts them at the same 0.118 along the
        // hand.
        Vec3 fingers = wrist + hand * Vec3(0, 0.118f, 0) * thick;
        AddJoint(Side("fingers", side), Side("hand", side), fingers, hand);
        AddJoint(Side("index", side), Side("hand", side), fingers, hand);
        // Knees and feet hang on `figure`, not on the hips, so that the feet stay on the ground
        // when a pose moves the hips.
        AddJoint(Side("knee", side), "figure", OnBody(Mirrored({0.11f, 0.20f, 0}, side)));
        AddJoint(Side("foot", side), "figure", OnBody(Mirrored({0.115f, 0.048f, 0.03f}, side)));
    }
    // The same points as the default tail in BuildTail, without its tip. Each joint is the child
    // of the one before, so a turn passes on to the rest of the tail.
    Points tail = {{0, 0.30f, -0.17f}, {0.14f, 0.20f, -0.32f}, {0.34f, 0.22f, -0.36f}, {0.46f, 0.40f, -0.34f}, {0.42f, 0.60f, -0.32f}};
    for (int i = 0; i < 5; i++)
        AddJoint("tail " + std::to_string(i + 1), i ? "tail " + std::to_string(i) : "hips", OnBody(tail[size_t(i)]), straight);
}

// --- Body ---

void Figure::BuildBody() {
    bool uniform = Wears("uniform");
    const char* trousers = "2F4A8C";
    std::string trousersHex = said["clothes"][1].IsText() ? said["clothes"][1].Text() : trousers;
    std::string shirtHex = said["clothes"][0].IsText() ? said["clothes"][0].Text() : "4C86DB";
    std::string shoesHex = said["clothes"][2].IsText() ? said["clothes"][2].Text() : "3A3048";
    const char *shirt = shirtHex.c_str(), *legs = trousersHex.c_str(), *shoes = shoesHex.c_str();
    // Limits legs and shoes for wide bodies: a width of 1.5 still gives 1.25.
    float thick = std::min(body.x, 1.25f);
    Mat4 stretched = Put({0, 0, 0}, 0, 0, 0, body);
    int hips = model.skeleton.Find("hips"), chest = model.skeleton.Find("New_tavik_Hub002");

    for (float side : {1.0f, -1.0f}) {
        // The upper half of the shoe is higher than the lower one.
        Shape shoe = Ball(Vec3(0.100f, 0.078f, 0.138f) * thick);
        shoe.Bend([](Vec3 p) { return p.y < 0 ? Vec3(p.x, p.y * 0.6f, p.z) : p; });
        model.Add(shoe, Cloth(shoes, Side("foot", side), 0.5f), Put(OnBody(Mirrored({0.115f, 0.048f, 0.03f}, side)), 0, 9 * side));
        Finish leg = Cloth(legs, "hips");
        // Along the tube from hip to ankle, the leg passes from the hips to the knee and on to the
        // foot, so the order of the points has to match that of the stops.
        leg.binding.stops = {{0.15f, hips}, {0.5f, model.skeleton.Find(Side("knee", side))}, {0.95f, model.skeleton.Find(Side("foot", side))}};
        Points points = Mirrored({{0.105f, 0.30f, 0}, {0.11f, 0.20f, 0}, {0.112f, 0.115f, 0}}, side);
        for (Vec3& p : points) p = OnBody(p);
        model.Add(Tube(points, {0.105f * thick, 0.096f * thick, 0.092f * thick}), leg);
    }
    model.Add(Lathe({{0, 0.20f}, {0.12f, 0.205f}, {0.205f, 0.25f}, {0.235f, 0.33f}, {0.225f, 0.37f}}, 0.9f), Cloth(legs, "hips"), stretched);
    Finish top = Cloth(shirt, "New_tavik_Hub002");
    // The lower edge goes with the hips and the upper part with the chest, so the shirt bends at
    // the waist.
    top.binding.stops = {{0.05f, hips}, {0.4f, chest}};
    model.Add(Lathe({{0.222f, 0.355f}, {0.224f, 0.42f}, {0.204f, 0.50f}, {0.168f, 0.57f}, {0.11f, 0.62f}, {0, 0.66f}}, 0.9f), top, stretched);
    // The belt reaches from 0.335 to 0.395 at a radius of up to 0.243 and so hides the seam, where
    // the trousers end at 0.37 and the shirt begins at 0.355, both with a smaller radius.
    model.Add(Lathe({{0.20f, 0.335f}, {0.234f, 0.337f}, {0.243f, 0.345f}, {0.243f, 0.385f}, {0.234f, 0.393f}, {0.20f, 0.395f}}, 0.915f),
              Cloth(uniform ? "4A3242" : "8A5A3A", "hips", 0.5f), stretched);
    // Without a uniform a white collar completes the body; everything after this return belongs to
    // the uniform.
    if (!uniform) {
        Shape collar = Ring(0.125f, 0.03f);
        model.Add(collar, Cloth("FFFFFF", "New_tavik_Hub002"), Put(OnBody({0, 0.60f, 0}), 0, 0, 0, body));
        return;
    }

    auto chestPart = [&](Shape shape, const char* colour, Vec3 at, float pitch, float yaw, float roll, float gloss) {
        model.Add(std::move(shape), Cloth(colour, "New_tavik_Hub002", gloss), stretched * Put(at, pitch, yaw, roll));
    };
    Outline buckle = {{-0.044f, -0.036f}, {0.044f, -0.036f}, {0.044f, 0.036f}, {-0.044f, 0.036f}};
    model.Add(Plate(buckle, 0.014f, 0.014f, 0.010f), Cloth("FFC53D", "hips", 0.8f), stretched * Put({0, 0.365f, 0.222f}));
    Outline inner = {{-0.022f, -0.016f}, {0.022f, -0.016f}, {0.022f, 0.016f}, {-0.022f, 0.016f}};
    model.Add(Plate(inner, 0.008f, 0.010f, 0.006f), Cloth("4A3242", "hips", 0.5f), stretched * Put({0, 0.365f, 0.230f}));
    if (Wears("belt things")) {
        model.Add(Box({0.035f, 0.04f, 0.025f}, 0.015f), Cloth("4A3242", "hips", 0.5f), stretched * Put({-0.165f, 0.35f, 0.15f}, 0, -48));
        model.Add(Box({0.028f, 0.05f, 0.022f}, 0.014f), Cloth("3A3F5E", "hips", 0.5f), stretched * Put({0.17f, 0.365f, 0.145f}, 0, 50));
        model.Add(Tube({{0, 0.04f, 0}, {0, 0.10f, 0}}, {0.006f, 0.006f}), Cloth("3A3F5E", "hips", 0.5f), stretched * Put({0.17f, 0.365f, 0.145f}, 0, 50));
    }
    for (float side : {1.0f, -1.0f}) {
        Outline collar = {{0, 0}, {0.10f * side, 0.015f}, {0.085f * side, -0.055f}, {0.03f * side, -0.06f}};
        chestPart(Plate(collar, 0.014f, 0.012f, 0.010f), "8FBDF5", {0, 0.605f, 0.150f}, -28, 14 * side, 0, 0.14f);
        chestPart(Box({0.045f, 0.012f, 0.035f}, 0.012f), "FFC53D", {0.155f * side, 0.585f, 0}, 0, 0, -33 * side, 0.8f);
    }
    chestPart(Plate({{-0.018f, 0}, {0.018f, 0}, {0.03f, -0.12f}, {0, -0.155f}, {-0.03f, -0.12f}}, 0.01f, 0.010f, 0.008f), "2F4A8C",
              {0, 0.60f, 0.152f}, -24, 0, 0, 0.14f);
    chestPart(Plate(Star(0.056f, 0.031f), 0.010f, 0.012f, 0.010f), "FFC53D", {0.105f, 0.485f, 0.163f}, -14, 30, 0, 0.8f);
}

void Figure::BuildTail() {
    const Data& tail = said["tail"];
    Points points = {{0, 0.30f, -0.17f}, {0.14f, 0.20f, -0.32f}, {0.34f, 0.22f, -0.36f}, {0.46f, 0.40f, -0.34f}, {0.42f, 0.60f, -0.32f}, {0.50f, 0.74f, -0.32f}};
    std::vector<float> radii = {0.05f, 0.055f, 0.058f, 0.060f, 0.060f, 0.050f};
    if (tail.IsMap()) {
        points.clear(), radii.clear();
        for (const Data& p : tail["way"].Items()) points.push_back({Number(p, 0, 0), Number(p, 1, 0), Number(p, 2, 0)});
        for (const Data& r : tail["radii"].Items()) radii.push_back(float(r.Number()));
    }
    // A source with a tail of its own but fewer than two points gets no tail, as a tube needs a
    // start and an end.
    if (points.size() < 2) return;
    for (Vec3& p : points) p = OnBody(p);
    Finish finish = Cloth("F79E38", "tail 1");
    finish.colour = Named("fur", "F79E38");
    finish.mesh = "tavik_weiba";
    finish.binding.stops.clear();
    // With the six default points the stops lie at 0, 0.2, 0.4, 0.6 and 0.8, one for each point
    // that has a joint, and the tip follows the last one.
    for (int i = 0; i < 5; i++) finish.binding.stops.push_back({float(i) / float(points.size() - 1), model.skeleton.Find("tail " + std::to_string(i + 1))});
    Shape shape = Tube(points, radii);
    // Bands are cut into the one tube: each ring of corners has the colour of its place.
    std::vector<Vec2> bands;
    // The default stripes belong to the default tail; a tail from the source has just the bands it
    // lists. The last band ends at 1.01, past the end, so that the tip is coloured too.
    if (!tail.IsMap()) bands = {{0.34f, 0.42f}, {0.52f, 0.60f}, {0.70f, 0.78f}, {0.87f, 1.01f}};
    for (const Data& band : tail["bands"].Items()) bands.push_back({Number(band, 0, 0), Number(band, 1, 0)});
    if (!bands.empty()) {
        std::vector<float> cuts;
        for (Vec2 band : bands) cuts.push_back(band.x), cuts.push_back(band.y);
        shape = BandedTube(points, radii, cuts, finish.colour, Named("bands", "6B3A2E"));
    }
    model.Add(shape, finish);
}

void Figure::BuildArm(float side) {
    bool uniform = Wears("uniform");
    float thick = (body.x + body.y) / 2;
    std::string sleeve = said["clothes"][0].IsText() ? said["clothes"][0].Text() : "4C86DB";
    Vec3 shoulder = OnBody(Mirrored({0.165f, 0.545f, 0}, side)), elbow = OnBody(Mirrored({0.262f, 0.455f, 0.015f}, side));
    Vec3 wrist = OnBody(Mirrored({0.30f, 0.365f, 0.055f}, side));
    Finish arm = Cloth(sleeve.c_str(), Side("upper arm", side));
    int upper = model.skeleton.Find(Side("upper arm", side)), lower = model.skeleton.Find(Side("forearm", side));
    // The sleeve is one tube through shoulder, elbow and wrist. Between 0.42 and 0.58 of its way
    // it passes from the upper arm's joint to that of the forearm, so the bend stays close to the
    // elbow.
    arm.binding.stops = {{0.42f, upper}, {0.58f, lower}};
    model.Add(Tube({shoulder, elbow, wrist}, {0.068f * thick, 0.066f * thick, 0.060f * thick}), arm);

    int handJoint = model.skeleton.Find(Side("hand", side));
    Quat turn = model.skeleton.joints[size_t(handJoint)].turn;
    Mat4 hand = Placement(wrist, turn, Vec3(thick * side, thick, thick));    // a left hand is a mirrored right one
    std::string joint = Side("hand", side);
    Finish cuff = Cloth(uniform ? "2F4A8C" : "FFFFFF", joint);
    model.Add(Ring(0.051f, 0.020f), cuff, hand * Put({0, 0.034f, 0}));
    Finish paw = Cloth("FFFFFF", joint);
    // Paws take their own colour, else that of the fur, else the default orange. With a uniform
    // they stay white, as gloves.
    if (!uniform) paw.colour = Named("paws", said["colours"]["fur"].IsText() ? said["colours"]["fur"].Text().c_str() : "F79E38");
    if (uniform) model.Add(Ring(0.047f, 0.018f), paw, hand * Put({0, 0.060f, 0}));
    Mat4 palm = hand * Put({0, 0.088f, 0});
    model.Add(Ball({0.064f, 0.064f, 0.048f}), paw, palm);
    model.Add(Tube({{-0.034f, -0.01f, 0.012f}, {-0.068f, 0.030f, 0.026f}, {-0.064f, 0.058f, 0.036f}}, {0.025f, 0.024f, 0.021f}), paw, palm);
    // The finger at q = -1 has a joint of its own, so that the hand can point. The two outer
    // fingers are 0.008 shorter than the middle one and spread from 0.030 at the root to 0.056 at
    // the tip.
    for (int q = -1; q <= 1; q++) {
        Finish finger = paw;
        finger.binding.stops = {{0, model.skeleton.Find(Side(q < 0 ? "index" : "fingers", side))}};
        float shorter = q ? 0.008f : 0;
        float spread = 0.030f * float(q), tip = 0.056f * float(q);
        model.Add(Tube({{spread, 0, 0}, {tip, 0.070f - shorter, 0}}, {0.028f, 0.026f}), finger, hand * Put({0, 0.118f, 0}));
    }
}

// --- Head ---

void Figure::BuildHead() {
    Finish fur = Cloth("F79E38", "New_tavik_Hub002Bone001Bone001");
    fur.mesh = headMesh;
    fur.colour = Named("fur", "F79E38");
    Mat4 place = HeadPlace();
    model.Add(head.Surface(), fur, place);
    // Marks are laid on the head by azimuth and elevation; on the left side azimuth and turn
    // change their sign.
    auto patch = [&](Colour colour, float a, float e, Vec2 half, float turn, float t, float egg = 0) {
        Finish mark = fur;
        mark.colour = colour;
        model.Add(head.Patch(a, e, half, turn, t, egg), mark, place);
    };
    Colour light = Named("light", "FFF4E0"), dark = Named("marks", "6B3A2E"), blush = Named("blush", "FFB8A4");
    for (float side : {1.0f, -1.0f}) {
        const Data& cheek = said["cheek"];
        // No entry gives the default cheeks and a map changes them; a value such as `cheek: false`
        // leaves them out.
        if (!said.Has("cheek") || cheek.IsMap())
            patch(light, side * Number(cheek["at"], 0, 66), Number(cheek["at"], 1, -32),
                  {Number(cheek["size"], 0, 0.235f), Number(cheek["size"], 1, 0.135f)}, 7 * side, 0.010f);
        if (Wears("stripes")) {
            patch(dark, side * 64, 13, {0.024f, 0.068f}, 70 * side, 0.008f, -0.45f);
            patch(dark, side * 67, 0, {0.022f, 0.060f}, 82 * side, 0.008f, -0.45f);
            patch(dark, side * 16, 45, {0.022f, 0.064f}, -14 * side, 0.008f, 0.35f);
        }
        patch(blush, side * 47, -19, {0.050f, 0.034f}, 0, 0.019f);
    }
    if (Wears("stripes")) patch(dark, 0, 42, {0.026f, 0.080f}, 0, 0.008f, 0.35f);
    for (const Data& mark : said["patches"].Items()) {
        Colour colour = FromHex(mark["colour"].Text());
        float a = Number(mark["at"], 0, 0), e = Number(mark["at"], 1, 0), turn = float(mark["turn"].Number());
        Vec2 half{Number(mark["size"], 0, 0.05f), Number(mark["size"], 1, 0.05f)};
        patch(colour, a, e, half, turn, float(mark["t"].Number(0.010)), float(mark["egg"].Number()));
        // A patch beside the middle is added on both sides: one at azimuth 30 with turn 20 also
        // appears at -30 with turn -20. One at azimuth 0 would cover itself, so it is added once.
        if (a != 0) patch(colour, -a, e, half, -turn, float(mark["t"].Number(0.010)), float(mark["egg"].Number()));
    }
}

// Adds the ball, two highlights, the lids and the brow. Ball and highlights are bound to `gaze`
// and turn together, the upper lid and its lash to `lid`, and the lower lid to `eye`, so it keeps
// still while the others move.
void Figure::BuildEye(float side) {
    // In the eye's own units: a ball of radius 1, z towards what it looks at.
    Mat4 eye = model.skeleton.Rest(model.skeleton.Find(Side("eye", side)));
    Finish ball = Cloth("FFFFFF", Side("gaze", side), 0.6f);
    ball.mesh = headMesh;
    ball.rim = 0;
    ball.gradient = 0;
    ball.open = true;
    Vec2 gaze{-0.10f * side, -0.03f};
    Quat aim = FromTo({0, 0, 1}, Normalized({gaze.x, gaze.y, std::sqrt(1 - glm::dot(gaze, gaze))}));
    Colour pupil = FromHex("1E1626"), rim = FromHex("344C1D"), white = FromHex("FFFFFF"), shade = FromHex("D6D6F0");
    Colour above = Named("iris above", "5E8A34"), below = Named("iris", "E9C24A");
    // With an iris colour from the source, the dark rim is mixed from it; the fixed green belongs
    // to the default iris.
    if (said["colours"]["iris above"].IsText()) rim = Lerp(above, pupil, 0.5f);

    // Rings around the gaze point, each with edges of its own, so that they stay sharp.
    struct Band { float from, to; int kind; };
    Shape whole;
    for (Band band : {Band{0, 0.52f, 0}, Band{0.52f, 0.78f, 1}, Band{0.78f, 0.845f, 2}, Band{0.845f, 1.0f, 3}, Band{1.0f, 1.9f, 3}}) {
        auto angle = [](float r) { return r <= 1 ? std::asin(r) : Pi - std::asin(2 - r); };
        auto at = [&](float u, float v) {
            float a = 2 * Pi * u, t = Lerp(angle(band.from), angle(band.to), v);
            return aim * Vec3(std::sin(t) * std::sin(a), std::sin(t) * std::cos(a), std::cos(t));
        };
        Shape part = Sheet(Even(Segments(28, 12)), Even(band.kind == 3 ? 2 : 1), at);
        for (auto& corner : part.corners) {
            corner.coloured = true;
            // The iris changes colour with the height above the pupil's centre: 0.3 above it gives
            // a share of 0.83, nearly `above`, and 0.3 below it gives 0.17. The white starts to
            // darken at a height of 0.3 and gets darker towards the top.
            float up = (aim * Vec3(0, 1, 0)).y > 0 ? corner.at.y - gaze.y : 0;
            corner.colour = band.kind == 0 ? pupil : band.kind == 1 ? Lerp(below, above, Clamp01(0.5f + up * 1.1f))
                            : band.kind == 2 ? rim : Lerp(white, shade, Clamp01((corner.at.y - 0.3f) * 1.3f));
        }
        whole.Add(part);
    }
    model.Add(whole, ball, eye);

    Finish glint = ball;
    glint.glow = 1;
    auto dot = [&](Vec2 from, float radius) {
        Vec2 at = gaze + from;
        Vec3 way = Normalized({at.x, at.y, std::sqrt(std::max(0.05f, 1 - glm::dot(at, at)))});
        Quat turn = FromTo({0, 0, 1}, way);
        auto on = [&](float u, float v) {
            float a = 2 * Pi * u, t = std::asin(radius) * v;
            return turn * Vec3(std::sin(t) * std::sin(a), std::sin(t) * std::cos(a), std::cos(t)) * 1.03f;
        };
        model.Add(Sheet(Even(Segments(16, 8)), Even(2), on), glint, eye);
    };
    dot({0.27f, 0.33f}, 0.255f);
    dot({-0.27f, -0.34f}, 0.125f);

    // The lid is a strip of a larger ball; turning it about the eye's corners shuts the eye.
    auto strip = [&](float from, float to, float radius) {
        return Sheet(Even(Segments(16, 8), -1, 1), Even(Segments(8, 4)), [=](float u, float v) {
            float x = std::sin(u * Pi / 2), wide = std::sqrt(std::max(0.0f, 1 - x * x)), a = Radians(Lerp(from, to, v));
            return Vec3(x, wide * std::sin(a), wide * std::cos(a)) * radius;
        });
    };
    Finish lid = Cloth("F79E38", Side("lid", side));
    lid.mesh = headMesh;
    lid.colour = Named("fur", "F79E38");
    lid.gradient = 0;
    lid.open = true;
    // The edge starts at 72 degrees, which Poser::Joints in Clips.cpp treats as unturned. The
    // strip spans 180 degrees, so that after closing to 0 it still covers the eye from the front
    // over the top to the back.
    model.Add(strip(72, 252, 1.09f), lid, eye);
    Finish lash = lid;
    lash.colour = FromHex("4A2630");
    Points edge;
    for (int i = 0; i <= 10; i++) {
        float x = std::sin((float(i) / 5 - 1) * Pi / 2 * 0.97f), wide = std::sqrt(1 - x * x), a = Radians(72);
        // The points are placed here and the tube is added without a placement: the eye's unequal
        // half axes would otherwise distort its thickness as well.
        edge.push_back(Vec3(eye * Vec4(Vec3(x, wide * std::sin(a), wide * std::cos(a)) * 1.10f, 1)));
    }
    std::vector<float> thickness(edge.size(), 0.012f * headSize);
    thickness.front() = thickness.back() = 0.004f * headSize;
    model.Add(Tube(edge, thickness, 6), lash);
    Finish lower = lid;
    lower.colour = Named("lower lid", "FBB766");
    lower.binding.stops = {{0, model.skeleton.Find(Side("eye", side))}};
    // Its radius of 1.06 is below the upper lid's 1.09, so the upper lid can pass in front.
    model.Add(strip(-112, -81, 1.06f), lower, eye);

    // A value such as `brows: false` means no brows.
    if (!said["brows"].IsBool()) {
        Finish brow = Cloth("6B3A2E", Side("brow", side));
        brow.mesh = headMesh;
        brow.colour = Named("brow", "6B3A2E");
        Points points;
        for (Vec2 at : {Vec2(16.5f, 29.5f), Vec2(25.5f, 29), Vec2(34.5f, 23.5f)}) points.push_back(OnHead(head.At(side * at.x, at.y) * 1.012f));
        model.Add(Tube(points, {0.011f * headSize, 0.017f * headSize, 0.010f * headSize}), brow);
    }
}

void Figure::BuildMuzzle() {
    const std::string joint = "New_tavik_Hub002Bone001Bone001";
    Mat4 place = HeadPlace();
    Vec3 m = muzzleAt;
    Finish soft = Cloth("FFF4E0", joint);
    soft.mesh = headMesh;
    soft.colour = Named("light", "FFF4E0");
    const Data& muzzle = said["muzzle"];
    std::vector<std::pair<Vec3, Vec3>> balls;    // centre, half axes
    if (muzzle.IsMap()) {
        Vec3 half{Number(muzzle["size"], 0, 0.1f), Number(muzzle["size"], 1, 0.07f), Number(muzzle["size"], 2, 0.1f)};
        float apart = float(muzzle["apart"].Number()), high = float(muzzle["high"].Number());
        // One ball with its offset mirrored makes the two halves; an `apart` of 0 leaves a single
        // ball, not two in the same place.
        balls.push_back({m + Vec3(apart, high, 0), half});
        if (apart > 0) balls.push_back({m + Vec3(-apart, high, 0), half});
        if (muzzle["colour"].IsText()) soft.colour = FromHex(muzzle["colour"].Text());
    } else {
        balls = {{m + Vec3(0.052f, 0.002f, -0.012f), {0.088f, 0.070f, 0.088f}}, {m + Vec3(-0.052f, 0.002f, -0.012f), {0.088f, 0.070f, 0.088f}},
                 {m + Vec3(0, 0.045f, -0.02f), {0.060f, 0.050f, 0.080f}}};
    }
    for (auto [at, half] : balls) model.Add(Ball(half, 3), soft, place * Put(at));

    // How far forward the muzzle reaches at a place, so that nose and mouth lie on it.
    auto front = [&](float x, float y, float proud) {
        // Starts with the surface of the head and takes the ball that reaches furthest forward.
        // `left` is what remains of the squared radius at this place: at 0.6 of the half width it
        // is 0.64, and the ball reaches 0.8 of its depth. At 0 or less the ball doesn't cover the
        // place.
        float z = head.At(Normalized({x, y, 0.3f})).z;
        for (auto [at, half] : balls) {
            float dx = (x - at.x) / half.x, dy = (y - at.y) / half.y, left = 1 - dx * dx - dy * dy;
            if (left > 0) z = std::max(z, at.z + half.z * std::sqrt(left));
        }
        return Vec3(x, y, z + proud);
    };
    auto laid = [&](std::vector<Vec2> way, float proud) {
        Points points;
        for (Vec2 p : way) points.push_back(OnHead(front(p.x, p.y, proud)));
        return points;
    };

    float raise = muzzle.IsMap() ? float(muzzle["nose"].Number(0.056)) : 0.056f;
    Shape nose = Ball({0.046f, 0.031f, 0.026f}, 2);
    // Narrows the nose downwards: full width at the top, at y 0.031, and 0.58 of it at the bottom,
    // at y -0.031.
    nose.Bend([](Vec3 p) { return Vec3(p.x * (1 - 0.42f * Clamp01(0.5f - p.y / 0.062f)), p.y, p.z); });
    Finish shiny = Cloth("E27C78", joint, 0.8f);
    shiny.mesh = headMesh;
    shiny.colour = Named("nose", "E27C78");
    if (!muzzle["nose"].IsBool()) model.Add(nose, shiny, place * Put(front(0, m.y + raise, 0.004f)));
    Finish ink = Cloth("4A2838", joint);
    ink.mesh = headMesh;
    ink.gradient = 0;
    ink.open = true;
    float thin = 0.0068f * headSize;
    // The height from which the mouths are measured; the line from the nose ends here.
    float y0 = m.y - 0.010f + (muzzle.IsMap() ? float(muzzle["mouth"].Number()) : 0);
    if (!muzzle["nose"].IsBool()) model.Add(Tube(laid({{0, m.y + raise - 0.025f}, {0, (m.y + raise + y0) / 2}, {0, y0}}, 0.001f), {0.0055f * headSize, 0.0055f * headSize, 0.0055f * headSize}, 6), ink);
    if (!muzzle.IsMap())
        for (float side : {1.0f, -1.0f})
            for (Vec2 at : {Vec2(0.095f, 0.012f), Vec2(0.075f, 0), Vec2(0.095f, -0.024f)}) {
                Finish dot = ink;
                dot.colour = FromHex("B98A78");
                model.Add(Ball(Vec3(0.005f), 1), dot, place * Put(front(side * at.x, m.y + at.y, 0)));
            }

    // Five mouths; one is shown at a time.
    auto mouth = [&](int number) {
        Finish finish = ink;
        finish.binding.stops = {{0, model.skeleton.Find("mouth " + std::to_string(number))}};
        return finish;
    };
    // Each chin is bound to the joint of its mouth, so the two are shown and hidden together. A
    // muzzle from the source has no chin.
    auto chin = [&](int number, Vec3 half, float below) {
        Finish finish = soft;
        finish.binding.stops = {{0, model.skeleton.Find("mouth " + std::to_string(number))}};
        if (!muzzle.IsMap()) model.Add(Ball(half, 2), finish, place * Put(m + Vec3(0, below, -0.040f)));
    };
    auto smile = [&](int number) {
        for (float side : {1.0f, -1.0f}) {
            std::vector<Vec2> way;
            for (int i = 0; i <= 6; i++) {
                float v = float(i) / 6;
                // From the middle the line sinks by about 0.030 at v = 0.625 and rises again to
                // 0.009 below its start at the corner.
                way.push_back({side * 0.083f * v, y0 - 0.035f * std::sin(Radians(144 * v)) + 0.012f * v * v});
            }
            model.Add(Tube(laid(way, 0.001f), {thin, thin, thin * 0.7f}, 6), mouth(number));
        }
    };
    smile(1);
    chin(1, {0.070f, 0.046f, 0.074f}, -0.050f);

    smile(2);
    chin(2, {0.080f, 0.064f, 0.074f}, -0.076f);
    Finish cave = mouth(2), tongue = mouth(2), teeth = mouth(2);
    cave.colour = FromHex("8E2E48");
    tongue.colour = FromHex("FF8C92");
    teeth.colour = FromHex("FFFFFF");
    // A half disc with a straight upper edge and a curved lower one. `proud` sets the order: the
    // tongue at 0.006 lies in front of the cave at 0.003.
    auto half = [&](float wide, float deep, float top, float proud) {
        return Sheet(Even(12, -1, 1), Even(4), [=](float u, float v) {
            float x = u * wide, y = top - deep * v * std::sqrt(std::max(0.0f, 1 - u * u));
            return front(x, y, proud) + Vec3(0, 0, 0.002f);
        });
    };
    model.Add(half(0.068f, 0.078f, y0 - 0.025f, 0.003f), cave, place);
    model.Add(half(0.045f, 0.040f, y0 - 0.058f, 0.006f), tongue, place);
    for (float side : {1.0f, -1.0f})
        model.Add(Plate({{-0.011f, 0}, {0.011f, 0}, {0, -0.034f}}, 0.006f, 0.005f, 0.004f), teeth, place * Put(front(side * 0.034f, y0 - 0.024f, 0.006f)));

    auto line = [&](int number, auto at, float from, float to) {
        std::vector<Vec2> way;
        for (int i = 0; i <= 8; i++) way.push_back(at(Lerp(from, to, float(i) / 8)));
        model.Add(Tube(laid(way, 0.001f), {thin * 0.8f, thin, thin, thin * 0.8f}, 6), mouth(number));
        chin(number, {0.070f, 0.046f, 0.074f}, -0.050f);
    };
    // The ends lie 0.046 below y0 and the middle 0.024, so the mouth curves down.
    line(3, [&](float u) { return Vec2(0.053f * u, y0 - 0.046f + 0.022f * (1 - u * u)); }, -1, 1);
    line(4, [&](float u) { return Vec2(Lerp(-0.012f, 0.040f, u), y0 - 0.026f + 0.012f * u); }, 0, 1);
    line(5, [&](float u) { return Vec2(0.096f * u, y0 - 0.030f + 0.018f * u * u + 0.006f * u); }, -1, 1);
}

void Figure::BuildEars() {
    const Data& ears = said["ears"];
    // A value such as `ears: false` means no ears; their joints exist all the same, because
    // BuildSkeleton adds them in any case.
    if (ears.IsBool()) return;
    // The same defaults as in BuildSkeleton, which puts the joint there; the ear itself sits `up`
    // higher, so it turns about its foot.
    float azimuth = Number(ears["at"], 0, 66), elevation = Number(ears["at"], 1, 42);
    Colour fur = Named("fur", "F79E38"), back = Named("ear back", "6B3A2E"), inside = Named("inner ear", "FFDDC6");
    for (float side : {1.0f, -1.0f}) {
        Finish finish = Cloth("F79E38", Side("ear", side));
        finish.mesh = headMesh;
        Vec3 at = head.At(side * azimuth, elevation) + Vec3(0, float(ears["up"].Number(0.062)), 0);
        Mat4 ear = HeadPlace() * Put(at, 0, float(ears["yaw"].Number(14)) * side, float(ears["roll"].Number(-32)) * side);
        auto part = [&](Shape shape, Colour colour, Vec3 offset) {
            finish.colour = colour;
            model.Add(std::move(shape), finish, ear * Put(offset));
        };
        if (ears.Has("shape")) {    // an outline: pointed ears
            Outline outline;
            for (const Data& p : ears["shape"].Items()) outline.push_back({Number(p, 0, 0), Number(p, 1, 0)});
            float t = float(ears["t"].Number(0.045));
            part(Plate(outline, 0.05f, t, t * 0.8f), fur, {0, 0, 0});
            for (Vec2& p : outline) p *= 0.62f;
            part(Plate(outline, 0.03f, 0.012f, 0.010f), inside, {0, -0.01f, t});
        } else if (ears.Has("tube")) {    // long ears, the left one bent
            // Without `left` the left ear is the mirror image of `tube`. With it, that ear uses
            // its own points with their signs unchanged, so they must be written for the left
            // side.
            const Data& way = ears[side > 0 || !ears.Has("left") ? "tube" : "left"];
            Points points;
            std::vector<float> radii;
            for (const Data& p : way.Items()) points.push_back({Number(p, 0, 0) * (side > 0 || ears.Has("left") ? 1.0f : -1.0f), Number(p, 1, 0), Number(p, 2, 0)});
            for (const Data& r : ears["radii"].Items()) radii.push_back(float(r.Number()));
            Shape shape = Tube(points, radii);
            shape.Bend([](Vec3 p) { return Vec3(p.x, p.y, p.z * 0.62f); });
            part(shape, fur, {0, 0, 0});
            for (float& r : radii) r *= 0.55f;
            Shape inner = Tube(points, radii);
            inner.Bend([](Vec3 p) { return Vec3(p.x, p.y * 0.94f, p.z * 0.5f + 0.026f); });
            part(inner, inside, {0, 0.01f, 0});
        } else {
            Vec3 size{Number(ears["size"], 0, 0.110f), Number(ears["size"], 1, 0.106f), Number(ears["size"], 2, 0.046f)};
            // Measures the ear by its default width: a width of 0.055 halves the parts behind and
            // in front, while the middle ball takes the size as given.
            float k = size.x / 0.110f;
            // A figure with its own fur but no colour for the back of the ears gets fur there, not
            // the default brown.
            part(Ball(Vec3(0.122f, 0.118f, 0.050f) * k), said["colours"]["ear back"].IsText() || !said["colours"]["fur"].IsText() ? back : fur, Vec3(0, 0, -0.016f) * k);
            part(Ball(size), fur, Vec3(0, -0.006f, 0.006f) * k);
            part(Ball(Vec3(0.072f, 0.070f, 0.032f) * k), inside, Vec3(0, -0.018f, 0.030f) * k);
        }
    }
}

void Figure::BuildCap() {
    Mat4 cap = HeadPlace() * Put({0, 0.261f, -0.045f}, -17, 0, 4, {1.12f, 1.10f, 1.12f});
    Finish cloth = Cloth("27396F", "New_tavik_Hub002Bone001Bone001");
    cloth.mesh = "cap";
    auto part = [&](Shape shape, const char* colour, float gloss, const Mat4& place = Mat4(1)) {
        cloth.colour = FromHex(colour);
        cloth.gloss = gloss;
        model.Add(std::move(shape), cloth, cap * place);
    };
    Mat4 oval = Put({0, 0, 0}, 0, 0, 0, {0.95f, 1, 0.874f});
    part(Lathe({{0, 0.01f}, {0.20f, 0.005f}, {0.225f, 0}, {0.232f, 0.012f}, {0.232f, 0.062f}, {0.225f, 0.07f}}), "27396F", 0.14f, oval);
    part(Lathe({{0.222f, 0.06f}, {0.250f, 0.090f}, {0.296f, 0.140f}, {0.300f, 0.165f}, {0.268f, 0.190f}, {0.16f, 0.208f}, {0, 0.214f}}), "3A5CB0", 0.14f, oval);
    // The visor: a bent leaf, 13 mm to either side of its middle.
    auto visor = [](float u, float v, float up) {
        // The visor spans 64 degrees to either side. Its width is 0.105 in the middle and 0.012 at
        // the ends, where the cosine has fallen to 0.12, which gives the shape of a crescent.
        float a = Radians(64 * u), r = 0.222f + 0.105f * v * std::cos(1.3f * a);
        return Vec3(r * std::sin(a) * 0.95f, 0.012f - 0.045f * v - 0.02f * v * v + up, r * std::cos(a) * 0.893f);
    };
    Shape leaf = Sheet(Even(18, -1, 1), Even(12), [&](float u, float v) {    // over the top, round the edge, back below
        // `out` goes from 0 to 1 and back while v goes from 0 to 1, so v = 0.25 and v = 0.75 lie
        // above each other. The thickness falls to 0 at the rim, and both faces meet there without
        // a gap.
        float out = 1 - std::abs(v * 2 - 1), side = v < 0.5f ? 1.0f : -1.0f;
        return visor(u, out, 0.008f * side * std::sqrt(std::max(0.0f, 1 - out * out * out * out)));
    }, visor(0, 0.5f, 0));
    part(leaf, "2B2540", 0.85f);
    Points cord;
    for (int i = 0; i <= 12; i++) {
        float a = Radians(Lerp(-62, 62, float(i) / 12));
        cord.push_back({0.226f * std::sin(a), 0.026f, 0.208f * std::cos(a)});
    }
    part(Tube(cord, {0.009f, 0.009f}), "FFC53D", 0.8f);
    Outline shield = {{-0.056f, 0.050f}, {0, 0.069f}, {0.056f, 0.050f}, {0.049f, -0.022f}, {0, -0.064f}, {-0.049f, -0.022f}};
    part(Plate(shield, 0.02f, 0.016f, 0.013f), "FFC53D", 0.8f, Put({0, 0.094f, 0.234f}, 24));
    // Placed like the shield and then moved 0.018 along its front, so the star stays on it if the
    // shield's tilt is changed in both places.
    part(Plate(Star(0.031f, 0.0165f), 0.004f, 0.006f, 0.005f), "FFFFFF", 0.3f, Put({0, 0.094f, 0.234f}, 24) * Put({0, 0, 0.018f}));
}

}  // namespace content
