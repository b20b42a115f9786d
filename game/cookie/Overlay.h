#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// The corner button of the cookie game. Its picture shows what a tap does: pause the game, or return to the police station.
class CanvasUICookie : public Singleton<CanvasUICookie> {
public:
    Ref<Object> StopImage, ReturnImage;    // the button's two pictures
    Ref<Object> button;

    void ClickStop();                      // call when the button is tapped
    void ClickContinue() {}
    void ClickReturn() {}
    void ChangeImage();                    // switches between the two pictures
    void OnReturnMain();                   // call when the child leaves; if this game isn't won, makes the next game easier
    void MoveUp();                         // moves the button off the screen
    void MoveDown();                       // moves the button back onto the screen

    void OnFirstFrame() override { oldPosi = button->LocalPosition(); }
    static void Describe(Type<CanvasUICookie>& type);

private:
    Vec3 oldPosi{0};
    bool hasGivenUp = false;
};

// Officer Tavik. He searches beside the tray, and appears in front of it at the end.
class TavikCookie : public Component {
public:
    Ref<Animator> searcher;    // the officer beside the tray
    Ref<Animator> anima;       // the officer in front of the tray
    Ref<Object> corner;        // his place in front when all keys are found
    void Cheer();              // lets him rise into the corner
    void GameOver();           // shows the sad officer, then returns to the police station

    void OnFirstFrame() override;
    static void Describe(Type<TavikCookie>& type);

private:
    void Appear();
};

}  // namespace police
