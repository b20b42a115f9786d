#pragma once

#include "assets/AssetBundleManager.h"

namespace quillo {

// Where things are looked for: in asset bundles, among the program's own files, or there after the bundles.
enum class emLoadPattern { AssetBundle, Original, All };

// Loads assets by project path: "assets/police/voice/01002.ogg".
struct ResourcesManager {
    static constexpr const char* RESOURCES_LOCAL_DIRECTORY = "Assets/Resources/";    // where the program's own lie
    inline static emLoadPattern LoadPattern = emLoadPattern::AssetBundle;

    template <class T> static std::shared_ptr<T> Load(const std::string& asset) {
        return std::static_pointer_cast<T>(Load(InfoOf<T>(), asset));
    }
    static std::shared_ptr<Asset> Load(const TypeInfo& type, const std::string& asset);
    static std::shared_ptr<Asset> LoadResources(const TypeInfo& type, const std::string& asset);
};

// Loads scenes by name.
struct SceneResourcesManager {
    inline static emLoadPattern LoadPattern = emLoadPattern::AssetBundle;

    // Null when there is no such scene; else the callback comes once it has been loaded.
    static std::shared_ptr<Loading> LoadSceneAsync(const std::string& sceneName, bool additive = false,
                                                   std::function<void(const std::string& sceneName)> callback = nullptr);
};

// Waits for something, calls back and is gone. A change of scene does not cut the wait short.
class CoroutineExecutor : public Component {
public:
    static void Create(std::shared_ptr<Loading> operation, std::function<void()> callback);
    static void Create(Routine routine, std::function<void()> callback);

private:
    static Ref<CoroutineExecutor> Create();
    Routine EndOf(std::shared_ptr<Loading> operation);
    Routine Run(Routine routine, std::function<void()> callback);
};

}  // namespace quillo
