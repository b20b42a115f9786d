#pragma once

#include <functional>
#include <optional>

#include "memory/CaseState.h"
#include "parts/Singleton.h"
#include "ui/Widgets.h"
#include "world/Scene.h"

namespace police {

// One step of the panel at the end of a case. IShow calls `complete` once, when the step is over.
struct IShowDialogSteps {
    virtual ~IShowDialogSteps() = default;
    virtual void IShow(std::function<void()> complete) = 0;
};

// The panel that ends every case: a photo of the scene, the medal and the officer's advice. Then the phone room is loaded.
class ControlWarn : public Singleton<ControlWarn> {
public:
    Ref<Object> MainImage;                   // the visible part; hidden until the photo is taken
    CaseType caseType = CaseType::Steal;     // for the advice, if no case is being played
    std::vector<Ref<Object>> Steps;          // in their order, each with an IShowDialogSteps
    int index = 0;                           // of the next step
    MedalType medalType = MedalType::Gold;   // saved and shown: gold for everyone who helps
    Ref<Button> button;                      // closes the panel
    bool isClick = false;

    // Shows the scene's panel once, and loads it first if necessary. `type` is only logged: the child gets `medalType`.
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

// Loads the panel into a scene while the story still plays.
class InitWarn : public Component {
public:
    Ref<Object> warm;                        // the panel
    std::optional<MedalType> asked;          // set if Show was called before the panel was loaded
    void InitObj();
    static void Describe(Type<InitWarn>& type);

private:
    Routine Bring();
    bool coming = false;
};

}  // namespace police
