#pragma once

#include "cookie/Chain.h"
#include "trials/Controller.h"

namespace police {

// Links cookies on Controller's tray with the finger. When it lifts, a chain of three or more cookies is eaten.
class EventListener : public Component {
public:
    Ref<Object> finalCubes;                          // parent of the cookies that are being eaten

    void OnFrame() override;
    static void Describe(Type<EventListener>& type) { type.Needs("finalCubes", &EventListener::finalCubes); }

private:
    Ref<Cookie> CookieAt(Vec2 screenPoint) const;    // null if there is none at rest
    void StillDown(Vec2 screenPoint);
    void ButtonUp();
    void AfterUp();                                  // after a chain that is long enough
    Routine DestroyChild();                          // removes the eaten cookies
    Routine Fill();

    Chain chain;
    std::vector<Ref<Cookie>> otherCookies;    // darkened, because their colour differs
    bool isDown = false, isFilling = false;   // touches are ignored while gaps are filled
    Vec2 last{0};                             // last position of the finger, pixels
};

}  // namespace police
