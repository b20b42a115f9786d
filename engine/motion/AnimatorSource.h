#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Data.h"

namespace engine {

// How an animator is written, in X.animator.yaml:
//
//     extends: common/figure           # copies everything from this animator, except what is set here
//     figure: common/tavik             # the model file with the clips
//     parameters: { Call: trigger, loud: bool, hurry: float }
//     states:                          # the animator starts in the first one
//       待机: { clip: idle, report: true }
//       敬礼: { clip: salute, once: true, speed: 1.2, report: true, calls: [[.5, ShowMedal, gold]] }
//       响铃:
//         length: 1.2
//         moves:                       # moves the animator's child objects, relative to their rest pose; smooth between keys
//           听筒: { at: { 0: [0, 0, 0], .1: [0, .03, 0], .2: [0, 0, 0] }, turn: { 0: 0, .6: 20, 1.2: 0 } }
//           光: { shown: { 0: true, .6: false } }
//     ways:
//       待机 -> 响铃: Call and not loud
//       any -> 待机: [hurry > 2, { when: loud, fade: .5 }]
//       敬礼 -> 待机: { when: end, fade: .3 }
//
// A state loops unless it has `once`. With `report`, animatorReports raises an event when it is entered or left. `calls` lists
// methods to call on the components of the animator's object, each as [seconds from the clip's start, method, argument].
// `moves` change `at` (position), `turn` (degrees about y, or about x, y and z), `size` (one factor, or three) and `shown`,
// each given as { seconds: value, ... }. "." is the animator's own object.
//
// A way is a transition to another state. It begins when all its conditions hold. `end` is the end of the state's clip, or
// of each loop; `end .8` is at 80% of it, `end 2` after two loops. If a parameter is called `end`, write `end 1` for
// the end of the clip. Without `fade`, a transition takes 0.2 seconds.

struct SourceFault {
    int line = 0;
    std::string text;
};

// Functions that BuildAnimator calls to find the files that a source refers to. The caller of BuildAnimator provides them.
struct AnimatorLinks {
    std::function<Data(const std::string& path)> animator;    // the source of another animator; null if not found
    std::function<bool(const std::string& path)> hasClip;     // true if the clip "common/tavik#wave" exists
};

// Converts a source to the data from which the game reads an AnimatorGraph. Adds all errors in the source to `faults`.
Data BuildAnimator(const Data& source, const AnimatorLinks& links, std::vector<SourceFault>& faults);

}  // namespace engine
