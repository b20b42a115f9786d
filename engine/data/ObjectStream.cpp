/*
 * Turns a value into a binary object stream and back. The writer emits the root at once, but
 * queues arrays, leaves references in their place and works through the queue until nothing is
 * left. The reader goes the other way in two passes: it first collects the objects under their
 * numbers, then follows the references from the root to build texts, lists, tables and records.
 * Both sides share one table of primitive types and one order of fields, so a change to either
 * affects both. A Reader or Writer keeps the state of a single stream and serves for one call.
 */
#include "data/ObjectStream.h"

#include <fmt/format.h>

#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <cstring>
#include <deque>
#include <map>

#include "base/Collections.h"
#include "base/Text.h"
#include "base/Type.h"

namespace engine {
namespace {

// Get and Put copy numbers exactly as they lie in memory, so a machine with the other byte order
// would reverse them.
static_assert(std::endian::native == std::endian::little);    // as in the format

// The kinds of records, by the format's numbers.
enum Record : uint8_t {
    Header = 0, KnownClass = 1, SystemClass = 4, Class = 5, TextRecord = 6, Array = 7, Primitive = 8, Reference = 9,
    Null = 10, End = 11, Library = 12, FewNulls = 13, ManyNulls = 14, PrimitiveArray = 15, ObjectArray = 16, TextArray = 17
};
// The declared type of a member or of an array's elements.
enum Declared : uint8_t {
    APrimitive = 0, AText = 1, AnObject = 2, ASystemClass = 3, AClass = 4, Objects = 5, Texts = 6, Primitives = 7
};

// Limits the recursion both when records are read and when values are built from them, so that
// circular references end in an error. The writer applies it to arrays inside arrays.
constexpr int Deepest = 64;    // levels of nesting

// Because it does not return, functions with a result may end in a call of it.
[[noreturn]] void Fail(const std::string& why) { throw FormatException("the object stream cannot be read: " + why); }

// --- Primitives ---

class Input {
public:
    explicit Input(std::string_view bytes) : rest(bytes) {}
    size_t Left() const { return rest.size(); }
    // The view points into the caller's buffer, which must outlive it. Every Get takes its bytes
    // from here, so this one check covers all reading past the end.
    std::string_view Take(size_t count) {
        if (count > rest.size()) Fail("it ends too early");
        std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(count);
        return taken;
    }
    template <class T> T Get() {
        T value;
        // Values lie at arbitrary offsets in the stream, hence a copy rather than a cast of the
        // pointer, which could be misaligned.
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }

private:
    std::string_view rest;
};

// Specialisations must precede the code that uses them: Decimal, for example, needs the one for
// texts, as the general Get would copy raw bytes over a std::string. For bool, any byte other than
// zero counts as true.
template <> bool Input::Get() { return Get<uint8_t>() != 0; }

// The length comes in groups of seven bits, lowest first, and a set top bit announces another
// group. 300 is stored as 0xAC 0x02: 0x2C + (2 << 7) = 44 + 256. The fifth byte may add only three
// bits, which keeps the length below 2^31 and ends the loop.
template <> std::string Input::Get() {
    uint32_t length = 0;
    for (int shift = 0;; shift += 7) {
        uint8_t byte = Get<uint8_t>();
        if (shift == 28 && byte > 7) Fail("a text is too long");
        length |= uint32_t(byte & 0x7F) << shift;
        if (byte < 0x80) return std::string(Take(length));
    }
}

template <> Decimal Input::Get() { return {Get<std::string>()}; }

template <> Date Input::Get() {    // the upper two bits are its kind
    uint64_t bits = Get<uint64_t>();
    if (bits >> 62 > Date::Local) Fail("it holds a date of an unknown kind");
    // Shifting left drops the kind, and the signed shift back restores the sign: 62 one bits
    // become -1 again. Put masks the ticks accordingly, as the upper bits of a negative number
    // would otherwise spoil the kind.
    return {int64_t(bits << 2) >> 2, Date::Kind(bits >> 62)};
}

// Three bytes suffice for 16 bits. The mask keeps the payload of the first byte: E2 82 AC gives 2,
// then 0x82, then 0x20AC, the euro sign.
template <> char16_t Input::Get() {    // in UTF-8
    uint8_t first = Get<uint8_t>();
    int more = first < 0x80 ? 0 : first < 0xE0 ? 1 : 2;
    char32_t character = more ? first & (0x3F >> more) : first;
    while (more--) character = character << 6 | (Get<uint8_t>() & 0x3F);
    return char16_t(character);
}

// The overloads below win over this template for types whose memory is not their stored form. They
// have to stand before As, which otherwise would not see them and would write raw memory.
template <class T> void Put(std::string& to, const T& value) {
    to.append(reinterpret_cast<const char*>(&value), sizeof value);
}

void Put(std::string& to, const std::string& text) {
    size_t length = text.size();
    // The cast to char keeps the low eight bits, so the higher bits of `length` need no mask; the
    // shift brings them into the next byte.
    for (; length >= 0x80; length >>= 7) to += char(length | 0x80);
    to += char(length);
    to += text;
}
void Put(std::string& to, const Decimal& value) { Put(to, value.digits); }
void Put(std::string& to, const Date& date) { Put(to, (uint64_t(date.ticks) << 2 >> 2) | uint64_t(date.kind) << 62); }
void Put(std::string& to, char16_t character) { AppendUtf8(to, character); }

// Hides a C++ type behind plain function pointers, so that loops over PrimitiveTypes can pick it
// by its code or by the type of a value.
struct PrimitiveType {
    uint8_t code;
    Any (*read)(Input& from);
    bool (*write)(const Any& value, uint8_t code, std::string& to);    // false if it is of another type

