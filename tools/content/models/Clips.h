#pragma once

#include "models/BuildModel.h"
#include "models/Model.h"

namespace content {

// Converts a *.clip source to movements of a skeleton's joints. The source lists poses, and clips that lead from pose to pose:
//
//     poses:
//       salute: { head: [0, -3, 4], right: { elbow: [...], wrist: [...], hand: flat, to: [...], palm: [...] } }
//     clips:
//       salute: { keys: [[0, rest], [.35, salute], [1.3, salute], [1.7, rest]] }
//
// A pose lists only the differences from rest. Each entry of `keys` is a time in seconds and a pose. In every clip the figure
// breathes, and its eyes and hips move slightly earlier than its head and hands. A source with the line `from: common/figure`
// also has the poses and clips of common/figure.clip. tools/content/models/README.md describes all keys.
std::vector<BuiltClip> BuildClips(const std::string& file, const Skeleton& skeleton, const FindSource& find);

}  // namespace content
