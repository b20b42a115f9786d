#include "cookie/CluesBox.h"
#include "cookie/CookieController.h"
#include "cookie/FallCookies.h"
#include "cookie/Props.h"
#include "cookie/Stories.h"

namespace rooms {

void cookie(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<BoomPosi>();
    types.Add<BoxIndex>();
    types.Add<CanvasUICookie>();
    types.Add<Character>();
    types.Add<CluesBox>();
    types.Add<CluesDialogCookie>();
    types.Add<Cookie>();
    types.Add<CookieController>();
    types.Add<CookieDataManager>();
    types.Add<CookieMap>();
    types.Add<CookieRuleHandler>();
    types.Add<EndAnimaCookie>();
    types.Add<FallCookies>();
    types.Add<NeedCookie>();
    types.Add<RowAndColumn>();
    types.Add<ShakeDaoju>();
    types.Add<StartAnimaCookie>();
    types.Add<TavikCookie>();
    types.Add<TourFinger>();
}

}  // namespace rooms
