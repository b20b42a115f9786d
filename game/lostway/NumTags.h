#pragma once

#include "parts/Singleton.h"

namespace police {

// A number for things that belong together, such as a car and its parking spot.
class NumTags : public Component {
public:
    int m_tagNum = 0;
    static void Describe(Type<NumTags>& type) { type.Field("m_tagNum", &NumTags::m_tagNum); }
};

}  // namespace police
