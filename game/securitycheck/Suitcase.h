#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A thing in a suitcase, as the scanner shows it. Only things in the middle suitcase react to taps.
class SpriteButtonCheck : public Component {
public:
    Ref<SpriteRenderer> spriteRender, wrongObj;    // its picture; the cross over a wrong one
    bool isComplete = false;                       // found

    void OnFirstFrame() override;
    static void Describe(Type<SpriteButtonCheck>& type);

private:
    void Click(Ref<Object> trans);
    void Hide();
};

// Notifies the things below it when one of them is tapped.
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
    std::vector<Ref<SpriteButtonCheck>> things;    // unused ones stay hidden

    void Init(const std::vector<std::shared_ptr<Texture>>& pictures);
    void Active();                                 // shows them
    static void Describe(Type<InitSpriteCheck>& type) { type.Field("things", &InitSpriteCheck::things); }

private:
    size_t count = 0;
};

}  // namespace police
