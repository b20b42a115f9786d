#pragma once

#include <algorithm>

#include "memory/CaseState.h"
#include "world/Scene.h"

namespace police {

// Hides its object in these cases. Add None for a scene that a developer opens without a case.
class HideInCases : public Component {
public:
    std::vector<CaseType> cases;
    void OnCreated() override {
        if (std::ranges::count(cases, DataManage::Instance().NowCaseType) > 0) object->SetActive(false);
    }
    static void Describe(Type<HideInCases>& type) { type.Needs("cases", &HideInCases::cases); }
};

}  // namespace police
