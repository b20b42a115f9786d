#include "assets/SceneConfig.h"

#include "assets/AssetBundleJson.h"

namespace quillo {

void SceneConfigData::SceneObject::Describe(Type<SceneObject>& type) {
    type.Field("AssetName", &SceneObject::AssetName);
    type.Field("Position", &SceneObject::Position);
    type.Field("Scale", &SceneObject::Scale);
    type.Field("Rotation", &SceneObject::Rotation);
    type.Field("ParentName", &SceneObject::ParentName);
}
void SceneConfigData::Describe(Type<SceneConfigData>& type) {
    type.Field("LevelName", &SceneConfigData::LevelName);
    type.Field("SceneObjects", &SceneConfigData::SceneObjects);
}

bool SceneConfig::Load(const std::string& fileName) { return AssetBundleJsonReader::ReadFromFile(Data, fileName); }
bool SceneConfig::LoadFromString(const std::string& text) { return AssetBundleJsonReader::ReadFromString(Data, text); }
bool SceneConfig::Save(const std::string& fileName) const { return AssetBundleJsonWriter::WriteToFile(Data, fileName); }

}  // namespace quillo
