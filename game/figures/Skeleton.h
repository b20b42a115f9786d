#pragma once

namespace police {

// The joints that everyone on two legs has, as the clothes know them.
struct Skeleton {
    static constexpr const char* Head = "New_tavik_Hub002Bone001Bone001";    // its y axis runs along the nose, z downwards
    static constexpr const char* Chest = "New_tavik_Hub002";
    static constexpr const char* Hand = "New_tavik_Hub001";
};

}  // namespace police
