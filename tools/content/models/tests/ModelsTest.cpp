/*
 * Tests how models are made from their text sources, from single shapes through parameters, parts
 * and clips to the finished file. The tests of shapes call the shape functions directly; most
 * others write small sources into a temporary folder, read them into a Model or build them as far
 * as a Glb, and then look at corners, joints, levels or animations. Sources that a test does not
 * write itself come from the game's own folders by relative paths, so the tests have to run at the
 * checkout's root.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <set>

#include "base/Files.h"
#include "base/Text.h"
#include "data/Glb.h"
#include "models/BuildModel.h"
#include "models/Clips.h"
#include "models/Parts.h"
#include "source/Run.h"
#include "source/Yaml.h"

namespace content {
namespace {

using testing::HasSubstr;

// The sources of a test, in addition to those of the game.
class Sources {
public:
    void Add(const std::string& place, const std::string& text) { WriteFile(folder / place, text); }
    std::string File(const std::string& place) const { return folder / place; }
    // The returned function holds a pointer to this object, so it must not outlive it.
    FindSource Finder() const {
        return [this](const std::string& place) {
            // A test's own file hides the game's file of the same place. The common path is
            // returned unchecked, so a missing source only shows when it is read.
            std::string own = folder / place, common = "game/figures/content/resources/" + place;
            return std::filesystem::exists(own) ? own : common;
        };
    }
    // Each call overwrites test.model, so one Sources can read many texts in turn. Only the parts
    // are read here; tests of later steps, such as RemoveBuried and BakeOcclusion, call them on
    // the result.
    Model Read(const std::string& text) {
        Add("test.model", text);
        Model model;
        FindSource finder = Finder();
        PartReader(model, finder).Read(File("test.model"));
        return model;
    }

private:
    TemporaryFolder folder;
};

// Returns the volume that the triangles enclose; positive if they face outwards.
double Volume(const Shape& shape) {
    // Each triangle spans a tetrahedron with the origin, whose signed volume is a sixth of this
    // product. What lies outside the shape is added by some triangles and taken away by others, so
    // the sum is right wherever the shape stands, as long as its surface is closed.
    double volume = 0;
    for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3) {
        Vec3 a = shape.corners[shape.triangles[i]].at, b = shape.corners[shape.triangles[i + 1]].at,
             c = shape.corners[shape.triangles[i + 2]].at;
        volume += glm::dot(a, glm::cross(b - a, c - a));
    }
    return volume / 6;
}

TEST(Shapes, HaveTheRightVolumeAndOutwardNormals) {
    struct Case { const char* name; Shape shape; double volume; };
    // The same square with its corners in the opposite order: Plate has to face outwards for both,
    // so the two cases below expect the same positive volume.
    Outline square = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}}, backwards(square.rbegin(), square.rend());
    Outline arch;
    for (int i = 0; i < 40; i++) {    // round the outside, and back round the inside
        // Points 0 to 19 go from angle 0 to Pi at radius 1, and points 20 to 39 come back from Pi
        // to 0 at radius 0.75. Point 20, for example, has the angle Pi * 19 / 19, the same as
        // point 19.
        const float angle = Pi * float(i < 20 ? i : 39 - i) / 19, radius = i < 20 ? 1 : 0.75f;
        arch.push_back({radius * std::cos(angle), radius * std::sin(angle)});
    }
    // The volumes follow from geometry. The box counts its sizes from the middle, so it has 2 * 4
    // * 6 = 48, less about 1 for the rounded edges. The straight tube is a cylinder of 2.36 with
    // two half balls of together 0.52 at its ends, which makes 2.88. The ring has 2 * Pi² * 1 *
    // 0.2² = 0.79.
    for (auto& [name, shape, volume] :
         std::vector<Case>{{"box", Box({1, 2, 3}, 0.2f), 47},
                           {"ball", Ball({1, 1, 1}), 4.19},
                           {"flat ball", Ball({1, 0.5f, 1}), 2.09},
                           {"ring", Ring(1, 0.2f), 0.79},
                           {"lathe upwards", Lathe({{0, 0}, {1, 0}, {1, 0}, {1, 2}, {1, 2}, {0, 2}}), 6.28},
                           {"lathe downwards", Lathe({{0, 2}, {1, 2}, {1, 2}, {1, 0}, {1, 0}, {0, 0}}), 6.28},
                           {"tube", Tube({{0, 0, 0}, {0, 3, 0}}, {0.5f, 0.5f}), 2.88},
                           {"bent tube", Tube({{0, 0, 0}, {1, 1, 0}, {2, 0, 1}}, {0.2f, 0.3f, 0.2f}), 0.67},
                           {"plate", Plate(square, 0, 0.5f, 0.1f), 3.9},
                           {"plate the other way round", Plate(backwards, 0, 0.5f, 0.1f), 3.9},
                           {"arch", Plate(arch, 0, 0.2f, 0.1f), 0.24},
                           {"star", Plate(Star(1, 0.5f), 0.1f, 0.5f, 0.1f), 1.35},
                           {"heart", Plate(Heart(2), 0, 0.5f, 0.1f), 2.2},
                           {"head", Head().Surface(), 0.19}}) {
        SCOPED_TRACE(name);
        // Flat triangles enclose a little less than the round shape they stand for, hence the wide
        // tolerance. A shape turned inside out has a negative volume and fails here too.
        EXPECT_NEAR(Volume(shape), volume, volume * 0.13);
        for (bool mirrored : {false, true}) {
            // The negative size in x mirrors the shape, which turns the winding of its triangles
            // round. Place has to make up for that, or all of them would disagree with their
            // normals in the second round.
            if (mirrored) shape.Place(Placement({1, 2, 3}, FromEuler({10, 20, 30}), {-1, 0.5f, 1}));
            int wrong = 0;
            for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3) {
                const auto &a = shape.corners[shape.triangles[i]], &b = shape.corners[shape.triangles[i + 1]],
                           &c = shape.corners[shape.triangles[i + 2]];
                // Compares the side a triangle faces by its winding with the sum of its corners'
                // normals. The limit is a little below 0 to leave room for narrow triangles on
                // sharp bends. A triangle without area gives no number, and the comparison is then
                // false, so it is not counted.
                wrong += glm::dot(glm::normalize(glm::cross(b.at - a.at, c.at - a.at)),
                                  glm::normalize(a.normal + b.normal + c.normal)) < -0.1f;
                EXPECT_NEAR(glm::length(a.normal), 1, 1e-3);
            }
            EXPECT_EQ(wrong, 0) << "triangles disagree with their normals" << (mirrored ? " in the mirror" : "");
        }
    }
}

TEST(Shapes, HaveBandsUpToTheirRoundEnds) {
    // The tube runs from y = 0 to y = 1 with a radius of 0.1, so its round end reaches up to 1.1.
    // The band starts at 0.7 and ends at 1, yet the end beyond 1 has to be coloured as well.
    Shape tail = Tube({{0, 0, 0}, {0, 1, 0}}, {0.1f, 0.1f}, {{{0.7f, 1}, {0, 0}, {0, 0, 0, 1}}});
    for (size_t i = 0; i < tail.triangles.size(); i += 3) {
        float middle = 0;
        for (size_t k = 0; k < 3; k++) middle += tail.corners[tail.triangles[i + k]].at.y / 3;
        // A triangle is judged by its middle but coloured by its first corner, so the two only
        // agree if the tube has corners of its own where the band begins.
        EXPECT_EQ(tail.corners[tail.triangles[i]].coloured, middle > 0.7f) << middle;
    }
}

TEST(Parameters, AreCalculated) {
    Values values;
    values.Set("body", Data::List{1.0, 2.0, 3.0});
    values.Set("high", 4);
    values.Set("eyes", Data::Map{{"size", 0.5}});
    values.Set("fur", "#F79E38");
    // Minus and division group from the left: 12/4/3 is 1, where grouping from the right would
    // give 9. A list is multiplied by a number or, item by item, by a list of the same length. A
    // lone parameter keeps its type, and a text without a parameter stays as it is, even with a
    // minus in it.
    for (auto& [text, expected] :
         std::vector<std::pair<const char*, Data>>{{"$fur", "#F79E38"},
                                                   {"$high", 4},
                                                   {"$body.y*.5 + 1", 2.0},
                                                   {"-$high - 1 - 1", -6.0},
                                                   {"12/$high/3", 1.0},
                                                   {"2*($high + 1)", 10.0},
                                                   {"$body*2", Data::List{2.0, 4.0, 6.0}},
                                                   {"$body*[1, 0, 2]", Data::List{1.0, 0.0, 6.0}},
                                                   {"min($body.z, $high, 9)", 3.0},
                                                   {"$eyes.size", 0.5},
                                                   {"no sum - at all", "no sum - at all"}})
        EXPECT_TRUE(values.Fill(Data(text), "a file") == expected) << text;
    // In turn: an unknown parameter, a missing operand, a number too many, an open bracket, a sum
    // with a text, lists of three and two items, and a division by 4 - 4 = 0.
    for (const char* text : {"$none", "$high +", "$high 3", "(1 + $high", "$fur*2", "$body + [1, 2]", "1/($high - 4)"})
        EXPECT_THROW(values.Fill(Data(text), "a file"), SourceError) << text;
}

TEST(Models, ReportMistakesWithTheirLine) {
    Sources sources;
    for (auto& [part, complaint] :
         std::vector<std::pair<const char*, const char*>>{{"{ bal: .1 }", "a part has no \"bal\""},
                                                          {"{ ball: .1, colour: rde }", "\"rde\" is not a colour"},
                                                          {"{ at: [0, 0, 0] }", "this part has no shape"},
                                                          {"{ ball: .1, colour: 123456 }", "in quotes"},
                                                          {"{ ball: .1, joint: tail }", "there is no joint tail"},
                                                          {"{ ball: $size }", "there is no parameter $size"},
                                                          {"{ patch: [1, 1], on: [0, 0] }", "no surface"},
                                                          {"{ tube: [[0, 0, 0]], radii: 1 }", "two points"},
                                                          {"{ use: test }", "uses itself"}}) {
        try {
            sources.Read("parts:\n- { ball: .1 }\n- " + std::string(part) + "\n");
            // Reached only if Read did not throw.
            ADD_FAILURE() << part << " was taken";
        } catch (const SourceError& error) {
            EXPECT_THAT(error.what(), HasSubstr(complaint));
            // For the model that uses itself only the complaint is checked, not its place.
            if (!std::string(part).starts_with("{ use")) EXPECT_THAT(error.what(), HasSubstr("test.model:3: "));
        }
    }
    sources.Add("ball.model", "parameters: { size: .1 }\nparts: [{ ball: $size }]\n");
    // The used model declares size but not sise, and a value for an undeclared parameter has to be
    // refused instead of being ignored.
    EXPECT_THROW(sources.Read("parts:\n- { use: ball, with: { sise: 1 } }\n"), SourceError);
}

TEST(Models, MirrorPartsAndTheirJoints) {
    Sources sources;
    // The term 0*$body.x adds nothing to the .5; it puts a calculation inside a list, with a
    // parameter that the part does not declare itself. The sign ± stands for R on the side of
    // positive x and for L on the other.
    Model model = sources.Read(
        "skeleton: common/figure\nparts:\n- { box: [.1, .1, .1], at: [.5 + 0*$body.x, .2, 0], yaw: 30, joint: hand ±, "
        "mirror: true }\n");
    int sides[2] = {0, 0};
    // The box reaches 0.1 from its middle at x = 0.5, even turned by 30 degrees not as far as x =
    // 0, so the sign of x tells the part from its mirror image.
    for (const BuiltCorner& corner : model.meshes[0].corners) {
        EXPECT_EQ(model.skeleton.joints[size_t(corner.joints[0])].name, corner.at.x > 0 ? "hand R" : "hand L");
        sides[corner.at.x > 0]++;
    }
    EXPECT_EQ(sides[0], sides[1]);
    const Joint &right = model.skeleton.joints[size_t(model.skeleton.Find("hand R"))],
                &left = model.skeleton.joints[size_t(model.skeleton.Find("hand L"))];
    // Turning a mirrored point with the left joint must give the mirror image of the point turned
    // with the right one. Otherwise a movement copied from one side to the other would bend the
    // wrong way.
    EXPECT_TRUE(Same(left.turn * Vec3(-1, 2, 3), (right.turn * Vec3(1, 2, 3)) * Vec3(-1, 1, 1)));
}

TEST(Models, LoseOnlyInvisibleParts) {
    // The small ball lies wholly inside the big one of radius 1 and may go only if it stays there.
    // In another mesh or on another joint it has to be kept, and at x = 2 it reaches from 1.7 to
    // 2.3 and is outside.
    for (auto& [how, lost] : std::vector<std::pair<const char*, bool>>{
             {"", true}, {", mesh: other", false}, {", joint: head", false}, {", at: [2, 0, 0]", false}}) {
        Sources sources;
        Model model = sources.Read("skeleton: common/figure\nparts:\n- { ball: 1 }\n- { ball: .3, colour: \"#000000\"" +
                                   std::string(how) + " }\n");
        model.RemoveBuried();
        bool found = false;
        // Black marks the small ball: a corner without red can only come from it, as long as the
        // default colour of the big one has some.
        for (const BuiltMesh& mesh : model.meshes)
            for (const BuiltCorner& corner : mesh.corners) found |= corner.colour.r == 0;
        EXPECT_EQ(found, !lost) << how;
    }
}

TEST(Models, KeepShapeAndNormalsWithFewerTriangles) {
    Sources sources;
    // The ball ends at x = 1 and the box begins at x = 2, so the test for 1.5 below separates
    // them.
    Model model = sources.Read("parts:\n- { ball: 1 }\n- { box: [1, .3, 1], r: .01, at: [3, 0, 0] }\n");
    const BuiltMesh& mesh = model.meshes[0];
    auto corner = [&mesh](uint32_t number) { return mesh.corners[number]; };
    auto volume = [&](const std::vector<uint32_t>& triangles) {
        Shape shape;
        // The corners get only a position, which is all that Volume reads.
        for (const BuiltCorner& each : mesh.corners) shape.corners.push_back({each.at});
        shape.triangles = triangles;
        return Volume(shape);
    };
    std::vector<uint32_t> fewer = mesh.Simplified(0.01f);
    EXPECT_LT(fewer.size(), mesh.triangles.size() / 2);
    EXPECT_NEAR(volume(fewer) / volume(mesh.triangles), 1, 0.05);
    for (size_t i = 0; i < fewer.size(); i += 3) {
        BuiltCorner a = corner(fewer[i]), b = corner(fewer[i + 1]), c = corner(fewer[i + 2]);
        Vec3 face = glm::cross(b.at - a.at, c.at - a.at);
        // Leaves out the ball and small triangles. The length of the cross product is twice the
        // area, so 0.2 means an area of 0.1, which keeps the broad sides of the box and drops its
        // narrow rounded edges.
        if (a.at.x < 1.5f || glm::length(face) < 0.2f) continue;
        // 0.98 allows about 11 degrees. If a simplified side took over the slanted normals of the
        // rounded edge, it would be lit as if it were bent.
        for (const BuiltCorner& each : {a, b, c})
            EXPECT_GT(glm::dot(Normalized(face), each.normal), 0.98f) << "a side shines like its rim";
    }
}

TEST(Models, HaveSimplerLevelsWithoutTinyParts) {
    Sources sources;
    // Each part has its own colour, so that the corners left in a level tell which parts are still
    // there: white for the wall, red for the disc, black for the tiny ball.
    sources.Add("wall.model", "parts:\n- { box: [1, 1, .1], r: .05, colour: \"#FFFFFF\" }\n"
                              "- { disc: .2, t: .02, bevel: .01, at: [0, 0, .1], colour: \"#FF0000\" }\n"
                              "- { ball: .015, at: [.5, .5, .1], colour: \"#000000\" }\n");
    Glb glb(BuildModel(sources.File("wall.model"), sources.Finder()));
    const Data& piece = glb.json["meshes"][0]["primitives"][0];
    std::vector<float> colours = glb.Floats(piece["attributes"]["COLOR_0"].Integer());
    size_t before = glb.Integers(piece["indices"].Integer()).size();
    std::string seen;
    for (const Data& level : piece["extras"]["levels"].Items()) {
        std::vector<uint32_t> corners = glb.Integers(level["indices"].Integer());
        // The levels must be listed from fine to coarse, each with fewer indices than the one
        // before and the first with fewer than the full mesh.
        EXPECT_LT(corners.size(), before);
        before = corners.size();
        std::set<char> kinds;
        // A colour takes four floats a corner. Little red means the black ball, d; otherwise
        // little green means the red disc, r; what remains is the wall, w. The set sorts the
        // letters, so the order of the corners does not matter.
        for (uint32_t c : corners) kinds.insert(colours[c * 4] < 0.5f ? 'd' : colours[c * 4 + 1] < 0.5f ? 'r' : 'w');
        seen += std::string(kinds.begin(), kinds.end()) + " ";
    }
    // Four levels: the ball is gone from the third on, while the disc stays to the last.
    EXPECT_EQ(seen, "drw drw rw rw ");
    // Indices come in threes, so the coarsest level has fewer than 80 triangles.
    EXPECT_LT(before, 3 * 80u);
}

TEST(Models, HaveAmbientOcclusionWherePartsMeet) {
    Sources sources;
    // The slab's top is at y = 0.1. The post reaches from 0.05 to 1.05, so it stands a little
    // inside the slab, and its sides are at 0.2 from the middle.
    Model model = sources.Read(
        "reach: .3\nparts:\n- { box: [1, .1, 1], r: .02, flats: 40 }\n- { box: [.2, .5, .2], r: .02, at: [0, .55, 0] "
        "}\n");
    model.BakeOcclusion();
    // near starts at the value of an open place, so the test also fails if the slab has no corners
    // close to the post.
    float near = 1, far = 0;
    for (const BuiltCorner& corner : model.meshes[0].corners) {
        // Keeps only the flat top of the slab; the post's own top also faces upwards, but lies far
        // above 0.11.
        if (corner.normal.y < 0.99f || corner.at.y > 0.11f) continue;
        float away = std::max(std::abs(corner.at.x), std::abs(corner.at.z));
        if (away > 0.2f && away < 0.26f) near = std::min(near, corner.occlusion);
        // Beyond 0.7 the post is at least 0.5 away, more than the reach of 0.3, so hardly any
        // shade may be left there.
        if (away > 0.7f) far = std::max(far, 1 - corner.occlusion);
    }
    EXPECT_LT(near, 0.85f);
    EXPECT_LT(far, 0.01f);
}

TEST(Clips, PlaceHandsAsPosedAndEndWhereTheNextBegins) {
    Sources sources;
    // Two builds of body, because a pose has to bring the hands to the right place whatever the
    // proportions.
    for (const char* body : {"[1, 1, 1]", "[1.5, 1.2, 1.5]"}) {
        Model model = sources.Read("from: common/figure\nwith: { body: " + std::string(body) + " }\n");
        const Skeleton& skeleton = model.skeleton;
        // Keys are relative to the parent, so the place in the world comes from climbing to the
        // root and putting each parent's placement in front. A negative parent ends the climb.
        auto place = [&](const BuiltClip& clip, const std::string& joint, size_t frame) {
            Mat4 world(1);
            for (int j = skeleton.Find(joint); j >= 0; j = skeleton.joints[size_t(j)].parent) {
                const auto& key = clip.joints[size_t(j)][frame];
                world = Placement(key.at, key.turn, key.size) * world;
            }
            return world;
        };
        auto clips = BuildClips("game/figures/content/resources/common/figure.clip", skeleton, sources.Finder());
        auto named = [&](std::string_view name) -> const BuiltClip& {
            return *std::find_if(clips.begin(), clips.end(), [&](const BuiltClip& clip) { return clip.name == name; });
        };
        // All others are loops.
        const std::map<std::string_view, std::string_view> follows = {
            {"pick up", "hold phone"}, {"put down", "idle"}, {"hang up", "idle"}, {"hold out", "offer"}, {"offer", "be touched"}};
        for (const BuiltClip& clip : clips) {
            SCOPED_TRACE(clip.name);
            const auto next = follows.find(clip.name);
            // A loop has to end where it begins itself, so it is compared with its own first
            // frame; the clips listed above are compared with the first frame of their successor.
            const BuiltClip& after = next == follows.end() ? clip : named(next->second);
            size_t last = clip.times.size() - 1;
            for (size_t j = 0; j < skeleton.joints.size(); j++) {
                // The keys are compared joint by joint relative to the parents, so a jump is
                // reported at the joint that causes it and not at all those below it.
                EXPECT_LT(glm::distance(after.joints[j][0].at, clip.joints[j][last].at), 1e-4f)
                    << skeleton.joints[j].name;
                EXPECT_LT(Angle(after.joints[j][0].turn, clip.joints[j][last].turn), 0.1f) << skeleton.joints[j].name;
            }
            if (clip.name != "salute") continue;
            // The hand is checked halfway through the salute, where it is at the head.
            size_t middle = last / 2;
            // At the temple, wherever the body carries the head.
            Vec3 wrist(0.475f, 0.60f * skeleton.body.y + 0.30f, 0.27f), hand(place(clip, "hand R", middle)[3]);
            EXPECT_LT(glm::distance(hand, wrist), 0.04f);    // breath and the body's sway move it a little
            // The stretched forearm ends where the hand begins.
            float length = glm::distance(skeleton.joints[size_t(skeleton.Find("forearm R"))].at,
                                         skeleton.joints[size_t(skeleton.Find("hand R"))].at);
            // The point lies at the forearm's length at rest along its own y axis. The placement
            // includes the key's size, so it stretches this point along with the arm.
            EXPECT_LT(glm::distance(Vec3(place(clip, "forearm R", middle) * Vec4(0, length, 0, 1)), hand), 1e-3f);
        }
    }
}

TEST(Clips, MirrorOthers) {
    Sources sources;
    // The pose moves the right arm only, and the second clip has no keys of its own, so all of its
    // movement has to come from the first.
    sources.Add("grab.clip", "poses: { grabbing: { right: { elbow: [.3, .5, .1], wrist: [.5, .6, .2] } } }\n"
                             "clips: { grab: { keys: [[0, grabbing]] }, grab left: { mirrors: grab } }\n");
    const Model model = sources.Read("from: common/figure\n");
    auto clips = BuildClips(sources.File("grab.clip"), model.skeleton, sources.Finder());
    // An assertion that ends the test, because both clips are accessed by number below, in the
    // order of the source.
    ASSERT_EQ(clips.size(), 2u);
    auto elbow = [&](size_t clip, const char* name) { return clips[clip].joints[size_t(model.skeleton.Find(name))][0].at; };
    // The mirrored clip must not move the right elbow as well; only then does the next line show
    // that the movement changed sides.
    EXPECT_GT(glm::distance(elbow(0, "elbow R"), elbow(1, "elbow R")), 0.01f);
    EXPECT_LT(glm::distance(elbow(0, "elbow R") * Vec3(-1, 1, 1), elbow(1, "elbow L")), 1e-4f);
}

TEST(Officer, HasItsMeshesJointsAndClips) {
    Sources sources;
    Glb glb(BuildModel("game/figures/content/resources/common/officer.model", sources.Finder()));
    std::vector<std::string> shown, waiting, clips;
    int64_t triangles = 0;
    for (const Data& node : glb.json["nodes"].Items()) {
        if (!node.Has("mesh")) continue;
        bool hidden = node["extras"]["hidden"].Bool();
        (hidden ? waiting : shown).push_back(node["name"].Text());
        const Data& pieces = glb.json["meshes"][size_t(node["mesh"].Integer())]["primitives"];
        // Hidden meshes are not drawn and do not count towards the limit. Of each shown mesh the
        // first piece is counted, at full detail, with three indices a triangle.
        if (!hidden) triangles += glb.json["accessors"][size_t(pieces[0]["indices"].Integer())]["count"].Integer() / 3;
    }
    EXPECT_THAT(shown, testing::UnorderedElementsAre("tavik_body", "tavik_hudiejie", "tavik_weiba", "head", "cap"));
    EXPECT_THAT(waiting, testing::UnorderedElementsAre("tavik_jinbi L", "tavik_jinbi R", "tavik_xiao L", "tavik_xiao R",
                                                       "tavik_xingxingyanL", "tavik_xingxingyanr", "tavik_yun L", "tavik_yun R"));
    EXPECT_LT(triangles, 15000);
    std::set<std::string> joints;
    for (const Data& node : glb.json["nodes"].Items()) joints.insert(node["name"].Text());
    for (const char* name : {"New_tavik_Hub001", "New_tavik_Hub002", "New_tavik_Hub002Bone001Bone001", "face L"})
        EXPECT_TRUE(joints.count(name)) << name;

    for (const Data& animation : glb.json["animations"].Items()) {
        clips.push_back(animation["name"].Text());
        if (clips.back() == "walk") EXPECT_NEAR(animation["extras"]["pace"].Number(), 0.48, 0.03);
        // What is hidden for a while, such as an open mouth or a closed eye, is never seen half-sized.
        for (const Data& channel : animation["channels"].Items()) {
            const Data& sampler = animation["samplers"][size_t(channel["sampler"].Integer())];
            if (channel["target"]["path"].Text() != "scale") continue;
            // A size of 0 hides a joint, and only a step between keys leaves out the sizes in
            // between. Channels that never reach 0 may blend.
            if (std::ranges::count(glb.Floats(sampler["output"].Integer()), 0) > 0)
                EXPECT_EQ(sampler["interpolation"].Text(), "STEP") << clips.back();
        }
        if (clips.back() != "salute") continue;
        // Collects the largest size in any direction and at any key, so it is enough that the
        // mouth is fully open once during the salute.
        float open = 0;
        for (const Data& channel : animation["channels"].Items()) {
            const Data& target = channel["target"];
            if (target["path"].Text() != "scale" ||
                glb.json["nodes"][size_t(target["node"].Integer())]["name"].Text() != "mouth 2")
                continue;
            for (float size :
                 glb.Floats(animation["samplers"][size_t(channel["sampler"].Integer())]["output"].Integer()))
                open = std::max(open, size);
        }
        EXPECT_GT(open, 0.9f);
    }
    // A superset, so new clips can be added without changing this test.
    EXPECT_THAT(clips, testing::IsSupersetOf({"idle", "salute", "talk"}));
}

TEST(Readme, HasOnlyExamplesThatCanBeBuilt) {
    Sources sources;
    std::vector<std::string> places;
    // The fences become a single character, as the text is split at one. Pieces with odd numbers
    // then lie inside a fence: "a```b```c" gives a, b and c, with b at 1.
    std::vector<std::string> pieces = Split(Replace(ReadFile("tools/content/models/README.md"), "```", "\x01"), '\x01');
    for (size_t i = 1; i < pieces.size(); i += 2) {
        if (!pieces[i].starts_with("yaml\n# ")) continue;
        // The first five characters are the word yaml and its line break. From "# crane.yaml: a
        // crane" the place is what stands between the second character and the colon,
        // "crane.yaml". The comment stays in the text, where it does no harm.
        std::string text = pieces[i].substr(5), place = text.substr(2, text.find(':') - 2);
        // All examples are written before the first is built, so one may use another that comes
        // later in the text.
        sources.Add(place, text);
        places.push_back(place);
    }
    // Keeps the test from passing with nothing to do if the form of the examples changes.
    EXPECT_GE(places.size(), 5u);
    // Only models are built below, so a skeleton and clips are tried through a model that names
    // them.
    sources.Add("crane.model", "skeleton: crane\nparts: [{ ball: .1, in: hook ±, mirror: true }]\n");
    sources.Add("nodding.model", "from: common/figure\nclips: nod\n");
    for (const char* name : {"crane.model", "nodding.model"}) places.push_back(name);
    for (const std::string& place : places)
        if (place.ends_with(".model"))
            EXPECT_GT(BuildModel(sources.File(place), sources.Finder()).size(), 1000u) << place;
}

}  // namespace
}  // namespace content
