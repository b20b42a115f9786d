#pragma once

#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "ui/Widgets.h"
#include "view/Camera.h"

namespace police {

class BirdStart;
class IdleCarStart;

// The title scene: the title drops in, and the play button sends officer Tavik off to the police station.
class StartSceneStart : public Component {
public:
    Ref<Camera> endCamera;                   // end of the camera's flight after play
    Ref<Camera> addDefaultCamera;            // draws what lies in front of everything; moves with the main camera
    std::vector<Ref<Animator>> animaObjs;    // play the departure; hidden until then
    Ref<Animator> ButtonAnima;               // the play button; comes when the title has landed
    Ref<IdleCarStart> idleCar;
    Ref<Image> titleImage;                   // the name of the game; its parent drops in
    Ref<Object> Cloths, tavik;               // the officer's clothes; the officer
    Ref<BirdStart> bird;
    Ref<Object> TvBtn, welcomeRailoCanvas;   // the video button; the product's welcome canvas. Either may be missing
    bool isClick = false;                    // play was pressed

    void OnClick();
    void MoveTo(Ref<Camera> target, float time, float delay);

    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<StartSceneStart>& type);
};

struct ImageOfCountry {
    std::string id;         // code of a language
    Vec2 ImgPosition{0};    // of the title image, from its anchors
    static void Describe(Type<ImageOfCountry>& type);
};

// The name of the game in the phone's language.
class TitleImageStart : public Component {
public:
    Ref<Image> image;
    std::vector<ImageOfCountry> imageOfCountry;
    Ref<Object> age;        // the age badge
    void OnFirstFrame() override;
    static void Describe(Type<TitleImageStart>& type);
};

// Starts the product's welcome phase and the title's music.
class InitApp : public Component {
public:
    void OnFirstFrame() override;
    static void EndWelScene();
    static void Describe(Type<InitApp>& type);
};

// The video button: breathes, and swells when it is pressed.
class PlayMvController : public Component {
public:
    void OnPointerClick();
    void OnFirstFrame() override;
    static void Describe(Type<PlayMvController>& type);

private:
    Vec3 _originScale{1};
};

// Play sounds when animations call them.
class PlaySoundStart : public Component {
public:
    void PlayIdle();
    static void Describe(Type<PlaySoundStart>& type);
};
class ButtonSoundStart : public Component {
public:
    void Play();
    static void Describe(Type<ButtonSoundStart>& type);
};

}  // namespace police
