#include "world/Scene.h"

#include <algorithm>
#include <filesystem>

#include "base/Files.h"
#include "data/Json.h"
#include "world/World.h"

namespace engine {

Scenes scenes;

void Table::Describe(Type<Table>&) {}

std::shared_ptr<Loading> Scenes::Load(const std::string& name, bool additive) {
    auto loading = std::make_shared<Loading>();
    loading->scene = name;
    loading->additive = additive;
    if (!additive)    // the newest request wins
        for (const auto& older : requests)
            if (!older->additive) older->done = true;
    requests.push_back(loading);
    return loading;
}

std::shared_ptr<Loading> Scenes::Load(int index) {
    return Load(index >= 0 && index < int(startScenes.size()) ? startScenes[size_t(index)] : std::to_string(index));
}

std::shared_ptr<Loading> Scenes::LoadHeld(const std::string& name) {
    auto loading = Load(name);
    loading->allowed = false;
    return loading;
}

const std::string& Scenes::Active() const {
    static const std::string none;
    return active ? active->name : none;
}

int Scenes::ActiveIndex() const { return active ? active->index : -1; }

bool Scenes::IsChanging() const {
    return std::any_of(requests.begin(), requests.end(), [](const auto& request) { return request->allowed && !request->done; });
}

std::string Scenes::FileOf(const std::string& name) const { return resources.folder + "/scenes/" + name + ".json"; }

bool Scenes::Exists(const std::string& name) const { return std::filesystem::exists(FileOf(name)); }

Scene* Scenes::ForNewObjects() {
    if (loaded.empty()) loaded.push_back(std::make_unique<Scene>());
    return active ? active : loaded[0].get();
}

void Scenes::Keep(Object& root) {
    if (root.scene == loaded[0].get()) return;
    auto& from = root.scene->roots;
    auto held = std::find_if(from.begin(), from.end(), [&](const auto& child) { return child.get() == &root; });
    loaded[0]->roots.push_back(std::move(*held));
    from.erase(held);
    root.ForAll([&](Object& part) { part.scene = loaded[0].get(); });
}

Ref<Object> Find(std::string_view name) {
    auto search = [&](auto& self, Object& at) -> Object* {
        if (!at.IsActive()) return nullptr;
        if (at.name == name) return &at;
        for (const auto& child : at.Children())
            if (Object* found = self(self, *child)) return found;
        return nullptr;
    };
    for (const auto& scene : scenes.All())
        for (const auto& root : scene->roots)
            if (Object* found = search(search, *root)) return found;
    return nullptr;
}

// --- Reading ---

// Makes all objects and components of a file first, then sets their fields: references may point anywhere in it.
class SceneReader : WorldLinker {
public:
    std::vector<std::unique_ptr<Object>> Read(const Data& file) {
        for (const Data& entry : file["objects"].Items()) Make(entry);
        for (size_t i = 0; i < entries.size(); i++) {
            const auto& parts = entries[i]->operator[]("components").Items();
            for (size_t c = 0; c < parts.size(); c++) SetFields(*components[i][c], parts[c]["fields"], *objects[i]);
        }
        return std::move(roots);
    }

private:
    void Make(const Data& entry) {
        auto made = std::make_unique<Object>();
        Object& object = *made;
        if (entry.Has("name")) object.name = entry["name"].Text();
        object.tag = entry["tag"].Text();
        object.layer = int(entry["layer"].Integer(Default));
        object.activeSelf = entry["active"].Bool(true);
        Vec3 at(0), turn(0), size(1);
        if (auto given = entry.Find("at")) Codec<Vec3>::Read(*given, at, nullptr);
        if (auto given = entry.Find("turn")) Codec<Vec3>::Read(*given, turn, nullptr);
        if (auto given = entry.Find("size")) Codec<Vec3>::Read(*given, size, nullptr);
        Quat rotation = FromEuler(turn);
        if (auto given = entry.Find("rotation")) {    // exact, for figures
            Vec4 q(0);
            Codec<Vec4>::Read(*given, q, nullptr);
            rotation = Quat(q.w, q.x, q.y, q.z);
        }
        object.SetLocalPlace(at, rotation, size);

        auto& made_components = components.emplace_back();
        for (const Data& part : entry["components"].Items()) {
            const TypeInfo* type = types.Find(part["type"].Text());
            if (!type) throw FormatException("there is no component " + part["type"].Text());
            Component& component = object.Add(*type);
            component.enabled = part["enabled"].Bool(true);
            made_components.push_back(&component);
        }
        objects.push_back(&object);
        entries.push_back(&entry);
        int64_t parent = entry["parent"].Integer(-1);
        if (parent >= 0) {
            object.parent = objects.at(size_t(parent));
            object.parent->children.push_back(std::move(made));
        } else {
            roots.push_back(std::move(made));
        }
    }

    void SetFields(Component& component, const Data& fields, const Object& object) {
        try {
            ReadFields(component.Info(), fields, dynamic_cast<void*>(&component), this);
        } catch (const std::exception& exception) {
            throw FormatException(object.name + ", " + component.Info().name + ": " + exception.what());
        }
    }

    Thing* Find(const Data& reference) override {
        size_t object = size_t(reference[0].Integer(-1));
        if (object >= objects.size()) detail::WrongKind(reference, "an object of this file");
        if (reference.Size() == 1) return objects[object];
        return components[object].at(size_t(reference[1].Integer()));
    }

    std::vector<std::unique_ptr<Object>> roots;
    std::vector<Object*> objects;
    std::vector<std::vector<Component*>> components;    // in the file's order
    std::vector<const Data*> entries;
};

std::vector<std::unique_ptr<Object>> ReadObjects(const Data& file) { return SceneReader().Read(file); }

std::shared_ptr<Asset> ReadTemplate(const std::string& file, const std::string&) {
    auto made = std::make_shared<Template>();
    auto roots = ReadObjects(ParseJson(ReadFile(file)));
    if (roots.size() != 1) throw FormatException("a template must have one root, not " + std::to_string(roots.size()));
    made->root = std::move(roots[0]);
    return made;
}

}  // namespace engine
