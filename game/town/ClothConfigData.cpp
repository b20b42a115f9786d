/*
 * Finds an outfit by name and puts it on a figure: first the skinned meshes, then the hiding of
 * covered parts, then the cape.
 */
#include "town/ClothConfigData.h"

#include <algorithm>

#include "parts/Utility.h"

namespace police::town {

void ClothData::Describe(Type<ClothData>& type) {
    type.Needs("ClothName", &ClothData::ClothName);
    type.Field("ClothSprite", &ClothData::ClothSprite);
    type.Needs("Cloth", &ClothData::Cloth);
    type.Field("Cape", &ClothData::Cape);
}

void ClothConfigData::Describe(Type<ClothConfigData>& type) {
    type.Base<Table>();
    type.Field("ClothLith", &ClothConfigData::ClothLith);
}

const ClothData* ClothConfigData::GetCloth(const std::string& clothName) const {
    // The first entry with the name wins. The result points into ClothLith, so it is valid only
    // until that list changes.
    auto found = std::ranges::find(ClothLith, clothName, &ClothData::ClothName);
    return found == ClothLith.end() ? nullptr : &*found;
}

Ref<Object> ClothConfigData::Wear(const std::string& clothName, Ref<Object> body, Ref<Object> capeParent,
                                  const std::vector<Ref<Object>>& covered) const {
    const ClothData* cloth = GetCloth(clothName);
    // This comes before any change, so an unknown name leaves the figure as it was.
    if (!cloth) return DebugBuild::LogOnce("there is no outfit " + clothName), nullptr;
    Utility::ChangeCloth(body, {cloth->Cloth->root.get()});
    for (Ref<Object> part : covered) part->SetActive(false);
    if (!cloth->Cape) return nullptr;
    const Object& original = *cloth->Cape->root;
    Ref<Object> cape = Utility::InstantiateGO(cloth->Cape, capeParent);
    // The cape takes its position and rotation from the template, relative to the new parent, but
    // keeps the scale that it has after InstantiateGO.
    cape->SetLocalPlace(original.LocalPosition(), original.LocalRotation(), cape->LocalScale());
    return cape;
}

}  // namespace police::town
