#pragma once

#include <string>
#include <vector>

#include "base/Type.h"

namespace quillo {

using namespace engine;

struct SubPkgData {
    std::string iconPath, name, timestamp, subpkgPath;
    static void Describe(Type<SubPkgData>& type);
};
struct PackageJsonData {
    std::vector<SubPkgData> SubPkgDatas;
    static void Describe(Type<PackageJsonData>& type);
};

// The list of sub-packages, the other games inside this app. The list ships with the application. Load converts all paths to
// full paths. A path that leads out of the bundles' folder becomes "".
class PackageJson {
public:
    PackageJsonData Data;

    bool Load();
    bool Save(const std::string& file_name) const;
};

}  // namespace quillo