    const std::type_info* list;    // the type of a vector of them, for the functions below
    Any (*readList)(Input& from, size_t count);
    // Copies the first `count` items out of a whole array, since the array of a list may have
    // spare room at its end.
    Any (*beginning)(const void* list, size_t count);
    void (*writeList)(const void* list, uint8_t code, std::string& to);
};

template <class T> constexpr PrimitiveType As(uint8_t code) {
    return {code, [](Input& from) { return Any(from.Get<T>()); },
            [](const Any& value, uint8_t code, std::string& to) {
                auto held = value.As<T>();
                // A value in a place declared as an object needs its own record kind and type
                // code, which ReadRecord uses to choose the reader.
                if (held) to += char(Primitive), to += char(code), Put(to, *held);
                return held != nullptr;
            },
            &typeid(std::vector<T>),
            [](Input& from, size_t count) {
                // An item takes at least one byte, so a larger count is refused before the loop
                // fills any memory.
                if (count > from.Left()) Fail("it ends too early");
                std::vector<T> list;
                while (count--) list.push_back(from.Get<T>());
                return Any(std::move(list));
            },
            [](const void* list, size_t count) {
                auto& held = *static_cast<const std::vector<T>*>(list);
                if (count > held.size()) Fail("a list is longer than its array");
                return Any(std::vector<T>(held.begin(), held.begin() + std::ptrdiff_t(count)));
            },
            [](const void* list, uint8_t code, std::string& to) {
                auto& held = *static_cast<const std::vector<T>*>(list);
                Put(to, int32_t(held.size()));
                to += char(code);
                for (const T& item : held) Put(to, item);
            }};
}

constexpr uint8_t IntCode = 8;
// A new entry needs a matching Get and Put; single values and lists of the type then work in both
// directions.
constexpr PrimitiveType PrimitiveTypes[] = {
    As<bool>(1), As<uint8_t>(2), As<char16_t>(3), As<Decimal>(5), As<double>(6), As<int16_t>(7),
    As<int32_t>(IntCode), As<int64_t>(9), As<int8_t>(10), As<float>(11), As<Date>(13), As<uint16_t>(14),
    As<uint32_t>(15), As<uint64_t>(16)};

Any ReadPrimitive(Input& from, uint8_t code) {
    for (const PrimitiveType& type : PrimitiveTypes)
        if (type.code == code) return type.read(from);
    Fail("it holds a primitive of the unknown type " + std::to_string(code));
}

// Compares the exact type of the vector. Bytes match too, so callers that treat them differently
// must ask for them first.
const PrimitiveType* ItemsOfList(const Any& value) {    // null if not a list of primitives
    for (const PrimitiveType& type : PrimitiveTypes)
        if (!value.IsNull() && *type.list == *value.Type()->id) return &type;
    return nullptr;
}

// --- Classes ---

// Classes are recognised by the names of their members, because other writers call the classes differently. Besides these, only
// the records that the caller expects are accepted.
using Names = std::vector<std::string>;
const Names PairMembers = {"key", "value"};
const Names ListMembers = {"_items", "_size", "_version"};
// The order matters as well as the names, because Make picks members by position: part 3 holds the
// pairs.
const Names TableMembers = {"Version", "Comparer", "HashSize", "KeyValuePairs"};
const Names EmptyTableMembers = {"Version", "Comparer", "HashSize"};
// Matches any class without members. The comparer is read like other objects, but Make ignores it.
const Names ComparerMembers = {};

struct Member {
    Declared declared;
    uint8_t primitive = 0;
};

// Visits the saved fields of a record, each with the address of the base that has it.
void EachField(const TypeInfo& type, void* object, const std::function<void(const FieldInfo& field, void* owner)>& visit) {
    // Fields of bases come before those of the class itself. Names, written values and values read
    // back all rely on this same order.
    for (const TypeInfo::Base& base : type.bases) EachField(*base.info, base.up(object), visit);
    for (const FieldInfo& field : type.fields)
        if (!field.isStatic && !field.property && !field.ignored) visit(field, object);
}
// There is no object here, so the visitor may use only the description of a field and not its
// owner.
Names FieldsOf(const ValueType& record) {
    Names names;
    EachField(*record.info(), nullptr, [&](const FieldInfo& field, void*) { names.push_back(field.name); });
    return names;
}
bool HoldsRecords(const ValueType& type) {
    return type.kind == ValueKind::Record || (type.kind == ValueKind::List && HoldsRecords(*type.element()));
}

// --- Reading ---

// Objects refer to each other by number, in any order. So first all are read, and then the root is built from them.
class Reader {
public:
    // Sets the budget for Copy: 64 MiB plus eight times the length of the stream, so 1 MiB of
    // input allows 72 MiB.
    explicit Reader(std::string_view bytes) : in(bytes), mostCopied((64 << 20) + 8 * bytes.size()) {}

