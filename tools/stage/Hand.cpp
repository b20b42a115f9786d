#include "stage/Hand.h"

#include <algorithm>
#include <cmath>

#include "stage/Sight.h"
#include "ui/Input.h"

namespace stage {

void Hand::Move(float seconds, const std::function<Vec2(float share)>& way) {
    int frames = std::max(3, int(std::lround(seconds / program.FrameTime())));
    Vec2 at = way(0);
    input.Down(0, at);
    program.Frame();
    for (int i = 1; i <= frames; i++) {
        if (besides && i == (frames + 2) / 3) input.Down(1, *besides);
        if (besides && i == (frames * 2 + 2) / 3) input.Up(1, *besides);
        Vec2 next = way(float(i) / float(frames));
        if (!(next == at)) input.Move(0, at = next);
        program.Frame();
    }
    besides.reset();
    input.Up(0, at);
    program.Frame();
}

void Hand::Turn(const Object& dial, float degrees, float seconds) {
    auto area = FindArea(dial);
    if (!area) return;
    float radius = std::max(std::min(area->width, area->height) * 0.3f, Fingertip() / 2), angle = 0;
    float fastest = std::max(std::abs(DeltaAngle(FindAngle(dial), degrees)) * program.FrameTime() / seconds, 0.2f);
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
