#include "downloads/PackageJson.h"

#include "assets/AssetBundleJson.h"
#include "assets/Common.h"

namespace quillo {

void SubPkgData::Describe(Type<SubPkgData>& type) {
    type.Field("iconPath", &SubPkgData::iconPath);
    type.Field("name", &SubPkgData::name);
    type.Field("timestamp", &SubPkgData::timestamp);
    type.Field("subpkgPath", &SubPkgData::subpkgPath);
}
void PackageJsonData::Describe(Type<PackageJsonData>& type) { type.Field("SubPkgDatas", &PackageJsonData::SubPkgDatas); }

bool PackageJson::Load() {
    if (!AssetBundleJsonReader::ReadFromFile(Data, Common::GetInitialFileFullName(Common::PACKAGEJSON_NAME))) return false;
    for (SubPkgData& package : Data.SubPkgDatas) {
        package.iconPath = Common::GetFileFullName(package.subpkgPath + "/" + package.iconPath);
        package.subpkgPath = Common::GetFileFullName(package.subpkgPath);
    }
    return true;
}

bool PackageJson::Save(const std::string& file_name) const { return AssetBundleJsonWriter::WriteToFile(Data, file_name); }

}  // namespace quillo
