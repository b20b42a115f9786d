#pragma once

#include "motion/Animator.h"
#include "station/ControlWarn.h"

namespace quillo { class AudioData; }

namespace police {

// Takes a photo of what the main camera sees.
class Screenshot : public Component, public IShowDialogSteps {
public:
    std::shared_ptr<Texture> texture;
    void IShow(std::function<void()> complete) override;
    std::shared_ptr<Texture> ScreenShot();    // takes a photo and returns the previous one
    static void Describe(Type<Screenshot>& type);

private:
    Routine Capture();
    std::function<void()> whenDone;
};

// The photo flashes up all over the screen and shrinks into its frame.
class ScreenWarn : public Component, public IShowDialogSteps {
public:
    Ref<Image> image;         // the photo; missing: the image on its own object
    Ref<Image> photoBack;     // the photo's frame; the template gives its position and size relative to the photo
    Ref<Image> whiteImage;    // the flash
    Ref<Object> EndPosi;      // gives the photo's final height and rotation
    void IShow(std::function<void()> complete) override;
    void SetScreenShot(std::shared_ptr<Texture> texture);

    void OnFirstFrame() override;
    static void Describe(Type<ScreenWarn>& type);

private:
    void Round(float radius);
    std::function<void()> onComplete;
};

// The officer gets his medal and gives his advice.
class TavikWarn : public Component, public IShowDialogSteps {
public:
    Ref<Animator> animaTavik, medal;    // the medal that flies to him
    Ref<Object> medalObj;               // the medal that he wears afterwards
    std::vector<std::shared_ptr<Texture>> textureOfMedal;    // by MedalType
    std::shared_ptr<quillo::AudioData> sound;                // the advice
    void IShow(std::function<void()> complete) override;
    void MedalEnd();

    void OnFirstFrame() override;
    static void Describe(Type<TavikWarn>& type);

private:
    void OnStateEnter(Animator& animator, const StateInfo& state);
    std::function<void()> whenDone;
};

// On the flying medal. Its animation calls the methods.
class MedalWarn : public Component {
public:
    Ref<Object> effect;       // sparkles
    Ref<Object> zheZhao;      // blocks taps during the flight
    void SetEffect();
    void Move2Tavik();
    void End();

    void OnFirstFrame() override;
    static void Describe(Type<MedalWarn>& type);
};

// Types the advice while the officer speaks it.
class TextViewWarn : public Component, public IShowDialogSteps {
public:
    Ref<Text> contentText;
    std::string dialogText, cachedStr;    // all of it, and what is typed so far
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
