#pragma once

#include "memory/Prelude.h"
#include "shell/BackKey.h"

namespace police {

class UIControlPhone;
class UIControlWood;

// Handles the back key in the police game. During a case, the key leads to the phone room. There it leads from the wall display
// to the desk, and from the desk to the title.
class GoogleChannelBack : public QuibEscapeInternationalModuleBase {
public:
    static void Describe(Type<GoogleChannelBack>& type) { type.Base<QuibEscapeInternationalModuleBase>(); }

protected:
    void OnEscape(const std::string& sceneName) override;

private:
    void LeavePhoneRoom();
    void LeaveCabin();
    Ref<UIControlPhone> controlPhone;
    Ref<UIControlWood> controlWood;
};

}  // namespace police