    Any Read(const ValueType& type) {
        // Has to come first, as ReadClass accepts a record's class only if its member names are
        // already listed in `records`.
        Allow(type);
        if (in.Get<uint8_t>() != Header) Fail("it has no header");
        int32_t root = in.Get<int32_t>();
        in.Take(12);    // the version
        // The returned parts can be dropped, since ReadRecord has already stored each object under
        // its number.
        while (ReadRecord(0).kind != Part::TheEnd) {}
        const Part whole{Part::Elsewhere, {}, root};
        // Records need the expected type to be built at all, whereas other values carry their own
        // type in the stream.
        return HoldsRecords(type) ? MakeRecords(whole, type, 0) : Value(whole, 0);
    }

private:
    // What stands in the place of a member or element: a primitive itself, a reference to a
    // numbered object, or nulls. Even an object written in place becomes a reference, so that
    // building has a single case to handle.
    struct Part {
        enum Kind { Known, Elsewhere, Nulls, TheEnd } kind;
        Any value{};
        int32_t number = 0;    // of the object elsewhere, or how many nulls
    };
    struct Object {
        const Names* members = nullptr;    // null: an array
        std::vector<Part> parts;
        Any value{};                       // if it needs no building
    };
    struct ClassInfo {
        const Names* names;
        std::vector<Member> members;
    };

    // The record is listed before its fields are visited. A record that contains a list of its own
    // type therefore ends the recursion at the second visit.
    void Allow(const ValueType& type) {
        if (type.kind == ValueKind::List) Allow(*type.element());
        if (type.kind != ValueKind::Record || records.contains(&type)) return;
        records[&type] = FieldsOf(type);
        EachField(*type.info(), nullptr, [&](const FieldInfo& field, void*) { Allow(*field.type); });
    }

