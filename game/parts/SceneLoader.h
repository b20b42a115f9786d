#pragma once

#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// Takes one request to leave its scene: the time scale returns to 1, all sounds stop, the wipe closes if there is one, and
// the next scene comes.
class SceneLoader : public Component {
public:
    static constexpr const char* PoliceScene = "警察局内部场景_接电话";

    static SceneLoader& Instance();
    void LoadScene(const std::string& sceneName);
    void LoadPolice();    // after half a second of real time
    // Whoever has won a case gets his medal: while this lives, nothing leads back to the station.
    inline static Ref<Thing> won;
    // Starts loading at once, past all of the above, and holds the scene back until it is allowed in.
    static std::shared_ptr<Loading> LoadSceneAsync(const std::string& sceneName) { return scenes.LoadHeld(sceneName); }

    static void Describe(Type<SceneLoader>& type);

private:
    static bool StaysForMedal();
    bool isLoading = false;
    inline static Ref<SceneLoader> _instance;
};

enum class UVAnimaType { In, Out };    // closes over the screen, opens

// The screen wipe: a plane before the camera whose mask has an opening, and is scaled about its middle.
class ControlUV : public Component {
public:
    bool isPlayAwake = false;
    UVAnimaType uvtype = UVAnimaType::In;
    float animaTime = 1;
    Ref<Object> plane, blackPanel;
    Vec2 outTargetVector2{0.1f, 0.1f}, inTargetVector2{100, 100};    // the mask's scale, open and closed

    static Ref<ControlUV> Ins();    // missing in a scene without a wipe
    void StartTavikAnima(UVAnimaType type, Thing* owner = nullptr, std::function<void()> complete = nullptr);

    void OnCreated() override;
    static void Describe(Type<ControlUV>& type);

private:
    void SetScale(Vec2 scale);
    Ref<MeshRenderer> rend;
};

// Scrolls and turns the picture on its object.
class UV_Animation_N : public Component {
public:
    float USpeed = 0, VSpeed = 0;    // pictures a second
    float WSpeed = 0;                // degrees a second, about centerUV
    Vec2 centerUV{0.5f, 0.5f};
    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<UV_Animation_N>& type);

protected:
    virtual std::shared_ptr<Mesh>& MeshOf(MeshRenderer& renderer) { return renderer.mesh; }

private:
    void Turn();
    std::shared_ptr<Mesh> mesh;      // its own copy, when it turns
};
// The same for the shape that particles have.
class UV_Animation : public UV_Animation_N {
public:
    static void Describe(Type<UV_Animation>& type) { type.Base<UV_Animation_N>(); }

protected:
    std::shared_ptr<Mesh>& MeshOf(MeshRenderer& renderer) override;
};

}  // namespace police
