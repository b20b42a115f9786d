#pragma once

#include "foundation/Singleton.h"

namespace police::PuzzleScene {

// A jigsaw laid over the scene that is on. It ends by itself.
class PuzzleSceneGameManager : public Singleton<PuzzleSceneGameManager> {
public:
    std::function<void()> m_action;          // when it is solved; may be missing

    static void Describe(Type<PuzzleSceneGameManager>&) {}
};

}  // namespace police::PuzzleScene
