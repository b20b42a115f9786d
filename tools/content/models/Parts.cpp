/*
 * Turns YAML descriptions of models into parts of `model`. Read sets the starting scope, and
 * ReadSource settles parameters, base models and the skeleton before it reads the parts. ReadPart
 * then makes the mirrored and repeated copies, and ReadOne either opens a group or hands a single
 * shape to AddShape. A Scope is copied on the way down, so place, look and side reach the children
 * but not the siblings. Grounds are the exception: they go into the surrounding scope, so a part
 * that bears others must stand before the parts laid on it.
 */
#include "models/Parts.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

#include "base/Value.h"
#include "models/Eye.h"
#include "source/Yaml.h"

namespace content {
namespace {

using Words = std::set<std::string, std::less<>>;

// Check also accepts the words of OfFinish here, which is how a model sets a default look for all
// its parts.
const Words OfModels = {"from", "body", "with", "parameters", "skeleton", "clips", "voice", "reach", "fine", "colours", "parts"};
const Words OfFinish = {"colour", "gloss", "glow", "rim", "gradient", "open", "mesh", "hidden", "material", "joint"};
// A key that MakeShape, PlaceOf or another reader asks for must also be in this list or in
// OfFinish; otherwise Check rejects the part before it is built.
const Words OfParts = {"box",     "r",      "flats", "ball",   "down",  "ring",  "arc",   "lathe",   "depth", "sides", "tube",
                       "radii",   "bands",  "plate", "corner", "t",     "bevel", "star",  "heart",   "disc",  "waves",
                       "pillow",  "dome",   "visor", "fall",   "sheet", "skull", "patch", "turn",    "egg",   "ribbon",
                       "eye",     "gaze",   "spot",  "lid",    "parts", "use",   "with",  "surface", "at",    "on",
                       "upright", "in",     "pitch", "yaw",    "roll",  "size",  "round", "laid",    "bears", "mirror",
                       "repeat",  "spread", "if",    "taper",  "bulge", "bend",  "fine"};

[[noreturn]] void Fail(const std::string& file, const Data& at, const std::string& what) {
    throw SourceError(file, at.line, what);
}

// Looks at direct members only. Keys inside a nested map, such as those of `taper` or `visor`,
// aren't checked.
void Check(const std::string& file, const Data& said, const char* kind, const Words& words) {
    for (const auto& [name, value] : said.Members())
        if (!words.count(name) && !OfFinish.count(name))
            Fail(file, value, std::string(kind) + " has no \"" + name + "\"");
}

Outline Pairs(const Data& data) {
    Outline outline;
    for (const Data& p : data.Items()) outline.push_back({Number(p[0]), Number(p[1])});
    return outline;
}

// Whether a condition is true: everything except false, 0 and null.
bool Holds(const Data& said) {
    // Text counts as true, even the text "false", and so does a list. A missing key reads as null,
    // so a part without `mirror` is built once.
    return !said.IsNull() && !(said == Data(false)) && !(said.IsNumber() && said.Number() == 0);
}

// One number, or several along the shape.
std::vector<float> Run(const Data& data) {
    std::vector<float> numbers;
    for (const Data& n : data.Items()) numbers.push_back(Number(n));
    // A single number becomes a start and an end of equal value, so 0.02 gives {0.02, 0.02}.
    // Missing data leaves the list empty, which MakeTube reports for `radii`.
    if (data.IsNumber()) numbers = {Number(data), Number(data)};
    return numbers;
}

// Negates x. ReadPart multiplies it on the right of a place, so the reflection happens across the
// group's own x = 0 plane, not the model's.
const Mat4 Mirror = Placement(Vec3(0), Quat(1, 0, 0, 0), {-1, 1, 1});

Mat4 Moved(Vec3 at) { return Placement(at, Quat(1, 0, 0, 0), Vec3(1)); }

// The strength of a deformation along an axis, from 0 to 1. By default it grows from the bottom to the top.
struct WarpCourse {
    int axis = 1;
    float from = 0, to = 1;
    bool smooth = false;

