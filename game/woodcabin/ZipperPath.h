#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

// The path of a zipper's pull, the part that a finger drags: straight lines from point to point. A `share` is a place on the
// path: 0 at the first point, 1 at the last point. The pull never moves backwards.
class ZipperPath {
public:
    explicit ZipperPath(const std::vector<engine::Vec3>& points = {});
    engine::Vec3 At(float share) const;
    // Returns the pull's new share when the finger has moved by `step` metres. Only movement along the current line counts.
    float Pull(float share, engine::Vec3 step) const;

private:
    struct Piece {
        engine::Vec3 from, to;
        float begin, end;                // shares of the whole path
    };
    const Piece& PieceAt(float share) const;
    std::vector<Piece> pieces;
    float length = 0;                    // metres
};

}  // namespace police
