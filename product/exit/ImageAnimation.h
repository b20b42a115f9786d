#pragma once

#include <algorithm>

#include "ui/Graphic.h"
#include "world/World.h"

namespace quillo {

using namespace engine;

// Plays rows of pictures, each known by its name, on the image of its object.
class ImageAnimation : public Component {
public:
    struct Data {
        std::string name;
        std::vector<std::shared_ptr<Texture>> sprites;
        int fps = 10;                       // pictures a second
        static void Describe(Type<Data>& type);
    };
    std::vector<Data> dataList;
    std::string autoPlayAnimName;           // begins by itself; empty: none does
    bool autoPlayLoop = false;

    // An unknown name changes nothing. The first picture is shown at once; a loop leaves it out from then on.
    void Play(const std::string& animName, bool reverse = false, bool loop = false);
    void Play();                            // goes on after Goto or Stop
    void Goto(const std::string& animName, int spriteIndex);    // shows that picture and holds
    void Stop(bool removeAnimation);        // holds; true: forgets the row, too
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
    size_t current = None;                  // in the list
    int curSpriteIndex = 0, tarSpriteIndex = 0;
    int playFlag = 1;                       // -1: backwards
    float playTimeLeft = 0;                 // seconds until the next picture; without end while it holds
    bool loop = false;
};

// Draws the child's eye: plays "click" on its object again and again, with a rest in between.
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
