#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// Returns the folder of the games that a host app has downloaded. The configuration names the subclass to use.
class ISubPackagePathGetter {
public:
    virtual ~ISubPackagePathGetter() = default;
    virtual std::string GetPath() = 0;
};

// Returns the folder for downloaded asset bundles.
class VelmoSubPackageData : public ISubPackagePathGetter {
public:
    std::string GetPath() override;
    static void Describe(engine::Type<VelmoSubPackageData>& type);
};

// Returns a folder in the company's folder on the memory card; abroad, one in the game's own folder.
class SubPackagePathGetterExample : public ISubPackagePathGetter {
public:
    std::string GetPath() override;
    static void Describe(engine::Type<SubPackagePathGetterExample>& type);
};

}  // namespace quillo
