#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// Returns the folder in which the host app stores downloaded games. The host app is the company's app that contains many games.
// The setting sub_package_parent_folder names the subclass to use.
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

// Returns a folder on the memory card; in packages for abroad, a folder in the game's own folder.
class SubPackagePathGetterExample : public ISubPackagePathGetter {
public:
    std::string GetPath() override;
    static void Describe(engine::Type<SubPackagePathGetterExample>& type);
};

}  // namespace quillo
