#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// The button in the corner. It pauses the game or leads back to the station, as its picture shows.
class CanvasUICookie : public Singleton<CanvasUICookie> {
public:
    Ref<Object> StopImage, ReturnImage;    // the button's two pictures
    Ref<Object> button;

    void ClickStop();
    void ClickContinue() {}
    void ClickReturn() {}
    void ChangeImage();
    void OnReturnMain();                   // the child gives up: the next game is easier
    void MoveUp();                         // out of the way
    void MoveDown();

    void OnFirstFrame() override { oldPosi = button->LocalPosition(); }
    static void Describe(Type<CanvasUICookie>& type);

private:
    Vec3 oldPosi{0};
    bool hasGivenUp = false;
};

// The officer, who comes when time is up.
class TavikCookie : public Component {
public:
    Ref<Animator> anima;
    void GameOver();    // comforts the child, and takes it back to the station

    void OnFirstFrame() override;
    static void Describe(Type<TavikCookie>& type);
};

}  // namespace police
