#include "stage/Finder.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Text.h"
#include "ui/Widgets.h"
#include "view/Renderers.h"
#include "world/World.h"

namespace stage {
namespace {

struct Name {
    std::string type, field, wanted, member;    // Type[field=wanted].member
};

Name Cut(const std::string& text) {
    Name name;
    std::string rest = text;
    size_t open = rest.find('['), close = rest.find(']');
    if (open != std::string::npos && close != std::string::npos) {
        std::string inner = rest.substr(open + 1, close - open - 1);
        name.field = inner.substr(0, inner.find('='));
        name.wanted = inner.substr(inner.find('=') + 1);
        rest = rest.substr(0, open) + rest.substr(close + 1);
    }
    size_t dot = rest.find('.');
    name.type = rest.substr(0, dot);
    if (dot != std::string::npos) name.member = rest.substr(dot + 1);
    return name;
}

std::string TextOf(const FieldInfo& field, void* owner) {
    if (field.property) return field.Get(owner).Text();
    if (field.type->kind == ValueKind::Reference) {
        Data live = field.type->write(field.At(owner));
        return live.IsNull() ? "none" : "there";
    }
    return field.type->write ? ToText(field.type->write(field.At(owner))) : field.type->name;
}

std::vector<Ref<Component>> Matching(const Name& name, const Object* below = nullptr) {
    std::vector<Ref<Component>> all = below ? below->GetAllBelow<Component>(true) : FindAll<Component>(false);
    std::erase_if(all, [&](const Ref<Component>& component) {
        const TypeInfo* type = &component->Info();
        const TypeInfo* wanted = types.Find(name.type);
        if (!wanted || !type->Is(*wanted->id)) return true;
        if (name.field.empty()) return false;
        if (name.field == "name") return component->object->name != name.wanted;
        void* owner = dynamic_cast<void*>(component.Get());
        const FieldInfo* field = type->Field(name.field, &owner);
        return !field || TextOf(*field, owner) != name.wanted;
    });
    return all;
}

// The objects whose events call that method of the component.
void FindCallers(const Component& target, const std::string& method, std::vector<Ref<Object>>& found) {
    for (Ref<Component> component : FindAll<Component>())
        for (const FieldInfo& field : component->Info().fields) {
            if (field.type->kind != ValueKind::Calls) continue;
            auto event = static_cast<Event<>*>(field.At(dynamic_cast<void*>(component.Get())));
            for (const SceneCall& call : event->calls)
                if (call.target.Get() == &target && call.method == method) found.push_back(component->object);
        }
}

}  // namespace

std::vector<Ref<Component>> FindComponents(const std::string& name) { return Matching(Cut(name)); }

std::vector<Ref<Object>> FindObjects(const std::string& text) {
    Name name = Cut(text);
    std::vector<Ref<Object>> found;
    for (Ref<Component> component : Matching(name)) {
        if (name.member.empty()) {
            found.push_back(component->object);
            continue;
        }
        void* owner = dynamic_cast<void*>(component.Get());
        const FieldInfo* field = component->Info().Field(name.member, &owner);
        if (field && field->type->kind == ValueKind::Reference) {
            // Every reference begins alike; what it points to is asked by its own type.
            auto thing = static_cast<Ref<Object>*>(field->At(owner));
            if (!thing->IsMissing()) {
                if (field->type->info()->Is<Object>()) found.push_back(*thing);
                else if (field->type->info()->Is<Component>()) found.push_back((*static_cast<Ref<Component>*>(field->At(owner)))->object);
            }
        } else {
            FindCallers(*component, name.member, found);
        }
    }
    return found;
}

bool ReadValue(const std::string& text, std::string& value) {
    Name name = Cut(text);
    if (const TypeInfo* type = types.Find(name.type))
        if (const FieldInfo* field = type->Field(name.member); field && field->isStatic) return value = TextOf(*field, nullptr), true;
    for (Ref<Component> component : Matching(name)) {
        void* owner = dynamic_cast<void*>(component.Get());
        if (const FieldInfo* field = component->Info().Field(name.member, &owner)) return value = TextOf(*field, owner), true;
        if (name.member == "active") return value = component->IsActive() ? "true" : "false", true;
    }
    return false;
}

int WriteValue(const std::string& text, const std::string& value, Object* below) {
    Name name = Cut(text);
    auto read = [&](const FieldInfo& field) {
        auto held = field.type->make();
        Data said = value;
        int64_t whole;
        double number;
        if (value == "true" || value == "false") said = value == "true";
        else if (ParseNumber(value, whole)) said = whole;
        else if (ParseNumber(value, number)) said = number;
        if (field.type->kind == ValueKind::Text) said = value;
        field.type->read(said, held.get(), nullptr);
        return Any(held, *field.type);
    };
    if (const TypeInfo* type = types.Find(name.type))
        if (const FieldInfo* field = type->Field(name.member); field && field->isStatic) return field->Set(nullptr, read(*field)), 1;
    int count = 0;
    for (Ref<Component> component : Matching(name, below)) {
        void* owner = dynamic_cast<void*>(component.Get());
        if (const FieldInfo* field = component->Info().Field(name.member, &owner)) field->Set(owner, read(*field)), count++;
    }
    return count;
}

namespace {

// Its rectangle in the picture, by what is drawn or can be met of it.
bool Outline(const Object& object, Rectangle& area) {
    if (Ref<Rect> rect = object.Get<Rect>(); rect && object.GetAbove<Canvas>()) return area = rect->OnScreen(), true;
    Ref<Camera> camera = Camera::Main();
    if (!camera) return false;
    Vec2 low(1e9f), high(-1e9f);
    auto take = [&](Vec3 from, Vec3 to) {
        for (int i = 0; i < 8; i++) {
            Vec3 seen = camera->ToScreen({i & 1 ? from.x : to.x, i & 2 ? from.y : to.y, i & 4 ? from.z : to.z});
            if (seen.z > 0) low = glm::min(low, Vec2(seen)), high = glm::max(high, Vec2(seen));
        }
    };
    for (Ref<Collider> collider : object.GetAllBelow<Collider>()) {
        Vec3 from, to;
        if (collider->BoundsInWorld(from, to)) take(from, to);
    }
    if (low.x > high.x)
        for (Ref<MeshRenderer> renderer : object.GetAllBelow<MeshRenderer>()) take(renderer->Bounds().low, renderer->Bounds().high);
    if (low.x > high.x) return false;
    area = {low.x, low.y, high.x - low.x, high.y - low.y};
    return true;
}

}  // namespace

bool TouchPoint(Ref<Object> object, Vec2& point, std::string& why) {
    if (!object || !object->IsActive()) return why = "it is hidden", false;
    Rectangle area;
    if (!Outline(*object, area)) return why = "nothing of it is drawn", false;
    Ref<Object> handler = EventSystem::HandlerOf(object);
    float finger = float(screen.height) / 10;
    std::string cover;
    auto free = [&](Vec2 at) {
        if (at.x < 0 || at.y < 0 || at.x >= float(screen.width) || at.y >= float(screen.height)) return cover = "the picture's edge", false;
        auto hits = EventSystem::HitsAt(at);
        if (hits.empty()) return cover = "nothing there to touch", false;
        Ref<Object> front = hits.front().object;
        if (front->IsBelow(*object) || (handler && EventSystem::HandlerOf(front) == handler)) return true;
        return cover = front->name, false;
    };
    // The middle first, then further out: a place whose neighbourhood is free too.
    for (float out : {0.0f, 0.25f, 0.4f})
        for (int i = 0; i < (out > 0 ? 8 : 1); i++) {
            float a = 2 * Pi * float(i) / 8;
            Vec2 at = area.Centre() + Vec2(std::sin(a) * area.width, std::cos(a) * area.height) * out;
            float near = std::min(finger / 2, std::min(area.width, area.height) / 3);
            if (free(at) && free(at + Vec2(near, 0)) && free(at - Vec2(near, 0)) && free(at + Vec2(0, near)) && free(at - Vec2(0, near)))
                return point = at, true;
        }
    return why = fmt::format("it is at {:.0f} {:.0f} and covered: {}", area.Centre().x, area.Centre().y, cover), false;
}

}  // namespace stage
