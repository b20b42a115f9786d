#pragma once

#include "cookie/Chain.h"
#include "trials/Controller.h"

namespace police {

// Lets a finger link cookies on the tray of the prototype `Controller`. When the finger lifts, the linked cookies are eaten if
// there are at least three.
class EventListener : public Component {
public:
    Ref<Object> finalCubes;                          // parent of the cookies that are being eaten

    void OnFrame() override;
    static void Describe(Type<EventListener>& type) { type.Needs("finalCubes", &EventListener::finalCubes); }

private:
    // The cookie under this point; null if there is none or it is still falling.
    Ref<Cookie> CookieAt(Vec2 screenPoint) const;
    void StillDown(Vec2 screenPoint);
    void ButtonUp();
    void AfterUp();    // called after a chain that is long enough: serves its cookies and fills the gaps
    Routine DestroyChild();                          // removes the eaten cookies
    Routine Fill();

    Chain chain;
    std::vector<Ref<Cookie>> otherCookies;    // cookies of other colours than the chain; they are darkened
    bool isDown = false, isFilling = false;   // while isFilling is true, cookies fall into gaps, and touches are ignored
    Vec2 last{0};                             // last position of the finger, pixels
};

}  // namespace police
