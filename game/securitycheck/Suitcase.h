#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// A thing in a suitcase, as the scanner shows it. Only those of the suitcase in the middle answer to a finger.
class SpriteButtonCheck : public Component {
public:
    Ref<SpriteRenderer> spriteRender, wrongObj;    // its picture; the cross over it
    bool isComplete = false;                       // found

    void OnFirstFrame() override;
    static void Describe(Type<SpriteButtonCheck>& type);

private:
    void Click(Ref<Object> trans);
    void Hide();
};

// Tells the things below it which one of them a finger has tapped.
class ClickSpriteCheck : public Singleton<ClickSpriteCheck> {
public:
    Event<Ref<Object>> OnClickSprite;

    void OnClick(Ref<Object> obj);
    void OnFirstFrame() override;
    static void Describe(Type<ClickSpriteCheck>&) {}
};

// What lies in one suitcase.
class InitSpriteCheck : public Component {
public:
    std::vector<Ref<SpriteButtonCheck>> things;    // the places for them

    void Init(const std::vector<std::shared_ptr<Texture>>& pictures);
    void Active();                                 // the scanner sees them
    static void Describe(Type<InitSpriteCheck>& type) { type.Field("things", &InitSpriteCheck::things); }

private:
    size_t count = 0;
};

}  // namespace police
