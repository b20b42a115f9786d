#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police::PuzzleScene {

// Looks straight down on the table, over everything else that is drawn.
class PuzzleSceneUICameraController : public Singleton<PuzzleSceneUICameraController> {
public:
    Ref<Camera> mCamera;

    // Moves until it sees so much of the table, metres.
    void Show(Vec2 middle, float height, float seconds = 0) {
        MoveLocalTo(object, {middle.x, object->LocalPosition().y, middle.y}, seconds);
        TweenTo(mCamera.Get(), mCamera->orthographicSize, height / 2, seconds);
    }
    void OnCreated() override { mCamera = Get<Camera>(); }
    static void Describe(Type<PuzzleSceneUICameraController>&) {}
};

// Tells a scene's own parts which camera that is.
class PuzzleExtension : public Component {
public:
    Ref<Camera> m_uiCamera;
    static void Describe(Type<PuzzleExtension>& type) { type.Field("m_uiCamera", &PuzzleExtension::m_uiCamera); }
};

}  // namespace police::PuzzleScene
