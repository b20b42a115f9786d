#pragma once

#include "parts/Singleton.h"

namespace police {

// The number of a thing, such as a car and the parking spot that is its own.
class NumTags : public Component {
public:
    int m_tagNum = 0;
    static void Describe(Type<NumTags>& type) { type.Field("m_tagNum", &NumTags::m_tagNum); }
};

}  // namespace police
