#pragma once

#include "cookie/Chain.h"
#include "trials/Controller.h"

namespace police {

// The child's finger on that tray: links cookies of one colour, and lets go of three or more to have them eaten.
class EventListener : public Component {
public:
    Ref<Object> finalCubes;                          // holds the cookies that are on their way to be eaten

    void OnFrame() override;
    static void Describe(Type<EventListener>& type) { type.Needs("finalCubes", &EventListener::finalCubes); }

private:
    Ref<Cookie> CookieAt(Vec2 screenPoint) const;    // missing: none that lies there
    void StillDown(Vec2 screenPoint);
    void ButtonUp();
    void AfterUp();                                  // the chain was long enough
    Routine DestroyChild();                          // they are eaten
    Routine Fill();

    Chain chain;
    std::vector<Ref<Cookie>> otherCookies;    // dark, since they don't fit the chain
    bool isDown = false, isFilling = false;   // a finger that comes while the gaps are filled does not count
    Vec2 last{0};                             // where it was, pixels
};

}  // namespace police
