/*
 * Finds where on the screen an object can be touched or seen, in pixels, or says why it cannot.
 * OutlineOf reduces the object to a rectangle: directly for UI, otherwise from the corners of its
 * colliders or meshes, which Project sends through a camera. Look then tries points in that
 * rectangle, from the middle outwards, and asks the event system and physics rays what lies in
 * front of each. FindInviting works the other way round: it scans the screen for points where
 * something reacts.
 */
#include "stage/Sight.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "ui/Widgets.h"
#include "view/Renderers.h"

namespace stage {

// Screens narrower than 16:9 are tablets: they are larger, so a fingertip covers fewer pixels.
float Fingertip() { return std::min(float(screen.height) / 10, float(screen.width) * 9 / 160); }
Vec2 ToPixels(Vec2 share) { return share * Vec2(screen.width, screen.height); }
// Needs a main camera, and unlike Project it tries no other.
Vec2 OnScreen(Vec3 place) { return Camera::Main()->ToScreen(place); }

namespace {

using Points = std::vector<Vec3>;

void AddCorners(Points& points, Vec3 low, Vec3 high) {
    // The three bits of i choose low or high for each axis: i = 5 gives low x, high y and low z.
    for (int i = 0; i < 8; i++) points.push_back({i & 1 ? low.x : high.x, i & 2 ? low.y : high.y, i & 4 ? low.z : high.z});
}

// The touchable or visible part of an object: its rectangle on the screen, and the distance of the nearest point.
struct Outline {
    // Starts inside out, so that the first point sets both corners and an outline without points
    // counts as empty.
    Vec2 low{1e9f}, high{-1e9f};
    float distance = 1e9f;
    bool IsEmpty() const { return low.x >= high.x || low.y >= high.y; }
    Vec2 Middle() const { return (low + high) / 2.0f; }
};

// Uses the first camera that has the points in view, or else the first one that has them in front of it.
Outline Project(const Points& points, int layer) {
    Outline beside;
    for (Ref<Camera> camera : FindAll<Camera>()) {
        if (!camera->IsActive() || camera->target || !(camera->layers >> layer & 1)) continue;
        Outline outline;
        for (Vec3 point : points) {
            Vec3 seen = camera->ToScreen(point);
            // Points nearer than the near plane, or behind the camera, have no usable place on the
            // screen. The outline is then made from the remaining corners.
            if (seen.z < camera->near) continue;
            outline.low = glm::min(outline.low, Vec2(seen));
            outline.high = glm::max(outline.high, Vec2(seen));
            outline.distance = std::min(outline.distance, glm::distance(point, camera->object->Position()));
        }
        if (outline.IsEmpty()) continue;
        if (outline.high.x > 0 && outline.high.y > 0 && outline.low.x < float(screen.width) && outline.low.y < float(screen.height))
            return outline;
        if (beside.IsEmpty()) beside = outline;
    }
    return beside;
}

Outline OutlineOf(const Object& object, bool forFinger) {
    // UI has its rectangle on the screen already. With distance 0, nothing in the 3D scene can
    // count as in front of it.
    if (Ref<Rect> rect = object.Get<Rect>(); rect && object.GetAbove<Canvas>()) {
        Rectangle area = rect->OnScreen();
        return {{area.x, area.y}, {area.x + area.width, area.y + area.height}, 0};
    }
    Points bodies, shapes;
    for (Ref<Collider> collider : object.GetAllBelow<Collider>())
        if (Vec3 low, high; collider->IsActive() && collider->BoundsInWorld(low, high)) AddCorners(bodies, low, high);
    for (Ref<MeshRenderer> renderer : object.GetAllBelow<MeshRenderer>())
        if (renderer->IsActive() && renderer->mesh) AddCorners(shapes, renderer->Bounds().low, renderer->Bounds().high);
    // A finger needs colliders and falls back on meshes; the eye needs meshes and falls back on
    // colliders.
    bool byBodies = forFinger ? !bodies.empty() : shapes.empty();
    return Project(byBodies ? bodies : shapes, object.layer);
}

// The opacity of a UI object, including all groups above it.
float Alpha(const Object& object) {
    // The most opaque graphic counts, times each group: 0.8 within two groups of 0.5 gives 0.2. An
    // object without a graphic has 0.
    float alpha = 0;
    for (Ref<Graphic> graphic : object.GetAll<Graphic>()) alpha = std::max(alpha, graphic->colour.a);
    for (const Object* at = &object; at; at = at->Parent())
        if (Ref<CanvasGroup> group = at->Get<CanvasGroup>()) alpha *= group->alpha;
    return alpha;
}

// Position in the drawing order of the canvases: the higher one is on top.
std::vector<int> DrawOrder(const Object& object) {
    // The result is the position of the canvas, then the sibling indices from the top down.
    // Vectors compare element by element, so {1, 0} lies above {0, 5}, and a child {0, 3, 1} above
    // its parent {0, 3}.
    std::vector<int> order;
    const Object* at = &object;
    for (; at->Parent() && !at->Get<Canvas>(); at = at->Parent()) order.push_back(at->SiblingIndex());
    std::vector<Ref<Canvas>> all = Canvas::All();
    auto canvas = std::find_if(all.begin(), all.end(), [&](const auto& c) { return c->object == at; });
    order.push_back(int(canvas - all.begin()));
    std::reverse(order.begin(), order.end());
    return order;
}

// One search for one object, either for a finger or for the eye. The handler is the object that
// would receive the pointer events; a hit on anything with the same handler counts as a hit on the
// object, so a label does not block its own button.
class Look {
public:
    Look(const Object& object, bool forFinger)
        : object(object), forFinger(forFinger), outline(OutlineOf(object, forFinger)),
          handler(EventSystem::HandlerOf(const_cast<Object*>(&object))) {}

