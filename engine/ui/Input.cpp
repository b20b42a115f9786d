#include "ui/Input.h"

#include <algorithm>

namespace engine {

Input input;

namespace {

bool Has(const std::vector<std::string>& keys, std::string_view key) {
    return std::find(keys.begin(), keys.end(), key) != keys.end();
}

}  // namespace

Vec2 Input::Pointer() const { return touches.empty() ? last : touches.front().position; }
bool Input::Pressed() const { return !touches.empty() && touches.front().phase == Touch::Began; }
bool Input::Held() const { return !touches.empty() && touches.front().phase <= Touch::Still; }
bool Input::Released() const { return !touches.empty() && touches.front().phase >= Touch::Ended; }
bool Input::KeyPressed(std::string_view key) const { return Has(keysPressed, key); }
bool Input::KeyHeld(std::string_view key) const { return Has(keysDown, key); }

void Input::Down(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Began}, ""}); }
void Input::Move(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Moved}, ""}); }
void Input::Up(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Ended}, ""}); }
void Input::Key(const std::string& key, bool down) { changes.push_back({{0, Vec2(0), Vec2(0), down ? Touch::Began : Touch::Ended}, key}); }

void Input::LoseAll() {
    for (const Touch& touch : touches) changes.push_back({{touch.id, touch.position, Vec2(0), Touch::Lost}, ""});
    for (const std::string& key : keysDown) Key(key, false);
}

// A finger that goes down and up within one frame is seen in two: whatever asks for it must have a chance to.
void Input::NextFrame() {
    if (!touches.empty()) last = touches.front().position;
    std::erase_if(touches, [](const Touch& t) { return t.phase >= Touch::Ended; });
    for (Touch& touch : touches) touch.phase = Touch::Still, touch.delta = Vec2(0);
    keysPressed.clear();
    keysReleased.clear();
    std::vector<Change> later;
    for (const Change& change : changes) {
        if (!change.key.empty()) {
            bool down = change.touch.phase == Touch::Began;
            if (down && !Has(keysDown, change.key)) keysDown.push_back(change.key), keysPressed.push_back(change.key);
            if (!down && Has(keysPressed, change.key)) later.push_back(change);
            else if (!down) std::erase(keysDown, change.key), keysReleased.push_back(change.key);
            continue;
        }
        auto known = std::find_if(touches.begin(), touches.end(), [&](const Touch& t) { return t.id == change.touch.id; });
        bool waits = std::any_of(later.begin(), later.end(), [&](const Change& c) { return c.key.empty() && c.touch.id == change.touch.id; });
        if (waits || (known != touches.end() && change.touch.phase >= Touch::Ended && known->phase == Touch::Began) ||
            (known != touches.end() && change.touch.phase == Touch::Began)) {
            later.push_back(change);
            continue;
        }
        if (known == touches.end()) {
            if (change.touch.phase == Touch::Began) touches.push_back(change.touch);
            continue;
        }
        known->delta += change.touch.position - known->position;
        known->position = change.touch.position;
        if (known->phase != Touch::Began || change.touch.phase >= Touch::Ended) known->phase = change.touch.phase;
    }
    changes = std::move(later);
}

}  // namespace engine
