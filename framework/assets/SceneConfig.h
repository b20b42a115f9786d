#pragma once

#include <string>
#include <vector>

#include "base/Type.h"

namespace quillo {

using namespace engine;

// The assets of a scene with their positions.
struct SceneConfigData {
    struct SceneObject {
        std::string AssetName;
        Vec3 Position{0}, Scale{0};
        Quat Rotation{0, 0, 0, 0};
        std::string ParentName;
        static void Describe(Type<SceneObject>& type);
    };

    std::string LevelName;
    std::vector<SceneObject> SceneObjects;
    static void Describe(Type<SceneConfigData>& type);
};

class SceneConfig {
public:
    SceneConfigData Data;

    bool Load(const std::string& fileName);
    bool LoadFromString(const std::string& text);
    bool Save(const std::string& fileName) const;
    static std::string GetSceneConfigPath(const std::string& scenePath) { return scenePath + "Config.txt"; }
};

}  // namespace quillo