    Part ReadRecord(int depth) {
        if (depth > Deepest) Fail("it is nested too deeply");
        uint8_t kind = in.Get<uint8_t>();
        // Library records may stand before any other record, also between members, so they are
        // skipped here instead of in the main loop.
        for (; kind == Library; kind = in.Get<uint8_t>()) in.Get<int32_t>(), in.Get<std::string>();    // not needed
        switch (kind) {
            case Primitive: return {Part::Known, ReadPrimitive(in, in.Get<uint8_t>())};
            case Reference: return {Part::Elsewhere, {}, in.Get<int32_t>()};
            case Null: return {Part::Nulls, {}, 1};
            case FewNulls: return {Part::Nulls, {}, in.Get<uint8_t>()};
            case ManyNulls: return {Part::Nulls, {}, in.Get<int32_t>()};
            case End:
                // The end mark is valid only between outermost records; inside an object, members
                // or elements would still be due.
                if (depth) Fail("it ends too early");
                return {Part::TheEnd};
            default: break;
        }
        int32_t number = in.Get<int32_t>();
        Object object;
        switch (kind) {
            case TextRecord: object.value = in.Get<std::string>(); break;
            case KnownClass: {
                auto known = classes.find(in.Get<int32_t>());
                if (known == classes.end()) Fail("an object refers to an unknown class");
                ReadMembers(object, known->second, depth);
                break;
            }
            case SystemClass:
            case Class: {
                // The class is registered before its members are read, because an object among
                // them may already refer to it. Nested classes may be added meanwhile: a std::map
                // keeps `known` valid.
                auto [known, isNew] = classes.emplace(number, ReadClass(kind == Class));
                if (!isNew) Fail("two classes have the same number");
                ReadMembers(object, known->second, depth);
                break;
            }
            case PrimitiveArray: {
                size_t count = in.Get<uint32_t>();
                uint8_t code = in.Get<uint8_t>();
                for (const PrimitiveType& type : PrimitiveTypes)
                    if (type.code == code) object.value = type.readList(in, count);
                if (object.value.IsNull()) Fail("it holds an array of the unknown type " + std::to_string(code));
                break;
            }
            case ObjectArray:
            case TextArray: ReadElements(object, in.Get<uint32_t>(), {AnObject}, depth); break;
            case Array: {
                if (in.Get<uint8_t>() != 0 || in.Get<int32_t>() != 1) Fail("it holds an array with more than one dimension");
                // Read into a variable first: C++ does not fix the order in which arguments are
                // evaluated, and the type byte must come after the count.
                size_t count = in.Get<uint32_t>();
                ReadElements(object, count, ReadInfo(Declared(in.Get<uint8_t>())), depth);
                break;
            }
            default: Fail("it holds a record of the unknown type " + std::to_string(kind));
        }
        // Stored only after its members, so nested objects are entered earlier. References are not
        // followed until everything is read, which makes this order harmless.
        if (!objects.emplace(number, std::move(object)).second) Fail("two objects have the same number");
        return {Part::Elsewhere, {}, number};
    }

    Member ReadInfo(Declared declared) {
        Member member{declared};
        if (declared == APrimitive || declared == Primitives) member.primitive = in.Get<uint8_t>();
        else if (declared == ASystemClass || declared == AClass) in.Get<std::string>();
        else if (declared > Primitives) Fail("it declares a member of the unknown type " + std::to_string(declared));
        if (declared == AClass) in.Get<int32_t>();    // its library
        return member;
    }

    // The names come first, then one type byte for each member, and only then the additional
    // details of those types. So the type bytes are taken as a block before ReadInfo reads on.
    ClassInfo ReadClass(bool ofLibrary) {
        std::string name = in.Get<std::string>();
        size_t count = in.Get<uint32_t>();
        if (count > in.Left()) Fail("it ends too early");
        Names names(count);
        for (std::string& member : names) member = in.Get<std::string>();
        ClassInfo info{nullptr, {}};
        for (const Names* known : {&PairMembers, &ListMembers, &TableMembers, &EmptyTableMembers, &ComparerMembers})
            if (*known == names) info.names = known;
        // The pointer leads into `records`, which does not change after Allow. Record types with
        // equal member names share the first match, so the pointer does not tell them apart.
        for (const auto& [type, members] : records)
            if (!info.names && members == names) info.names = &members;
        if (!info.names) Fail("it holds the unexpected class " + name);
        std::string_view declared = in.Take(count);
        for (char one : declared) info.members.push_back(ReadInfo(Declared(one)));
        if (ofLibrary) in.Get<int32_t>();
        return info;
    }

