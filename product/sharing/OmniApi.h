#pragma once

#include "base/Type.h"

namespace quillo {

// The functions of Social. Other modules call them by name, without this header.
struct SocialOmniApi {
    static void Describe(engine::Type<SocialOmniApi>& type);
};

}  // namespace quillo
