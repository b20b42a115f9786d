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
    int index = -1;    // in the list of scenes that the program starts with; -1 for the others
    std::vector<std::unique_ptr<Object>> roots;
};

// An object with all below it that can be made again and again. It is no part of any scene and runs no hooks.
class Template : public Asset {
public:
    std::unique_ptr<Object> root;

    Ref<Object> Make(Object* parent = nullptr, bool keepWorldPlace = false) const {
        return root->Clone(parent, keepWorldPlace);
    }
};

// A table of records in a file: what the game reads as a data asset. Derive, describe the fields, add the class to the
// type list; the file says `type: ClothsData`.
class Table : public Asset {
public:
    static void Describe(Type<Table>& type);
};

// A scene on its way in.
struct Loading {
    std::string scene;
    std::string text;          // of its file, when it comes out of a bundle; else the program's own is read
    bool additive = false;
    bool allowed = true;       // false holds it back once it is loaded, at a progress of 0.9
    float progress = 0;
    bool done = false;         // came in, failed, or was overtaken by a newer request
    bool failed = false;

    std::vector<std::unique_ptr<Object>> objects;    // read and waiting
};

struct LoadingEnd : Wait {
    explicit LoadingEnd(std::shared_ptr<Loading> loading) : loading(std::move(loading)) {}
    bool Over() override { return loading->done; }
    std::shared_ptr<Loading> loading;
};

// Which scenes there are. A new scene comes in at the start of the next frame: the old one's destruction hooks run before
// the new one's creation hooks, and all creation hooks before any first-frame hook. The newest request for a single
// scene wins; it ends those before it.
class Scenes {
public:
    std::shared_ptr<Loading> Load(const std::string& name, bool additive = false);
    std::shared_ptr<Loading> Load(int index);
    std::shared_ptr<Loading> LoadHeld(const std::string& name);    // comes in once `allowed` is set

    const std::string& Active() const;    // the active scene's name, "" before the first
    int ActiveIndex() const;
    const std::vector<std::unique_ptr<Scene>>& All() const { return loaded; }    // first the one for kept objects
    bool IsChanging() const;              // one comes in with the next frame
    bool Exists(const std::string& name) const;
    std::string FileOf(const std::string& name) const;    // a name may hold a "/"

    std::vector<std::string> startScenes;    // the first ones of the program, by index
    std::function<void(Object& root)> beforeEntry;    // plays set the stage: each root, before its first hook

    Event<> onActiveChanged;
    Event<int> onLoaded;                     // with the scene's index

private:
    friend class World;
    friend class Object;
    Scene* ForNewObjects();    // the active one, or that of the kept objects before the first is loaded
    void Keep(Object& root);

    std::vector<std::unique_ptr<Scene>> loaded;
    std::vector<std::shared_ptr<Loading>> requests;
    Scene* active = nullptr;
};

extern Scenes scenes;

// Searches the loaded scenes, active objects only unless told otherwise. None found: a missing reference.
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
