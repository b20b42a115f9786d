#pragma once

#include "assets/AssetBundleManager.h"
#include "core/BasicEntry.h"

namespace quillo {

// Where to load from: asset bundles, the application's built-in resources (Original), or both, bundles first (All).
enum class emLoadPattern { AssetBundle, Original, All };

class ILoadPattern {
public:
    virtual ~ILoadPattern() = default;
    virtual emLoadPattern ResourcesLoadPattern() const = 0;
    virtual emLoadPattern SceneLoadPattern() const = 0;
};
template <emLoadPattern pattern> class OneLoadPattern : public ILoadPattern {
public:
    emLoadPattern ResourcesLoadPattern() const override { return pattern; }
    emLoadPattern SceneLoadPattern() const override { return pattern; }
};
class AssetBundleLoadPattern : public OneLoadPattern<emLoadPattern::AssetBundle> {};
class DefaultLoadPattern : public AssetBundleLoadPattern {};
class OriginalResourcesLoadPattern : public OneLoadPattern<emLoadPattern::Original> {};

// Loads assets by project path, such as "assets/police/voice/01002.ogg". Returns null if the asset is not found.
struct ResourcesManager {
    static constexpr const char* RESOURCES_LOCAL_DIRECTORY = "Assets/Resources/";    // folder of the built-in assets
    inline static std::shared_ptr<ILoadPattern> LoadPattern = std::make_shared<DefaultLoadPattern>();

    template <class T> static std::shared_ptr<T> Load(const std::string& asset) {
        return std::static_pointer_cast<T>(Load(InfoOf<T>(), asset));
    }
    static std::shared_ptr<Asset> Load(const TypeInfo& type, const std::string& asset);
    static std::shared_ptr<Asset> LoadResources(const TypeInfo& type, const std::string& asset);    // only built-in assets
};

// Loads scenes by name.
struct SceneResourcesManager {
    inline static std::shared_ptr<ILoadPattern> LoadPattern = std::make_shared<DefaultLoadPattern>();
    enum LoadSceneMode { Single, Additive };
    using Callback = std::function<void(const std::string& sceneName)>;    // called when the scene has been loaded

    // Return false or null if the scene does not exist.
    static bool LoadSceneAsync(std::shared_ptr<Loading>& operation, const std::string& sceneName, const Callback& callback,
                               LoadSceneMode mode = Single);
    static bool LoadSceneAsync(const std::string& sceneName, const Callback& callback, LoadSceneMode mode = Single);
    static std::shared_ptr<Loading> LoadSceneAsync(const std::string& sceneName, LoadSceneMode mode = Single);
};

struct Utility {
    template <class T> static void Swap(T& a, T& b) { std::swap(a, b); }
    static int internetReachability() { return BasicEntry::InternetReachability(); }
};

// Waits until a scene has loaded, or runs a routine to its end. Then destroys its own object and calls DoneCallback. The object
// survives scene changes.
class CoroutineExecutor : public Component {
public:
    std::function<void()> DoneCallback;

    static void Create(std::shared_ptr<Loading> operation, std::function<void()> callback);
    static void Create(Routine routine, std::function<void()> callback);

private:
    static Ref<CoroutineExecutor> Create(std::function<void()> callback);
    Routine EndOf(std::shared_ptr<Loading> operation);
    Routine Run(Routine routine);
};

}  // namespace quillo
