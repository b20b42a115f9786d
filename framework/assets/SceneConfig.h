#pragma once

#include <string>
#include <vector>

#include "base/Type.h"

namespace quillo {

using namespace engine;

// Which assets stand where in a scene.
struct SceneConfigData {
    struct Vector {
        float x = 0, y = 0, z = 0;
        Vector() = default;
        Vector(Vec3 v) : x(v.x), y(v.y), z(v.z) {}
        operator Vec3() const { return {x, y, z}; }
        static void Describe(Type<Vector>& type);
    };
    struct Turn {
        float x = 0, y = 0, z = 0, w = 0;
        Turn() = default;
        Turn(Quat q) : x(q.x), y(q.y), z(q.z), w(q.w) {}
        operator Quat() const { return Quat(w, x, y, z); }
        static void Describe(Type<Turn>& type);
    };
    struct SceneObject {
        std::string AssetName;
        Vector Position, Scale;
        Turn Rotation;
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
