/*
 * Steps an Image through the pictures of a named sequence. Play picks the sequence with its start
 * and target index, OnFrame counts playTimeLeft down and moves curSpriteIndex by playFlag, and
 * Show draws. Goto and Stop(false) set that time to infinity, which no frame can use up, so the
 * picture stands still until Play.
 */
#include "exit/ImageAnimation.h"

#include <limits>

namespace quillo {
namespace {

constexpr float Never = std::numeric_limits<float>::infinity();

}  // namespace

void ImageAnimation::Data::Describe(Type<Data>& type) {
    type.Field("name", &Data::name);
    type.Field("sprites", &Data::sprites);
    type.Field("fps", &Data::fps);
}
void ImageAnimation::Describe(Type<ImageAnimation>& type) {
    type.Requires<Image>();
    type.Field("dataList", &ImageAnimation::dataList);
    type.Field("autoPlayAnimName", &ImageAnimation::autoPlayAnimName);
    type.Field("autoPlayLoop", &ImageAnimation::autoPlayLoop);
    type.Field("curSpriteIndex", &ImageAnimation::curSpriteIndex);
}

void ImageAnimation::OnCreated() {
    graphic = Get<Image>();
    if (!autoPlayAnimName.empty()) Play(autoPlayAnimName, false, autoPlayLoop);
}

void ImageAnimation::Play(const std::string& animName, bool reverse, bool loops) {
    auto known = std::ranges::find(dataList, animName, &Data::name);
    if (known == dataList.end()) return;
    // Last() and Period() read the current sequence, so this must be set before they are called.
    current = size_t(known - dataList.begin());
    curSpriteIndex = reverse ? Last() : 0;
    tarSpriteIndex = reverse ? 0 : Last();
    playFlag = reverse ? -1 : 1;
    loop = loops;
    playTimeLeft = Period();
    Show(*known, curSpriteIndex);
}

// The next OnFrame finds the time used up and moves on from curSpriteIndex, which Goto leaves
// unchanged.
void ImageAnimation::Play() { playTimeLeft = 0; }

void ImageAnimation::Goto(const std::string& animName, int spriteIndex) {
    if (spriteIndex < 0) return;
    for (const Data& animation : dataList) {
        if (animation.name != animName) continue;
        if (size_t(spriteIndex) >= animation.sprites.size()) return;
        playTimeLeft = Never;
        loop = false;
        Show(animation, spriteIndex);
    }
}

void ImageAnimation::Stop(bool removeAnimation) {
    playTimeLeft = removeAnimation ? 0 : Never;
    if (!removeAnimation) return;
    current = None;
    curSpriteIndex = tarSpriteIndex = 0;
    loop = false;
}

void ImageAnimation::OnFrame() {
    if (!CurAnimation()) return;
    playTimeLeft -= clocks.frame;
    while (playTimeLeft <= 0 && (loop || curSpriteIndex != tarSpriteIndex)) {    // a slow frame may pass several
        // Adding keeps the remainder: at 10 fps with 0.1 s left, a frame of 0.25 s shows two
        // pictures and leaves 0.05 s.
        playTimeLeft += Period();
        if (curSpriteIndex != tarSpriteIndex) curSpriteIndex += playFlag;
        Show(*CurAnimation(), curSpriteIndex);
        // Goes back without drawing: three looped pictures appear as 0, 1, 2, 1, 2.
        if (loop && curSpriteIndex == tarSpriteIndex) curSpriteIndex = playFlag > 0 ? 0 : Last();
    }
}

void ImageAnimation::Show(const Data& animation, int spriteIndex) {
    // Last() is 0 for an empty sequence too, and at(0) would then throw.
    if (!animation.sprites.empty()) graphic->sprite = animation.sprites.at(size_t(spriteIndex));
}

Routine PaviloEscapeClicker::PlayAnim() {
    for (;;) {
        ia->Play("click");
        // Waits at least one frame, even if "click" is unknown and so counts as ended.
        do co_await NextFrame();
        while (!ia->IsEndOfCurAnimation());
        ia->Goto("click", 0);
        co_await RealSeconds(3);
    }
}

}  // namespace quillo
