#pragma once

#include "core/QLJson.h"

namespace quillo {

// Leaves a field out of JSON. Add it in Describe: type.Field("secret", &Pet::secret).Mark(QLJsonIgnoreAttribute()).
struct QLJsonIgnoreAttribute {};

// Writes all values of TargetType in a special JSON format.
class IQLJsonCustomSerializer {
public:
    virtual ~IQLJsonCustomSerializer() = default;
    virtual const ValueType& TargetType() const = 0;
    virtual std::string Serialize(const Any& value) const = 0;    // returns the value as JSON
};

struct QLJsonSerializer {
    // The list of all serializers. If two have the same TargetType, the first is used. Add yours before writing any JSON.
    static std::vector<std::shared_ptr<IQLJsonCustomSerializer>>& CustomSerializers();
};

// Vectors and boxes that the engine does not have.
struct Vector2Int {
    int x = 0, y = 0;
    static void Describe(Type<Vector2Int>& type);
};
struct Vector3Int {
    int x = 0, y = 0, z = 0;
    static void Describe(Type<Vector3Int>& type);
};
struct RectInt {
    int x = 0, y = 0, width = 0, height = 0;
    static void Describe(Type<RectInt>& type);
};
struct Bounds {
    Vec3 center{0}, size{0};
    static void Describe(Type<Bounds>& type);
};
struct BoundsInt {
    Vector3Int position, size;
    static void Describe(Type<BoundsInt>& type);
};

// The built-in serializers write each field of a value as a JSON member: {"x":1.0,"y":2.5}.
template <class T> class MembersSerializer : public IQLJsonCustomSerializer {
public:
    const ValueType& TargetType() const override { return ValueOf<T>(); }
    std::string Serialize(const Any& value) const override {
        return QLJson::Serialize(QLJsonObject::InMembers(value.Held(), TargetType()));
    }
};
using QuaternionSerializer = MembersSerializer<Quat>;
using Vector4Serializer = MembersSerializer<Vec4>;
using Vector3Serializer = MembersSerializer<Vec3>;
using Vector3IntSerializer = MembersSerializer<Vector3Int>;
using Vector2Serializer = MembersSerializer<Vec2>;
using Vector2IntSerializer = MembersSerializer<Vector2Int>;
using RectSerializer = MembersSerializer<Rectangle>;
using RectIntSerializer = MembersSerializer<RectInt>;
using BoundsSerializer = MembersSerializer<Bounds>;
using BoundsIntSerializer = MembersSerializer<BoundsInt>;

}  // namespace quillo
