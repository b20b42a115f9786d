/*
 * Makes the shell's components and API classes known to the engine's type list.
 */
#include "shell/Ads.h"
#include "shell/BackKey.h"
#include "shell/NativeEntry.h"
#include "shell/NativeMessageHandler.h"
#include "shell/NativePluginEventHandler.h"
#include "shell/OmniApi.h"
#include "shell/QLAudio.h"
#include "shell/QLCrashReport.h"
#include "shell/QLInitScene.h"
#include "shell/QuibIOS.h"
#include "shell/Welcome.h"

namespace rooms {

// A class that the engine has to find through its type list needs a line here. The class names are
// used as they are declared, unusual spellings included, so a renamed class must be changed here
// too.
void shell(engine::TypeList& types) {
    using namespace quillo;
    // Named before the types are added, so that the list has its module when they come.
    types.Module("game");
    types.Add<CrashServiceStart>();
    types.Add<GameManagerEntery>();
    types.Add<GoogleChannelBackExample>();
    types.Add<MVButton>();
    types.Add<NativeMesasgeHandlerInitializer>();
    types.Add<NativeMessageHandler>();
    types.Add<NativeOmniApi>();
    types.Add<NativePluginEventHandler>();
    types.Add<QLAudio>();
    types.Add<QLCrashReportScript>();
    types.Add<QLInitScene>();
    types.Add<QLNativeEvent>();
    types.Add<QLProductIntializerInternal>();
    types.Add<QLWelcomeCloseSplashScreen>();
    types.Add<QLWelcomeScene>();
    types.Add<QuibAndroidEscapeController>();
    types.Add<QuibEscapeAndroid>();
    types.Add<QuibEscapeEmpty>();
    types.Add<QuibIOS>();
    types.Add<ShowInsertAD>();
    types.Add<ShowInsertADEntry>();
    types.Add<ShowNativeAD>();
    types.Add<ShowNativeEntry1>();
    types.Add<WelcomeSceneOmniApi>();
}

}  // namespace rooms
