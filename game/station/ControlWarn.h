#pragma once

#include <functional>
#include <optional>

#include "memory/CaseState.h"
#include "parts/Singleton.h"
#include "ui/Widgets.h"
#include "world/Scene.h"

namespace police {

// One step of the panel. It calls back once, when it is done.
struct IShowDialogSteps {
    virtual ~IShowDialogSteps() = default;
    virtual void IShow(std::function<void()> complete) = 0;
};

// The panel that ends every case: a photo of the moment, the medal, the officer's advice. Then the phone room comes, and
// with it the next call.
class ControlWarn : public Singleton<ControlWarn> {
public:
    Ref<Object> MainImage;                   // all that is seen of it at first
    CaseType caseType = CaseType::Steal;     // what the advice is about, when no case is being played
    std::vector<Ref<Object>> Steps;          // in their order, each with an IShowDialogSteps
    int index = 0;                           // the next one
    MedalType medalType = MedalType::Gold;   // whoever helps has earned it; it is recorded and shown
    Ref<Button> button;                      // closes it
    bool isClick = false;

    // Runs the scene's panel, once. One that is still on its way runs as soon as it is there, and a scene that has not
    // asked for one gets it now. `type` is only logged: the child gets `medalType`.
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

// Brings the panel into a scene while the story still plays.
class InitWarn : public Component {
public:
    Ref<Object> warm;                        // the panel
    std::optional<MedalType> asked;          // it was to be shown before it was there
    void InitObj();
    static void Describe(Type<InitWarn>& type);

private:
    Routine Bring();
    bool coming = false;
};

}  // namespace police
