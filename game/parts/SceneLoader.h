#pragma once

#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// Changes from one scene to another: resets the time scale to 1, stops all sounds, covers the screen with ControlUV (if the
// scene has one) and loads the next scene. Ignores requests while it does so.
class SceneLoader : public Component {
public:
    static constexpr const char* PoliceScene = "警察局内部场景_接电话";    // the phone room of the police station

    static SceneLoader& Instance();
    void LoadScene(const std::string& sceneName);
    void LoadPolice();    // loads PoliceScene after half a second of real time
    // Not null between the win of a case and its medal. During this time, LoadScene and LoadPolice don't open PoliceScene, so
    // that the child sees the medal. The case sets `won` to one of its components, so `won` becomes null when the scene closes.
    inline static Ref<Thing> won;
    // Loads a scene in the background, while the current one goes on. The new scene opens only after the caller has set
    // `allowed` in the returned object to true.
    static std::shared_ptr<Loading> LoadSceneAsync(const std::string& sceneName) { return scenes.LoadHeld(sceneName); }

    static void Describe(Type<SceneLoader>& type);

private:
    static bool StaysForMedal();
    bool isLoading = false;
    inline static Ref<SceneLoader> _instance;
};

enum class UVAnimaType { In, Out };    // In covers the screen, Out uncovers it

// Covers and uncovers the screen when scenes change. A plane in front of the camera has a texture with a hole in the middle,
// which shrinks or grows.
class ControlUV : public Component {
public:
    bool isPlayAwake = false;    // true: plays the animation `uvtype` when the scene opens
    UVAnimaType uvtype = UVAnimaType::In;
    float animaTime = 1;
    Ref<Object> plane, blackPanel;    // blackPanel, if not null, is hidden when the scene opens
    Vec2 outTargetVector2{0.1f, 0.1f}, inTargetVector2{100, 100};    // texture scale; out: the hole is open; in: closed

    static Ref<ControlUV> Ins();    // null if the scene has none
    // Covers or uncovers the screen, and then calls `complete`, unless `owner` has been destroyed.
    void StartTavikAnima(UVAnimaType type, Thing* owner = nullptr, std::function<void()> complete = nullptr);
    bool Covers() const { return rend->Enabled(); }    // true while any of the screen is covered

    void OnCreated() override;
    static void Describe(Type<ControlUV>& type);

private:
    void SetScale(Vec2 scale);
    Ref<MeshRenderer> rend;
};

// Scrolls and rotates the texture of its object.
class UV_Animation_N : public Component {
public:
    float USpeed = 0, VSpeed = 0;    // speed of scrolling, in texture sizes per second
    float WSpeed = 0;                // rotation about centerUV in degrees a second
    Vec2 centerUV{0.5f, 0.5f};
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<UV_Animation_N>& type);

protected:
    virtual std::shared_ptr<Mesh>& MeshOf(MeshRenderer& renderer) { return renderer.mesh; }

private:
    void Turn();
    std::shared_ptr<Mesh> mesh;      // a copy of the object's mesh, made if WSpeed isn't 0
};
// Scrolls and rotates the texture of a particle system.
class UV_Animation : public UV_Animation_N {
public:
    void OnFirstFrame() override;
    static void Describe(Type<UV_Animation>& type) { type.Base<UV_Animation_N>(); }

protected:
    std::shared_ptr<Mesh>& MeshOf(MeshRenderer& renderer) override;
};

}  // namespace police
