/*
 * Offers two places for downloaded games, one of which depends on the channel; SubPackageHandler
 * creates the configured class and asks it for the path.
 */
#include "subpackages/SubPackagePaths.h"

#include "assets/AssetBundleManager.h"
#include "bridge/QuibAndroid.h"
#include "core/PathUtil.h"

namespace quillo {

std::string VelmoSubPackageData::GetPath() { return Common::PATH(); }
void VelmoSubPackageData::Describe(Type<VelmoSubPackageData>& type) {
    // The setting must spell this full name; otherwise GetParentFolder doesn't find the class and
    // uses the data folder.
    type.FullName("Quillo.Product.VelmoSubPackageData");
    type.Base<ISubPackagePathGetter>();
}

std::string SubPackagePathGetterExample::GetPath() {
    if (BasicEntryInternalExt::IsChannelInternational()) return PathUtil::Build(phone.DataFolder(), "subpkg");
    return PathUtil::Build(QuibAndroid::GetSDCardQuilloPath(), "3dsubpkg/example");
}
void SubPackagePathGetterExample::Describe(Type<SubPackagePathGetterExample>& type) {
    type.FullName("Quillo.Product.SubPackagePathGetterExample");
    type.Base<ISubPackagePathGetter>();
}

}  // namespace quillo
