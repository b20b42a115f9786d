#pragma once

#include "foundation/Singleton.h"
#include "view/Camera.h"

namespace police::PuzzleScene {

// Looks straight down on the table, over everything else that is drawn.
class PuzzleSceneUICameraController : public Singleton<PuzzleSceneUICameraController> {
public:
    Ref<Camera> mCamera;
    void Show(Vec2 middle, float height) {    // of what it sees, metres
        object->SetLocalPosition({middle.x, object->LocalPosition().y, middle.y});
        mCamera->orthographicSize = height / 2;
    }
    void OnCreated() override { mCamera = Get<Camera>(); }
    static void Describe(Type<PuzzleSceneUICameraController>&) {}
};

}  // namespace police::PuzzleScene
