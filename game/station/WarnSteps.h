#pragma once

#include "motion/Animator.h"
#include "station/ControlWarn.h"

namespace quillo { class AudioData; }

namespace police {

// The first step of the panel that ends a case: takes a photo of what the main camera sees.
class Screenshot : public Component, public IShowDialogSteps {
public:
    std::shared_ptr<Texture> texture;
    void IShow(std::function<void()> complete) override;
    std::shared_ptr<Texture> ScreenShot();    // starts a new photo, which replaces `texture`; returns the old one
    static void Describe(Type<Screenshot>& type);

private:
    Routine Capture();
    std::function<void()> whenDone;
};

// The next step of the panel: shows the photo on the whole screen, with a flash, and shrinks it into its frame.
class ScreenWarn : public Component, public IShowDialogSteps {
public:
    Ref<Image> image;         // shows the photo; null: the Image on this component's object
    // The photo's frame. In the template, its Rect is relative to the final photo: size [20, 20] makes it 20 units larger.
    Ref<Image> photoBack;
    Ref<Image> whiteImage;    // the flash
    Ref<Object> EndPosi;      // gives the final y position and rotation of the photo
    void IShow(std::function<void()> complete) override;
    void SetScreenShot(std::shared_ptr<Texture> texture);

    void OnFirstFrame() override;
    static void Describe(Type<ScreenWarn>& type);

private:
    void Round(float radius);
    std::function<void()> onComplete;
};

// A step of the panel: the officer gets his medal and gives his advice on the case.
class TavikWarn : public Component, public IShowDialogSteps {
public:
    Ref<Animator> animaTavik, medal;    // medal is the medal that flies to the officer
    Ref<Object> medalObj;               // the medal on the officer; hidden until the flying medal has reached him
    Ref<Animator> pictures;             // of what he advises; hidden until he speaks
    std::vector<std::shared_ptr<Texture>> textureOfMedal;    // in the order of MedalType
    std::shared_ptr<quillo::AudioData> sound;                // the spoken advice
    void IShow(std::function<void()> complete) override;
    void MedalEnd();                                         // call when the flying medal has reached the officer

    void OnFirstFrame() override;
    static void Describe(Type<TavikWarn>& type);

private:
    void OnStateEnter(Animator& animator, const StateInfo& state);
    std::function<void()> whenDone;
};

// On the medal that flies to the officer. Its animation calls SetEffect() when the medal appears, Move2Tavik() when it starts
// to fly, and End() when it has reached him.
class MedalWarn : public Component {
public:
    Ref<Object> effect;       // sparkles around the medal
    Ref<Object> zheZhao;      // blocks taps until the medal starts to fly
    void SetEffect();
    void Move2Tavik();
    void End();

    void OnFirstFrame() override;
    static void Describe(Type<MedalWarn>& type);
};

// A step of the panel: shows the officer's advice letter by letter while he speaks it.
class TextViewWarn : public Component, public IShowDialogSteps {
public:
    Ref<Text> contentText;
    std::string dialogText, cachedStr;    // cachedStr is the part of the advice that is already shown
    std::function<void()> OnPrintFinished;
    bool IsPrinting() const { return isPrinting; }
    void IShow(std::function<void()> complete) override;

    void OnFirstFrame() override;
    static void Describe(Type<TextViewWarn>& type);

private:
    Routine Print(double duration);
    bool isPrinting = false;
};

}  // namespace police
