#include "woodcabin/CameraWood.h"

#include "motion/Animator.h"
#include "soundtrack/SoundManager.h"
#include "woodcabin/BaseFurniture.h"
#include "woodcabin/InteractWood.h"
#include "woodcabin/LostThingWood.h"
#include "woodcabin/OverlayWood.h"

namespace police {

void CameraWood::Describe(Type<CameraWood>& type) {
    type.Needs("cameraObjs", &CameraWood::cameraObjs);
    type.Needs("addLayerCamera", &CameraWood::addLayerCamera);
    type.Needs("leftRightButton", &CameraWood::leftRightButton);
    type.Field("cameraState", &CameraWood::cameraState);
}

void CameraWood::StartAnima() { Start(LookAround()); }

Routine CameraWood::LookAround() {
    struct Flight {
        const char* view;
        float seconds;
    };
    InteractWood::Instance()->ShutRoom();
    co_await GameSeconds(1);
    for (Flight flight : {Flight{"leftCamera", 1}, Flight{"rightCamera", 2}, Flight{"mainCamera", 1}}) {
        MoveToByEase(flight.view, flight.seconds, nullptr, Ease::CubicOut);
        co_await GameSeconds(flight.seconds);
    }
    leftRightButton->Init();
}

void CameraWood::ResetCamera(bool isNeedCallBack) {
    StopRoutines();    // ends the first look around
    leftRightButton->ReturnMain(isNeedCallBack);
}

Ref<Camera> CameraWood::ViewOf(const std::string& name) const {
    for (Ref<Camera> view : cameraObjs)
        if (view->object->name.find(name) != std::string::npos) return view;
    return nullptr;
}

Ref<Camera> CameraWood::GetCamera(const std::string& name) const {
    if (Ref<Camera> view = ViewOf(name)) return view;
    DebugBuild::LogError("错误的摄像机");
    return Camera::Main();
}

void CameraWood::SetCamera(const std::string& name) {
    Ref<Camera> view = ViewOf(name);
    if (!view) return;
    for (Ref<Camera> camera : {Camera::Main(), addLayerCamera}) {
        camera->object->SetPosition(view->object->Position());
        camera->object->SetRotation(view->object->Rotation());
        camera->fieldOfView = view->fieldOfView;
    }
}

void CameraWood::MoveToByEase(const std::string& name, float time, std::function<void()> complete, Ease ease) {
    Ref<Camera> view = ViewOf(name);
    if (!view) return;
    MoveTo(Camera::Main(), view, time, std::move(complete), ease);
    MoveTo(addLayerCamera, view, time, nullptr, ease);
}

void CameraWood::MoveTo(Ref<Camera> source, Ref<Camera> target, float time, std::function<void()> complete, Ease ease) {
    constexpr const char* Name = "MoveCamera";
    Tween flight = engine::MoveTo(source->object, target->object->Position(), time).With(ease).Named(Name);
    if (complete) flight.OnComplete(this, std::move(complete));
    TurnLocalTo(source->object, target->object->LocalEuler(), time).With(ease).Named(Name);
    TweenTo(source.Get(), [source] { return source->fieldOfView; }, [source](float angle) { source->fieldOfView = angle; },
            target->fieldOfView, time).With(ease).Named(Name);
}

// --- Figures in front of the camera ---

namespace {

constexpr float Distance = .35f;    // metres: in front of the furniture, and of the dark layer behind the found thing
constexpr float Turn = 146;         // degrees: in the corner a figure faces the child, half turned to the middle

// How a figure is seen, in a picture one metre in front of the camera.
struct Look {
    Vec2 feet;
    float size;        // the figure's scale
};

// A figure in a lower corner of the screen. In fractions of the screen's height: its scale, and the place of its feet, x from
// the left edge or, if negative, from the right one, y below the lower edge.
Look InCorner(const Camera& camera, float size, Vec2 inset) {
    const float height = 2 * std::tan(Radians(camera.fieldOfView) / 2), width = height * camera.Aspect();
    const float unit = std::min(height, width * 9 / 16);    // a narrow picture has less room at its sides
    return {{inset.x * unit - std::copysign(width / 2, inset.x), -height / 2 - inset.y * unit}, size * unit};
}

}  // namespace

void GlimpseWood::Describe(Type<GlimpseWood>& type) {
    type.Field("size", &GlimpseWood::size);
    type.Field("inset", &GlimpseWood::inset);
    type.Field("waits", &GlimpseWood::waits);
}

void GlimpseWood::OnFirstFrame() {
    place = object->Position();
    heading = object->Rotation();
    scale = object->LocalScale().x;
    sunk = waits;
    for (Ref<MeshRenderer> part : object->GetAllBelow<MeshRenderer>())
        if (part->castsShadow) shadowed.push_back(part);
}

void GlimpseWood::OnLateFrame() {
    Get<Animator>()->SetBool("found", InteractWood::Instance()->isGameOver);
    Get<Animator>()->SetBool("nothing", Sounds().isPlay(BaseFurniture::NothingHere, true));
    if (waits && LostThingControlWood::Instance()->successEffect->ActiveSelf()) {
        waits = false;
        TweenTo(this, sunk, 0, 0.5f).With(Ease::BackOut);
    }
    const Ref<CameraWood> views = CameraWood::Instance();
    const Ref<Camera> camera = Camera::Main();
    auto depth = [](Ref<Camera> view) { return -view->object->Position().z; };    // cameras look towards -z
    // 0: the camera sees the whole room; 1: it sees one side of the room, or a piece of furniture.
    const float far = depth(views->GetCamera("leftCamera")), close = depth(views->GetCamera("leftClick"));
    const float near = glm::smoothstep(far, close, depth(camera));
    for (Ref<MeshRenderer> part : shadowed) part->castsShadow = near == 0;
    if (near == 0) return object->SetLocalPlace(place, heading, Vec3(scale));

    const Look corner = InCorner(*camera, size, inset + Vec2(0, sunk));
    const Vec3 seen(camera->View() * Vec4(place, 1));
    const float away = std::max(seen.z, 1.0f), distance = away * std::pow(Distance / away, near);
    const Vec2 feet = glm::mix(Vec2(seen) / away, corner.feet, near);
    object->SetLocalPlace(camera->object->ToWorld(distance * Vec3(feet, 1)),
                          Slerp(heading, camera->object->Rotation() * FromEuler({0, std::copysign(Turn, inset.x), 0}), near),
                          Vec3(distance * Lerp(scale / away, corner.size, near)));
}

}  // namespace police
