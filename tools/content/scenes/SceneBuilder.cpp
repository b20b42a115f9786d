#include "scenes/SceneBuilder.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "base/Text.h"
#include "world/Scene.h"

namespace content {
namespace {

// Adds `by` to the object numbers in a built value.
Data Shifted(Data value, const ValueType& type, int by) {
    if (value.IsNull()) return value;
    switch (type.kind) {
        case ValueKind::Reference: value.Items()[0] = int(value[0].Integer()) + by; break;
        case ValueKind::Calls:
            if (value.IsMap())
                value.Set("target", Shifted(value["target"], ValueOf<Ref<Component>>(), by));
            else
                for (Data& call : value.Items()) call = Shifted(call, type, by);
            break;
        case ValueKind::List:
            for (Data& item : value.Items()) item = Shifted(item, *type.element(), by);
            break;
        case ValueKind::Map:
            for (auto& [name, member] : value.Members()) member = Shifted(member, *type.element(), by);
            break;
        case ValueKind::Record:
            for (auto& [name, member] : value.Members())
                if (const FieldInfo* field = type.info()->Field(name)) member = Shifted(member, *field->type, by);
            break;
        default: break;
    }
    return value;
}

// Visits the needed fields of a class and its bases.
template <class Visit>
void ForNeeds(const TypeInfo& type, Visit visit) {
    for (const TypeInfo::Base& base : type.bases) ForNeeds(*base.info, visit);
    for (const FieldInfo& field : type.fields)
        if (field.needed) visit(field);
}

}  // namespace

std::string OpenNeed(const Data& built) {
    std::string open;
    for (const Data& object : built["objects"].Items())
        for (const Data& part : object["components"].Items())
            if (const TypeInfo* type = types.Find(part["type"].Text()))
                ForNeeds(*type, [&](const FieldInfo& field) {
                    if (open.empty() && part["fields"][field.name].IsNull()) open = type->name + "." + field.name;
                });
    return open;
}

const SceneBuilder::Field* SceneBuilder::Part::Find(const std::string& name) const {
    auto found =
        std::find_if(fields.begin(), fields.end(), [&](const Field& field) { return field.info->name == name; });
    return found == fields.end() ? nullptr : &*found;
}

Data SceneBuilder::BuildScene() {
    Data source = ReadYaml(file);
    if (!source.IsMap() && !source.IsNull()) throw SourceError(file, 1, "a scene is a map of objects by name");
    ReadObjects(source, -1);
    return Settle(false);
}

Data SceneBuilder::BuildTemplate() {
    std::string name = std::filesystem::path(file).filename();
    Data source = ReadYaml(file);
    if (source.Has("rows")) Fault(source["rows"].line, "a template is one object");
    ReadObject(name.substr(0, name.find('.')), source, {}, -1);
    return Settle(true);
}

// --- Reading ---

void SceneBuilder::ReadObjects(const Data& objects, int parent) {
    if (!objects.IsMap() && !objects.IsNull())
        return Fault(objects.line, "objects are written by name: \"door: { at: ... }\"");
    for (const auto& [name, said] : objects.Members()) {
        if (said.Has("rows") && !said["rows"].IsList()) Fault(said["rows"].line, "rows are a list, an object each");
        if (!said.Has("rows")) ReadObject(name, said, {}, parent);
        for (const Data& row : said["rows"].Items()) {
            if (row.Has("rows")) Fault(row["rows"].line, "rows cannot be nested");
            ReadObject(name, said, row, parent);
        }
    }
}

void SceneBuilder::ReadObject(const std::string& name, const Data& said, const Data& row, int parent) {
    const Data& use = row.Has("use") ? row["use"] : said["use"];
    int node = use.IsNull() ? Add(parent, name, said.line) : Use(ToText(use), parent, use.line);
    nodes[size_t(node)].name = name;
    nodes[size_t(node)].line = said.line;
    Apply(node, said, true);
    if (row.IsList()) {    // only a position
        Data place = Data::Map{{"at", row}};
        place.Members()[0].second.line = row.line;
        Apply(node, place);
    } else {
        Apply(node, row, true);
    }
}

int SceneBuilder::Add(int parent, const std::string& name, int line) {
    int number = int(nodes.size());
    nodes.push_back({name, "", parent, line});
    (parent < 0 ? roots : nodes[size_t(parent)].children).push_back(number);
    return number;
}

int SceneBuilder::Use(const std::string& path, int parent, int line) {
    Data built = links.built(path);
    int first = int(nodes.size());
    if (built.IsNull()) {
        Fault(line, "there is no template " + path);
        return Add(parent, "", line);
    }
    for (const Data& object : built["objects"].Items()) {
        int number =
            Add(object.Has("parent") ? first + int(object["parent"].Integer()) : parent, object["name"].Text(), line);
        Node& node = nodes[size_t(number)];
        node.tag = object["tag"].Text();
        node.layer = int(object["layer"].Integer(-1));
        node.active = object["active"].Bool(true);
        node.at = object["at"], node.turn = object["turn"], node.size = object["size"],
        node.rotation = object["rotation"];
        for (const Data& written : object["components"].Items()) {
            const TypeInfo* type = types.Find(written["type"].Text());
            if (!type)
                throw SourceError(file, line, path + " has an unknown component " + written["type"].Text());
            Part& part = node.parts.emplace_back(Part{type, line, written["enabled"].Bool(true)});
            for (const auto& [name, value] : written["fields"].Members())
                if (const FieldInfo* field = type->Field(name))
                    part.fields.push_back({field, Shifted(value, *field->type, first)});
        }
    }
    return first;
}

void SceneBuilder::Apply(int number, const Data& said, bool whole) {
    if (said.IsNull()) return;
    if (!said.IsMap()) return Fault(said.line, "an object is written as a map: { at: [0, 1, 0], has: ... }");
    Node& node = nodes[size_t(number)];
    auto three = [&](const std::string& key, const Data& value, const Data& fromNumber) {
        return Check(value.IsNumber() && !fromNumber.IsNull() ? fromNumber : value, ValueOf<Vec3>(), key);
    };
    for (const auto& [key, value] : said.Members()) {
        if (whole && (key == "use" || key == "rows")) continue;    // read before
        if (key == "at")
            node.at = three(key, value, {});
        else if (key == "turn")
            node.turn = three(key, value, Data::List{0, value, 0}), node.rotation = {};
        else if (key == "size")
            node.size = three(key, value, Data::List{value, value, value});
        else if (key == "hidden")
            node.active = !Check(value, ValueOf<bool>(), key).Bool();
        else if (key == "tag")
            node.tag = Check(value, ValueOf<std::string>(), key).Text();
        else if (key == "name")
            node.name = Check(value, ValueOf<std::string>(), key).Text();
        else if (key == "layer") {
            node.layer =
                value.IsInteger() ? int(std::clamp<int64_t>(value.Integer(), -1, 32)) : LayerNamed(value.Text());
            if (node.layer < 0 || node.layer > 31) Fault(value.line, "there is no layer \"" + ToText(value) + "\"");
        } else if (key == "in") {
            ReadObjects(value, number);
        } else if (key == "has" || key == "set") {
            if (!value.IsMap())
                Fault(value.line,
                      key == "has" ? "has: components by name, each with its fields" : "set: values by path");
            for (const auto& [name, inner] : value.Members())
                if (key == "has")
                    SetPart(number, name, inner, number);
                else
                    SetInside(number, name, inner);
        } else {
            Fault(value.line, "\"" + key +
                                  "\" is no key of an object; use one of use, set, has, in, rows, at, turn, size, hidden, "
                                  "tag, layer, name");
        }
    }
}

int SceneBuilder::FindPart(int node, const TypeInfo& type) const {
    const auto& parts = nodes[size_t(node)].parts;
    auto found = std::find_if(parts.begin(), parts.end(), [&](const Part& part) { return part.type->Is(*type.id); });
    return found == parts.end() ? -1 : int(found - parts.begin());
}

// Returns the component. If necessary, adds it after those that it requires, in the same order as the game.
SceneBuilder::Part& SceneBuilder::PartOf(int node, const TypeInfo& type, int line) {
    auto& parts = nodes[size_t(node)].parts;
    for (Part& part : parts)
        if (part.type == &type) return part;
    for (const TypeInfo* required : type.requires_)
        if (FindPart(node, *required) < 0) PartOf(node, *required, line);
    return parts.emplace_back(Part{&type, line});
}

void SceneBuilder::SetPart(int node, const std::string& name, const Data& fields, int writtenAt) {
    const TypeInfo* type = types.Find(name);
    if (!type || !type->Is<Component>() || !type->create) return Fault(fields.line, "there is no component " + name);
    if (!fields.IsMap() && !fields.IsNull())
        return Fault(fields.line, name + ": its fields are written as a map: { field: value }");
    Part& part = PartOf(node, *type, fields.line);
    for (const auto& [key, value] : fields.Members()) {
        if (key == "enabled") {
            part.enabled = Check(value, ValueOf<bool>(), name + ".enabled").Bool();
        } else if (const FieldInfo* info = Settable(*type, key, value.line)) {
            std::erase_if(part.fields, [&](const Field& field) { return field.info == info; });
            part.fields.push_back({info, value, writtenAt});
        }
    }
}

// "Light.colour" and "灯/Light.colour" set a field, "灯" changes an object.
void SceneBuilder::SetInside(int node, const std::string& path, const Data& value) {
    size_t name = path.rfind('/') + 1, dot = path.find('.', name);
    bool isField = dot != std::string::npos && types.Find(path.substr(name, dot - name));
    std::string place = isField ? path.substr(0, name ? name - 1 : 0) : path;
    int inner = node;
    try {
        if (place.starts_with('/') || place.find("..") != std::string::npos)
            throw FormatException("set can only change what is below the object");
        if (!place.empty()) inner = FindNode("./" + place, node);
    } catch (const std::exception& exception) {
        return Fault(value.line, path + ": " + exception.what());
    }
    if (!isField) return Apply(inner, value);
    const std::string component = path.substr(name, dot - name);
    if (FindPart(inner, *types.Find(component)) < 0)
        return Fault(value.line, fmt::format("{}: {} has no component {}; \"has\" adds one", path, PathOf(inner), component));
    Data fields = Data::Map{{path.substr(dot + 1), value}};
    fields.line = value.line;
    SetPart(inner, component, fields, node);
}

// --- Converting ---

Data SceneBuilder::Settle(bool mayStayOpen) {
    for (size_t i = 0; i < nodes.size(); i++)
        for (size_t k = 0; k < nodes[i].parts.size(); k++)
            FillNeeds(int(i), int(k), *nodes[i].parts[k].type, mayStayOpen);
    for (Node& node : nodes)
        for (Part& part : node.parts)
            for (Field& field : part.fields) {
                if (field.from < 0) continue;
                from = field.from;
                field.value = Check(field.value, *field.info->type, part.type->name + "." + field.info->name);
            }
    for (size_t i = 0; i < nodes.size(); i++)
        for (const Part& part : nodes[i].parts) CheckNames(int(i), part);
    ThrowFaults();
    return Written();
}

void SceneBuilder::FillNeeds(int node, int number, const TypeInfo& type, bool mayStayOpen) {
    Part& part = nodes[size_t(node)].parts[size_t(number)];
    ForNeeds(type, [&](const FieldInfo& need) {
        const Field* given = part.Find(need.name);
        if (given && !given->value.IsNull()) return;
        std::string missing = fmt::format("{} needs {}", part.type->name, need.name);
        if (need.type->kind == ValueKind::Reference && !given) {
            const TypeInfo& wanted = *need.type->info();
            std::vector<Place> fitting = Fitting(wanted);
            std::erase_if(fitting, [&](const Place& place) { return place.node == node && place.part == number; });
            if (fitting.size() == 1) return part.fields.push_back({&need, fitting[0].Written()});
            missing += fmt::format(", a {}: {}", wanted.name,
                                   fitting.empty() ? "there is none" : std::to_string(fitting.size()) + " fit");
            for (size_t i = 0; i < fitting.size() && i < 4; i++) missing += (i ? ", " : " (") + PathOf(fitting[i].node);
            if (!fitting.empty()) missing += fitting.size() > 4 ? ", ...)" : ")";
        }
        if (!mayStayOpen) Fault(part.line, missing);
    });
}

std::vector<SceneBuilder::Place> SceneBuilder::Fitting(const TypeInfo& type) const {
    std::vector<Place> fitting;
    for (size_t i = 0; i < nodes.size(); i++)
        for (size_t k = 0; k < nodes[i].parts.size(); k++)
            if (nodes[i].parts[k].type->Is(*type.id)) fitting.push_back({int(i), int(k)});
    return fitting;
}

void SceneBuilder::CheckNames(int node, const Part& part) {
    for (const Field& field : part.fields) {
        if (field.info->names.empty()) continue;
        Data name = field.value;
        if (!name.line) name.line = part.line;    // comes from a template
        CheckName(name, *field.info, part.type->name + "." + field.info->name,
                  GraphFor(node, part, field.info->namesOf));
    }
}

// Returns the graph of the animator in this field, or of the object's own; "" if it isn't set.
std::string SceneBuilder::GraphFor(int node, const Part& part, const std::string& field) const {
    const TypeInfo* type = types.Find("Animator");
    Place animator{node, type ? FindPart(node, *type) : -1};
    if (!field.empty()) {
        const Field* reference = part.Find(field);
        if (!reference || reference->value.Size() != 2) return "";
        animator = {int(reference->value[0].Integer()), int(reference->value[1].Integer())};
    }
    if (animator.part < 0) return "";
    const Field* graph = nodes[size_t(animator.node)].parts[size_t(animator.part)].Find("graph");
    return graph ? graph->value.Text() : "";
}

std::string SceneBuilder::PathOf(int node) const {
    const Node& at = nodes[size_t(node)];
    return (at.parent < 0 ? "" : PathOf(at.parent)) + "/" + at.name;
}

// Each step is the name of a child or, if there is none, of the only such object further below. The first step is searched below
// the start, then below each ancestor, nearest first.
int SceneBuilder::FindNode(const std::string& path, int start) const {
    bool absolute = path.starts_with('/'), first = !absolute;
    int at = absolute ? -1 : start;
    for (const std::string& step : Split(absolute ? path.substr(1) : path, '/')) {
        if (step == ".." && at >= 0) at = nodes[size_t(at)].parent;
        if (step == "." || step == ".." || step.empty()) {
            first = false;
            continue;
        }
        std::vector<int> found = Named(step, at);
        while (first && found.empty() && at >= 0) found = Named(step, at = nodes[size_t(at)].parent);
        std::string place = at < 0 ? "" : " in " + PathOf(at);
        if (found.empty()) throw FormatException(fmt::format("there is no object {}{}", step, place));
        if (found.size() > 1)
            throw FormatException(fmt::format("{} objects are called {}{}", found.size(), step, place));
        at = found[0];
        first = false;
    }
    if (at < 0) throw FormatException("\"" + path + "\" is not an object");
    return at;
}

// Returns the children with this name or, if there are none, all such objects further below. Parent -1 is the top of the scene.
std::vector<int> SceneBuilder::Named(const std::string& name, int parent) const {
    std::vector<int> found;
    auto search = [&](auto& self, const std::vector<int>& among, bool deep) -> void {
        for (int child : among) {
            if (nodes[size_t(child)].name == name) found.push_back(child);
            if (deep) self(self, nodes[size_t(child)].children, true);
        }
    };
    const std::vector<int>& children = parent < 0 ? roots : nodes[size_t(parent)].children;
    search(search, children, false);
    if (found.empty()) search(search, children, true);
    return found;
}

Data SceneBuilder::Reference(const Data& written, const TypeInfo& wanted) {
    if (written.IsList() || written.IsMap()) throw FormatException("an object is referred to by its path");
    if (inValues) throw FormatException("the values of a call cannot refer to objects");
    int node = FindNode(ToText(written), from);
    if (wanted.Is(typeid(Object))) return Data::List{node};
    int part = FindPart(node, wanted);
    if (part < 0) throw FormatException(PathOf(node) + " has no " + wanted.name);
    return Place{node, part}.Written();
}

// "Doorbell.OnClick", "门/Doorbell.Open(3)".
Data SceneBuilder::Call(const Data& written, const ValueType* payload) {
    const std::string& text = written.Text();
    size_t bracket = std::min(text.find('('), text.size()), slash = text.rfind('/', bracket),
           name = slash == std::string::npos ? 0 : slash + 1;
    size_t dot = text.find('.', name);
    if (dot >= bracket || (bracket < text.size() && text.back() != ')'))
        throw FormatException("\"" + ToText(written) +
                              "\" is not a call: write Class.Method, path/Class.Method or Class.Method(value)");
    std::string typeName = text.substr(name, dot - name), methodName = text.substr(dot + 1, bracket - dot - 1);
    const TypeInfo* type = types.Find(typeName);
    if (!type || !type->Is<Component>()) throw FormatException("there is no component " + typeName);
    const MethodInfo* method = type->Method(methodName);
    if (!method) throw FormatException(typeName + " has no method " + methodName);

    Data target;
    if (slash != std::string::npos)
        target = Reference(slash ? text.substr(0, slash) : "/", *type);
    else if (int own = FindPart(from, *type); own >= 0)
        target = Place{from, own}.Written();
    else {
        std::vector<Place> fitting = Fitting(*type);
        if (fitting.size() != 1)
            throw FormatException(fmt::format("{} objects have the component {}: say whose", fitting.size(), typeName));
        target = fitting[0].Written();
    }

    Data::List arguments;
    const size_t count = method->parameters.size();
    const std::string takes = fmt::format("{}.{} takes {} value{}", typeName, methodName, count, count == 1 ? "" : "s");
    if (bracket < text.size()) {
        Data list;
        try {
            list = ParseYaml("[" + text.substr(bracket + 1, text.size() - bracket - 2) + "]", file);
        } catch (const SourceError&) {
            throw FormatException("\"" + text + "\": its values cannot be read");
        }
        if (list.Size() != count) throw FormatException(fmt::format("{}, not {}", takes, list.Size()));
        inValues = true;
        for (size_t i = 0; i < list.Size(); i++) {
            list.Items()[i].line = written.line;
            arguments.push_back(Check(list[i], *method->parameters[i], typeName + "." + methodName));
        }
        inValues = false;
    } else if (count && (count != 1 || !payload || *payload->id != *method->parameters[0]->id)) {
        throw FormatException(fmt::format("{}: {}.{}(...)", takes, typeName, methodName));
    }
    Data call = Data::Map{{"target", target}, {"method", methodName}};
    if (!arguments.empty()) call.Set("arguments", arguments);
    return call;
}

Data SceneBuilder::Written() const {
    Data::List objects;
    for (const Node& node : nodes) {
        Data& object = objects.emplace_back(Data::Map{{"name", node.name}});
        if (node.parent >= 0) object.Set("parent", node.parent);
        for (const auto& [key, value] :
             {std::pair("at", &node.at), {"turn", &node.turn}, {"rotation", &node.rotation}, {"size", &node.size}})
            if (!value->IsNull()) object.Set(key, *value);
        if (!node.active) object.Set("active", false);
        if (!node.tag.empty()) object.Set("tag", node.tag);
        if (node.layer >= 0) object.Set("layer", node.layer);
        Data::List parts;
        for (const Part& part : node.parts) {
            Data& written = parts.emplace_back(Data::Map{{"type", part.type->name}});
            if (!part.enabled) written.Set("enabled", false);
            Data::Map fields;
            for (const Field& field : part.fields) fields.emplace_back(field.info->name, field.value);
            if (!fields.empty()) written.Set("fields", fields);
        }
        if (!parts.empty()) object.Set("components", parts);
    }
    return Data::Map{{"objects", objects}};
}

}  // namespace content
