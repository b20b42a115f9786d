#pragma once

#include "motion/Animator.h"
#include "touch/InputBases.h"
#include "view/Renderers.h"

namespace police {

// A thing in a suitcase, as the scanner shows it. Only those of the suitcase in the middle answer to a finger.
class SpriteButtonCheck : public BaseClick {
public:
    Ref<SpriteRenderer> spriteRender, wrongObj;    // its picture; the cross over it
    bool isComplete = false;                       // found

    static void Describe(Type<SpriteButtonCheck>& type);

protected:
    void OnClick() override;

private:
    void Hide();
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
