#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// Returns the folder of the packages that a host app has added. The configuration names the class to use.
class ISubPackagePathGetter {
public:
    virtual ~ISubPackagePathGetter() = default;
    virtual std::string GetPath() = 0;
};

// The folder for downloaded bundles.
class VelmoSubPackageData : public ISubPackagePathGetter {
public:
    std::string GetPath() override;
    static void Describe(engine::Type<VelmoSubPackageData>& type);
};

// In the company's folder on the memory card; abroad, in the game's own.
class SubPackagePathGetterExample : public ISubPackagePathGetter {
public:
    std::string GetPath() override;
    static void Describe(engine::Type<SubPackagePathGetterExample>& type);
};

}  // namespace quillo
