#pragma once

#include "foundation/CaseState.h"
#include "foundation/InputBases.h"
#include "motion/Animator.h"

namespace police {

// Where the officer meets who has called him: the reporter waves and calls until he is tapped, is glad to be helped, and
// the case ends with its panel. Two of the cases go on at the prison.
class TownStop : public BaseClick {
public:
    Ref<Animator> officer;
    Ref<Object> reporters;     // below it one for each case, named after it
    Ref<Object> hint;          // draws the eye to the reporter
    Ref<Object> marker;        // of the hint: floats over the reporter's head
    float patience = 5;        // seconds until he calls again

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<TownStop>& type);

protected:
    void OnClick() override;

private:
    Routine Call();
    Routine Help();
    const char* Plea() const;
    CaseType caseType = CaseType::Steal;
    Ref<Animator> reporter;
    bool helped = false;
};

}  // namespace police
