#include "models/Parts.h"

#include <algorithm>
#include <memory>
#include <set>

#include "base/Value.h"
#include "models/Figure.h"
#include "source/Yaml.h"

namespace content {
namespace {

float Number(const Data& data, float otherwise = 0) { return float(data.Number(otherwise)); }

Vec3 Triple(const Data& data, Vec3 otherwise) {
    if (data.IsNumber()) return Vec3(Number(data));
    if (data.Size() != 3) return otherwise;
    return {Number(data[0]), Number(data[1]), Number(data[2])};
}

Outline Pairs(const Data& data) {
    Outline outline;
    for (const Data& p : data.Items()) outline.push_back({Number(p[0]), Number(p[1])});
    return outline;
}

Points Triples(const Data& data) {
    Points points;
    for (const Data& p : data.Items()) points.push_back({Number(p[0]), Number(p[1]), Number(p[2])});
    return points;
}

const std::set<std::string, std::less<>> Known = {
    "box", "r", "flats", "ball", "ring", "arc", "lathe", "depth", "tube", "radii", "plate", "corner", "t", "bevel", "star", "heart", "disc",
    "patch", "turn", "egg", "parts", "use", "at", "on", "pitch", "yaw", "roll", "size", "colour", "gloss", "glow", "rim", "gradient", "open",
    "mesh", "material", "joint", "mirror", "repeat", "taper", "sheet", "uv", "name"};

}  // namespace

void PartReader::Fail(const Data& at, const std::string& what) const { throw SourceError(file, at.line, what); }

void PartReader::Read(const Data& source) {
    std::unique_ptr<Figure> made;
    if (source.Has("figure")) {
        made = std::make_unique<Figure>(source["figure"], model);
        made->Build();
        figure = made.get();
    }
    for (const auto& [name, hex] : source["colours"].Members()) colours[name] = FromHex(hex.Text());
    if (source.Has("reach")) model.reach = Number(source["reach"]);
    Finish finish;
    if (figure) finish.mesh = "own", finish.binding.stops = {{0, 0}};
    ReadGroup(source, FinishOf(source, finish), Mat4(1));
    figure = nullptr;
}

void PartReader::ReadGroup(const Data& group, const Finish& finish, const Mat4& place) {
    for (const Data& part : group["parts"].Items()) ReadPart(part, finish, place);
}

Finish PartReader::FinishOf(const Data& part, Finish finish) {
    if (const Data* colour = part.Find("colour")) {
        auto named = colours.find(colour->Text());
        try {
            finish.colour = named != colours.end() ? named->second : FromHex(colour->Text());
        } catch (const std::exception&) {
            Fail(*colour, "no colour: " + ToText(*colour));
        }
    }
    if (part.Has("gloss")) finish.gloss = Number(part["gloss"]);
    if (part.Has("glow")) finish.glow = Number(part["glow"]);
    if (part.Has("rim")) finish.rim = Number(part["rim"]);
    if (part.Has("gradient")) finish.gradient = Number(part["gradient"]);
    if (part.Has("open")) finish.open = part["open"].Bool();
    if (part.Has("mesh")) finish.mesh = part["mesh"].Text();
    if (part.Has("material")) finish.material = part["material"].Text();
    if (const Data* joint = part.Find("joint")) {
        int found = model.skeleton.Find(joint->Text());
        if (found < 0) Fail(*joint, "there is no joint " + joint->Text());
        finish.binding.stops = {{0, found}};
    }
    return finish;
}

Mat4 PartReader::PlaceOf(const Data& part, bool mirrored) const {
    float side = mirrored ? -1.0f : 1.0f;
    Quat turn(1, 0, 0, 0);
    for (const auto& [name, angle] : part.Members()) {    // in the order written
        if (name == "pitch") turn = AngleAxis(Number(angle), {1, 0, 0}) * turn;
        if (name == "yaw") turn = AngleAxis(side * Number(angle), {0, 1, 0}) * turn;
        if (name == "roll") turn = AngleAxis(side * Number(angle), {0, 0, 1}) * turn;
    }
    Vec3 at = Triple(part["at"], Vec3(0)), size = Triple(part["size"], Vec3(1));
    at.x *= side;
    Mat4 place = Placement(at, turn, size);
    if (const Data* on = part.Find("on")) {    // azimuth and elevation on the figure's head
        if (!figure) Fail(*on, "only a figure has a head to lay things on");
        place = figure->HeadPlace() * figure->head.Frame(side * Number((*on)[0]), Number((*on)[1])) * place;
    }
    return place;
}

Shape PartReader::MakeShape(const Data& part) {
    float corner = Number(part["corner"]), half = Number(part["t"], 0.02f), bevel = Number(part["bevel"], half * 0.8f);
    if (part.Has("box")) {
        Vec3 size = Triple(part["box"], Vec3(0.1f));
        return Box(size, Number(part["r"], 0.3f * std::min({size.x, size.y, size.z})), int(part["flats"].Integer(1)));
    }
    if (part.Has("ball")) return Ball(Triple(part["ball"], Vec3(0.1f)));
    if (part.Has("ring"))
        return Ring(Number(part["ring"][0]), Number(part["ring"][1]), Number(part["arc"][0], 0), Number(part["arc"][1], 360));
    if (part.Has("lathe")) return Lathe(Pairs(part["lathe"]), Number(part["depth"], 1));
    if (part.Has("tube")) {
        std::vector<float> radii;
        for (const Data& r : part["radii"].Items()) radii.push_back(Number(r));
        if (part["radii"].IsNumber()) radii = {Number(part["radii"]), Number(part["radii"])};
        if (radii.empty()) Fail(part, "a tube needs radii");
        return Tube(Triples(part["tube"]), radii);
    }
    if (part.Has("plate")) return Plate(Pairs(part["plate"]), corner, half, bevel);
    if (part.Has("star")) return Plate(Star(Number(part["star"][0]), Number(part["star"][1])), corner, half, bevel);
    if (part.Has("heart")) return Plate(Heart(Number(part["heart"])), 0, half, bevel);
    if (part.Has("disc")) return Plate(Circle(Number(part["disc"]), Segments(Number(part["disc"]) > 0.1f ? 36 : 20, 8)), 0, half, bevel);
    if (part.Has("sheet")) {    // a flat picture, facing +z
        Vec2 size{Number(part["sheet"][0]), Number(part["sheet"][1])};
        return Sheet({-1, 1}, {-1, 1}, [=](float u, float v) { return Vec3(u * size.x, v * size.y, 0); }, {0, 0, -1});
    }
    Fail(part, "this part has no shape");
}

void PartReader::ReadPart(const Data& part, Finish finish, const Mat4& place) {
    for (const auto& [name, value] : part.Members())
        if (!Known.count(name)) Fail(value, "a part has no \"" + name + "\"");
    finish = FinishOf(part, finish);
    int count = int(part["repeat"][0].Integer(1));
    Vec3 step = Triple(part["repeat"][1], Vec3(0));
    for (int i = 0; i < count; i++)
        for (bool mirrored : {false, true}) {
            if (mirrored && !part["mirror"].Bool()) continue;
            Mat4 at = place * Placement(step * float(i), Quat(1, 0, 0, 0), Vec3(1)) * PlaceOf(part, mirrored);
            Finish own = finish;
            if (mirrored && !own.binding.stops.empty()) {
                std::string joint = model.skeleton.joints.empty() ? "" : model.skeleton.joints[size_t(own.binding.stops[0].joint)].name;
                if (joint.ends_with(" R")) own.binding.stops = {{0, model.skeleton.Find(joint.substr(0, joint.size() - 1) + "L")}};
            }
            if (part.Has("use")) {
                Data other = find(part["use"].Text());
                ReadGroup(other, FinishOf(part, FinishOf(other, own)), at);
                continue;
            }
            if (part.Has("parts")) {
                ReadGroup(part, own, mirrored ? at * Placement(Vec3(0), Quat(1, 0, 0, 0), {-1, 1, 1}) : at);
                continue;
            }
            if (part.Has("patch")) {
                if (!figure) Fail(part, "only a figure has a head to lay a patch on");
                float side = mirrored ? -1.0f : 1.0f;
                Vec2 half{Number(part["patch"][0]), Number(part["patch"][1])};
                model.Add(figure->head.Patch(side * Number(part["on"][0]), Number(part["on"][1]), half, side * Number(part["turn"]),
                                             Number(part["t"], 0.01f), Number(part["egg"])), own, figure->HeadPlace());
                continue;
            }
            Shape shape = MakeShape(part);
            if (const Data* taper = part.Find("taper")) {    // towards its top
                float low = 1e9f, high = -1e9f;
                for (auto& c : shape.corners) low = std::min(low, c.at.y), high = std::max(high, c.at.y);
                float x = Number((*taper)["x"]), front = Number((*taper)["front"], Number((*taper)["z"])), back = Number((*taper)["back"], Number((*taper)["z"]));
                shape.Bend([=](Vec3 p) {
                    float up = Clamp01((p.y - low) / (high - low));
                    return Vec3(p.x * (1 - x * up), p.y, p.z * (1 - (p.z > 0 ? front : back) * up));
                });
            }
            if (mirrored) shape.Place(Placement(Vec3(0), Quat(1, 0, 0, 0), {-1, 1, 1}));
            size_t before = 0;
            for (auto& mesh : model.meshes) if (mesh.name == own.mesh && mesh.material == own.material) before = mesh.corners.size();
            model.Add(shape, own, at);
            if (part.Has("sheet"))    // the picture's corners; seen from the front, +x is on the left
                for (auto& mesh : model.meshes)
                    if (mesh.name == own.mesh && mesh.material == own.material)
                        for (size_t c = 0; c < 4; c++) mesh.corners[before + c].coordinate = {c % 2 ? 0.0f : 1.0f, c / 2 ? 1.0f : 0.0f};
        }
}

}  // namespace content
