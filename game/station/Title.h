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
    Ref<Camera> endCamera;                   // where the main camera flies after play was pressed
    Ref<Camera> addDefaultCamera;            // draws the layer DefaultAdd over all else; moves with the main camera
    std::vector<Ref<Animator>> animaObjs;    // light and dust of the police car; hidden until it drives off
    Ref<Animator> ButtonAnima;               // animator of the play button, which appears after the title
    Ref<IdleCarStart> idleCar;
    Ref<Image> titleImage;                   // picture with the name of the game
    Ref<Object> Cloths, tavik;               // Cloths: the outfit that is put on him
    Ref<BirdStart> bird;
    Ref<Object> TvBtn, welcomeRailoCanvas;    // TvBtn is the video button; no scene has a welcomeRailoCanvas
    bool isClick = false;                     // true once play was pressed

    void OnClick();
    void MoveTo(Ref<Camera> target, float time, float delay);

    void OnFirstFrame() override;
    void OnDestroyed() override;
    static void Describe(Type<StartSceneStart>& type);
};

struct ImageOfCountry {
    std::string id;         // code of the language
    Vec2 ImgPosition{0};    // position of the title image, relative to its anchors
    static void Describe(Type<ImageOfCountry>& type);
};

// Shows the name of the game in the language of the device.
class TitleImageStart : public Component {
public:
    Ref<Image> image;
    std::vector<ImageOfCountry> imageOfCountry;
    Ref<Object> age;        // the badge with the age rating, shown only in the Chinese version
    void OnFirstFrame() override;
    static void Describe(Type<TitleImageStart>& type);
};

// Starts the title's music and the title phase. During this phase, the phone may show a home page over the game. EndWelScene
// ends the phase; call when the child starts to play.
class InitApp : public Component {
public:
    void OnFirstFrame() override;
    static void EndWelScene();
    static void Describe(Type<InitApp>& type);
};

// On the video button: makes it grow and shrink slowly, and grow more when it is pressed.
class PlayMvController : public Component {
public:
    void OnPointerClick();
    void OnFirstFrame() override;
    static void Describe(Type<PlayMvController>& type);

private:
    Vec3 _originScale{1};
};

// Plays the sound of the officer's running steps when an animation calls PlayIdle().
class PlaySoundStart : public Component {
public:
    void PlayIdle();
    static void Describe(Type<PlaySoundStart>& type);
};
// Plays a sound when the play button appears. The button's animation calls Play().
class ButtonSoundStart : public Component {
public:
    void Play();
    static void Describe(Type<ButtonSoundStart>& type);
};

}  // namespace police
