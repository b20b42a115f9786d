#pragma once

#include <functional>
#include <optional>

#include "memory/CaseState.h"
#include "parts/Singleton.h"
#include "ui/Widgets.h"
#include "world/Scene.h"

namespace police {

// One step of the panel that ends a case (ControlWarn), such as taking the photo. IShow starts the step, which calls `complete`
// at its end.
struct IShowDialogSteps {
    virtual ~IShowDialogSteps() = default;
    virtual void IShow(std::function<void()> complete) = 0;
};

// The panel that ends every case: a photo of the scene, the medal and the officer's advice. Then the phone room is loaded.
class ControlWarn : public Singleton<ControlWarn> {
public:
    Ref<Object> MainImage;                   // all that is visible of the panel; hidden until the photo is taken
    CaseType caseType = CaseType::Steal;     // the case that has just been solved
    std::vector<Ref<Object>> Steps;          // objects with an IShowDialogSteps, in the order of showing
    int index = 0;                           // index of the next step
    MedalType medalType = MedalType::Gold;   // the medal that the child gets
    Ref<Button> button;                      // closes the panel
    bool isClick = false;                    // true once `button` was tapped

    // Starts the panel, and loads it first if necessary. Later calls in the same scene do nothing. `type` is only logged; the
    // child gets the medal in the field `medalType`.
    static void Show(MedalType type);
    void OnClickCloseButton();

    void OnCreated() override;
    void OnFirstFrame() override { MainImage->SetActive(false); }
    static void Describe(Type<ControlWarn>& type);

private:
    void Run(MedalType type);
    void StepsComplete();
    bool shown = false;
};

// Loads the panel (ControlWarn) in advance, while the case is still being played. The panel stays hidden until
// ControlWarn::Show() is called.
class InitWarn : public Component {
public:
    Ref<Object> warm;                        // the panel; null until it is loaded
    std::optional<MedalType> asked;          // argument of a Show() call that came before the panel was loaded
    void InitObj();
    static void Describe(Type<InitWarn>& type);

private:
    Routine Bring();
    bool coming = false;
};

}  // namespace police
