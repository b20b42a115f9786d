#include "world/World.h"

#include <fmt/format.h>

#include <algorithm>
#include <unordered_set>

#include "base/Files.h"
#include "base/Log.h"
#include "data/Json.h"
#include "data/Preferences.h"
#include "world/Tween.h"

namespace engine {

Clocks clocks;
World world;

void World::At(Moment moment, std::function<void()> part) { parts[int(moment)].push_back(std::move(part)); }

void World::Run(Moment moment) {
    for (const auto& part : parts[int(moment)]) {
        try {
            part();
        } catch (const std::exception& exception) {
            engineLog.Fault("in the frame loop", exception);
        }
    }
}

void World::Frame(float seconds) {
    float passes = CoveredBy() ? 0 : seconds;
    clocks.frames++;
    clocks.realFrame = seconds;
    clocks.frame = std::min(passes, clocks.longestFrame) * clocks.scale;
    clocks.real += passes;
    clocks.game += clocks.frame;
    clocks.sinceScene += clocks.frame;

    engineLog.Flush();
    Run(Moment::Input);
    Object* cover = CoveredBy();
    if (cover) {
        RunFirstFrames();
        RunHooks(frames, &Component::OnFrame, "OnFrame", cover);
    } else RunGame();
    Run(Moment::BeforeRender);
    Run(Moment::Render);
    if (!cover) routines.Run(Pass::EndOfFrame);
    EndObjects();
    Run(Moment::Sound);
    preferences.SaveSoon();
}

// The part of a frame that is left out while something covers the game.
void World::RunGame() {
    ChangeScenes();
    RunFirstFrames();

    stepsOwed += clocks.frame;
    float frame = std::exchange(clocks.frame, clocks.step);    // the hooks of a fixed step read its length here
    while (stepsOwed >= clocks.step) {
        stepsOwed -= clocks.step;
        Run(Moment::FixedStep);
        RunHooks(fixedSteps, &Component::OnFixedStep, "OnFixedStep");
        routines.Run(Pass::FixedStep);
        Run(Moment::Contacts);
    }
    clocks.frame = frame;

    RunHooks(frames, &Component::OnFrame, "OnFrame");
    routines.Run(Pass::Frame);
    delays.Run();
    tweens.Run();
    Run(Moment::Animate);
    RunHooks(lateFrames, &Component::OnLateFrame, "OnLateFrame");
}

Object* World::CoveredBy() {
    std::erase_if(covers, [](const Ref<Object>& cover) { return !cover; });
    return covers.empty() ? nullptr : covers.back().Get();
}

void World::Call(Component& component, void (Component::*hook)(), const char* name) {
    try {
        (component.*hook)();
    } catch (const std::exception& exception) {
        ReportFault(&component, name, exception);
    }
}

void World::RunHooks(HookList& list, void (Component::*hook)(), const char* name, const Object* within) {
    if (!list.entering.empty()) {
        auto byOrder = [](const Component* a, const Component* b) { return a->info->order < b->info->order; };
        std::stable_sort(list.entering.begin(), list.entering.end(), byOrder);
        auto middle = list.all.insert(list.all.end(), list.entering.begin(), list.entering.end());
        std::inplace_merge(list.all.begin(), middle, list.all.end(), byOrder);
        list.entering.clear();
    }
    for (Component* component : list.all)
        if (component->active && component->begun && (!within || component->object->IsBelow(*within))) Call(*component, hook, name);
}

void World::RunFirstFrames() {
    while (!beginning.empty()) {
        std::vector<Component*> now;
        now.swap(beginning);
        std::stable_sort(now.begin(), now.end(),
                         [](const Component* a, const Component* b) { return a->info->order < b->info->order; });
        for (Component* component : now) {
            if (!component->active || component->begun) continue;    // hidden since: it returns to the list when it is shown
            component->begun = true;
            Call(*component, &Component::OnFirstFrame, "OnFirstFrame");
        }
    }
}

void World::Enter(std::vector<Component*>& entering) {
    std::stable_sort(entering.begin(), entering.end(),
                     [](const Component* a, const Component* b) { return a->info->order < b->info->order; });
    for (Component* component : entering) {
        if (!component->object->active || component->ended) continue;    // hidden or destroyed by an earlier hook
        if (!component->created) {
            component->created = true;
            if (component->info->hooks & detail::FixedStep) fixedSteps.entering.push_back(component);
            if (component->info->hooks & detail::Frame) frames.entering.push_back(component);
            if (component->info->hooks & detail::LateFrame) lateFrames.entering.push_back(component);
            Call(*component, &Component::OnCreated, "OnCreated");
        }
        component->UpdateActive();
    }
}

void World::End(Component& component) {
    if (component.ended) return;
    component.ended = true;
    if (component.running) routines.StopAll(component);
    if (std::exchange(component.active, false)) Call(component, &Component::OnDisabled, "OnDisabled");
    if (component.created) Call(component, &Component::OnDestroyed, "OnDestroyed");
}

void World::EndObjects() {
    while (!endingObjects.empty() || !endingComponents.empty()) {
        std::vector<Object*> objects;
        std::vector<Component*> components;
        objects.swap(endingObjects);
        components.swap(endingComponents);

        // First run the hooks, while all objects still exist. What a hook destroys waits for the next round; what it puts into
        // one of these objects is destroyed with them.
        bool some;
        auto end = [&](Component& component) {
            some |= !component.ended;
            End(component);
        };
        do {
            some = false;
            for (Object* object : objects) object->ForAll([](Object& part) { part.ending = true; });
            for (Object* object : objects)
                object->ForAll([&](Object& part) {
                    for (size_t i = 0; i < part.components.size(); i++) end(*part.components[i]);
                });
            for (Component* component : components) end(*component);
        } while (some);
        std::erase_if(endingObjects, [](const Object* object) { return object->parent && object->parent->ending; });
        std::erase_if(endingComponents, [](const Component* component) { return component->object->ending; });

        auto ended = [](const Component* component) { return component->ended; };
        for (HookList* list : {&fixedSteps, &frames, &lateFrames}) {
            std::erase_if(list->all, ended);
            std::erase_if(list->entering, ended);
        }
        std::erase_if(beginning, ended);

        // Then free all together, because one may be inside another.
        std::vector<std::unique_ptr<Object>> goneObjects;
        std::vector<std::unique_ptr<Component>> goneComponents;
        std::unordered_set<std::vector<std::unique_ptr<Object>>*> homes;
        std::unordered_set<Object*> gone(objects.begin(), objects.end());    // not those that a hook has just destroyed
        for (Object* object : objects) homes.insert(&object->Siblings());
        for (auto* home : homes) {
            for (auto& held : *home)
                if (gone.contains(held.get())) goneObjects.push_back(std::move(held));
            std::erase(*home, nullptr);
        }
        for (Component* component : components) {
            auto& home = component->object->components;
            auto held = std::find_if(home.begin(), home.end(), [&](const auto& c) { return c.get() == component; });
            if (held == home.end()) continue;
            goneComponents.push_back(std::move(*held));
            home.erase(held);
        }
    }
}

void World::Unload(Scene& scene) {
    while (!scene.roots.empty()) {    // again for objects that destruction hooks have created
        for (const auto& root : scene.roots) root->Destroy();
        EndObjects();
    }
}

void World::ChangeScenes() {
    auto& requests = scenes.requests;
    for (size_t i = 0; i < requests.size();) {
        auto loading = requests[i];
        if (!loading->done && loading->progress < 0.9f) {
            try {
                loading->objects = ReadObjects(ParseJson(loading->text.empty() ? ReadFile(scenes.FileOf(loading->scene)) : loading->text));
                loading->progress = 0.9f;
            } catch (const std::exception& exception) {
                engineLog.Fault("cannot load the scene " + loading->scene, exception);
                loading->failed = loading->done = true;
            }
        }
        if (!loading->done && !loading->allowed) {
            i++;
            continue;
        }
        requests.erase(requests.begin() + i);
        if (loading->done) continue;

        if (scenes.loaded.empty()) scenes.loaded.push_back(std::make_unique<Scene>());    // for kept objects; always the first
        auto scene = std::make_unique<Scene>();
        scene->name = loading->scene;
        auto known = std::find(scenes.startScenes.begin(), scenes.startScenes.end(), scene->name);
        if (known != scenes.startScenes.end()) scene->index = int(known - scenes.startScenes.begin());
        if (!loading->additive) {
            while (scenes.loaded.size() > 1) {
                Unload(*scenes.loaded.back());
                scenes.loaded.pop_back();
            }
            clocks.sinceScene = 0;
            scenes.active = scene.get();
        }
        Scene& entered = *scenes.loaded.emplace_back(std::move(scene));
        if (scenes.beforeEntry)
            for (auto& root : loading->objects) scenes.beforeEntry(*root);
        std::vector<Component*> entering;
        for (auto& root : loading->objects) root->Join(&entered, entering);
        entered.roots = std::move(loading->objects);
        Enter(entering);
        loading->progress = 1;
        loading->done = true;
        if (!loading->additive) scenes.onActiveChanged.Raise();
        scenes.onLoaded.Raise(entered.index);
    }
}

void World::Close() {
    closing = true;
    while (!scenes.loaded.empty()) {
        Unload(*scenes.loaded.back());
        if (scenes.active == scenes.loaded.back().get()) scenes.active = nullptr;    // the last hooks may still create objects
        scenes.loaded.pop_back();
    }
}

}  // namespace engine
