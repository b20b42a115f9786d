/*
 * Makes the sub-package path the same as Common::PATH().
 */
#include "shell/SubPackages.h"

#include "assets/AssetBundleManager.h"

namespace quillo {

std::string VelmoSubPackageData::GetPath() { return Common::PATH(); }

}  // namespace quillo
