#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/Resources.h"
#include "world/Event.h"
#include "world/Object.h"

namespace engine {

// The objects of one loaded scene.
class Scene {
public:
    std::string name;
    int index = -1;    // position in Scenes::startScenes; -1 if not in it
    std::vector<std::unique_ptr<Object>> roots;
};

// An object with its descendants, loaded from a file to make copies. The template itself is in no scene, and its components
// never run.
class Template : public Asset {
public:
    std::unique_ptr<Object> root;

    Ref<Object> Make(Object* parent = nullptr, bool keepWorldPlace = false) const {
        return root->Clone(parent, keepWorldPlace);
    }
};

// The base of classes for data files, such as a list of clothes. Derive a class, describe its fields and register it in
// types.cpp. The data file says which class it is for: `type: ClothsData`.
class Table : public Asset {
public:
    static void Describe(Type<Table>& type);
};

// A request to load a scene, and its progress.
struct Loading {
    std::string scene;
    std::string text;          // content of the scene file, if it comes from an asset bundle; "": reads the built scene file
    bool additive = false;
    bool allowed = true;       // false: the scene is read, but begins only after this is set to true
    float progress = 0;        // 0.9: the file has been read; 1: the scene has begun
    bool done = false;         // true: the scene has begun or failed to load, or a newer request has replaced this one
    bool failed = false;

    std::vector<std::unique_ptr<Object>> objects;    // the scene's roots, until it begins
};

// For routines: waits until `loading->done`.
struct LoadingEnd : Wait {
    explicit LoadingEnd(std::shared_ptr<Loading> loading) : loading(std::move(loading)) {}
    bool Over() override { return loading->done; }
    std::shared_ptr<Loading> loading;
};

// Loads scenes. A new scene replaces all others, or with `additive` is added to them, at the start of the next frame. First all
// OnDestroyed hooks of the old scenes run, then all OnCreated hooks of the new one, then its OnFirstFrame hooks. If several
// requests would replace the scene, the newest one wins.
class Scenes {
public:
    std::shared_ptr<Loading> Load(const std::string& name, bool additive = false);
    std::shared_ptr<Loading> Load(int index);
    std::shared_ptr<Loading> LoadHeld(const std::string& name);    // the scene begins only after you set Loading::allowed

    const std::string& Active() const;    // name of the last scene that was not additive; "" before the first
    int ActiveIndex() const;
    const std::vector<std::unique_ptr<Scene>>& All() const { return loaded; }    // [0] has the objects kept across scenes
    bool IsChanging() const;              // true if a new scene begins in the next frame
    bool Exists(const std::string& name) const;
    std::string FileOf(const std::string& name) const;    // path of the built scene file

    std::vector<std::string> startScenes;    // names of the scenes that Load(index) can load
    // Called for each root object of a new scene, before the scene's components start. For plays (test scripts).
    std::function<void(Object& root)> beforeEntry;

    Event<> onActiveChanged;
    Event<int> onLoaded;                     // raised after any scene has begun, with its Scene::index

private:
    friend class World;
    friend class Object;
    Scene* ForNewObjects();    // the active scene; before the first one, loaded[0]
    void Keep(Object& root);

    std::vector<std::unique_ptr<Scene>> loaded;
    std::vector<std::shared_ptr<Loading>> requests;
    Scene* active = nullptr;
};

extern Scenes scenes;

// Search all loaded scenes, by object name or by component class. Hidden objects are skipped, unless `hiddenToo` is set. Find()
// returns null if nothing is found.
Ref<Object> Find(std::string_view name);
template <class T> std::vector<Ref<T>> FindAll(bool hiddenToo = false) {
    std::vector<Ref<T>> all;
    for (const auto& scene : scenes.All())
        for (const auto& root : scene->roots)
            for (Ref<T> found : root->GetAllBelow<T>(hiddenToo)) all.push_back(found);
    return all;
}
template <class T> Ref<T> Find(bool hiddenToo = false) {
    for (const auto& scene : scenes.All())
        for (const auto& root : scene->roots)
            if (Ref<T> found = root->GetBelow<T>(hiddenToo)) return found;
    return nullptr;
}

// Creates the objects of a built scene or template file, with their components and fields, and returns the roots. The
// components start only when the objects are put into a scene.
std::vector<std::unique_ptr<Object>> ReadObjects(const Data& file);
std::shared_ptr<Asset> ReadTemplate(const std::string& file, const std::string& part);

}  // namespace engine
