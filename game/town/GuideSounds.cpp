/*
 * Expands the list of spoken lines a second time, now to register each value with its name and
 * clip.
 */
#include "town/GuideSounds.h"

namespace police::town {

void Describe(EnumType<GuideSoundEnum>& type) {
    type.Value("Null", GuideSoundEnum::Null);
// LETTER(A, 01102) gives the clips "01102_QA" and "01102_MA".
#define LETTER(letter, code)                                                \
    type.Value(#letter "塔维", GuideSoundEnum::letter##塔维, #code "_Q" #letter); \
    type.Value(#letter "妮莎", GuideSoundEnum::letter##妮莎, #code "_M" #letter);
#define LINE(name, clip) type.Value(#name, GuideSoundEnum::name, #clip);
#define CLIP(clip) type.Value("_" #clip, GuideSoundEnum::_##clip, #clip);
    TOWN_GUIDE_SOUNDS(LETTER, LINE, CLIP)
}

}  // namespace police::town
