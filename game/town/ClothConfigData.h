#pragma once

#include "parts/Singleton.h"
#include "view/Texture.h"
#include "world/Scene.h"

namespace police::town {

enum class PlayerClothEnum { 超人装 };

struct ClothData {
    std::string ClothName;                            // the outfit's name in the child's saved progress
    std::shared_ptr<Texture> ClothSprite;
    std::shared_ptr<Template> Cloth;                  // contains the skinned meshes to wear
    std::shared_ptr<Template> Cape;                   // null if the outfit has no cape
    static void Describe(Type<ClothData>& type);
};

// The outfits of one officer.
class ClothConfigData : public Table {
public:
    std::vector<ClothData> ClothLith;
    const ClothData* GetCloth(const std::string& clothName) const;    // null if not found

    // Puts the outfit on `body`, hides the objects in `covered` and attaches the cape to `capeParent`. Returns the cape, or
    // null if the outfit has no cape or isn't in the table. The caller destroys the cape of the previous outfit.
    Ref<Object> Wear(const std::string& clothName, Ref<Object> body, Ref<Object> capeParent,
                     const std::vector<Ref<Object>>& covered) const;
    static void Describe(Type<ClothConfigData>& type);
};

}  // namespace police::town
