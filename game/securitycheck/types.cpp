#include "securitycheck/Belt.h"
#include "securitycheck/CameraCheck.h"
#include "securitycheck/CatchPrisonerCheck.h"
#include "securitycheck/ClickLeftRightButton.h"
#include "securitycheck/CluesUICheck.h"
#include "securitycheck/NPCImageCheck.h"
#include "securitycheck/Passengers.h"
#include "securitycheck/SecurityCheckControl.h"
#include "securitycheck/Suitcase.h"
#include "securitycheck/SwitchCheck.h"
#include "securitycheck/TeacherCheck.h"

namespace rooms {

void securitycheck(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<CameraCheck>();
    types.Add<CatchPrisonerCheck>();
    types.Add<ClickLeftRightButton>();
    types.Add<ClickSpriteCheck>();
    types.Add<ClickTavikCheck>();
    types.Add<ClueCheck>();
    types.Add<CluesUICheck>();
    types.Add<DirControlCheck>();
    types.Add<DragLuggageCheck>();
    types.Add<GameObjBool>();
    types.Add<HideCheck>();
    types.Add<InitSpriteCheck>();
    types.Add<LuggageCheck>();
    types.Add<NPCImageCheck>();
    types.Add<OnTriggerCheck>();
    types.Add<PutDownControlCheck>();
    types.Add<PutDownData>();
    types.Add<PutdownCheck>();
    types.Add<SecurityCheckControl>();
    types.Add<SpriteButtonCheck>();
    types.Add<SweetCheck>();
    types.Add<SwitchCheck>();
    types.Add<TeacherCheck>();
    types.Add<UIControlCheck>();
}

}  // namespace rooms