    Part ReadPart(Member member, int depth) {
        // A member declared as primitive is a bare value without a kind byte. The others start a
        // record of their own, one level deeper.
        if (member.declared == APrimitive) return {Part::Known, ReadPrimitive(in, member.primitive)};
        return ReadRecord(depth + 1);
    }
    void ReadMembers(Object& object, const ClassInfo& info, int depth) {
        object.members = info.names;
        for (const Member& member : info.members) object.parts.push_back(ReadPart(member, depth));
    }
    void ReadElements(Object& object, size_t count, Member member, int depth) {
        // Counts elements, not records. With five elements, two references and one record for
        // three nulls bring `count` from 5 to 4, 3 and 0 and leave three parts. Refusing zero
        // guarantees progress.
        while (count) {
            Part part = ReadPart(member, depth);
            size_t stands = part.kind == Part::Nulls ? size_t(uint32_t(part.number)) : 1;    // one record may stand for many nulls
            if (!stands || stands > count) Fail("an array has too few or too many elements");
            count -= stands;
            object.parts.push_back(std::move(part));
        }
    }

    // --- Putting together ---

    const Object& At(const Part& part) {
        auto found = part.kind == Part::Elsewhere ? objects.find(part.number) : objects.end();
        if (found == objects.end()) Fail("an object is missing");
        return found->second;
    }
    void Copy(size_t bytes) {
        copied += bytes;
        if (copied > mostCopied) Fail("it is too large");
    }
    std::string Text(const Part& part) {
        auto text = At(part).value.As<std::string>();
        if (!text) Fail("it holds another object in place of a text");
        Copy(sizeof *text + text->size());
        return *text;
    }
    Any Value(const Part& part, int depth) {
        if (part.kind != Part::Elsewhere) return part.value;
        if (depth > Deepest) Fail("it is nested too deeply");
        // The entry stays null while its value is being built, so a table that contains itself
        // recurses until the depth check stops it. Nested calls may add entries, but a std::map
        // keeps this reference valid.
        Any& made = values[part.number];    // built once, even if referred to twice
        if (made.IsNull()) made = Make(At(part), depth);
        return made;
    }

    Any Make(const Object& object, int depth) {
        if (!object.value.IsNull()) return object.value;
        if (object.members == &ListMembers) return MakeList(At(object.parts[0]), object.parts[1]);
        if (object.members != &TableMembers && object.members != &EmptyTableMembers)
            Fail("an object is neither a list nor a table");
        ObjectStream::Table table;
        // An empty table either lacks the fourth member or has null there; both give a table
        // without entries.
        if (object.members == &TableMembers && object.parts[3].kind != Part::Nulls)
            for (const Part& part : At(object.parts[3]).parts) {
                const Object& pair = At(part);
                if (pair.members != &PairMembers) Fail("a table holds other objects than pairs");
                table.entries.emplace_back(Text(pair.parts[0]), Value(pair.parts[1], depth + 1));
            }
        return table;
    }

    // A negative count turns into a huge size_t and fails the same comparison. The charge of eight
    // bytes per item is made before the caller builds anything.
    size_t SizeOf(const Part& count, size_t room) {    // the array may be longer than the list
        auto given = count.value.As<int32_t>();
        if (!given || size_t(*given) > room) Fail("a list is longer than its array");
        Copy(size_t(*given) * sizeof(int64_t));
        return size_t(*given);
    }
    Any MakeList(const Object& items, const Part& count) {
        auto primitives = ItemsOfList(items.value);
        // For primitives only a negative size is refused here; `beginning` then compares it with
        // the real length of the array.
        size_t size = SizeOf(count, primitives ? INT32_MAX : items.parts.size());
        if (primitives) return primitives->beginning(items.value.Held(), size);
        std::vector<std::string> texts;
        // A run of nulls is a single part, so indexes match elements only up to the first null.
        // Two texts and a record for two spare nulls make three parts: size 2 works, while size 3
        // reaches the nulls and fails in At.
        for (size_t i = 0; i < size; i++) texts.push_back(Text(items.parts[i]));
        return texts;
    }