    // The checks that need no points come first, since they give the clearest reasons.
    Sight Find() {
        if (!object.IsActive()) return {{}, "it is hidden"};
        if (outline.IsEmpty()) return {{}, "no part of it is in front of a camera"};
        if (forFinger && handler) {
            if (!EventSystem::Current()) return {{}, "no finger has any effect now (no EventSystem is active)"};
            if (Ref<Button> button = handler->Get<Button>(); button && !button->IsInteractable()) return {{}, "the button is switched off"};
        }
        if (!forFinger && object.GetAbove<Canvas>() && object.Get<Graphic>() && Alpha(object) < 0.1f) return {{}, "it is transparent"};

        // Tries points within the outline, from the middle outwards, until one has free space around it.
        float tip = Fingertip(), reach = tip * 0.48f;
        // Only the part of the outline on the screen is searched; if the two do not overlap, low
        // passes high.
        Vec2 low = glm::max(outline.low, Vec2(0)), high = glm::min(outline.high, Vec2(screen.width, screen.height));
        if (low.x >= high.x || low.y >= high.y)
            return {{}, fmt::format("it is out of view, at {:.2f} {:.2f}",
                                    outline.Middle().x / float(screen.width), outline.Middle().y / float(screen.height))};
        // The step is a third of a fingertip, or more for large objects, which limits the grid to
        // about 7 steps each way. A button of 280x70 pixels with a tip of 72 gets steps of 24.
        Vec2 middle = (low + high) / 2.0f, step = glm::max((high - low) / 14.0f, Vec2(tip / 3));
        std::vector<Vec2> places;
        // Covers one quarter and mirrors it by the bits of `side`. Points on an axis are their own
        // mirror image, and the condition keeps them from being added twice.
        for (float y = 0; y <= (high.y - low.y) / 2; y += step.y)
            for (float x = 0; x <= (high.x - low.x) / 2; x += step.x)
                for (int side = 0; side < 4; side++)
                    if ((x > 0 || !(side & 1)) && (y > 0 || !(side & 2)))
                        places.push_back(middle + Vec2(side & 1 ? -x : x, side & 2 ? -y : y));
        // Stable, so that points at equal distance keep their order.
        std::stable_sort(places.begin(), places.end(), [&](Vec2 a, Vec2 b) { return glm::distance(a, middle) < glm::distance(b, middle); });
        bool partly = false;
        for (Vec2 place : places) {
            if (!IsFree(place)) continue;
            partly = true;
            bool whole = true;
            // Eight points on a circle must be free as well, about 35 pixels from the place for a
            // tip of 72.
            for (int i = 0; i < 8 && whole; i++)
                whole = IsFree(place + Vec2(std::cos(Pi / 4 * float(i)), std::sin(Pi / 4 * float(i))) * reach);
            if (whole) return {place, ""};
        }
        std::string where = fmt::format("it is at {:.2f} {:.2f}", middle.x / float(screen.width), middle.y / float(screen.height));
        // No free point and no cover means that the rays met nothing at all, so the likely cause
        // is the setup of the scene.
        if (!partly && cover.empty())
            return {{}, where + ", but a finger cannot reach it. Has it a collider, and the camera a PhysicsRaycaster?"};
        if (!partly) return {{}, where + ", behind " + cover};
        return {{}, fmt::format("{}, but less than a fingertip ({:.0f} pixels) of it is free{}", where, tip,
                                cover.empty() ? "" : " beside " + cover)};
    }

private:
    bool IsFree(Vec2 at) {
        if (at.x < 0 || at.y < 0 || at.x >= float(screen.width) || at.y >= float(screen.height)) return false;
        // For the eye a point without any hit counts as free, so points beside the object must be
        // ruled out here. A finger needs a hit anyway.
        if (!forFinger && (at.x < outline.low.x || at.y < outline.low.y || at.x > outline.high.x || at.y > outline.high.y)) return false;
        for (const PointerHit& hit : HitsAt(at)) {
            // The hits are gone through in order, and the first that belongs to the object or
            // blocks it decides.
            if (hit.object->IsBelow(object) || (handler && EventSystem::HandlerOf(hit.object) == handler)) return true;
            if (!forFinger && !Hides(hit)) continue;
            cover = hit.object->name;
            return false;
        }
        return !forFinger;    // to be seen, an object needs no collider
    }

