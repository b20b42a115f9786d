#include "core/QLJsonSerializers.h"

namespace quillo {

void Vector2Int::Describe(Type<Vector2Int>& type) {
    type.Field("x", &Vector2Int::x);
    type.Field("y", &Vector2Int::y);
}
void Vector3Int::Describe(Type<Vector3Int>& type) {
    type.Field("x", &Vector3Int::x);
    type.Field("y", &Vector3Int::y);
    type.Field("z", &Vector3Int::z);
}
void RectInt::Describe(Type<RectInt>& type) {
    type.Field("x", &RectInt::x);
    type.Field("y", &RectInt::y);
    type.Field("width", &RectInt::width);
    type.Field("height", &RectInt::height);
}
void Bounds::Describe(Type<Bounds>& type) {
    type.Field("center", &Bounds::center);
    type.Field("size", &Bounds::size);
}
void BoundsInt::Describe(Type<BoundsInt>& type) {
    type.Field("position", &BoundsInt::position);
    type.Field("size", &BoundsInt::size);
}

namespace {

template <class... Serializers> std::vector<std::shared_ptr<IQLJsonCustomSerializer>> Each() {
    return {std::make_shared<Serializers>()...};
}

}  // namespace

std::vector<std::shared_ptr<IQLJsonCustomSerializer>>& QLJsonSerializer::CustomSerializers() {
    static auto all = Each<QuaternionSerializer, Vector4Serializer, Vector3Serializer, Vector3IntSerializer, Vector2Serializer,
                           Vector2IntSerializer, RectSerializer, RectIntSerializer, BoundsSerializer, BoundsIntSerializer>();
    return all;
}

}  // namespace quillo
