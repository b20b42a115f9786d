/*
 * Converts values of the program to Data and back, guided by the type descriptions ValueType and
 * TypeInfo, and offers views of the Data that an object holds. Writing goes through ToData, which
 * calls itself for the items of containers and hands records to InMembers. Reading goes from To to
 * Make, which creates a value and lets Read fill it; containers and records call Make again for
 * their parts. When writing, a record member that fails is logged and left out; when reading, its
 * exception passes on to the nearest enclosing list or dictionary, or else to the caller.
 */
#include "core/QLJsonObject.h"

#include <fmt/format.h>

#include <cmath>

#include "base/Text.h"
#include "core/QLJsonSerializers.h"

namespace quillo {
namespace {

// Decides for writing and reading alike, so a property without a setter is neither written nor
// read.
bool IsShared(const FieldInfo& field) {
    return field.isPublic && !field.ignored && !field.Attribute<QLJsonIgnoreAttribute>() && (!field.property || field.set);
}

constexpr std::pair<const char*, float Colour::*> Channels[] = {
    {"r", &Colour::r}, {"g", &Colour::g}, {"b", &Colour::b}, {"a", &Colour::a}};

// Returns the JSON names of a vector's members.
std::vector<const char*> AxesOf(const ValueType& type) {
    // The order must match the numbers in type.write's list and the list given to type.read, since
    // they are paired by position.
    if (*type.id == typeid(Rectangle)) return {"x", "y", "width", "height"};
    if (*type.id == typeid(Vec2)) return {"x", "y"};
    if (*type.id == typeid(Vec3)) return {"x", "y", "z"};
    return {"x", "y", "z", "w"};
}

// --- From a value of the program ---

// Rounds to 7 digits, or to 9 if 7 are not exact: 0.1, not 0.10000000149011612.
double Rounded(float value) {
    // Nine digits identify any finite float, so the second try is enough: the float nearest to 1/3
    // is not restored by 0.3333333, but it is by 0.333333343.
    double said = value;
    for (int digits : {7, 9})
        if (ParseNumber(fmt::format("{:.{}g}", value, digits), said) && float(said) == value) break;
    return said;
}

// Base types come first, and a name already taken throws into the catch below, so the earlier
// member stays and the later one is logged and left out.
void AddMembers(Data& all, const TypeInfo& type, void* object, bool properties) {
    for (const TypeInfo::Base& base : type.bases) AddMembers(all, *base.info, base.up(object), properties);
    for (const FieldInfo& field : type.fields) try {
        if (!IsShared(field) || field.property != properties) continue;
        if (all.Has(field.name)) throw ArgumentException(type.name + " has two members " + field.name);
        all.Set(field.name, QLJsonObject(field.Get(object)).Raw());
    } catch (const std::exception& exception) {    // the other members are still written
        engineLog.Exception(exception);
    }
}

}  // namespace

Data QLJsonObject::InMembers(const void* value, const ValueType& type) {
    Data all = Data::Map();
    if (type.kind == ValueKind::Vector) {
        const Data numbers = type.write(value);
        // Size() is read before Set adds the axis, so it is the index of the current number: 0 for
        // x, 1 for y.
        for (const char* axis : AxesOf(type)) all.Set(axis, Rounded(float(numbers[all.Size()].Number())));
    } else {
        // Two passes over the whole type put the fields, inherited ones too, before the first
        // property.
        for (bool properties : {false, true}) AddMembers(all, *type.info(), const_cast<void*>(value), properties);
    }
    return all;
}

Data QLJsonObject::ToData(const void* value, const ValueType& type) {
    // Custom serializers take precedence over the handling below. Types are compared by address,
    // so this relies on one ValueType object per type.
    for (const auto& custom : QLJsonSerializer::CustomSerializers())
        if (&custom->TargetType() == &type) {
            // This pointer owns nothing and only refers to `value`, so it is valid only as long as
            // the caller's object lives.
            const std::string text = custom->Serialize({{std::shared_ptr<void>(), value}, type});
            Data said = QLJson::DeserializeWithoutWrapper(text);
            // The tree is used only if it would be written as the same text. Otherwise, as with
            // "[1, 2]" and its space, the text itself is kept, and Writer copies it unquoted.
            if (QLJson::Serialize(said) == text) return said;
            said = text;    // keeps the serializer's own format
            said.isJson = true;
            return said;
        }
    if (type.each) {
        Data all = type.kind == ValueKind::List ? Data(Data::List()) : Data(Data::Map());
        type.each(value, [&](const std::string& name, const void* item) {
            if (all.IsList()) all.Add(ToData(item, *type.element()));
            else all.Members().emplace_back(name, ToData(item, *type.element()));
        });
        return all;
    }
    if (type.kind == ValueKind::Record) return InMembers(value, type);
    if (type.kind == ValueKind::Colour) {
        Data all;
        for (auto [name, channel] : Channels) all.Set(name, Rounded(static_cast<const Colour*>(value)->*channel));
        return all;
    }
    if (*type.id == typeid(float)) return Rounded(*static_cast<const float*>(value));
    if (!type.write) throw NotSupportedException(type.name + " cannot be written as JSON");

    const Data written = type.write(value);
    // An enumeration is written as a number: the text from type.write is looked up as a name, or
    // else parsed as digits.
    if (type.kind == ValueKind::Enumeration) {
        int64_t number = 0;
        if (!type.info()->ValueNamed(written.Text(), number)) ParseNumber(written.Text(), number);
        return number;
    }
    return written;
}

// --- To a value of the program ---

namespace {

// Does not log the value, which may be private.
[[noreturn]] void IsNo(const Data& held, const std::string& what) {
    if (held.IsText()) throw FormatException("cannot convert a JSON text to " + what);
    throw InvalidCastException("cannot convert this kind of JSON value to " + what);
}

bool ToBool(const Data& held) {
    if (held.IsNumber()) return held.Number() != 0;
    if (held.IsNull() || held.IsBool()) return held.Bool();
    std::string word = Lower(Trim(held.Text()));
    if (word != "true" && word != "false") IsNo(held, "a bool");
    return word == "true";
}

double ToNumber(const Data& held) {
    if (held.IsNull() || held.IsBool()) return held.Bool();
    double number = held.Number();
    if (!held.IsNumber() && (!ParseNumber(Trim(held.Text()), number) || !std::isfinite(number))) IsNo(held, "a number");
    return number;
}

// Text is tried as a 64-bit integer before ToNumber, which can lose digits beyond 2^53. Text with
// a point or an exponent is refused, although the JSON number 2.5 is accepted and rounded to 2.
Data ToInteger(const Data& held) {
    if (held.IsInteger() || held.IsHuge()) return held;
    int64_t whole = 0;
    if (ParseNumber(Trim(held.Text()), whole)) return whole;
    uint64_t huge = 0;
    if (ParseNumber(Trim(held.Text()), huge)) return huge;
    if (held.Text().find_first_of(".eE") != std::string::npos) IsNo(held, "an integer");
    double number = std::nearbyint(ToNumber(held));    // halves go to the even neighbour
    // The test is negated so that NaN fails too. Casting 2^63 or more to int64_t would be
    // undefined.
    if (!(std::abs(number) < 0x1p63)) throw OverflowException("a JSON number is too large");
    return int64_t(number);
}

// Accepts a text of one character, or the character's code.
Data ToCharacter(const Data& held) {
    const bool isCode = held.IsInteger() || held.IsHuge();
    if (isCode && (held.Number() < 0 || held.Number() > 0xFFFF)) throw OverflowException("a JSON number is not a character's code");
    if (!isCode && !held.IsNull() && FromUtf8(held.Text()).size() != 1) IsNo(held, "a character");
    return held;
}

// Accepts a number, a name, or several names, "Left, Up", which it combines.
int64_t ToEnumeration(const std::string& text, const TypeInfo& type) {
    // If Left is 1 and Up is 4, "Left, Up" gives 1 | 4 = 5. Each part must fit into 32 bits.
    int64_t all = 0;
    for (const std::string& part : Split(text, ',')) {
        int64_t value = 0;
        if (!type.ValueNamed(Trim(part), value) && !ParseNumber(Trim(part), value))
            throw ArgumentException("a JSON text is not a value of " + type.name);
        if (value != int32_t(value)) throw OverflowException("a JSON number is too large for a " + type.name);
        all |= value;
    }
    return all;
}

std::shared_ptr<void> Make(const Data& from, const ValueType& type);

// A bad item empties the whole list, but the record around it is still read.
void ReadItems(const Data& from, void* to, const ValueType& type) {
    auto clear = [&] { type.copy(type.make().get(), to, nullptr); };
    clear();
    try {
        if (type.kind == ValueKind::List)
            for (const Data& item : from.Items()) type.add(to, "", Make(item, *type.element()).get());
        else
            for (const auto& [name, member] : from.Members()) type.add(to, name, Make(member, *type.element()).get());
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
        clear();
    }
}

// A property also matches its name with a lower-case first letter.
void ReadMembers(const Data& from, void* to, const TypeInfo& type) {
    for (const TypeInfo::Base& base : type.bases) ReadMembers(from, base.up(to), *base.info);
    for (const FieldInfo& field : type.fields) {
        // A member missing from the JSON keeps the value it got from type.make. One that is
        // present, even as null, is converted and set.
        const Data* said = from.Find(field.name);
        if (!said && field.property) said = from.Find(Lower(field.name.substr(0, 1)) + field.name.substr(1));
        if (said && IsShared(field)) field.Set(to, Any(Make(*said, *field.type), *field.type));
    }
}

void Read(const Data& from, void* to, const ValueType& type) {
    if (from.isJson) return Read(QLJson::DeserializeWithoutWrapper(from.Text()), to, type);
    if (type.add) return ReadItems(from, to, type);
    if (type.kind == ValueKind::Record) return ReadMembers(from, to, *type.info());
    // Channels missing from the object keep their values. A colour in another form, such as text,
    // goes on to type.read.
    if (type.kind == ValueKind::Colour && from.IsMap()) {
        for (auto [name, channel] : Channels)
            if (const Data* said = from.Find(name)) static_cast<Colour*>(to)->*channel = float(ToNumber(*said));
        return;
    }
    // Tolerated forms are first converted to the kind of Data that suits the type: for a Text, 5
    // becomes "5" and true becomes "True".
    Data fitting = from;
    switch (type.kind) {
        case ValueKind::Bool: fitting = ToBool(from); break;
        case ValueKind::Integer: fitting = ToInteger(from); break;
        case ValueKind::Number: fitting = from.IsNumber() ? from : ToNumber(from); break;
        case ValueKind::Text: fitting = QLJsonObject(from).AsString(); break;
        case ValueKind::Enumeration: fitting = ToEnumeration(QLJsonObject(from).AsString(), *type.info()); break;
        case ValueKind::Vector:
            fitting = Data::List();
            for (const char* axis : AxesOf(type)) fitting.Add(ToNumber(from[axis]));
            break;
        default:
            if (*type.id == typeid(Date)) fitting = ToInteger(from);
            if (*type.id == typeid(char16_t)) fitting = ToCharacter(from);
    }
    try {
        type.read(fitting, to, nullptr);
    } catch (const FormatException&) {
        // ToInteger has already produced a whole number, so a refusal is taken as out of range, as
        // for 300 in an 8-bit integer.
        if (type.kind == ValueKind::Integer) throw OverflowException("a JSON number is too large for " + type.name);
        throw;
    }
}

std::shared_ptr<void> Make(const Data& from, const ValueType& type) {
    if (!type.read || !type.make) throw InvalidCastException("JSON cannot become a " + type.name);
    auto value = type.make();
    Read(from, value.get(), type);
    return value;
}

}  // namespace

Any QLJsonObject::To(const ValueType& type) const { return Any(Make(Raw(), type), type); }

// --- Views ---

const Data& QLJsonObject::Raw() const {
    static const Data nothing;
    return held ? *held : nothing;
}

QLJsonObject QLJsonObject::Part(const Data& part) const {
    QLJsonObject object;
    // Shares ownership of the whole tree but points at `part`, so a view keeps the tree alive
    // without copying it. `part` must lie within that tree.
    object.held = std::shared_ptr<const Data>(held, &part);
    return object;
}

std::string QLJsonObject::AsString() const {
    const Data& value = Raw();
    if (value.IsNull() || value.IsText()) return value.Text();
    if (value.IsBool()) return value.Bool() ? "True" : "False";
    if (value.IsInteger() || value.IsHuge()) return ToText(value);
    // Unlike the Writer, this adds no point: 2.0 gives "2", which ToEnumeration can then parse as
    // an integer.
    return value.IsNumber() ? fmt::format("{:.15G}", value.Number()) : QLJson::Serialize(*this);
}

std::vector<QLJsonObject> QLJsonObject::AsArray() const {
    if (!IsList()) throw InvalidCastException("the JSON value is not a list");
    return AsList();
}
// Unlike in ReadItems, one item that cannot be converted ends the whole call with its exception.
std::vector<Any> QLJsonObject::AsArray(const ValueType& type) const {
    std::vector<Any> items;
    for (const QLJsonObject& item : AsArray()) items.push_back(item.To(type));
    return items;
}

// Leaves out the kind test of AsArray. The loop must bind references, because Part needs the
// address of the item in the tree, not of a copy.
std::vector<QLJsonObject> QLJsonObject::AsList() const {
    std::vector<QLJsonObject> items;
    for (const Data& item : Raw().Items()) items.push_back(Part(item));
    return items;
}

QLJsonObject::Dictionary<QLJsonObject> QLJsonObject::AsDictionary() const {
    Dictionary<QLJsonObject> members;
    for (const auto& [name, member] : Raw().Members()) members.emplace_back(name, Part(member));
    return members;
}

}  // namespace quillo
