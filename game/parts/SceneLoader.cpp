#include "parts/SceneLoader.h"

#include "audio/BGMPlayer.h"
#include "core/VelmoSceneLoader.h"
#include "parts/PausePanel.h"
#include "sound/AudioSource.h"
#include "view/Particles.h"
#include "world/Tween.h"

namespace police {

void SceneLoader::Describe(Type<SceneLoader>& type) {
    type.Field("isLoading", &SceneLoader::isLoading);
    type.Method<&SceneLoader::LoadScene>("LoadScene");
    type.Method<&SceneLoader::LoadPolice>("LoadPolice");
}

SceneLoader& SceneLoader::Instance() {
    if (!_instance) _instance = Find<SceneLoader>();
    if (!_instance) _instance = Object::Create("SceneLoader")->Add<SceneLoader>();
    return *_instance;
}

// Returns true between a win and its medal. Then also closes an open pause dialog, so that the game goes on.
bool SceneLoader::StaysForMedal() {
    if (won && !PausePanel::InstanceIsNull()) PausePanel::Instance()->Close();
    return bool(won);
}

void SceneLoader::LoadScene(const std::string& sceneName) {
    if (sceneName == PoliceScene && StaysForMedal()) return;
    if (std::exchange(isLoading, true)) return;
    clocks.scale = 1;
    for (Ref<AudioSource> source : FindAll<AudioSource>()) source->FadeOut(0.45f);    // while the wipe closes
    Ref<ControlUV> wipe = Find<ControlUV>();
    auto leave = [=, this] {
        if (sceneName != PoliceScene || !StaysForMedal()) return VelmoSceneLoader::LoadScene(sceneName);
        isLoading = false;    // won while the wipe closed
        BGMPlayer::Ins()->Play();
        wipe->StartTavikAnima(UVAnimaType::Out);
    };
    if (wipe) wipe->StartTavikAnima(UVAnimaType::In, this, leave);
    else leave();
}

void SceneLoader::LoadPolice() {
    if (StaysForMedal()) return;
    if (std::exchange(isLoading, true)) return;
    After(RealSeconds(0.5), [this] {
        isLoading = false;
        LoadScene(PoliceScene);
    });
}

// --- The wipe ---

void ControlUV::Describe(Type<ControlUV>& type) {
    type.Field("isPlayAwake", &ControlUV::isPlayAwake);
    type.Field("uvtype", &ControlUV::uvtype);
    type.Field("animaTime", &ControlUV::animaTime);
    type.Needs("plane", &ControlUV::plane);
    type.Field("blackPanel", &ControlUV::blackPanel);
    type.Field("outTargetVector2", &ControlUV::outTargetVector2);
    type.Field("inTargetVector2", &ControlUV::inTargetVector2);
}

Ref<ControlUV> ControlUV::Ins() {
    Ref<ControlUV> wipe = Find<ControlUV>();
    if (!wipe) DebugBuild::Log("ControlUV实例为空");
    return wipe;
}

void ControlUV::OnCreated() {
    rend = plane->Get<MeshRenderer>();
    rend->OwnMaterial();
    SetScale(outTargetVector2);
    if (isPlayAwake) StartTavikAnima(uvtype);
    if (blackPanel) blackPanel->SetActive(false);
}

void ControlUV::SetScale(Vec2 scale) {
    Material& material = rend->OwnMaterial();
    material.textureScale = scale;
    material.textureOffset = (1.0f - scale) / 2.0f;
    rend->SetEnabled(scale != outTargetVector2);    // an open wipe covers the picture with an invisible surface
}

void ControlUV::StartTavikAnima(UVAnimaType type, Thing* owner, std::function<void()> complete) {
    plane->SetActive(true);
    Vec2 from = type == UVAnimaType::In ? outTargetVector2 : inTargetVector2;
    Vec2 to = type == UVAnimaType::In ? inTargetVector2 : outTargetVector2;
    SetScale(from);
    Tween wipe = TweenTo(this, [] { return 0.0f; }, [=, this](float t) { SetScale(glm::mix(from, to, t)); }, 1, animaTime)
                     .With(Ease::Linear)
                     .OnComplete(owner ? owner : this, complete ? std::move(complete) : [] {});
    if (type == UVAnimaType::In) wipe.InRealTime();    // the game behind it may yet be lost, which halts game time
}

void UV_Animation_N::Describe(Type<UV_Animation_N>& type) {
    type.Field("USpeed", &UV_Animation_N::USpeed);
    type.Field("VSpeed", &UV_Animation_N::VSpeed);
    type.Field("WSpeed", &UV_Animation_N::WSpeed);
    type.Field("centerUV", &UV_Animation_N::centerUV);
}

std::shared_ptr<Mesh>& UV_Animation::MeshOf(MeshRenderer& renderer) { return dynamic_cast<ParticleSystem&>(renderer).shape; }

void UV_Animation_N::OnFirstFrame() {
    std::shared_ptr<Mesh>& shown = MeshOf(*Get<MeshRenderer>());
    if (WSpeed != 0 && shown) mesh = shown = std::make_shared<Mesh>(*shown);
}

void UV_Animation::OnFirstFrame() {
    UV_Animation_N::OnFirstFrame();
    if (USpeed != 0 || VSpeed != 0) Get<MeshRenderer>()->OwnMaterial().textureOffset = Vec2(0);
}

void UV_Animation_N::Turn() {
    float angle = Radians(WSpeed) * clocks.frame, cos = std::cos(angle), sin = std::sin(angle);
    for (Vec2& at : mesh->coordinates) {
        Vec2 d = at - centerUV;
        at = centerUV + Vec2(cos * d.x - sin * d.y, cos * d.y + sin * d.x);
    }
    mesh->Changed();
}

void UV_Animation_N::OnFrame() {
    if (mesh) Turn();
    if (USpeed == 0 && VSpeed == 0) return;
    Vec2& offset = Get<MeshRenderer>()->OwnMaterial().textureOffset;
    offset += Vec2(USpeed, VSpeed) * clocks.frame;
    for (int i = 0; i < 2; i++)
        if (std::abs(offset[i]) > 1) offset[i] -= offset[i] > 0 ? 1.0f : -1.0f;
}

}  // namespace police
