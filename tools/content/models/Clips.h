#pragma once

#include "models/BuildModel.h"
#include "models/Model.h"

namespace content {

// Turns the poses and clips of a *.clip source into movements of one figure's joints.
//
//     poses:
//       salute: { head: [0, -3, 4], right: { elbow: [...], wrist: [...], hand: flat, to: [...], palm: [...] } }
//     clips:
//       salute: { keys: [[0, rest], [.35, salute], [1.3, salute], [1.7, rest]] }
//
// A pose says only what differs from rest. Every clip breathes, and its parts move one after the other. A source that comes
// `from` another one has its poses and clips too.
std::vector<BuiltClip> BuildClips(const std::string& file, const Skeleton& skeleton, const FindSource& find);

}  // namespace content
