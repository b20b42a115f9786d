/*
 * Checks data read from YAML against the described types of the program and turns it into a
 * uniform form. BuildRecord reads one file, finds its type and has CheckFields go through the
 * fields, which calls Check for each value; Check in turn calls itself and CheckFields for nested
 * values. Faults are gathered in the checker, so that one run reports all of them, and come out
 * together in ThrowFaults, which has to be called before the result is used. TellTypes stands
 * apart and writes the same type descriptions out as text.
 */
#include "scenes/Checker.h"

#include <fmt/format.h>

#include <set>

#include "base/Text.h"
#include "world/Event.h"
#include "world/Scene.h"

namespace content {

void Checker::Fault(int line, const std::string& what) {
    std::string fault = fmt::format("{}:{}: {}", file, line, what);
    if (std::find(faults.begin(), faults.end(), fault) == faults.end())
        faults.push_back(fault);    // once for all rows
}

// Faulty values have been replaced by empty ones and unknown fields left out by now, so without
// this call a broken file would pass as a smaller one.
void Checker::ThrowFaults() const {
    if (!faults.empty()) throw Exception(Join(faults, "\n"));
}

// Refuses every reference. Check catches the exception and turns it into a fault with the line of
// the value.
Data Checker::Reference(const Data& written, const TypeInfo&) {
    throw FormatException("\"" + ToText(written) + "\": only scenes and templates have objects to refer to");
}

// A call needs an object to be called on, so it meets the same refusal as a reference.
Data Checker::Call(const Data& written, const ValueType*) { return Reference(written, InfoOf<Component>()); }

// Returns the checked form of a value, or an empty one after noting a fault. As nested values are
// checked by calls of their own, a wrong item costs only itself, and the rest of its list or map
// is still checked.
Data Checker::Check(const Data& written, const ValueType& type, const std::string& what) {
    // Values built anew have no line of their own, and later faults, such as those of CheckName,
    // need it.
    auto checked = [&](Data value) {
        value.line = written.line;
        return value;
    };
    try {
        switch (type.kind) {
            case ValueKind::Reference: return checked(written.IsNull() ? Data() : Reference(written, *type.info()));
            case ValueKind::Calls: {
                if (!written.IsList()) {
                    Data call = Call(written, type.element ? type.element() : nullptr);
                    // A single call may be written without a list and becomes a list of one. A
                    // SceneCall is the exception and stays a bare call.
                    return checked(*type.id == typeid(SceneCall) ? call : Data(Data::List{call}));
                }
                Data::List calls;
                // Each item takes the branch for a single call, which wraps it in a list of one;
                // [0] takes it out again.
                for (const Data& one : written.Items()) calls.push_back(Check(one, type, what)[0]);
                return checked(calls);
            }
            case ValueKind::List: {
                if (!written.IsList()) throw FormatException("\"" + ToText(written) + "\" is not a list");
                Data::List list;
                for (const Data& item : written.Items()) list.push_back(Check(item, *type.element(), what));
                return checked(list);
            }
            case ValueKind::Map:
            case ValueKind::Record: {
                if (!written.IsMap())
                    throw FormatException("\"" + ToText(written) + "\" is not a map of names and values");
                // A record has fixed fields, each with its own type. A map takes any names, but
                // its values all have one type.
                if (type.kind == ValueKind::Record) return checked(CheckFields(written, *type.info()));
                Data::Map map;
                for (const auto& [name, value] : written.Members())
                    map.emplace_back(name, Check(value, *type.element(), what + "." + name));
                return checked(map);
            }
            case ValueKind::Asset:
                if (written.IsNull()) return {};
                // An empty answer means that the asset is fine.
                if (std::string fault = links.faultOfAsset(*type.info(), ToText(written)); !fault.empty())
                    throw FormatException("\"" + ToText(written) + "\" " + fault);
                return checked(ToText(written));
            case ValueKind::Text:    // 1.50 would become 1.5
                // Whole numbers pass, as 12 gives "12" again.
                if (written.IsNumber() && !written.IsInteger())
                    throw FormatException(ToText(written) + " is a text here: put it in quotes");
                if (written.IsList() || written.IsMap())
                    throw FormatException("\"" + ToText(written) + "\" is not a text");
                return checked(ToText(written));
            default:
                if (!type.read || !type.make) throw FormatException("content cannot set it");
                // A trial: the value is read into a new object that is dropped at once, and only
                // an exception matters. What is returned is the value as written.
                type.read(written, type.make().get(), nullptr);
                return written;
        }
    } catch (const std::exception& exception) {
        Fault(written.line, what + ": " + exception.what());
        return {};
    }
}

// Returns nothing after noting the fault, so callers only have to skip the field.
const FieldInfo* Checker::Settable(const TypeInfo& type, const std::string& name, int line) {
    const FieldInfo* field = type.Field(name);
    if (!field || field->isStatic)
        Fault(line, type.name + " has no field " + name);
    else if (field->property && !field->set)
        Fault(line, type.name + "." + name + " can only be read");
    else
        return field;
    return nullptr;
}

Data Checker::CheckFields(const Data& written, const TypeInfo& type) {
    Data::Map fields;
    for (const auto& [name, value] : written.Members()) {
        const FieldInfo* field = Settable(type, name, value.line);
        if (!field) continue;
        fields.emplace_back(name, Check(value, *field->type, type.name + "." + name));
        // Looks at the checked value, not the written one, because there a name is already a text.
        // The graph is left empty, so names that belong to an animator are not looked up from
        // here.
        CheckName(fields.back().second, *field, type.name + "." + name, "");
    }
    return fields;
}

void Checker::CheckName(const Data& name, const FieldInfo& field, const std::string& what, const std::string& graph) {
    if (field.names.empty()) return;
    // A list is checked name by name; the list itself is no text and leaves at the next line.
    for (const Data& one : name.Items()) CheckName(one, field, what, graph);
    if (!name.IsText() || name.Text().empty()) return;
    bool ofAnimator = field.names != "sound" && field.names != "scene";
    if (ofAnimator && graph.empty()) return;    // code sets the animator, so its graph is unknown here
    if (!links.knows(field.names, name.Text(), graph))
        Fault(name.line, fmt::format("{}: there is no {} \"{}\"{}", what, field.names, name.Text(),
                                     ofAnimator ? " in " + graph : ""));
}

Data BuildRecord(const std::string& file, const Links& links, const TypeInfo* type) {
    Data written = ReadYaml(file);
    Checker checker(file, links);
    // A copy, as the entry is removed from the data below but still needed at the end.
    Data said = written["type"];
    if (!type) {
        type = types.Find(said.Text());
        if (!type || !type->Is<Table>() || !type->create)
            throw SourceError(file, std::max(said.line, 1), "there is no table \"" + ToText(said) + "\"");
        // It chooses the type and is not one of its fields, so CheckFields would report it.
        written.Remove("type");
    }
    Data built = checker.CheckFields(written, *type);
    for (const FieldInfo& field : type->fields)
        if (field.needed && !written.Has(field.name)) checker.Fault(1, type->name + " needs " + field.name);
    checker.ThrowFaults();
    // Back to the front, so the result names its table before the fields.
    if (!said.IsNull()) built.Members().emplace(built.Members().begin(), "type", said);
    return built;
}

std::string TellTypes() {
    std::string told;
    std::set<const TypeInfo*> known;
    // A lambda cannot name itself, so it gets itself as a parameter to be able to recurse.
    auto tellType = [&](auto& self, const TypeInfo& type) -> void {
        // Tells each type once, which also ends the recursion where types refer to each other in a
        // circle.
        if (!known.insert(&type).second) return;
        // Each call gathers its own text and adds it at the end. A type first met inside another
        // is therefore told before it, not in the middle of its lines.
        std::string text = "\n" + type.name;
        auto tellValue = [&](auto& tell, const ValueType* value) -> void {
            if (!value) return;
            text += " " + value->name;
            if (value->info) {
                text += ":" + value->info()->name;
                self(self, *value->info());
            }
            // Goes on into the type of the items, so a list of records also names the record.
            if (value->element) tell(tell, value->element());
        };
        // The signs in the text: < for a base, + for a required type, | for a value of an enum.
        for (const TypeInfo::Base& base : type.bases) text += " < " + base.info->name, self(self, *base.info);
        for (const TypeInfo* required : type.requires_) text += " + " + required->name;
        for (const TypeInfo::EnumValue& value : type.values) text += " | " + value.name;
        for (const FieldInfo& field : type.fields) {
            text +=
                fmt::format("\n {}{}{} {} {}", field.name, field.needed ? "!" : "",
                            field.isStatic || (field.property && !field.set) ? "?" : "", field.names, field.namesOf);
            tellValue(tellValue, field.type);
        }
        for (const MethodInfo& method : type.methods) {
            text += "\n " + method.name + "()";
            for (const ValueType* parameter : method.parameters) tellValue(tellValue, parameter);
        }
        told += text;
    };
    for (const TypeInfo* type : types.All()) tellType(tellType, *type);
    return told;
}

}  // namespace content
