#pragma once

#include "core/QLJson.h"

namespace quillo {

// On a field: leaves it out of JSON, type.Field("secret", &Pet::secret).Mark(QLJsonIgnoreAttribute()).
struct QLJsonIgnoreAttribute {};

// Writes the values of one type as JSON in a form of its own.
class IQLJsonCustomSerializer {
public:
    virtual ~IQLJsonCustomSerializer() = default;
    virtual const ValueType& TargetType() const = 0;
    virtual std::string Serialize(const Any& value) const = 0;    // the whole JSON text
};

struct QLJsonSerializer {
    // The first one for a type counts. Whoever adds some does so before others write.
    static std::vector<std::shared_ptr<IQLJsonCustomSerializer>>& CustomSerializers();
};

// Whole numbers in space, and boxes.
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

// Those that are there from the beginning write {"x":1.0,"y":2.5} and the like.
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