    // Builds a record or a list of records. Each reference gets its own copy.
    Any MakeRecords(const Part& part, const ValueType& type, int depth) {
        if (depth > Deepest) Fail("it is nested too deeply");
        // Charged on every call, because copies multiply: records nested thirty deep, each
        // referring twice to the next, would make over a billion.
        Copy(sizeof(Object));
        const Object& object = At(part);
        auto made = type.make();
        // Compares the names themselves, since ReadClass may have set the pointer to another type
        // with equal names. Equality also ensures that there is one part for each field.
        if (!object.members || *object.members != (type.kind == ValueKind::List ? ListMembers : records.at(&type)))
            Fail("it holds another object in place of a " + type.name);
        if (type.kind == ValueKind::List) {
            const Object& items = At(object.parts[0]);
            // The temporary Any lives until the end of the statement, so the pointer from Held
            // remains valid during the call of `add`.
            for (size_t i = 0, size = SizeOf(object.parts[1], items.parts.size()); i < size; i++)
                type.add(made.get(), "", const_cast<void*>(MakeRecords(items.parts[i], *type.element(), depth + 1).Held()));
        } else {
            auto next = object.parts.begin();
            // Parts have no names any more; they are matched to fields by position, in the order
            // in which FieldsOf listed them.
            EachField(*type.info(), made.get(), [&](const FieldInfo& field, void* owner) {
                field.Set(owner, MakeField(*next++, *field.type, depth + 1));
            });
        }
        return Any(made, type);
    }
    Any MakeField(const Part& part, const ValueType& type, int depth) {
        if (HoldsRecords(type)) return MakeRecords(part, type, depth);
        // Calls Make rather than Value, so the result is not kept in `values`, and texts and bytes
        // are charged again for each field that refers to them.
        const Any value = part.kind == Part::Elsewhere ? Make(At(part), depth) : part.value;
        if (auto text = value.As<std::string>()) Copy(text->size());
        if (auto bytes = value.As<ObjectStream::Bytes>()) Copy(bytes->size());
        // The writer stores enumerations as text, so they must be converted before the comparison
        // of types below.
        if (type.kind == ValueKind::Enumeration) return Any::Read(FromText(value.Text(), type.kind), type);
        // The types must be identical: an int32_t is not widened for an int64_t field, and null
        // does not stand for an empty text.
        if (value.IsNull() || *value.Type()->id != *type.id) Fail("it holds another value in place of a " + type.name);
        return value;
    }

    std::map<const ValueType*, Names> records;    // that the root can contain
    Input in;
    std::map<int32_t, ClassInfo> classes;    // by the number of their first object
    std::map<int32_t, Object> objects;
    std::map<int32_t, Any> values;
    size_t copied = 0, mostCopied;    // bytes; a small stream can refer to a large object many times
};

// --- Writing ---

class Writer {
public:
    std::string Write(const Any& root) {
        if (!root.As<std::string>() && !root.As<ObjectStream::Table>() && !IsList(root) &&
            (root.IsNull() || root.Type()->kind != ValueKind::Record))
            throw NotSupportedException("the root of an object stream must be a text, a list, a table or a record");
        out += char(Header);
        // Begin numbers objects from 1, so the root, which is written first, gets the number
        // announced here.
        for (int32_t number : {1, -1, 1, 0}) Put(out, number);    // the root, no header, version 1.0
        WriteValue(root);
        // The size is checked anew in each round, because WriteArray may add further arrays to the
        // queue.
        for (size_t i = 0; i < later.size(); i++) {    // not removed: later values may be inside earlier ones
            depth = later[i].level;
            WriteArray(later[i].number, later[i].value);
        }
        out += char(End);
        return std::move(out);
    }

private:
    static bool IsList(const Any& value) {
        return value.As<std::vector<std::string>>() || (ItemsOfList(value) && !value.As<ObjectStream::Bytes>()) ||
               IsListOfRecords(value);
    }
    static bool IsListOfRecords(const Any& value) {
        return !value.IsNull() && value.Type()->kind == ValueKind::List && HoldsRecords(*value.Type());
    }
    static std::vector<Any> ItemsOf(const Any& list) {
        std::vector<Any> items;
        // The empty shared_ptr makes each item a mere pointer into the list, which must therefore
        // stay alive as long as the items or anything queued from them.
        list.Type()->each(list.Held(), [&](const std::string&, const void* item) {
            items.push_back({{std::shared_ptr<void>(), item}, *list.Type()->element()});
        });
        return items;
    }

