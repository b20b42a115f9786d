#pragma once

#include "memory/Prelude.h"
#include "shell/BackKey.h"

namespace police {

class UIControlPhone;
class UIControlWood;

// The back key within the game: out of a case to the phone room, out of a call to the desk, from there to the title.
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
