#pragma once

#include <algorithm>

#include "ui/Graphic.h"
#include "world/World.h"

namespace quillo {

using namespace engine;

// Plays named sequences of pictures on the Image of its object.
class ImageAnimation : public Component {
public:
    struct Data {
        std::string name;
        std::vector<std::shared_ptr<Texture>> sprites;
        int fps = 10;                       // pictures a second
        static void Describe(Type<Data>& type);
    };
    std::vector<Data> dataList;
    std::string autoPlayAnimName;           // sequence that plays when this component is created; "": none
    bool autoPlayLoop = false;

    // Plays the sequence of this name; does nothing if there is none. A loop shows the first picture only once: each repetition
    // starts with the second.
    void Play(const std::string& animName, bool reverse = false, bool loop = false);
    void Play();                            // continues with the current sequence after Goto or Stop(false)
    void Goto(const std::string& animName, int spriteIndex);    // shows one picture of a sequence, and pauses
    void Stop(bool removeAnimation);        // pauses; after Stop(true), Play() can't continue
    const Data* CurAnimation() const { return current < dataList.size() ? &dataList[current] : nullptr; }
    int CurrentSpriteIndex() const { return curSpriteIndex; }
    bool IsEndOfCurAnimation() const { return !CurAnimation() || curSpriteIndex == Last(); }

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Type<ImageAnimation>& type);

private:
    static constexpr size_t None = size_t(-1);
    int Last() const { return std::max(int(CurAnimation()->sprites.size()) - 1, 0); }
    float Period() const { return 1 / float(std::max(CurAnimation()->fps, 1)); }
    void Show(const Data& animation, int spriteIndex);

    Ref<Image> graphic;
    size_t current = None;                  // index in dataList
    int curSpriteIndex = 0, tarSpriteIndex = 0;
    int playFlag = 1;                       // 1: plays forwards, -1: backwards
    float playTimeLeft = 0;                 // seconds until the next picture; infinite while paused
    bool loop = false;
};

// Draws the child's attention to a button: plays the sequence "click" again and again, with a pause of three seconds in
// between.
class PaviloEscapeClicker : public Component {
public:
    void OnCreated() override { ia = Get<ImageAnimation>(); }
    void OnEnabled() override { Start(PlayAnim()); }
    void OnDisabled() override { StopRoutines(); }
    static void Describe(Type<PaviloEscapeClicker>& type) { type.Requires<ImageAnimation>(); }

private:
    Routine PlayAnim();
    Ref<ImageAnimation> ia;
};

}  // namespace quillo
