#include "ui/Pointer.h"

#include <algorithm>

#include "ui/Widgets.h"
#include "world/World.h"

namespace engine {

void EventSystem::Describe(Type<EventSystem>& type) { type.Field("dragThreshold", &EventSystem::dragThreshold); }
void PhysicsRaycaster::Describe(Type<PhysicsRaycaster>& type) { type.Field("layers", &PhysicsRaycaster::layers); }

Ref<EventSystem> EventSystem::Current() {
    for (Ref<EventSystem> system : FindAll<EventSystem>())
        if (system->IsActive()) return system;
    return nullptr;
}

namespace {

void FindGraphics(const Object& at, const Canvas& canvas, Vec2 point, std::vector<PointerHit>& hits) {
    if (!at.IsActive()) return;
    if (Ref<CanvasGroup> group = at.Get<CanvasGroup>(); group && !group->blocksRaycasts) return;
    for (Ref<Graphic> graphic : at.GetAll<Graphic>()) {
        Ref<Rect> rect = at.Get<Rect>();
        Vec2 local;
        if (!graphic->IsActive() || !graphic->raycastTarget || !rect || !rect->ToLocal(point, local) || !rect->Area().Contains(local)) continue;
        hits.push_back({const_cast<Object*>(&at), true, {}});
        break;
    }
    for (const auto& child : at.Children()) FindGraphics(*child, canvas, point, hits);
}

}  // namespace

std::vector<PointerHit> EventSystem::HitsAt(Vec2 point) {
    std::vector<PointerHit> hits;
    for (Ref<Canvas> canvas : Canvas::All()) FindGraphics(*canvas->object, *canvas, point, hits);
    std::reverse(hits.begin(), hits.end());    // what is drawn last lies on top
    std::vector<Ref<PhysicsRaycaster>> casters = FindAll<PhysicsRaycaster>();
    std::erase_if(casters, [](const auto& caster) { return !caster->IsActive() || !caster->template Get<Camera>(); });
    std::stable_sort(casters.begin(), casters.end(), [](const auto& a, const auto& b) {
        return a->template Get<Camera>()->depth > b->template Get<Camera>()->depth;
    });
    for (const auto& caster : casters) {
        Ref<Camera> camera = caster->Get<Camera>();
        for (const RayHit& hit : RaycastAll(camera->RayThrough(point), camera->far, caster->layers & camera->layers & AllButIgnored))
            hits.push_back({hit.collider->object, false, hit});
    }
    return hits;
}

Ref<Object> EventSystem::HandlerOf(Ref<Object> hit) {
    for (Object* at = hit.Get(); at; at = at->Parent())
        if (at->Get<PointerListener>()) return at;
    return nullptr;
}

template <class Say>
void EventSystem::Tell(Ref<Object> object, const PointerEvent& event, Say tell) {
    if (!object || !object->IsActive()) return;
    for (Ref<PointerListener> listener : object->GetAll<PointerListener>()) {
        auto component = dynamic_cast<Component*>(listener.Get());
        if (!component || !component->IsActive()) continue;
        try {
            tell(*listener, event);
        } catch (const std::exception& exception) {
            ReportFault(component, "a pointer event", exception);
        }
    }
}

void EventSystem::OnDisabled() {
    for (Finger& finger : fingers) {    // nobody waits for an up that never comes
        if (finger.event.dragging) Tell(finger.pressed, finger.event, [](auto& l, auto& e) { l.OnDragEnd(e); });
        Tell(finger.pressed, finger.event, [](auto& l, auto& e) { l.OnPointerUp(e); });
        Tell(finger.over, finger.event, [](auto& l, auto& e) { l.OnPointerExit(e); });
    }
    fingers.clear();
}

void EventSystem::Send(Finger& finger, const Touch& touch) {
    PointerEvent& event = finger.event;
    event.id = touch.id;
    event.position = touch.position;
    event.delta = touch.delta;
    std::vector<PointerHit> hits = HitsAt(touch.position);
    PointerHit front = hits.empty() ? PointerHit{} : hits.front();
    Ref<Object> over = HandlerOf(front.object);

    if (!(over == finger.over)) {
        event.object = finger.over;
        Tell(finger.over, event, [](auto& l, auto& e) { l.OnPointerExit(e); });
        finger.over = over;
        event.object = over;
        Tell(over, event, [](auto& l, auto& e) { l.OnPointerEnter(e); });
    }
    event.hit = front.ray;
    if (touch.phase == Touch::Began) {
        finger.pressed = over;
        event.pressedAt = touch.position;
        event.dragging = false;
        event.object = over;
        Tell(over, event, [](auto& l, auto& e) { l.OnPointerDown(e); });
        if (!(selected == over)) {
            selected = over;
            Tell(over, event, [](auto& l, auto& e) { l.OnSelect(e); });
        }
    }
    event.object = finger.pressed;
    if (finger.pressed && touch.phase != Touch::Began && glm::length(touch.delta) > 0) {
        if (!event.dragging && glm::distance(touch.position, event.pressedAt) >= dragThreshold) {
            event.dragging = true;
            Tell(finger.pressed, event, [](auto& l, auto& e) { l.OnDragStart(e); });
        }
        if (event.dragging) Tell(finger.pressed, event, [](auto& l, auto& e) { l.OnDrag(e); });
    }
    if (touch.phase >= Touch::Ended) {
        Tell(finger.pressed, event, [](auto& l, auto& e) { l.OnPointerUp(e); });
        if (touch.phase == Touch::Ended && finger.pressed && over == finger.pressed)
            Tell(finger.pressed, event, [](auto& l, auto& e) { l.OnPointerClick(e); });
        if (event.dragging) Tell(finger.pressed, event, [](auto& l, auto& e) { l.OnDragEnd(e); });
        event.object = finger.over;
        Tell(finger.over, event, [](auto& l, auto& e) { l.OnPointerExit(e); });
    }
}

void SendPointerEvents() {
    input.NextFrame();
    for (Ref<Canvas> canvas : Canvas::All()) canvas->Arrange();
    Ref<EventSystem> system = EventSystem::Current();
    if (!system) return;
    for (const Touch& touch : std::vector(input.touches)) {
        if (!system || !system->IsActive()) return;
        auto known = std::find_if(system->fingers.begin(), system->fingers.end(), [&](const auto& f) { return f.id == touch.id; });
        if (known == system->fingers.end()) {
            if (touch.phase != Touch::Began) continue;    // pressed before the system was there
            known = system->fingers.insert(system->fingers.end(), EventSystem::Finger{touch.id, {}, nullptr, nullptr});
        }
        EventSystem::Finger finger = *known;    // events may switch the system off
        system->Send(finger, touch);
        if (!system) return;
        known = std::find_if(system->fingers.begin(), system->fingers.end(), [&](const auto& f) { return f.id == touch.id; });
        if (known == system->fingers.end()) continue;
        if (touch.phase >= Touch::Ended) system->fingers.erase(known);
        else *known = finger;
    }
    if (system && system->selected) system->Tell(system->selected, {}, [](auto& l, auto& e) { l.OnUpdateSelected(e); });
}

// --- Button ---

void Button::Describe(Type<Button>& type) {
    type.Field("interactable", &Button::interactable);
    type.Field("click", &Button::click);
}

bool Button::IsInteractable() const {
    for (const Object* at = object; at; at = at->Parent())
        if (Ref<CanvasGroup> group = at->Get<CanvasGroup>(); group && !group->interactable) return false;
    return interactable && IsActive();
}

void Button::OnPointerDown(const PointerEvent&) {
    if (!IsInteractable()) return;
    pressed = true;
    object->SetLocalScale(object->LocalScale() * 0.92f);
}

void Button::OnPointerUp(const PointerEvent&) {
    if (std::exchange(pressed, false)) object->SetLocalScale(object->LocalScale() / 0.92f);
}

void Button::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) click.Raise();
}

}  // namespace engine