    // The range is the extent of the shape along the axis, unless `from` or `to` replaces it. It
    // is measured when the course is made, so a bulge after a taper sees the tapered shape.
    WarpCourse(const Data& said, const Shape& shape) {
        if (said.Has("along")) axis = said["along"].Text() == "x" ? 0 : said["along"].Text() == "z" ? 2 : 1;
        // Starts with an inverted range, so that the first corner replaces both ends.
        from = 1e9f, to = -1e9f;
        for (const auto& c : shape.corners) from = std::min(from, c.at[axis]), to = std::max(to, c.at[axis]);
        from = Number(said["from"], from), to = Number(said["to"], to);
        smooth = said["smooth"].Bool();
    }
    float At(Vec3 p) const {
        float t = Clamp01((p[axis] - from) / (to - from));
        // The smooth curve has no slope at either end, which avoids a crease where the deformation
        // starts and stops. A quarter of the way gives 0.156 instead of 0.25.
        return smooth ? t * t * (3 - 2 * t) : t;
    }
};

// Deforms the shape in its own coordinates, before it is placed. Taper and bulge scale about the
// origin, so a shape that lies off-centre also shifts. The bend comes last and curves the result
// of the other two.
void Warp(Shape& shape, const Data& part) {
    if (const Data* said = part.Find("taper")) {    // thinner by these fractions
        WarpCourse course(*said, shape);
        // `front` applies to corners with z above 0, `back` to the rest; both fall back to `z`.
        float z = Number((*said)["z"]), front = Number((*said)["front"], z), back = Number((*said)["back"], z);
        Vec3 less(Number((*said)["x"]), Number((*said)["y"]), 0);
        shape.Bend([=](Vec3 p) {
            float t = course.At(p);
            // With `x: 0.5`, a corner keeps all of its x at strength 0, 75% at 0.5 and half at 1.
            return p * (Vec3(1) - Vec3(less.x, less.y, p.z > 0 ? front : back) * t);
        });
    }
    if (const Data* said = part.Find("bulge")) {    // thicker by these fractions, most in the middle
        WarpCourse course(*said, shape);
        Vec3 more(Number((*said)["x"]), Number((*said)["y"]), Number((*said)["z"]));
        shape.Bend([=](Vec3 p) {
            // Maps the strength to -1 to 1, so that 1 - t * t is 1 in the middle and 0 at both
            // ends. A quarter of the way along, the bulge has 75% of its full size.
            float t = course.At(p) * 2 - 1;
            return p * (Vec3(1) + more * (1 - t * t));
        });
    }
    if (const Data* said = part.Find("bend")) {     // backwards around a vertical axis, at this distance behind it
        float radius = Number(*said, 1);
        shape.Bend([=](Vec3 p) {
            // Treats x as a length of arc, so corners at z = 0 keep their distances along the
            // curve. With radius 1, the corner x = 1.57, z = 0 moves to about x = 1, z = -1, and
            // corners at x = 0 stay in place.
            float a = p.x / radius, r = radius + p.z;
            return Vec3(r * std::sin(a), p.y, r * std::cos(a) - radius);
        });
    }
}

}  // namespace

// --- Sources ---

void PartReader::Read(const std::string& file, float fine) {
    Scope scope;
    // Until a part or group names a joint, joint 0 moves it as a whole.
    scope.finish.binding.stops = {{0, 0}};
    scope.file = file;
    fineness = fine;
    // Both flags depend on the argument alone. A `fine` in a model or part changes `fineness`
    // later but leaves them as they are: 0.5 sets neither, 0.3 sets `fromAfar`.
    roundsEdges = fine >= 1;
    fromAfar = fine < 0.4f;
    ReadSource(file, {}, scope, nullptr);
}

// `part` is the part that uses this model, or null for the model being built and its bases. The
// result holds the settled parameters, so that a model built on this one can inherit them.
Values PartReader::ReadSource(const std::string& file, const Data& with, const Scope& user, const Data* part) {
    Data source = ReadYaml(file);
    // `open` is the stack of sources being read. A model may be used several times in succession,
    // but not from within itself, which would never end. Both returns below must remove the entry.
    if (std::find(open.begin(), open.end(), file) != open.end()) Fail(file, source, "this model uses itself");
    open.push_back(file);
    Check(file, source, "a model", OfModels);
    if (!part && !fineSaid && source.Has("fine"))
        fineness *= Number(source["fine"]), fineSaid = true;    // only the first source counts, not those that it includes

    // Given parameters come first, then those of the skeleton, then the model's own.
    Values values;
    for (const auto& [name, value] : with.Members()) values.Set(name, value);
    // Each declaration takes its name out of `rest`. What remains is either passed on to the base
    // model or reported as unknown.
    Data skeleton, rest = with;    // rest: parameters for the model in `from`
    std::string skeletonFile;
    auto declare = [&](const Data& parameters, const std::string& from) {
        for (const auto& [name, value] : parameters.Members()) {
            // A default is filled from the values known so far, so it can refer to parameters
            // declared before it. SetMissing keeps a value that was given.
            values.SetMissing(name, values.Fill(value, from));
            if (rest.IsMap()) rest.Remove(name);
        }
    };
    // Once a skeleton has been read, later sources such as the models that parts use take its
    // parameters from `bodyValues`, and so fit the same body.
    if (!model.skeleton.joints.empty()) declare(Data(bodyValues.All()), file);
    else if (source.Has("skeleton")) {
        skeletonFile = find(source["skeleton"].Text() + ".skeleton");
        // Only the parameters are needed yet. The joints are built further down, when the values
        // inherited from a base model are also known.
        skeleton = ReadYaml(skeletonFile);
        declare(skeleton["parameters"], skeletonFile);
    }
    declare(source["parameters"], file);

    // `from` brings in the parts of the base model as well; `body` brings in its parameters and
    // skeleton without its parts.
    if (const Data* from = source.Find(source.Has("body") ? "body" : "from")) {
        // The `with` of this source can refer to its own parameters. Values that the user passed
        // and this source didn't declare are set afterwards, so they win over that `with`.
        Data given = values.Fill(source["with"], file);
        for (const auto& [name, value] : rest.Members()) given.Set(name, value);
        Scope base = user;
        base.file = file;
        // Stays true through the whole chain below: if the body is itself made `from` another
        // model, the parts of that one are left out too.
        bool outer = std::exchange(bodyOnly, bodyOnly || source.Has("body"));
        Values inherited = ReadSource(find(from->Text() + ".model"), given, base, part);
        bodyOnly = outer;
        // This source's own values win over those of its base.
        for (const auto& [name, value] : inherited.All()) values.SetMissing(name, value);
    } else {
        // Without a base there is nobody left to take these parameters. The error names the user's
        // file, because that is where they were written.
        for (const auto& [name, value] : rest.Members())
            Fail(user.file, value, "there is no parameter " + name + " in " + file);
    }
    if (!skeleton.IsNull()) {
        model.skeleton = ReadSkeleton(skeleton, skeletonFile, values);
        // Kept for the sources read after this one, which see that the skeleton exists and declare
        // these values instead.
        for (const auto& parameter : skeleton["parameters"].Members())
            bodyValues.Set(parameter.first, values[parameter.first]);
    }
    // A body ends here, before its clips, voice, reach and parts could enter the model.
    if (bodyOnly) {
        open.pop_back();
        return values;
    }
    // The base model has been read by now, so these three settings override those of the base. A
    // model used by a part can't change them.
    if (!part && source.Has("clips")) clips = source["clips"].Text();
    if (!part && source.Has("voice")) model.voice = source["voice"].Text();
    if (!part && source.Has("reach")) model.reach = Number(source["reach"]);

    Scope scope = user;
    scope.file = file;
    // Points to a local variable, which is sound because the parts are read before this method
    // returns.
    scope.values = &values;
    // Colour names belong to one source: a used model doesn't see those of its user. A colour can
    // refer to one listed before it, since each is stored before the next is read.
    scope.colours.clear();
    for (const auto& [name, value] : source["colours"].Members())
        scope.colours[name] = ColourOf(values.Fill(value, file), scope);
    scope.finish = FinishOf(values.Fill(source, file, "parts"), scope);
    if (part) {    // the part that uses a model overrides its look
        // The part's look was already in `user`, but the source's own look has just replaced some
        // of it, so it is applied again. Names of colours and joints are looked up in the scope of
        // the user, where they were written, while unset values come from the used model.
        Scope last = user;
        last.finish = scope.finish;
        scope.finish = FinishOf(*part, last);
    }
    ReadParts(source["parts"], scope);
    open.pop_back();
    return values;
}

// The parts share one scope, so a ground added by one is there for those after it.
void PartReader::ReadParts(const Data& parts, Scope& scope) {
    for (const Data& part : parts.Items()) ReadPart(part, scope);
}

void PartReader::ReadPart(const Data& said, Scope& around) {
    Check(around.file, said, "a part", OfParts);
    // The second round builds the mirrored copy, and ends at once if the part has no true
    // `mirror`.
    for (float side : {1.0f, -1.0f}) {
        Scope scope = around;
        if (side < 0) {
            if (!Holds(around.values->Fill(said["mirror"], around.file))) break;
            // Inside a group that is already mirrored, the side turns back to 1. `headPlace` is
            // reflected too, so that parts laid `on` the surface also change sides.
            scope.side = -scope.side, scope.place = scope.place * Mirror, scope.headPlace = scope.headPlace * Mirror;
        }
        Values values = *around.values;
        // Set before `if` and the other values are filled, so that expressions can differ between
        // the sides.
        values.Set("side", double(scope.side));
        scope.values = &values;
        // Goes on to the other side instead of leaving the loop, so a condition can drop the first
        // copy and keep the mirrored one.
        if (said.Has("if") && !Holds(values.Fill(said["if"], scope.file))) continue;
        Data part = values.Fill(said, scope.file, "parts");

        if (const Data* spread = part.Find("spread")) {    // in rows over the head, fewer in shorter rows
            Vec2 from{Number((*spread)["from"][0]), Number((*spread)["from"][1])},
                to{Number((*spread)["to"][0]), Number((*spread)["to"][1])};
            float step = Number((*spread)["step"], 18), round = Number((*spread)["round"], 14);
            int row = 0;
            // The small margin keeps the last row when repeated addition ends slightly above `to`.
            for (float e = from.y; e <= to.y + 0.01f; e += step, row++) {
                // Keeps the spacing about even, because circles of equal elevation shrink towards
                // the top. A full turn with `round` 14 gets 14 parts at elevation 0 and 7 at 60
                // degrees; a row has at least one.
                int count = std::max(1, int(std::lround(round * std::cos(Radians(e)) * (to.x - from.x) / 360)));
                for (int i = 0; i < count; i++) {
                    // Shifts alternate rows by half a gap. With 4 parts in a row, the first lies
                    // at share 0.1875 in even rows and at 0.0625 in odd ones.
                    float share = (float(i) + (row % 2 ? 0.25f : 0.75f)) / float(count);
                    part.Set("on", Data::List{double(Lerp(from.x, to.x, share)), double(e)});
                    ReadOne(part, scope, around);
                }
            }
            continue;
        }
        int count = int(part["repeat"][0].Integer(1));
        Mat4 first = scope.place;
        for (int i = 0; i < count; i++) {
            // Counts from the first place, so the first copy stays where it is. `repeat: [3, [0.1,
            // 0, 0]]` puts copies at 0, 0.1 and 0.2 along the group's x axis.
            scope.place = first * Moved(Triple(part["repeat"][1], Vec3(0)) * float(i));
            ReadOne(part, scope, around);
        }
    }
}

// `scope` is a copy that this part may change freely; `around` is the scope of its siblings and
// receives the grounds.
void PartReader::ReadOne(const Data& part, Scope scope, Scope& around) {
    // Restores the fineness on every way out, including errors, so that `fine` affects this part
    // and its children but not the next part.
    struct Restored {
        float before = fineness;
        ~Restored() { fineness = before; }
    } restored;
    // Factors multiply through nested groups: 2 on a group and 1.5 on a part in it give 3.
    fineness *= Number(part["fine"], 1);    // for parts that need to be rounder than others
    if (const Data* in = part.Find("in")) {    // in the frame of a joint at rest
        int joint = model.skeleton.Find(OfSide(in->Text(), 1));
        if (joint < 0) Fail(scope.file, *in, "there is no joint " + in->Text());
        // Replaces the place of the group. For the mirrored copy, the rest position of the joint
        // on side 1 is reflected, while the binding below takes the joint of the actual side.
        scope.place = (scope.side < 0 ? Mirror : Mat4(1)) * model.skeleton.Rest(joint);
        scope.finish.binding = BindingOf(*in, scope);
    }
    // Comes after `in`, so that an explicit `joint` can override the binding which `in` has set.
    scope.finish = FinishOf(part, scope);
    if (part.Has("parts") || part.Has("use")) {
        scope.place = PlaceOf(part, scope);
        if (const Data* surface = part.Find("surface")) {
            // `heads` owns each surface through a pointer, so the plain pointers in scopes and
            // grounds stay valid when the list grows.
            heads.push_back(std::make_unique<Head>(ReadHead(*surface)));
            scope.head = heads.back().get();
            scope.headPlace = scope.place;
        }
        // The used model comes first, then the group's own parts. Both start from the place and
        // look of this group.
        if (part.Has("use")) ReadSource(find(part["use"].Text() + ".model"), part["with"], scope, &part);
        ReadParts(part["parts"], scope);
        return;
    }
    AddShape(part, scope);
    if (!part["bears"].Bool()) return;
    // A ground without a head stands for a ball. The radii go into its matrix, so that Front can
    // treat it as a sphere of radius 1.
    if (part.Has("skull")) around.grounds.push_back({scope.headPlace, scope.head});
    else if (part.Has("ball"))
        around.grounds.push_back(
            {PlaceOf(part, scope) * Placement(Vec3(0), Quat(1, 0, 0, 0), Triple(part["ball"], Vec3(0.1f))), nullptr});
    else Fail(scope.file, part["bears"], "only a skull or a ball can have bears: true");
}

// --- How parts look ---

Colour PartReader::ColourOf(const Data& said, const Scope& scope) const {
    // Names are tried first, so a name from `colours` wins over a colour that Codec would read
    // from the same text.
    auto named = scope.colours.find(said.Text());
    if (named != scope.colours.end()) return named->second;
    if (said.IsNumber()) Fail(scope.file, said, "put this colour in quotes: it reads as a number");
    Colour colour;
    try {
        Codec<Colour>::Read(said, colour, nullptr);
    } catch (const std::exception&) {
        Fail(scope.file, said, "\"" + said.Text() + "\" is not a colour");
    }
    return colour;
}

Binding PartReader::BindingOf(const Data& said, const Scope& scope) const {
    auto find = [&](const std::string& name) {
        // The name is adapted to the side, so one description binds the mirrored copy to the joint
        // on its own side.
        int joint = model.skeleton.Find(OfSide(name, scope.side));
        if (joint < 0) Fail(scope.file, said, "there is no joint " + name);
        return joint;
    };
    // A single name becomes one stop at 0, which binds the whole part to that joint.
    if (said.IsText()) return {{{0, find(said.Text())}}};
    Binding binding;
    for (const Data& stop : said.Items()) binding.stops.push_back({Number(stop[0]), find(stop[1].Text())});
    if (binding.stops.empty()) Fail(scope.file, said, "a joint, or several as [[share of the length, joint], ...]");
    return binding;
}

// Starts from the look of the scope and replaces only what the part says. `covers` can't be set in
// a source; AddShape decides it from the kind of shape.
Finish PartReader::FinishOf(const Data& part, const Scope& scope) const {
    Finish finish = scope.finish;
    if (const Data* colour = part.Find("colour")) finish.colour = ColourOf(*colour, scope);
    finish.gloss = Number(part["gloss"], finish.gloss);
    finish.glow = Number(part["glow"], finish.glow);
    finish.rim = Number(part["rim"], finish.rim);
    finish.gradient = Number(part["gradient"], finish.gradient);
    finish.open = part["open"].Bool(finish.open);
    if (part.Has("mesh")) finish.mesh = part["mesh"].Text();
    finish.hidden = part["hidden"].Bool(finish.hidden);
    if (part.Has("material")) finish.material = part["material"].Text();
    if (const Data* joint = part.Find("joint")) finish.binding = BindingOf(*joint, scope);
    return finish;
}

// `ends` are the values of `along` at the two ends of the shape. Bands are stored as shares of
// that range: with ends 0.2 and 0.6, a band from 0.3 to 0.4 becomes 0.25 to 0.5.
std::vector<Shape::Band> PartReader::BandsOf(const Data& said, const Scope& scope, Vec2 ends) const {
    std::vector<Shape::Band> bands;
    const Data::List one{said};
    // Accepts one band description or a list of them.
    for (const Data& kind : said.IsList() ? said.Items() : said.IsNull() ? Data::List() : one) {
        Outline along = Pairs(kind["along"]), around = Pairs(kind["around"]);
        if (along.empty()) along = {ends};
        if (around.empty()) around = {Vec2(0)};
        // Combines each stretch along with each stretch around, so 2 and 3 of them give 6 bands.
        for (Vec2 a : along)
            for (Vec2 b : around)
                bands.push_back({(a - ends.x) / (ends.y - ends.x), b, ColourOf(kind["colour"], scope)});
    }
    return bands;
}

// --- Where parts lie ---

Mat4 PartReader::PlaceOf(const Data& part, const Scope& scope) const {
    Mat4 place = scope.place;
    if (const Data* on = part.Find("on")) {
        if (!scope.head) Fail(scope.file, *on, "there is no surface to lay this on");
        float azimuth = Number((*on)[0]), elevation = Number((*on)[1]);
        // `on` replaces the place of the group. An upright part takes only the position from the
        // surface and keeps the axes of the head; others take the frame at that point.
        place = scope.headPlace * (part["upright"].Bool() ? Moved(scope.head->At(azimuth, elevation))
                                                          : scope.head->Frame(azimuth, elevation));
    }
    const Data& said = part["at"];
    Vec3 at = said.Size() == 2 ? Vec3(Number(said[0]), Number(said[1]), 0) : Triple(said, Vec3(0));
    // A pillow is left out because AddShape lays its corners on the surface one by one.
    if (part.Has("laid") && !part.Has("pillow")) at.z += Front(scope, place, {at.x, at.y}) + Number(part["laid"]);
    place = place * Moved(at);
    if (part.Has("round"))    // the position is stretched with its surroundings, the shape is not
        for (int i = 0; i < 3; i++) place[i] = Vec4(Normalized(Vec3(place[i])) * Number(part["round"]), 0);
    // `size` acts first, along the shape's own axes, then the turn, then the position.
    return place * Placement(Vec3(0), ReadTurn(part), Triple(part["size"], Vec3(1)));
}

// Finds how far along the z axis of `place` the foremost ground lies at the point `at`. Returns
// -1e9 if the line meets no ground, which MakeTube tests for.
float PartReader::Front(const Scope& scope, const Mat4& place, Vec2 at) const {
    float front = -1e9f;
    for (const Ground& ground : scope.grounds) {
        Mat4 into = glm::inverse(ground.place) * place;
        // `way` isn't normalized, so distances along it stay in units of `place` although the
        // search runs in the coordinates of the ground.
        Vec3 from(into * Vec4(at, 0, 1)), way(into * Vec4(0, 0, 1, 0));
        if (!ground.head) {
            float a = glm::dot(way, way), b = glm::dot(from, way), root = b * b - a * (glm::dot(from, from) - 1);
            if (root >= 0) front = std::max(front, (std::sqrt(root) - b) / a);
            continue;
        }
        // Searches 0.6 to both sides in the units of the head, in steps of 0.02. Starting at the
        // front makes the first hit the outer surface; a layer thinner than a step can be missed.
        float far = 0.6f / glm::length(way), step = far / 30;
        for (float t = far; t > -far; t -= step) {
            if (!ground.head->Holds(from + way * t)) continue;
            float inside = t, outside = t + step;
            // Halves the step 14 times between a point inside and one outside, which leaves an
            // error of about a millionth.
            for (int i = 0; i < 14; i++) {
                float middle = (inside + outside) / 2;
                (ground.head->Holds(from + way * middle) ? inside : outside) = middle;
            }
            front = std::max(front, inside);
            break;
        }
    }
    return front;
}

// --- Shapes ---

Shape PartReader::MakeTube(const Data& part, const Scope& scope, bool& placed) const {
    std::vector<float> radii = Run(part["radii"]);
    if (radii.empty()) Fail(scope.file, part, "a tube needs radii");
    if (part["tube"].Size() < 2) Fail(scope.file, part["tube"], "a tube needs two points or more");
    // The first point decides for the whole tube. With `laid`, two numbers are x and y; without
    // it, they are angles on the head.
    bool flat = part["tube"][0].Size() == 2;
    Points points;
    for (const Data& p : part["tube"].Items()) points.push_back({Number(p[0]), Number(p[1]), Number(p[2])});
    Data own = part;           // `laid` and `round` apply to its points, not to the whole tube
    own.Remove("laid");
    own.Remove("round");
    Mat4 place = PlaceOf(own, scope);
    if (part.Has("laid")) {    // points have x and y, and lie on the surface behind them
        Points drawn;
        // Uses twice as many stretches as were given, and at least 4, so that the tube follows the
        // surface between its points as well.
        int steps = std::max(4, int(points.size() - 1) * 2);
        for (float share : Even(steps)) drawn.push_back(Along(points, share));
        for (Vec3& p : drawn) {
            float front = Front(scope, place, {p.x, p.y});
            if (front < -1e8f) Fail(scope.file, part, "there is nothing to lay this on");
            // The front is already in units of `place`, but `laid` isn't, so it is divided by the
            // scale: 0.01 in a place scaled by 2 becomes 0.005 here and 0.01 again once placed.
            p.z += front + Number(part["laid"]) / glm::length(Vec3(place[2]));
        }
        points = drawn;
    } else if (flat) {         // azimuth and elevation
        if (!scope.head) Fail(scope.file, part, "there is no surface to lay this on");
        for (Vec3& p : points) p = scope.head->At(p.x, p.y) + Direction(p.x, p.y) * Number(part["t"]);
        place = scope.headPlace;
    }
    // Extra rings where one joint hands over to another, so that the tube has corners to bend
    // there. Stops with the same joint, or at most 0.1 apart, need none.
    std::vector<float> rings;
    const auto& stops = scope.finish.binding.stops;
    for (size_t i = 0; i + 1 < stops.size(); i++)
        if (stops[i].joint != stops[i + 1].joint && stops[i + 1].along - stops[i].along > 0.1f)
            for (float share : Even(stops[i + 1].along - stops[i].along < 0.3f ? 4 : 2))
                rings.push_back(Lerp(stops[i].along, stops[i + 1].along, share));
    // Tells the caller that the points are already in model coordinates; AddShape then neither
    // warps nor places the tube again.
    placed = flat || part.Has("laid") || part.Has("round");
    if (!placed) return Tube(points, radii, BandsOf(part["bands"], scope, {0, 1}), rings);
    // The points go through the matrix but the radii don't, so they are scaled by one factor. The
    // tube stays round even where the place stretches unevenly.
    float thicker = part.Has("round") ? Number(part["round"]) : glm::length(Vec3(place[0]));
    for (Vec3& p : points) p = Vec3(place * Vec4(p, 1));
    for (float& r : radii) r *= thicker;
    return Tube(points, radii, BandsOf(part["bands"], scope, {0, 1}), rings);
}

// The first matching key decides the shape, so the order of these tests matters for a part that
// has several of them.
Shape PartReader::MakeShape(const Data& part, const Scope& scope) const {
    // `t` is half the thickness of a plate. The default 0.02 gives a bevel of 0.016.
    float corner = Number(part["corner"]), half = Number(part["t"], 0.02f), bevel = Number(part["bevel"], half * 0.8f);
    auto plate = [&](const Outline& outline, float rounded) { return Plate(outline, rounded, half, bevel); };
    auto pair = [&](const char* name) { return Vec2(Number(part[name][0]), Number(part[name][1])); };
    if (part.Has("box")) {
        Vec3 size = Triple(part["box"], Vec3(0.1f));
        return Box(size, Number(part["r"], 0.3f * std::min({size.x, size.y, size.z})), int(part["flats"].Integer(1)));
    }
    if (part.Has("ball")) {
        Vec3 size = Triple(part["ball"], Vec3(0.1f));
        Shape ball = Ball(size);
        if (part.Has("down"))
            ball.Bend(
                [=, less = Number(part["down"]) / size.y](Vec3 p) { return p.y < 0 ? Vec3(p.x, p.y * less, p.z) : p; });
        return ball;
    }
    if (part.Has("ring"))
        return Ring(pair("ring").x, pair("ring").y, Number(part["arc"][0], 0), Number(part["arc"][1], 360));
    if (part.Has("lathe")) {
        Outline profile = Pairs(part["lathe"]);
        if (profile.size() < 2) Fail(scope.file, part["lathe"], "a lathe needs two points or more");
        // The bands of a lathe are given as heights, so its lowest and highest points serve as the
        // ends.
        auto [low, high] =
            std::minmax_element(profile.begin(), profile.end(), [](Vec2 a, Vec2 b) { return a.y < b.y; });
        return Lathe(profile, Number(part["depth"], 1), BandsOf(part["bands"], scope, {low->y, high->y}),
                     int(part["sides"].Integer()));
    }
    if (part.Has("plate")) return plate(Pairs(part["plate"]), corner);
    if (part.Has("star")) return plate(Star(pair("star").x, pair("star").y), corner);
    if (part.Has("heart")) return plate(Heart(Number(part["heart"])), 0);
    if (part.Has("disc")) {
        float radius = Number(part["disc"]), waves = pair("waves").y;
        // `waves` holds the depth and the number of waves. Six points for each wave keep its form;
        // a plain disc needs fewer, above all a small one.
        Outline outline = Circle(radius, Segments(waves > 0 ? waves * 6 : radius > 0.05f ? 36 : 20, 8));
        for (size_t i = 0; i < outline.size(); i++)
            outline[i] *= 1 + pair("waves").x / radius * std::cos(waves * 2 * Pi * float(i) / float(outline.size()));
        return plate(outline, 0);
    }
    if (part.Has("pillow")) {    // a number is the radius of a round one
        const Data& said = part["pillow"];
        return Pillow(said.IsNumber() ? Circle(Number(said), Segments(24, 12)) : Pairs(said), corner,
                      Number(part["dome"]));
    }
    if (part.Has("visor")) {
        const Data& said = part["visor"];
        VisorForm form{Number(said["arc"], 60), Number(said["r"], 0.2f), Number(said["out"], 0.1f), half, {}};
        for (size_t i = 0; i < 4; i++) form.fall[i] = Number(said["fall"][i]);
        return Visor(form);
    }
    if (part.Has("eye")) {
        std::vector<EyeRing> rings;
        // A ring with one colour uses it for both.
        for (const Data& ring : part["eye"].Items())
            rings.push_back(
                {Number(ring[0]), ColourOf(ring[1], scope), ColourOf(ring[ring.Size() > 2 ? 2 : 1], scope)});
        return EyeBall(rings, pair("gaze"));
    }
    if (part.Has("spot")) return EyeSpot(pair("spot"), Number(part["r"], 0.1f));
    if (part.Has("lid")) return EyeLid(pair("lid").x, pair("lid").y, Number(part["r"], 1.06f));
    if (part.Has("sheet")) {    // faces +z; seen from there, +x is on the left. A number is the radius of a round one
        const bool round = part["sheet"].IsNumber();
        Vec2 size = round ? Vec2(Number(part["sheet"])) : pair("sheet");
        auto at = [=](float u, float v) { return Vec3(u * size.x, v * size.y, 0); };
        const Outline edge =
            round ? Circle(size.x, Segments(36, 12)) : Outline{-size, {size.x, -size.y}, size, {-size.x, size.y}};
        Shape sheet = round || corner > 0 ? Pillow(edge, corner, 0) : Sheet({-1, 1}, {-1, 1}, at, {0, 0, -1});
        // Taken from the position, so that both builders above give the same picture layout. The
        // coordinate x runs from 1 at the left edge, -size.x, to 0 at +size.x; y runs from 0 at
        // the bottom to 1 at the top.
        for (auto& c : sheet.corners) c.coordinate = {0.5f - c.at.x / size.x / 2, 0.5f + c.at.y / size.y / 2};
        return sheet;
    }
    Fail(scope.file, part, "this part has no shape");
}

void PartReader::AddShape(const Data& part, const Scope& scope) {
    // The first letter tells the three apart below, so another name in this list needs a different
    // one. They are built in head coordinates; `at`, `size` and the deformations don't apply to
    // them.
    for (const char* name : {"skull", "patch", "ribbon"}) {    // these are built on the surface of the head
        if (!part.Has(name)) continue;
        if (!scope.head) Fail(scope.file, part, "there is no surface to lay this on");
        const Data& size = part[name];
        float t = Number(part["t"], 0.01f);
        Shape shape = name[0] == 's'   ? scope.head->Surface()
                      : name[0] == 'p' ? scope.head->Patch(Number(part["on"][0]), Number(part["on"][1]),
                                                           {Number(size[0]), Number(size[1])}, Number(part["turn"]), t,
                                                           Number(part["egg"]))
                                       : scope.head->Ribbon(Pairs(size), Run(part["r"]), t);
        Finish finish = scope.finish;
        // A patch or ribbon lies on the skull and hides it there; the skull itself covers nothing.
        finish.covers = name[0] != 's';
        return model.Add(shape, finish, scope.headPlace);
    }
    if (part.Has("tube")) {
        bool placed = false;
        Shape tube = MakeTube(part, scope, placed);
        if (!placed) Warp(tube, part);
        return model.Add(tube, scope.finish, placed ? Mat4(1) : PlaceOf(part, scope));
    }
    Shape shape = MakeShape(part, scope);
    // Deforms before placing, so that the axes are those of the shape and not of its group.
    Warp(shape, part);
    Mat4 place = PlaceOf(part, scope);
    if (part.Has("pillow") && part.Has("laid")) {    // follows the surface behind it
        // Brings the pillow into the coordinates of the group, where Front is asked for each
        // corner separately. The pillow thus bends with the surface instead of touching it at one
        // point, and only the group's place is left to apply.
        Mat4 inner = glm::inverse(scope.place) * place;
        shape.Place(inner);
        shape.Bend(
            [&](Vec3 p) { return p + Vec3(0, 0, Front(scope, scope.place, {p.x, p.y}) + Number(part["laid"])); });
        place = scope.place;
    }
    model.Add(shape, scope.finish, place);
}

}  // namespace content
