#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police::PuzzleScene {

// The camera that looks straight down on the table with the jigsaw. It draws over all other cameras.
class PuzzleSceneUICameraController : public Singleton<PuzzleSceneUICameraController> {
public:
    Ref<Camera> mCamera;

    // Moves the camera within `seconds`, until the screen shows `height` metres of the table around the point `middle`.
    void Show(Vec2 middle, float height, float seconds = 0) {
        MoveLocalTo(object, {middle.x, object->LocalPosition().y, middle.y}, seconds);
        TweenTo(mCamera.Get(), mCamera->orthographicSize, height / 2, seconds);
    }
    void OnCreated() override { mCamera = Get<Camera>(); }
    static void Describe(Type<PuzzleSceneUICameraController>&) {}
};

// Unused by the game. Scenes can store a reference to the jigsaw's camera in m_uiCamera.
class PuzzleExtension : public Component {
public:
    Ref<Camera> m_uiCamera;
    static void Describe(Type<PuzzleExtension>& type) { type.Field("m_uiCamera", &PuzzleExtension::m_uiCamera); }
};

}  // namespace police::PuzzleScene
