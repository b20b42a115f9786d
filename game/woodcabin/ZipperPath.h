#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

// The way of a zipper: straight pieces from point to point, pulled in one direction only. Shares are of the whole way.
class ZipperPath {
public:
    explicit ZipperPath(const std::vector<engine::Vec3>& points = {});
    engine::Vec3 At(float share) const;
    // Where a finger's step brings a pull: on by as much as the step goes along the piece of the way that the pull is on.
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
