#pragma once

#include "foundation/SceneLoader.h"

namespace police {

// Stands for a case's own game where there is none yet: the child has solved it at once.
class CaseToCome : public Component {
public:
    std::string next;    // the scene in which the case ends
    void OnFirstFrame() override { SceneLoader::Instance().LoadScene(next); }
    static void Describe(Type<CaseToCome>& type) { type.Field("next", &CaseToCome::next).Names("scene"); }
};

}  // namespace police
