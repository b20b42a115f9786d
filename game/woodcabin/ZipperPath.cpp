#include "woodcabin/ZipperPath.h"

#include <algorithm>

namespace police {

using namespace engine;

ZipperPath::ZipperPath(const std::vector<Vec3>& points) {
    for (size_t i = 1; i < points.size(); i++) {
        float begin = length;
        length += glm::distance(points[i - 1], points[i]);
        pieces.push_back({points[i - 1], points[i], begin, length});
    }
    for (Piece& piece : pieces) piece.begin /= length, piece.end /= length;
}

const ZipperPath::Piece& ZipperPath::PieceAt(float share) const {
    auto at = std::ranges::find_if(pieces, [share](const Piece& piece) { return share < piece.end; });
    return at == pieces.end() ? pieces.back() : *at;
}

Vec3 ZipperPath::At(float share) const {
    const Piece& piece = PieceAt(share);
    return Lerp(piece.from, piece.to, Clamp01((share - piece.begin) / (piece.end - piece.begin)));
}

float ZipperPath::Pull(float share, Vec3 step) const {
    const Piece& piece = PieceAt(share);
    float along = glm::dot(step, Normalized(piece.to - piece.from)) / length;
    return std::min(share + std::max(along, 0.0f), 1.0f);
}

}  // namespace police
