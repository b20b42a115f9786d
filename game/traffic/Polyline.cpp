#include "traffic/Polyline.h"

#include <algorithm>

namespace police {

Polyline::Polyline(std::vector<Vec3> all) : points(std::move(all)) {
    float length = 0;
    for (size_t i = 0; i < points.size(); i++) {
        if (i) length += glm::distance(points[i - 1], points[i]);
        reached.push_back(length);
    }
}

int Polyline::PiecesWithin(float distance) const {
    return std::max(0, int(std::upper_bound(reached.begin(), reached.end(), distance) - reached.begin()) - 1);
}

Vec3 Polyline::At(float distance) const {
    size_t i = size_t(PiecesWithin(distance));
    if (i + 1 >= points.size()) return points.back();
    float piece = reached[i + 1] - reached[i];
    return piece > 0 ? engine::Lerp(points[i], points[i + 1], engine::Clamp01((distance - reached[i]) / piece)) : points[i];
}

Vec3 Polyline::Nearest(Vec3 place, int samples) const {
    Vec3 best = points.front();
    for (int i = 0; i < samples; i++) {
        Vec3 sample = At(Length() * float(i) / float(samples));
        if (glm::distance(sample, place) < glm::distance(best, place)) best = sample;
    }
    return best;
}

int Polyline::NearestPoint(Vec3 place) const {
    auto nearer = [&](Vec3 a, Vec3 b) { return glm::distance(a, place) < glm::distance(b, place); };
    return int(std::min_element(points.begin(), points.end(), nearer) - points.begin());
}

std::vector<Vec3> Polyline::Beyond(Vec3 place, bool goesOn) const {
    constexpr int Ahead = 2;
    int nearest = NearestPoint(place), count = int(points.size());
    std::vector<Vec3> rest;
    if (goesOn) {
        for (int i = nearest + Ahead; i < count; i++) rest.push_back(points[size_t(i)]);
        if (rest.size() < 2) rest.insert(rest.end(), {points.end()[-1], points.end()[-2]});
    } else {
        for (int i = nearest - Ahead; i > 0; i--) rest.push_back(points[size_t(i)]);
        if (rest.size() < 2) rest.insert(rest.end(), {points[0], points[1]});
    }
    return rest;
}

}  // namespace police
