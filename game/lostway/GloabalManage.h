#pragma once

#include "parts/Singleton.h"
#include "ui/Graphic.h"

namespace police {

// Blacks the screen out while things are moved about behind it.
class CutScene : public Component {
public:
    using Then = std::function<void()>;
    Ref<Image> m_image;                      // covers the screen

    void OnFadeInOut(Then atBlack, Then atEnd = nullptr) { Fade(0.5f, std::move(atBlack), std::move(atEnd)); }
    void OnFadeInOuts(Then atBlack, Then atEnd = nullptr) { Fade(1, std::move(atBlack), std::move(atEnd)); }

    static void Describe(Type<CutScene>& type) { type.Needs("m_image", &CutScene::m_image); }

private:
    void Fade(float clearing, Then atBlack, Then atEnd);
};

// Strings the stages of the lost-way case together: the talk with the little hedgehog, the jigsaw, the way into the car, and
// the ride to his father.
class GloabalManage : public Singleton<GloabalManage> {
public:
    Ref<Object> m_colliderManager;           // the events of the ride; hidden until it begins
    Ref<CutScene> m_cutScene;
    int currentState = 0;                    // 1: both sit in the car

    void OnInitialEnter();                   // the events hear how to take the car away and bring it back
    void ReplaceScene(std::function<void()> afterwards);    // the jigsaw comes; the rest when it is solved
    void OnBackToCamera();                   // both sit in the car: the ride begins

    void AfterFindFather();                  // places the father

    void OnFirstFrame() override { OnInitialEnter(); }
    static void Describe(Type<GloabalManage>& type);

private:
    void OnInitialRideCar();
    std::function<void()> m_callBack;
};

}  // namespace police
