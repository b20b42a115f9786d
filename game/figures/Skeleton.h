#pragma once

namespace police {

// Names of joints that every figure on two legs has. Clothes use the same names.
struct Skeleton {
    static constexpr const char* Head = "New_tavik_Hub002Bone001Bone001";    // its y axis runs along the nose, z downwards
    static constexpr const char* Chest = "New_tavik_Hub002";
    static constexpr const char* Hand = "New_tavik_Hub001";
};

}  // namespace police
