#include "scenes/SceneBuilder.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "base/Text.h"
#include "world/Scene.h"

namespace content {

void SceneBuilder::Fault(int line, const std::string& what) { faults.push_back(fmt::format("{}:{}: {}", file, line, what)); }

template <class Visit>
void SceneBuilder::ForAll(Nodes& nodes, Visit visit) {
    for (auto& node : nodes) {
        visit(*node);
        ForAll(node->children, visit);
    }
}

Data SceneBuilder::Build(const std::string& source, bool isTemplate) {
    file = source;
    faults.clear();
    roots.clear();
    Data data = ReadYaml(source);
    if (isTemplate) {
        std::string name = source.substr(source.rfind('/') + 1);
        roots.push_back(ReadObject(name.substr(0, name.find('.')), data, nullptr, data));
    } else {
        ReadObjects(data, nullptr, roots);
    }
    std::vector<Node*> all;
    ForAll(roots, [&](Node& node) { all.push_back(&node); });
    for (Node* node : all) Settle(*node);
    if (!faults.empty()) throw Exception(Join(faults, "\n"));

    std::map<int, int64_t> places;
    for (size_t i = 0; i < all.size(); i++) places[all[i]->number] = int64_t(i);
    auto numbered = [&](auto& self, const Data& value) -> Data {
        if (value.IsMap() && value.Has("$")) {
            Data::List reference{places[int(value["$"].Integer())]};
            if (value.Has("part")) reference.push_back(value["part"]);
            return reference;
        }
        Data copy = value;
        if (copy.IsMap()) for (auto& member : copy.Members()) member.second = self(self, member.second);
        if (copy.IsList()) for (auto& item : copy.Items()) item = self(self, item);
        return copy;
    };
    Data::List objects;
    for (Node* node : all) {
        Data object(Data::Map{{"name", node->name}});
        if (node->parent) object.Set("parent", places[node->parent->number]);
        if (!node->at.IsNull()) object.Set("at", node->at);
        if (!node->turn.IsNull()) object.Set("turn", node->turn);
        if (!node->rotation.IsNull()) object.Set("rotation", node->rotation);
        if (!node->size.IsNull()) object.Set("size", node->size);
        if (!node->active) object.Set("active", false);
        if (!node->tag.empty()) object.Set("tag", node->tag);
        if (node->layer >= 0) object.Set("layer", node->layer);
        Data::List parts;
        for (const Part& part : node->parts) {
            Data written(Data::Map{{"type", part.type->name}});
            if (!part.enabled) written.Set("enabled", false);
            if (!part.fields.empty()) written.Set("fields", numbered(numbered, part.fields));
            parts.push_back(written);
        }
        if (!parts.empty()) object.Set("components", parts);
        objects.push_back(object);
    }
    return Data::Map{{"objects", objects}};
}

// --- Reading ---

void SceneBuilder::ReadObjects(const Data& map, Node* parent, Nodes& into) {
    for (const auto& [name, said] : map.Members()) {
        if (!said.Has("rows")) {
            into.push_back(ReadObject(name, said, parent, said));
            continue;
        }
        for (const Data& row : said["rows"].Items()) {
            auto node = ReadObject(name, said, parent, row.IsMap() && row.Has("use") ? row : said);
            if (row.IsMap()) Apply(*node, row);
            else node->at = row;
            into.push_back(std::move(node));
        }
    }
}

std::unique_ptr<SceneBuilder::Node> SceneBuilder::ReadObject(const std::string& name, const Data& said, Node* parent, const Data& user) {
    std::unique_ptr<Node> node = user.Has("use") ? Use(user["use"].Text(), user["use"]) : nullptr;
    if (!node) {
        node = std::make_unique<Node>();
        node->number = ++lastNumber;
    }
    node->name = name;
    node->parent = parent;
    node->line = said.line;
    Apply(*node, said);
    return node;
}

void SceneBuilder::Apply(Node& node, const Data& said) {
    static const std::set<std::string> known = {"use", "set", "has", "in", "rows", "at", "turn", "size", "hidden", "tag", "layer", "name"};
    if (!said.IsMap() && !said.IsNull()) return Fault(said.line, "an object is a map");
    auto triple = [&](const Data& value, bool about) -> Data {
        if (value.IsNumber()) return about ? Data::List{0, value, 0} : Data::List{value, value, value};
        Vec3 checked;
        try {
            Codec<Vec3>::Read(value, checked, nullptr);
        } catch (const std::exception& exception) {
            Fault(value.line, exception.what());
        }
        return value;
    };
    for (const auto& [key, value] : said.Members()) {
        if (!known.count(key)) Fault(value.line, "an object has no \"" + key + "\"");
        if (key == "at") node.at = triple(value, false);
        if (key == "turn") node.turn = triple(value, true), node.rotation = {};
        if (key == "size") node.size = triple(value, false);
        if (key == "hidden") node.active = !value.Bool();
        if (key == "tag") node.tag = value.Text();
        if (key == "name") node.name = ToText(value);
        if (key == "layer") {
            node.layer = value.IsInteger() ? int(value.Integer()) : LayerNamed(value.Text());
            if (node.layer < 0 || node.layer > 31) Fault(value.line, "there is no layer " + ToText(value));
        }
        if (key == "has")
            for (const auto& [type, fields] : value.Members()) ReadPart(node, type, fields);
        if (key == "set")
            for (const auto& [path, inner] : value.Members()) SetInside(node, path, inner);
        if (key == "in") ReadObjects(value, &node, node.children);
    }
}

void SceneBuilder::ReadPart(Node& node, const std::string& name, const Data& fields) {
    const TypeInfo* type = types.Find(name);
    if (!type || !type->Is<Component>() || !type->create) return Fault(fields.line, "there is no component " + name);
    auto part = std::find_if(node.parts.begin(), node.parts.end(), [&](const Part& p) { return p.type == type; });
    if (part == node.parts.end()) part = node.parts.insert(node.parts.end(), Part{type, true, fields.line, {}, false});
    for (const auto& [field, value] : fields.Members()) {
        if (field == "enabled") {
            part->enabled = value.Bool();
            continue;
        }
        const FieldInfo* info = type->Field(field);
        if (!info) {
            Fault(value.line, name + " has no field " + field);
            continue;
        }
        Data resolved = value;
        resolved.line = value.line;
        // Kept as written until all objects are there; marked so that what a template has settled is left alone.
        Data wrapped(Data::Map{{"?", resolved}});
        wrapped.line = value.line;
        auto known = std::find_if(part->fields.begin(), part->fields.end(), [&](auto& f) { return f.first == field; });
        if (known == part->fields.end()) part->fields.emplace_back(field, wrapped);
        else known->second = wrapped;
    }
}

// "Light.colour", "灯/Light.colour" or "灯": a field, or an object to be changed like any other.
void SceneBuilder::SetInside(Node& node, const std::string& path, const Data& value) {
    size_t dot = path.rfind('.'), slash = path.rfind('/');
    bool field = dot != std::string::npos && (slash == std::string::npos || dot > slash);
    std::string place = field ? (slash == std::string::npos ? "" : path.substr(0, slash)) : path;
    Node* inner = &node;
    for (const std::string& step : place.empty() ? std::vector<std::string>() : Split(place, '/')) {
        Node* next = nullptr;
        auto search = [&](auto& self, Node& at) -> void {
            for (auto& child : at.children) {
                if (next) return;
                if (child->name == step) next = child.get();
                else self(self, *child);
            }
        };
        search(search, *inner);
        if (!next) return Fault(value.line, "there is no " + step + " inside of " + inner->name);
        inner = next;
    }
    if (!field) return Apply(*inner, value);
    std::string part = path.substr(slash == std::string::npos ? 0 : slash + 1);
    Data fields(Data::Map{{part.substr(part.find('.') + 1), value}});
    fields.line = fields.Members()[0].second.line = value.line;
    ReadPart(*inner, part.substr(0, part.find('.')), fields);
}

std::unique_ptr<SceneBuilder::Node> SceneBuilder::Use(const std::string& path, const Data& at) {
    TemplateSource source = find(path);
    if (source.yaml.empty() && source.built.IsNull()) return Fault(at.line, "there is no template " + path), nullptr;
    if (!source.yaml.empty()) {
        SceneBuilder inner(find);
        source.built = inner.Build(source.yaml, true);
    }
    return FromBuilt(source.built);
}

std::unique_ptr<SceneBuilder::Node> SceneBuilder::FromBuilt(const Data& built) {
    std::vector<Node*> all;
    std::unique_ptr<Node> root;
    int first = lastNumber + 1;
    lastNumber += int(built["objects"].Size());
    for (const Data& object : built["objects"].Items()) {
        auto node = std::make_unique<Node>();
        node->number = first + int(all.size());
        node->name = object["name"].Text();
        node->tag = object["tag"].Text();
        node->layer = int(object["layer"].Integer(-1));
        node->at = object["at"], node->turn = object["turn"], node->size = object["size"], node->rotation = object["rotation"];
        node->active = object["active"].Bool(true);
        for (const Data& part : object["components"].Items()) {
            const TypeInfo* type = types.Find(part["type"].Text());
            Part made{type, part["enabled"].Bool(true), 0, part["fields"].Members(), true};
            auto numbered = [&](auto& self, const Data& value, const ValueType* kind) -> Data {
                if (kind->kind == ValueKind::Reference && value.IsList()) {
                    Data reference(Data::Map{{"$", first + value[0].Integer()}});
                    if (value.Size() > 1) reference.Set("part", value[1]);
                    return reference;
                }
                Data copy = value;
                if (kind->kind == ValueKind::List && kind->element)
                    for (Data& item : copy.Items()) item = self(self, item, kind->element());
                if (kind->kind == ValueKind::Calls)
                    for (Data& call : copy.Items()) call.Set("target", Data::Map{{"$", first + call["target"][0].Integer()}, {"part", call["target"][1]}});
                if (kind->kind == ValueKind::Record && kind->info)
                    for (auto& [name, member] : copy.Members())
                        if (const FieldInfo* field = kind->info()->Field(name)) member = self(self, member, field->type);
                return copy;
            };
            for (auto& [name, value] : made.fields)
                if (const FieldInfo* field = type->Field(name)) value = numbered(numbered, value, field->type);
            node->parts.push_back(std::move(made));
        }
        Node* made = node.get();
        all.push_back(made);
        if (!object.Has("parent")) {
            root = std::move(node);
            continue;
        }
        made->parent = all[size_t(object["parent"].Integer())];
        made->parent->children.push_back(std::move(node));
    }
    return root;
}

// --- Resolving ---

void SceneBuilder::Settle(Node& node) {
    for (Part& part : node.parts) {
        for (auto& [name, value] : part.fields) {
            if (!value.IsMap() || !value.Has("?")) continue;
            int line = value.line;
            try {
                Data said = value["?"];
                value = Resolve(said, *part.type->Field(name)->type, node, part.type->name + "." + name);
            } catch (const std::exception& exception) {
                Fault(line, part.type->name + "." + name + ": " + exception.what());
            }
        }
        auto needs = [&](auto& self, const TypeInfo& type) -> void {
            for (const TypeInfo::Base& base : type.bases) self(self, *base.info);
            for (const FieldInfo& field : type.fields) {
                if (!field.needed || std::any_of(part.fields.begin(), part.fields.end(), [&](auto& f) { return f.first == field.name; })) continue;
                int count = 0;
                Data fitting = field.type->kind == ValueKind::Reference ? Fitting(*field.type->info(), node, count) : Data();
                if (count == 1) part.fields.emplace_back(field.name, fitting);
                else Fault(part.line ? part.line : node.line, fmt::format("{} needs {}: {} fit", part.type->name, field.name, count ? std::to_string(count) : "none"));
            }
        };
        needs(needs, *part.type);
    }
}

Data SceneBuilder::Fitting(const TypeInfo& wanted, Node& except, int& count) {
    Data found;
    (void)except;
    ForAll(roots, [&](Node& node) {
        for (size_t i = 0; i < node.parts.size(); i++)
            if (node.parts[i].type->Is(*wanted.id)) found = Data::Map{{"$", node.number}, {"part", int64_t(i)}}, count++;
    });
    return found;
}

SceneBuilder::Node* SceneBuilder::FindNode(const std::string& path, Node& from) {
    if (path == ".") return &from;
    bool absolute = path.starts_with('/');
    std::vector<std::string> steps = Split(absolute ? path.substr(1) : path, '/');
    auto below = [&](auto& self, Nodes& nodes, size_t step) -> Node* {
        for (auto& node : nodes)
            if (node->name == steps[step]) {
                if (step + 1 == steps.size()) return node.get();
                if (Node* found = self(self, node->children, step + 1)) return found;
            }
        return nullptr;
    };
    auto deep = [&](auto& self, Nodes& nodes) -> Node* {    // anywhere below
        if (Node* found = below(below, nodes, 0)) return found;
        for (auto& node : nodes)
            if (Node* found = self(self, node->children)) return found;
        return nullptr;
    };
    if (absolute) return below(below, roots, 0);
    for (Node* at = &from; at; at = at->parent)    // its own insides first, then those around it
        if (Node* found = deep(deep, at->children)) return found;
    return deep(deep, roots);
}

Data SceneBuilder::ResolveReference(const Data& value, const TypeInfo& wanted, Node& node, const std::string&) {
    if (value.IsNull()) return {};
    Node* found = FindNode(value.Text(), node);
    if (!found) throw FormatException("there is no object " + ToText(value));
    if (wanted.Is(typeid(Object))) return Data::Map{{"$", found->number}};
    for (size_t i = 0; i < found->parts.size(); i++)
        if (found->parts[i].type->Is(*wanted.id)) return Data::Map{{"$", found->number}, {"part", int64_t(i)}};
    throw FormatException(found->name + " has no " + wanted.name);
}

// "Doorbell.OnClick", "门/Doorbell.Open(3)".
Data SceneBuilder::ResolveCall(const Data& value, Node& node) {
    std::string text = value.Text(), arguments;
    size_t bracket = text.find('(');
    if (bracket != std::string::npos && text.back() == ')') {
        arguments = text.substr(bracket + 1, text.size() - bracket - 2);
        text = text.substr(0, bracket);
    }
    size_t slash = text.rfind('/'), dot = text.rfind('.');
    if (dot == std::string::npos) throw FormatException("a call reads Class.Method: " + text);
    std::string typeName = text.substr(slash == std::string::npos ? 0 : slash + 1, dot - (slash == std::string::npos ? 0 : slash + 1));
    std::string method = text.substr(dot + 1);
    const TypeInfo* type = types.Find(typeName);
    if (!type) throw FormatException("there is no component " + typeName);
    const MethodInfo* called = type->Method(method);
    if (!called) throw FormatException(typeName + " has no method " + method);
    Data target;
    int count = 0;
    if (slash != std::string::npos) target = ResolveReference(text.substr(0, slash), *type, node, ""), count = 1;
    for (size_t i = 0; i < node.parts.size() && !count; i++)
        if (node.parts[i].type->Is(*type->id)) target = Data::Map{{"$", node.number}, {"part", int64_t(i)}}, count = 1;
    if (!count) target = Fitting(*type, node, count);
    if (count != 1) throw FormatException(fmt::format("{} objects have a {}", count, typeName));
    Data call(Data::Map{{"target", target}, {"method", method}});
    if (!arguments.empty()) {
        Data list = ParseYaml("[" + arguments + "]", file);
        if (list.Size() != called->parameters.size()) throw FormatException(fmt::format("{} takes {} arguments", method, called->parameters.size()));
        for (size_t i = 0; i < list.Size(); i++)
            if (called->parameters[i]->read) called->parameters[i]->read(list[i], called->parameters[i]->make().get(), nullptr);
        call.Set("arguments", list);
    }
    return call;
}

Data SceneBuilder::Resolve(const Data& value, const ValueType& type, Node& node, const std::string& where) {
    switch (type.kind) {
        case ValueKind::Reference: return ResolveReference(value, *type.info(), node, where);
        case ValueKind::Calls: {
            Data::List calls;
            for (const Data& one : value.IsList() ? value.Items() : Data::List{value}) calls.push_back(ResolveCall(one, node));
            return calls;
        }
        case ValueKind::List: {
            Data::List list;
            if (!value.IsList()) throw FormatException(ToText(value) + " is not a list");
            for (const Data& item : value.Items()) list.push_back(Resolve(item, *type.element(), node, where));
            return list;
        }
        case ValueKind::Record: {
            Data::Map map;
            for (const auto& [name, member] : value.Members()) {
                const FieldInfo* field = type.info()->Field(name);
                if (!field) throw FormatException(type.name + " has no field " + name);
                map.emplace_back(name, Resolve(member, *field->type, node, where));
            }
            return map;
        }
        default:
            if (!type.read || !type.make) throw FormatException("cannot be set from a scene");
            type.read(value, type.make().get(), nullptr);    // loads assets too: what is missing is found here
            return value;
    }
}

}  // namespace content