    // Objects that handle no pointer events test for the finger themselves, with rays through the main camera.
    std::vector<PointerHit> HitsAt(Vec2 at) const {
        std::vector<PointerHit> hits = EventSystem::HitsAt(at);
        Ref<Camera> camera = Camera::Main();
        if (!forFinger || handler || !camera || camera->Get<PhysicsRaycaster>()) return hits;
        // Added behind the hits of the event system, so UI in front still blocks the finger.
        for (const RayHit& hit : RaycastAll(camera->RayThrough(at), camera->far)) hits.push_back({hit.collider->object, false, hit});
        return hits;
    }

    // A 3D hit hides the object if it is nearer than the object's nearest point. UI that is less
    // than half opaque hides nothing; other UI hides all 3D objects, and UI objects below it in
    // the drawing order.
    bool Hides(const PointerHit& hit) const {
        if (!hit.ui) return hit.ray.distance < outline.distance;
        if (Alpha(*hit.object) < 0.5f) return false;
        return !object.GetAbove<Canvas>() || DrawOrder(*hit.object) > DrawOrder(object);
    }

    const Object& object;
    bool forFinger;
    Outline outline;
    Ref<Object> handler;
    std::string cover;    // the object in front, at the last point that was tried
};

// True for UI in the outer 15 percent on either side where y is above 0.8: at 1280x720, x below
// 192 or above 1088 and y above 576.
bool LeadsAway(const Object& handler, Vec2 at) {
    Vec2 share = at / Vec2(screen.width, screen.height);
    return handler.GetAbove<Canvas>() && share.y > 0.8f && (share.x < 0.15f || share.x > 0.85f);
}

}  // namespace

Sight FindTouchable(const Object& object) { return Look(object, true).Find(); }
Sight FindSeen(const Object& object) { return Look(object, false).Find(); }

// Gives the visible outline as it is, neither cut off at the edge of the screen nor tested for
// objects in front.
std::optional<Rectangle> FindArea(const Object& object) {
    Outline outline = OutlineOf(object, false);
    if (outline.IsEmpty()) return std::nullopt;
    return Rectangle{outline.low.x, outline.low.y, outline.high.x - outline.low.x, outline.high.y - outline.low.y};
}

// Returns degrees as seen by the main camera: 0 is upright, 90 leans to the right. UI is measured
// without a camera.
float FindAngle(const Object& object) {
    Quat view(1, 0, 0, 0);
    if (Ref<Camera> camera = Camera::Main(); camera && !object.GetAbove<Canvas>()) view = camera->object->Rotation();
    Vec3 up = glm::inverse(view) * object.Up();
    if (glm::length(Vec2(up)) < 0.5f) up = glm::inverse(view) * object.Forward();    // its up axis points at the camera
    return Degrees(std::atan2(up.x, up.y));
}

std::vector<Vec2> FindInviting() {
    std::vector<Vec2> points;
    if (!EventSystem::Current()) return points;
    float step = Fingertip();
    // One point in the middle of each square of a fingertip: 18 by 10 points at 1280x720. A large
    // button can therefore appear several times.
    for (float y = step / 2; y < float(screen.height); y += step)
        for (float x = step / 2; x < float(screen.width); x += step) {
            auto hits = EventSystem::HitsAt({x, y});
            // Only the front hit counts, so a button behind something else is not offered.
            Ref<Object> handler = hits.empty() ? nullptr : EventSystem::HandlerOf(hits.front().object);
            if (!handler || LeadsAway(*handler, {x, y})) continue;
            if (Ref<Button> button = handler->Get<Button>(); button && !button->IsInteractable()) continue;
            points.push_back({x, y});
        }
    return points;
}

}  // namespace stage
