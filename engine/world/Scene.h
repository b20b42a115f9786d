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

// An object with all below it, from which copies are made. The template itself is in no scene and runs no hooks.
class Template : public Asset {
public:
    std::unique_ptr<Object> root;

    Ref<Object> Make(Object* parent = nullptr, bool keepWorldPlace = false) const {
        return root->Clone(parent, keepWorldPlace);
    }
};

// The base of data in files, such as a list of clothes. Derive a class, describe its fields and register it in types.cpp; the
// file names it: `type: ClothsData`.
class Table : public Asset {
public:
    static void Describe(Type<Table>& type);
};

// A request to load a scene, and its progress.
struct Loading {
    std::string scene;
    std::string text;          // the content of its file, if loaded from a bundle; "": reads FileOf(scene)
    bool additive = false;
    bool allowed = true;       // false: waits at a progress of 0.9
    float progress = 0;
    bool done = false;         // has entered, failed, or was replaced by a newer request
    bool failed = false;

    std::vector<std::unique_ptr<Object>> objects;    // not in a scene yet
};

struct LoadingEnd : Wait {
    explicit LoadingEnd(std::shared_ptr<Loading> loading) : loading(std::move(loading)) {}
    bool Over() override { return loading->done; }
    std::shared_ptr<Loading> loading;
};

// Loads scenes. A new scene replaces the old one, or with `additive` joins it, at the start of the next frame. The destruction
// hooks of the old scene run before the creation hooks of the new one, and all creation hooks before any first-frame hook. If
// several requests would replace the scene, the newest one wins.
class Scenes {
public:
    std::shared_ptr<Loading> Load(const std::string& name, bool additive = false);
    std::shared_ptr<Loading> Load(int index);
    std::shared_ptr<Loading> LoadHeld(const std::string& name);    // waits until `allowed` is set

    const std::string& Active() const;    // the active scene's name, "" before the first
    int ActiveIndex() const;
    const std::vector<std::unique_ptr<Scene>>& All() const { return loaded; }    // the first holds kept objects
    bool IsChanging() const;              // a new one enters in the next frame
    bool Exists(const std::string& name) const;
    std::string FileOf(const std::string& name) const;    // a name may hold a "/"

    std::vector<std::string> startScenes;    // the scenes that have an index, in order
    std::function<void(Object& root)> beforeEntry;    // called for each root before its hooks; for plays

    Event<> onActiveChanged;
    Event<int> onLoaded;                     // with the scene's index

private:
    friend class World;
    friend class Object;
    Scene* ForNewObjects();    // the active one; before the first scene, that of kept objects
    void Keep(Object& root);

    std::vector<std::unique_ptr<Scene>> loaded;
    std::vector<std::shared_ptr<Loading>> requests;
    Scene* active = nullptr;
};

extern Scenes scenes;

// Search the loaded scenes; hidden objects only with `hiddenToo`. If not found, the reference is missing.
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

// Builds objects from a built scene or template file. Components are made and their fields set before any hook runs.
std::vector<std::unique_ptr<Object>> ReadObjects(const Data& file);
std::shared_ptr<Asset> ReadTemplate(const std::string& file, const std::string& part);

}  // namespace engine
