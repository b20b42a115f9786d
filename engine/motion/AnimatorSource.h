#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Data.h"

namespace engine {

// How an animator is written, in X.animator.yaml:
//
//     extends: common/figure           # all that this one has is here too, unless it is written anew
//     figure: common/tavik             # whose clips these are
//     parameters: { Call: trigger, loud: bool, hurry: float }
//     states:                          # the first one is where it starts
//       待机: { clip: idle, report: true }
//       敬礼: { clip: salute, once: true, speed: 1.2, report: true, calls: [[.5, ShowMedal, gold]] }
//       响铃:
//         length: 1.2
//         moves:                       # of objects below it, from where they stand; smooth from key to key
//           听筒: { at: { 0: [0, 0, 0], .1: [0, .03, 0], .2: [0, 0, 0] }, turn: { 0: 0, .6: 20, 1.2: 0 } }
//           光: { shown: { 0: true, .6: false } }
//     ways:
//       待机 -> 响铃: Call and not loud
//       any -> 待机: [hurry > 2, { when: loud, fade: .5 }]
//       敬礼 -> 待机: { when: end, fade: .3 }
//
// A state loops unless it says `once`, and tells its entries and exits game-wide if it says `report`. `calls` are calls
// of methods on the components beside the animator: seconds from the clip's start, name, text. What moves is `at`,
// `turn` (about y, or all three angles), `size` (one factor, or three) and `shown`; "." is the animator's own object.
//
// A way is open while all its conditions hold. `end` is the end of the state's clip (of each round, where it loops),
// `end .8` when four fifths are over, `end 2` after two rounds; beside a parameter of that name it is written `end 1`.
// Without `fade` a way takes 0.2 seconds.

struct SourceFault {
    int line = 0;
    std::string text;
};

// What an animator's source speaks of beyond itself.
struct AnimatorLinks {
    std::function<Data(const std::string& path)> animator;    // the source of another one; null: there is none
    std::function<bool(const std::string& path)> hasClip;     // "common/tavik#wave"
};

// Checks a source and gives what the game reads, with everything resolved. All that is wrong comes back in `faults`.
Data BuildAnimator(const Data& source, const AnimatorLinks& links, std::vector<SourceFault>& faults);

}  // namespace engine
