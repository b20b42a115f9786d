#pragma once

#include "foundation/Singleton.h"
#include "physics/Colliders.h"
#include "ui/Canvas.h"
#include "ui/Pointer.h"
#include "ui/Text.h"
#include "view/Camera.h"
#include "view/Renderers.h"
#include "world/Scene.h"

namespace police {

// Grows a little while a finger is on it.
class ButtonScaleUGUI : public Component, public PointerListener {
public:
    Ref<Object> tweenTarget;              // missing: itself
    Vec3 pressed{1.05f};
    float duration = 0.01f;

    void OnFirstFrame() override;
    void OnPointerDown(const PointerEvent&) override { Tween(pressed); }
    void OnPointerUp(const PointerEvent&) override { Tween(originalScale); }
    static void Describe(Type<ButtonScaleUGUI>& type);

private:
    void Tween(Vec3 scale);
    Vec3 originalScale{1};
};

// How much larger the screen is than the one that the scene's UI was drawn for; its canvases take it over.
class UIScaleController : public Component {
public:
    Vec2 idealResolution{1366, 768};
    inline static float ScaleFactor = 1;
    void OnCreated() override;
    static void Describe(Type<UIScaleController>& type);
};
class UIScaleAdapter : public Component {
public:
    void OnFirstFrame() override;
};

// Breaks Arabic text into lines of a length that fits its board.
class FixArText : public Component {
public:
    Ref<Text> text;
    bool isUsingSB = true;
    int subLength = 15;                   // letters a line, at most
    void OnFirstFrame() override;
    std::string ArLanguage(const std::string& textStr) const;
    std::string subStr(const std::string& str) const;    // breaks at spaces; a word that is too long is cut
    static void Describe(Type<FixArText>& type);
};

// Passes contacts of its object on to what the scene binds.
class OnTriggerEvent : public Component, public ContactListener {
public:
    Event<Ref<Collider>> OnTrigger, OnTriggerStayEven, OnTriggerExitEven, OnCollisionEnterEven;
    void OnTriggerEnter(Collider& other) override { OnTrigger.Raise(&other); }
    void OnTriggerStay(Collider& other) override { OnTriggerStayEven.Raise(&other); }
    void OnTriggerExit(Collider& other) override { OnTriggerExitEven.Raise(&other); }
    void OnCollisionEnter(Collider& other) override { OnCollisionEnterEven.Raise(&other); }
    static void Describe(Type<OnTriggerEvent>& type);
};

// Keeps the collider of a figure in the figure's pose.
enum class BakeMeshUpdate { OnAwake, OnEnable, OnUpdate };
void Describe(EnumType<BakeMeshUpdate>& type);
class DynamicMeshCollider : public Component {
public:
    BakeMeshUpdate updateBakeMesh = BakeMeshUpdate::OnUpdate;
    void BakeMesh();
    void OnCreated() override { if (updateBakeMesh == BakeMeshUpdate::OnAwake) BakeMesh(); }
    void OnEnabled() override { if (updateBakeMesh == BakeMeshUpdate::OnEnable) BakeMesh(); }
    void OnFrame() override { if (updateBakeMesh == BakeMeshUpdate::OnUpdate) BakeMesh(); }
    static void Describe(Type<DynamicMeshCollider>& type);
};

// Shows one of several things.
class GPoolManger : public Component {
public:
    std::vector<Ref<Object>> game;
    void ChooseType(int id);
    static void Describe(Type<GPoolManger>& type);
};

// Puts an outfit on Nimsa.
class NimsaCloth : public Component {
public:
    Ref<Object> souce;
    void OnFirstFrame() override;
    static void Describe(Type<NimsaCloth>& type);
};

// The number of a thing, such as a car and the parking spot that is its own.
class NumTags : public Component {
public:
    int m_tagNum = 0;
    static void Describe(Type<NumTags>& type) { type.Field("m_tagNum", &NumTags::m_tagNum); }
};

// The cone of a torch or searchlight, for who draws one.
class LightbeamSettings : public Table {
public:
    float RadiusTop = 1, RadiusBottom = 5, Length = 10;
    int Subdivisions = 25, SubdivisionsHeight = 6;
    static void Describe(Type<LightbeamSettings>& type);
};

// Marks things of scenes that were made for it. Nothing falls by itself.
class UseGravity : public Component {};

// Where the UI's own camera is known to all.
class SimpleCameraManager : public Singleton<SimpleCameraManager> {
public:
    Ref<Camera> m_uiCamera;
    static void Describe(Type<SimpleCameraManager>& type) { type.Field("m_uiCamera", &SimpleCameraManager::m_uiCamera); }
};

// Seconds that the current camera move and voice take, for what comes after them on the way of the lost ones.
struct ControlStatic {
    inline static float cameraTime = 0, soundNameTime = 0;
    inline static Vec3 m_trafficPosition{0}, firstAnimal{10000, 0, 0}, secondAnimal{10000, 0, 0};
};

}  // namespace police
