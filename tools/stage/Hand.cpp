/*
 * Turns gestures into input events, frame by frame. Move is the core: it sends the events of one
 * or two fingers and runs a program frame after each round. Turn gives Move a path that depends on
 * the dial's present angle.
 */
#include "stage/Hand.h"

#include <algorithm>
#include <cmath>

#include "stage/Sight.h"
#include "ui/Input.h"

namespace stage {

Way Along(std::vector<Vec2> points) {
    return [points = std::move(points)](float share) {
        if (points.size() == 1) return points[0];
        // With three points, share 0.75 gives 1.5: halfway along the second leg. The limit on leg
        // lets share 1 end at the last point.
        float at = share * float(points.size() - 1);
        size_t leg = std::min(size_t(at), points.size() - 2);
        return glm::mix(points[leg], points[leg + 1], at - float(leg));
    };
}

namespace {

struct Finger {
    int id;
    Way way;
    int down, up;    // frames
    Vec2 at{0};

    void Go(int frame) {
        if (frame < down || frame > up) return;
        if (frame == up) return input.Up(id, at);
        Vec2 next = way(float(frame - down) / float(std::max(up - 1 - down, 1)));
        if (frame == down) input.Down(id, next);
        else if (!(next == at)) input.Move(id, next);
        at = next;
    }
};

}  // namespace

int Hand::Frames(float seconds) const { return std::max(3, int(std::lround(seconds / program.FrameTime()))); }

void Hand::Move(float seconds, const Way& way) {
    // With 6 frames the first finger goes down at 0, reaches the end of its path at 6 and lifts at
    // 7; a second one without a time stays from 2 to 4.
    const int frames = Frames(seconds), middle = (frames + 2) / 3;
    std::vector<Finger> fingers{{0, way, 0, frames + 1}};
    if (second) fingers.push_back({1, second, middle, secondStays > 0 ? middle + Frames(secondStays) + 1 : (frames * 2 + 2) / 3});
    second = nullptr;
    for (int frame = 0; frame <= std::ranges::max(fingers, {}, &Finger::up).up; frame++) {
        for (Finger& finger : fingers) finger.Go(frame);
        program.Frame();
    }
}

void Hand::Turn(const Object& dial, float degrees, float seconds) {
    auto area = FindArea(dial);
    if (!area) return;
    float radius = std::max(std::min(area->width, area->height) * 0.3f, Fingertip() / 2), angle = 0;
    float fastest = std::max(std::abs(DeltaAngle(FindAngle(dial), degrees)) * program.FrameTime() / seconds, 0.2f);
    // Steers by the dial's angle, not by share: each frame turns the finger by a fifth of the
    // remaining angle, within the speed limit. The steps shrink near the goal, hence half as much
    // time again.
    Move(seconds * 1.5f, [&](float) {
        angle += std::clamp(DeltaAngle(FindAngle(dial), degrees) * 0.2f, -fastest, fastest);
        return area->Centre() + Vec2(std::sin(Radians(angle)), std::cos(Radians(angle))) * radius;
    });
}

void Hand::PressKey(const std::string& key) {
    input.Key(key, true);
    program.Frame();
    input.Key(key, false);
    program.Frame();
}

}  // namespace stage
