/*
 * Registers the component types of the station rooms in the engine's type list. Templates refer to
 * a component by its type name, such as "ControlWarn", so a type that they use has to be in the
 * list. A new component needs its header among the includes and an Add line in the function. One
 * header can bring several types: WarnSteps.h gives Screenshot, ScreenWarn, TavikWarn, MedalWarn
 * and TextViewWarn.
 */
#include "station/CallBubble.h"
#include "station/CountryTextData.h"
#include "station/DragCloths.h"
#include "station/Dressed.h"
#include "station/Dressing.h"
#include "station/EffectCloths.h"
#include "station/GoogleChannelBack.h"
#include "station/PhoneRoom.h"
#include "station/Prison.h"
#include "station/StolenThings.h"
#include "station/Title.h"
#include "station/TitleLife.h"
#include "station/WallDisplay.h"
#include "station/WarnSteps.h"

namespace rooms {

void station(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<BirdStart>();
    types.Add<BreakDialog>();
    types.Add<ButtonSoundStart>();
    types.Add<CameraPhone>();
    types.Add<CarTextureStart>();
    types.Add<CaseTypeText>();
    types.Add<ChangeImagePrison>();
    types.Add<ChooseCasePhone>();
    types.Add<ClickPhone>();
    types.Add<ClickTavikCloths>();
    types.Add<ClickTavikPhone>();
    types.Add<ClothsDataConfig>();
    types.Add<ControlWarn>();
    types.Add<CountryTextData>();
    types.Add<DialogPhone>();
    types.Add<DragCloths>();
    types.Add<DressedCloths>();
    types.Add<EnableYiJiaCloths>();
    types.Add<GoogleChannelBack>();
    types.Add<GrassStart>();
    types.Add<HideTavikMesh>();
    types.Add<IdleCarStart>();
    types.Add<InitApp>();
    types.Add<InitWarn>();
    types.Add<MapControlPhone>();
    types.Add<MapTipsEffectPhone>();
    types.Add<MedalWarn>();
    types.Add<NpcControlPrison>();
    types.Add<NPCPhone>();
    types.Add<PlayMvController>();
    types.Add<PlaySoundStart>();
    types.Add<Screenshot>();
    types.Add<ScreenWarn>();
    types.Add<SetShaderQueue>();
    types.Add<ShadowFollowRoot>();
    types.Add<ShakeCloths>();
    types.Add<StartSceneStart>();
    types.Add<StolenToys>();
    types.Add<TavikControlCloths>();
    types.Add<TavikControlPhone>();
    types.Add<TavikcontrolPrison>();
    // Not a repeat of the next entry: TavikDress and TavikDresss are separate names, and each
    // needs its own line.
    types.Add<TavikDress>();
    types.Add<TavikDresss>();
    types.Add<TavikWarn>();
    types.Add<TeacherCloths>();
    types.Add<TeacherPhone>();
    types.Add<TextViewWarn>();
    types.Add<TitleImageStart>();
    types.Add<UIControlPhone>();
    types.Add<EffectCloths>();
}

}  // namespace rooms
