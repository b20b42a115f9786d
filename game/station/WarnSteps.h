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
    Ref<Image> image;         // the photo; null: the image on its own object
    Ref<Image> photoBack;     // the photo's frame; its position and size in the template are added to the photo's final ones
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
    Ref<Animator> animaTavik, medal;    // animators of the officer and of the medal that flies to him
    Ref<Object> medalObj;               // the medal that he wears afterwards
    std::vector<std::shared_ptr<Texture>> textureOfMedal;    // in the order of MedalType
    std::shared_ptr<quillo::AudioData> sound;                // the spoken advice
    void IShow(std::function<void()> complete) override;
    void MedalEnd();

    void OnFirstFrame() override;
    static void Describe(Type<TavikWarn>& type);

private:
    void OnStateEnter(Animator& animator, const StateInfo& state);
    std::function<void()> whenDone;
};

// On the medal that flies to the officer. Its animation calls SetEffect when it appears, Move2Tavik when it starts to fly, and
// End when it has reached him.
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
    std::string dialogText, cachedStr;    // the whole advice; the part that is already shown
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
