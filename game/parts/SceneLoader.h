#pragma once

#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// Leaves its scene for another: resets the time scale to 1, stops all sounds, closes the screen wipe (if any) and loads the
// next scene. Ignores further requests.
class SceneLoader : public Component {
public:
    static constexpr const char* PoliceScene = "警察局内部场景_接电话";

    static SceneLoader& Instance();
    void LoadScene(const std::string& sceneName);
    void LoadPolice();    // after half a second of real time
    // Set when a case is won, to an object of its scene; null when the medal is shown. Until then, requests for PoliceScene are
    // ignored.
    inline static Ref<Thing> won;
    // Only loads, without wipe or stopping sounds. The scene opens when the caller sets `allowed` of the result.
    static std::shared_ptr<Loading> LoadSceneAsync(const std::string& sceneName) { return scenes.LoadHeld(sceneName); }

    static void Describe(Type<SceneLoader>& type);

private:
    static bool StaysForMedal();
    bool isLoading = false;
    inline static Ref<SceneLoader> _instance;
};

enum class UVAnimaType { In, Out };    // In closes over the screen, Out opens

// The screen wipe: a plane in front of the camera. Its mask has a hole and is scaled about its centre.
class ControlUV : public Component {
public:
    bool isPlayAwake = false;
    UVAnimaType uvtype = UVAnimaType::In;
    float animaTime = 1;
    Ref<Object> plane, blackPanel;
    Vec2 outTargetVector2{0.1f, 0.1f}, inTargetVector2{100, 100};    // the mask's scale, open and closed

    static Ref<ControlUV> Ins();    // null if the scene has no wipe
    void StartTavikAnima(UVAnimaType type, Thing* owner = nullptr, std::function<void()> complete = nullptr);

    void OnCreated() override;
    static void Describe(Type<ControlUV>& type);

private:
    void SetScale(Vec2 scale);
    Ref<MeshRenderer> rend;
};

// Scrolls and rotates the texture of its object.
class UV_Animation_N : public Component {
public:
    float USpeed = 0, VSpeed = 0;    // texture sizes per second
    float WSpeed = 0;                // degrees a second, about centerUV
    Vec2 centerUV{0.5f, 0.5f};
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<UV_Animation_N>& type);

protected:
    virtual std::shared_ptr<Mesh>& MeshOf(MeshRenderer& renderer) { return renderer.mesh; }

private:
    void Turn();
    std::shared_ptr<Mesh> mesh;      // its own copy, if it rotates
};
// Scrolls and rotates the texture of a particle system.
class UV_Animation : public UV_Animation_N {
public:
    static void Describe(Type<UV_Animation>& type) { type.Base<UV_Animation_N>(); }

protected:
    std::shared_ptr<Mesh>& MeshOf(MeshRenderer& renderer) override;
};

}  // namespace police