    int32_t Begin(Record kind) {
        out += char(kind);
        Put(out, ++count);
        return count;
    }

    struct MemberInfo { Declared declared; std::string more; };
    // Writes all type bytes before all details, as ReadClass expects. The caller must write the
    // members' values next, in the same order. `infos` may be longer than `members`; the surplus
    // is ignored.
    int32_t BeginClass(const char* name, const Names& members, const std::vector<MemberInfo>& infos) {
        int32_t number = Begin(SystemClass);
        Put(out, std::string(name));
        Put(out, int32_t(members.size()));
        for (const std::string& member : members) Put(out, member);
        for (size_t i = 0; i < members.size(); i++) out += char(infos[i].declared);
        for (size_t i = 0; i < members.size(); i++) out += infos[i].more;
        return number;
    }
    static std::string Named(const char* name) {
        std::string text;
        Put(text, std::string(name));
        return text;
    }

    // Primitives are tried first and write themselves on a match. Bytes come after the lists
    // because IsList excludes them: they are stored as a bare array, without the list class around
    // it.
    void WriteValue(const Any& value) {
        static const std::string anInt(1, char(IntCode));
        for (const PrimitiveType& type : PrimitiveTypes)
            if (type.write(value, type.code, out)) return;
        if (value.IsNull()) {
            out += char(Null);
        } else if (auto text = value.As<std::string>()) {
            Begin(TextRecord);
            Put(out, *text);
        } else if (auto table = value.As<ObjectStream::Table>()) {
            int32_t size = int32_t(table->entries.size());
            // An empty table leaves out the last member, so the fourth description goes unused and
            // no array is queued.
            BeginClass("Table", size ? TableMembers : EmptyTableMembers,
                       {{APrimitive, anInt}, {ASystemClass, Named("Comparer")},
                        {APrimitive, anInt}, {ASystemClass, Named("Pair[]")}});
            // Members declared as primitive are written bare with Put; WriteValue would add a kind
            // and a code that ReadPart does not expect there.
            Put(out, int32_t(0));
            BeginClass("Comparer", ComparerMembers, {});
            Put(out, size);
            if (size) WriteLater(value);
        } else if (IsList(value)) {
            auto primitives = ItemsOfList(value);
            MemberInfo items{value.As<std::vector<std::string>>() ? Texts : Objects, ""};
            if (primitives) items = {Primitives, std::string(1, char(primitives->code))};
            BeginClass("List", ListMembers, {items, {APrimitive, anInt}, {APrimitive, anInt}});
            WriteLater(value);
            int32_t size = 0;
            value.Type()->each(value.Held(), [&](const std::string&, const void*) { size++; });
            Put(out, size);
            Put(out, int32_t(0));
        } else if (value.As<ObjectStream::Bytes>()) {
            WriteLater(value);
        } else if (value.Type()->kind == ValueKind::Enumeration) {
            WriteValue(value.Text());
        } else if (value.Type()->kind == ValueKind::Record) {
            WriteRecord(value);
        } else {
            throw NotSupportedException("an object stream cannot hold a value of type " + value.Type()->name);
        }
    }

    void WriteRecord(const Any& value) {
        const ValueType* type = value.Type();
        const Names names = FieldsOf(*type);
        // Zero means that the class has not been described yet, which works because numbers start
        // at 1. Later records only name the first one's number. All fields are declared as
        // objects, so WriteValue can store any supported type in them.
        if (int32_t& known = records[type]) Begin(KnownClass), Put(out, known);
        else known = BeginClass(type->name.c_str(), names, std::vector<MemberInfo>(names.size(), {AnObject, ""}));
        EachField(*type->info(), const_cast<void*>(value.Held()),
                  [&](const FieldInfo& field, void* owner) { WriteValue(field.Get(owner)); });
    }

