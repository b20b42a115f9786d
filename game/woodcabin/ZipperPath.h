#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

// The path of a zipper: straight lines from point to point. The pull moves forwards only. `share` is a fraction of the length.
class ZipperPath {
public:
    explicit ZipperPath(const std::vector<engine::Vec3>& points = {});
    engine::Vec3 At(float share) const;
    // Returns the new share after the finger has moved by `step`. Only its movement along the current line counts.
    float Pull(float share, engine::Vec3 step) const;

private:
    struct Piece {
        engine::Vec3 from, to;
        float begin, end;                // shares
    };
    const Piece& PieceAt(float share) const;
    std::vector<Piece> pieces;
    float length = 0;                    // metres
};

}  // namespace police
