#include "ui/Input.h"

#include <algorithm>
#include <utility>

#include "view/Camera.h"
#include "world/Clocks.h"

namespace engine {

Input input;

namespace {

bool Has(const std::vector<std::string>& keys, std::string_view key) {
    return std::find(keys.begin(), keys.end(), key) != keys.end();
}

bool HoldsTheScreen(const Touch& touch) {
    auto isAtEdge = [](Vec2 at) { return std::min(at.x, float(screen.width) - at.x) < float(screen.height) / 8; };
    return touch.phase < Touch::Ended && touch.seconds > 0.5f && isAtEdge(touch.start) && isAtEdge(touch.position);
}

}  // namespace

Touch* Input::Find(int id) {
    auto known = std::find_if(touches.begin(), touches.end(), [&](const Touch& touch) { return touch.id == id; });
    return known == touches.end() ? nullptr : &*known;
}

const Touch* Input::First() const { return first == None ? nullptr : const_cast<Input*>(this)->Find(first); }
bool Input::Pressed() const { return First() && First()->phase == Touch::Began; }
bool Input::Held() const { return First() && First()->phase <= Touch::Still; }
bool Input::Released() const { return First() && First()->phase >= Touch::Ended; }
bool Input::KeyPressed(std::string_view key) const { return Has(keysPressed, key); }

void Input::Key(const std::string& key, bool down) {
    changes.push_back({{0, Vec2(0), Vec2(0), down ? Touch::Began : Touch::Ended}, key});
}

void Input::LoseAll() {
    changes.clear();
    for (const Touch& touch : touches)
        if (touch.phase < Touch::Ended) changes.push_back({{touch.id, touch.position, Vec2(0), Touch::Lost}, ""});
    for (const std::string& key : keysDown) Key(key, false);
    thumb.id = None;
}

void Input::Resume() {
    if (thumb.id == None) return;
    Down(thumb.id, thumb.position);
    changes.back().touch.seconds = thumb.seconds;
}

void Input::NextFrame() {
    const Vec2 before = std::exchange(picture, Vec2(screen.width, screen.height));
    if (before != picture && !touches.empty()) LoseAll();    // a thumb at the old edge would now hold the middle
    std::erase_if(touches, [](const Touch& touch) { return touch.phase >= Touch::Ended; });
    if (!First()) first = None;
    for (Touch& touch : touches) touch.phase = Touch::Still, touch.delta = Vec2(0), touch.seconds += clocks.realFrame;
    keysPressed.clear();

    // If a change has to wait, later changes of the same finger or key wait too.
    std::vector<Change> later;
    for (const Change& change : changes) {
        auto isSame = [&](const Change& c) { return c.key == change.key && c.touch.id == change.touch.id; };
        bool waits = std::any_of(later.begin(), later.end(), isSame);
        if (waits || !TakeIn(change)) later.push_back(change);
    }
    changes = std::move(later);
    if (First()) pointer = First()->position;
}

bool Input::TakeIn(const Change& change) {
    const auto& [now, key] = change;
    if (!key.empty()) {
        if (now.phase == Touch::Began) {
            if (!Has(keysDown, key)) keysDown.push_back(key), keysPressed.push_back(key);
            return true;
        }
        if (Has(keysPressed, key)) return false;
        std::erase(keysDown, key);
        return true;
    }
    Touch* touch = Find(now.id);
    if (now.phase == Touch::Began) {
        if (touch) return touch->phase < Touch::Ended;    // true: already down; false: its last touch must end first
        if (auto held = std::ranges::find_if(touches, HoldsTheScreen); held != touches.end()) {
            if (TakeIn({{held->id, held->position, Vec2(0), Touch::Lost}, ""})) thumb = held->id == thumb.id ? Touch{None} : *held;
            return false;
        }
        if (First() && First()->phase >= Touch::Ended) return false;    // so that this one can become primary
        if (!multiTouch && !touches.empty()) return true;
        if (first == None) first = now.id;
        touches.push_back(now);
        touches.back().start = now.position;
        return true;
    }
    if (now.id == thumb.id && now.phase == Touch::Ended) thumb.id = None;
    if (!touch || touch->phase >= Touch::Ended) return true;
    if (touch->phase == Touch::Began) return false;
    touch->delta += now.position - touch->position;
    touch->position = now.position;
    touch->phase = now.phase;
    touch->isTap &= glm::distance(touch->position, touch->start) < float(screen.height) / 16;
    return true;
}

}  // namespace engine