    // Arrays come last in the stream; a reference with the array's number stands in its place.
    void WriteLater(const Any& value) {
        // Each array is one level deeper than the array that contains it. This also stops the
        // queue from growing without end.
        if (depth == Deepest) throw NotSupportedException("the values are nested too deeply for an object stream");
        later.push_back({Begin(Reference), depth + 1, value});
    }
    // Uses the number that WriteLater already gave out with the reference; Begin would assign a
    // new one and leave that reference without a target.
    void WriteArray(int32_t number, const Any& value) {
        auto begin = [&](Record kind) { out += char(kind), Put(out, number); };
        if (auto primitives = ItemsOfList(value)) {
            begin(PrimitiveArray);
            primitives->writeList(value.Held(), primitives->code, out);
        } else if (auto texts = value.As<std::vector<std::string>>()) {
            begin(TextArray);
            Put(out, int32_t(texts->size()));
            for (const std::string& text : *texts) WriteValue(text);
        } else if (IsListOfRecords(value)) {
            const std::vector<Any> items = ItemsOf(value);
            begin(ObjectArray);
            Put(out, int32_t(items.size()));
            for (const Any& item : items) WriteValue(item);
        } else if (auto table = value.As<ObjectStream::Table>()) {
            begin(Array);
            out += char(0);    // of one dimension
            for (int32_t size : {1, int32_t(table->entries.size())}) Put(out, size);
            out += char(ASystemClass);
            Put(out, std::string("Pair"));
            // The first pair describes the class, and the others refer to it by this number. Each
            // table starts again at zero and describes its pairs anew.
            int32_t pair = 0;
            for (const auto& [key, entry] : table->entries) {
                if (pair) Begin(KnownClass), Put(out, pair);
                else pair = BeginClass("Pair", PairMembers, {{AText, ""}, {AnObject, ""}});
                WriteValue(key);
                WriteValue(entry);
            }
        }
    }

    struct Waiting {
        int32_t number;
        int level;
        Any value;
    };
    std::string out;
    int32_t count = 0;
    int depth = 0;
    // A deque, because WriteArray holds a reference to one entry while WriteLater appends others;
    // push_back on a vector could move the entries and leave it dangling.
    std::deque<Waiting> later;
    std::map<const ValueType*, int32_t> records;    // number of the first object of each class
};

}  // namespace

const Any* ObjectStream::Table::Find(const std::string& key) const {
    auto known = std::ranges::find(entries, key, &std::pair<std::string, Any>::first);
    return known == entries.end() ? nullptr : &known->second;
}
void ObjectStream::Table::Set(const std::string& key, Any value) {
    // The cast is allowed because Set itself is not const and the entry belongs to this table.
    // Adding a new key may move the entries, which invalidates pointers obtained from Find.
    if (const Any* known = Find(key)) const_cast<Any&>(*known) = std::move(value);
    else entries.emplace_back(key, std::move(value));
}
void ObjectStream::Table::Erase(const std::string& key) {
    std::erase_if(entries, [&](const auto& entry) { return entry.first == key; });
}

std::string ObjectStream::Write(const Any& root) { return Writer().Write(root); }
Any ObjectStream::Read(std::string_view bytes, const ValueType& root) { return Reader(bytes).Read(root); }

void Codec<Decimal>::Read(const Data& from, Decimal& to, Linker*) {
    // The comparison is negated so that NaN, for which it is false, is refused as well.
    if (!from.IsNumber() || !(std::abs(from.Number()) < 0x1p96)) detail::WrongKind(from, "a decimal number");
    to.digits = ToText(from);
    if (from.IsInteger() || from.IsHuge()) return;
    double rounded = 0;
    // Rounding to 15 digits removes the noise of binary fractions: 0.30000000000000004 becomes
    // 0.3. The text may have an exponent, such as 1e-07, so it is parsed again and written below
    // as 0.0000001.
    ParseNumber(fmt::format("{:.15g}", from.Number()), rounded);
    // Even the smallest doubles take fewer than 330 characters in this form, so to_chars has
    // enough room.
    char digits[400];    // without an exponent
    to.digits.assign(digits, std::to_chars(digits, std::end(digits), rounded, std::chars_format::fixed).ptr);
}
Data Codec<Decimal>::Write(const Decimal& from) { return FromText(from.digits, ValueKind::Number); }

}  // namespace engine
