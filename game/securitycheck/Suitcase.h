#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A thing in a suitcase, as the scanner's screen shows it. Only things in the middle suitcase react to taps.
class SpriteButtonCheck : public Component {
public:
    Ref<SpriteRenderer> spriteRender, wrongObj;    // `spriteRender`: picture of the thing; `wrongObj`: cross for a wrong tap
    bool isComplete = false;                       // true: the thing was stolen, and the child has found it

    void OnFirstFrame() override;
    static void Describe(Type<SpriteButtonCheck>& type);

private:
    void Click(Ref<Object> trans);
    void Hide();
};

// Raises OnClickSprite when one of the things in the suitcases is tapped. Ignores taps during the tutorial.
class ClickSpriteCheck : public Singleton<ClickSpriteCheck> {
public:
    Event<Ref<Object>> OnClickSprite;

    void OnClick(Ref<Object> obj);
    void OnFirstFrame() override;
    static void Describe(Type<ClickSpriteCheck>&) {}
};

// The contents of one suitcase.
class InitSpriteCheck : public Component {
public:
    std::vector<Ref<SpriteButtonCheck>> things;    // places for things; unused ones stay hidden

    // Gives each thing its picture and place. The things stay hidden until Active() is called.
    void Init(const std::vector<std::shared_ptr<Texture>>& pictures);
    void Active();                                 // shows the things
    static void Describe(Type<InitSpriteCheck>& type) { type.Field("things", &InitSpriteCheck::things); }

private:
    size_t count = 0;
};

}  // namespace police
