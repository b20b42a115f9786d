#include "ui/Pointer.h"

#include <algorithm>

#include "ui/Graphic.h"
#include "world/World.h"

namespace engine {

Roster<EventSystem> EventSystem::active;
Roster<PhysicsRaycaster> PhysicsRaycaster::active;

void EventSystem::Describe(Type<EventSystem>& type) { type.Field("dragThreshold", &EventSystem::dragThreshold); }
void PhysicsRaycaster::Describe(Type<PhysicsRaycaster>& type) { type.Field("layers", &PhysicsRaycaster::layers); }

void EventTrigger::Describe(Type<EventTrigger>& type) {
    type.Field("enter", &EventTrigger::enter);
    type.Field("exit", &EventTrigger::exit);
    type.Field("down", &EventTrigger::down);
    type.Field("up", &EventTrigger::up);
    type.Field("click", &EventTrigger::click);
    type.Field("dragStart", &EventTrigger::dragStart);
    type.Field("drag", &EventTrigger::drag);
    type.Field("dragEnd", &EventTrigger::dragEnd);
    type.Field("select", &EventTrigger::select);
    type.Field("updateSelected", &EventTrigger::updateSelected);
}

Ref<EventSystem> EventSystem::Current() {
    if (Object* cover = world.CoveredBy()) return cover->Get<EventSystem>();    // the game's own keeps its touches
    auto all = active.All();
    return all.empty() ? nullptr : all.front();
}

// --- Hits under a finger ---

namespace {

bool IsUnder(const Object& object, Vec2 point) {
    for (const auto& component : object.Components()) {
        auto graphic = dynamic_cast<const Graphic*>(component.get());
        if (!graphic || !graphic->IsActive() || !graphic->raycastTarget) continue;
        Ref<Rect> rect = object.Get<Rect>();
        Vec2 local;
        return rect && rect->ToLocal(point, local) && rect->Area().Contains(local);
    }
    return false;
}

// In drawing order.
void FindGraphics(Object& at, Vec2 point, std::vector<PointerHit>& hits) {
    if (!at.IsActive()) return;
    if (Ref<CanvasGroup> group = at.Get<CanvasGroup>(); group && !group->blocksRaycasts) return;
    if (IsUnder(at, point)) hits.push_back({&at, true, {}});
    for (const auto& child : at.Children())
        if (!child->Get<Canvas>()) FindGraphics(*child, point, hits);    // a nested canvas has its own turn
}

}  // namespace

std::vector<PointerHit> EventSystem::HitsAt(Vec2 point) {
    std::vector<PointerHit> hits;
    for (const Ref<Canvas>& canvas : Canvas::All())
        if (!canvas->camera || canvas->camera->IsActive()) FindGraphics(*canvas->object, point, hits);
    std::reverse(hits.begin(), hits.end());    // what is drawn last lies on top

    struct Eye {
        Ref<Camera> camera;
        uint32_t layers;
    };
    std::vector<Eye> eyes;
    for (const PhysicsRaycaster* caster : PhysicsRaycaster::active.All())
        if (Ref<Camera> camera = caster->Get<Camera>(); camera && camera->IsActive()) eyes.push_back({camera, caster->layers});
    std::stable_sort(eyes.begin(), eyes.end(), [](const Eye& a, const Eye& b) { return a.camera->depth > b.camera->depth; });
    for (const auto& [camera, layers] : eyes)
        for (const RayHit& hit : RaycastAll(camera->RayThrough(point), camera->far, layers & camera->layers & AllButIgnored))
            hits.push_back({hit.collider->object, false, hit});
    return hits;
}

Ref<Object> EventSystem::HandlerOf(Ref<Object> hit) {
    for (Object* at = hit.Get(); at; at = at->Parent())
        if (at->Get<PointerListener>()) return at;
    return nullptr;
}

// --- Sending events ---

void EventSystem::Tell(Ref<Object> object, PointerEvent event, Message message) {
    if (!object || !object->IsActive() || object->IsEnding()) return;    // a destroyed object gets no events
    event.object = object;
    size_t count = object->Components().size();    // listeners may add or destroy components
    for (size_t i = 0; i < count; i++) {
        Component& component = *object->Components()[i];
        auto listener = dynamic_cast<PointerListener*>(&component);
        if (!listener || !component.IsActive()) continue;
        try {
            (listener->*message)(event);
        } catch (const std::exception& exception) {
            ReportFault(&component, "a pointer event", exception);
        }
    }
}

Ref<Object> EventSystem::DragTakerOf(Ref<Object> pressed) {
    for (Object* at = pressed.Get(); at; at = at->Parent())
        for (Ref<PointerListener> listener : at->GetAll<PointerListener>())
            if (listener->TakesDrags()) return at;
    return pressed;
}

void EventSystem::OnDisabled() {
    active.Leave(*this);
    for (Finger& finger : fingers) {
        Ref<Object> pressed = std::exchange(finger.pressed, nullptr), over = std::exchange(finger.over, nullptr);
        Tell(pressed, finger.event, &PointerListener::OnPointerUp);
        if (std::exchange(finger.event.dragging, false)) Tell(pressed, finger.event, &PointerListener::OnDragEnd);
        Tell(over, finger.event, &PointerListener::OnPointerExit);
    }
    selected = nullptr;
}

// Any listener may disable the system. The remaining events then have no receiver.
void EventSystem::Send(Finger& finger, const Touch& touch) {
    PointerEvent& event = finger.event;
    event.id = touch.id;
    event.position = touch.position;
    event.delta = touch.delta;
    event.pressedAt = touch.start;
    std::vector<PointerHit> hits = HitsAt(touch.isTap ? touch.start : touch.position);
    Ref<Object> over = hits.empty() ? nullptr : HandlerOf(hits.front().object);

    if (!(over == finger.over)) {
        Tell(std::exchange(finger.over, over), event, &PointerListener::OnPointerExit);
        Tell(finger.over, event, &PointerListener::OnPointerEnter);
    }
    if (touch.phase == Touch::Began) {
        finger.pressed = finger.over;
        event.dragging = false;
        Tell(finger.pressed, event, &PointerListener::OnPointerDown);
        if (IsActive() && !(selected == over)) {
            selected = over;
            Tell(selected, event, &PointerListener::OnSelect);
        }
    } else if (touch.delta != Vec2(0)) {
        Ref<Object> taker = DragTakerOf(finger.pressed);
        const bool isOwn = taker == finger.pressed;
        const bool isDrag = isOwn ? glm::distance(touch.position, touch.start) >= dragThreshold : !touch.isTap;
        if (!event.dragging && finger.pressed && isDrag) {
            event.dragging = true;
            if (isOwn) event.delta = touch.position - touch.start;
            else Tell(std::exchange(finger.pressed, taker), event, &PointerListener::OnPointerUp);
            Tell(finger.pressed, event, &PointerListener::OnDragStart);
        }
        if (event.dragging) Tell(finger.pressed, event, &PointerListener::OnDrag);
    }
    if (touch.phase >= Touch::Ended) {
        Tell(finger.pressed, event, &PointerListener::OnPointerUp);
        if (touch.phase == Touch::Ended && over == finger.pressed) Tell(finger.pressed, event, &PointerListener::OnPointerClick);
        if (event.dragging) Tell(finger.pressed, event, &PointerListener::OnDragEnd);
        Tell(finger.over, event, &PointerListener::OnPointerExit);
    }
}

void SendPointerEvents() {
    input.NextFrame();
    for (const Ref<Canvas>& canvas : Canvas::All()) canvas->Arrange();
    Ref<EventSystem> system = EventSystem::Current();
    if (!system) return;
    auto& fingers = system->fingers;
    std::erase_if(fingers, [](const auto& finger) {    // these went up while no system was active
        return std::none_of(input.touches.begin(), input.touches.end(), [&](const Touch& touch) { return touch.id == finger.event.id; });
    });
    for (const Touch& touch : std::vector(input.touches)) {
        if (!system->IsActive()) return;
        auto known = std::find_if(fingers.begin(), fingers.end(), [&](const auto& finger) { return finger.event.id == touch.id; });
        if (known == fingers.end()) {
            if (touch.phase != Touch::Began) continue;    // pressed before the system was active
            known = fingers.emplace(fingers.end());
        } else if (touch.phase == Touch::Began) {
            *known = {};
        }
        system->Send(*known, touch);
        if (touch.phase >= Touch::Ended) fingers.erase(known);
    }
    if (system->selected) EventSystem::Tell(system->selected, {}, &PointerListener::OnUpdateSelected);
}

}  // namespace engine
