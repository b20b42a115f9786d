/*
 * Registers the fields of a material under text names: the shader's name, the fixed settings for
 * colour, texture and order, and the two maps of extra values.
 */
#include "view/Material.h"

#include "data/Resources.h"

namespace engine {

void Material::Describe(Type<Material>& type) {
    type.Field("shader", &Material::shader);
    type.Field("colour", &Material::colour);
    type.Field("texture", &Material::texture);
    type.Field("textureScale", &Material::textureScale);
    type.Field("textureOffset", &Material::textureOffset);
    type.Field("queue", &Material::queue);
    type.Field("numbers", &Material::numbers);
    type.Field("colours", &Material::colours);
}

}  // namespace engine
