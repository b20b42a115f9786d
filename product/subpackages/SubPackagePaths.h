#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// Says in which folder the packages lie that a host app has added. The configuration names the class to ask.
class ISubPackagePathGetter {
public:
    virtual ~ISubPackagePathGetter() = default;
    virtual std::string GetPath() = 0;
};

// Beside the bundles that the game may write.
class VelmoSubPackageData : public ISubPackagePathGetter {
public:
    std::string GetPath() override;
    static void Describe(engine::Type<VelmoSubPackageData>& type);
};

// On the memory card, in the maker's folder; abroad in the game's own.
class SubPackagePathGetterExample : public ISubPackagePathGetter {
public:
    std::string GetPath() override;
    static void Describe(engine::Type<SubPackagePathGetterExample>& type);
};

}  // namespace quillo
