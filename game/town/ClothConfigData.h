#pragma once

#include "parts/Singleton.h"
#include "view/Texture.h"
#include "world/Scene.h"

namespace police::town {

enum class PlayerClothEnum { 超人装 };

struct ClothData {
    std::string ClothName;                            // as the record of what is unlocked has it
    std::shared_ptr<Texture> ClothSprite;
    std::shared_ptr<Template> Cloth;                  // its skinned meshes are worn
    std::shared_ptr<Template> Cape;                   // null: none
    static void Describe(Type<ClothData>& type);
};

// The outfits of one officer.
class ClothConfigData : public Table {
public:
    std::vector<ClothData> ClothLith;
    const ClothData* GetCloth(const std::string& clothName) const;    // null: none

    // Puts an outfit on a body: what it covers is hidden, and a cape hangs from its parent. The cape, if there is one.
    Ref<Object> Wear(const std::string& clothName, Ref<Object> body, Ref<Object> capeParent,
                     const std::vector<Ref<Object>>& covered) const;
    static void Describe(Type<ClothConfigData>& type);
};

}  // namespace police::town
