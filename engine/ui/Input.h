#pragma once

#include <string>
#include <vector>

#include "base/Maths.h"

namespace engine {

// A finger on the screen.
struct Touch {
    int id = 0;                          // stays the same from down to up
    Vec2 position{0};                    // pixels from the bottom left
    Vec2 delta{0};                       // since the last frame
    enum Phase { Began, Moved, Still, Ended, Lost } phase = Began;
    Vec2 start{0};                       // where the finger came down
    bool isTap = true;                   // until it has gone a sixteenth of the screen's height: small children's taps slip
};

// Touches and keys in this frame. They come from the device or from a play; the game sees no difference.
// Small children hold the screen with a thumb: a touch that rests at the left or right edge ends when another finger comes
// down.
class Input {
public:
    std::vector<Touch> touches;          // the mouse is a touch, id 0
    bool multiTouch = true;              // false: while a finger is down, others are ignored

    // The primary finger, for code written for a mouse. Another finger that is already down never becomes primary.
    Vec2 Pointer() const { return pointer; }    // its current or last position
    bool Pressed() const;                // went down in this frame
    bool Held() const;
    bool Released() const;

    // Keys by name: "a", "space", "escape" (the phone's back key), "rightbutton" (of the mouse).
    bool KeyPressed(std::string_view key) const;

    // Called by the device or a play at any time; takes effect at the start of the next frame. Even if frames are long, each
    // touch begins where the finger went down, lasts at least one frame, and then ends.
    void Down(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Began}, ""}); }
    void Move(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Moved}, ""}); }
    void Up(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Ended}, ""}); }
    void Key(const std::string& key, bool down);
    void LoseAll();                      // ends all touches and keys, when something covers the game
    void Resume();                       // begins the thumb's ended touch again if the thumb is still down; only once
    void NextFrame();

private:
    struct Change {
        Touch touch;
        std::string key;                 // "" for a finger
    };
    Touch* Find(int id);
    const Touch* First() const;
    bool TakeIn(const Change& change);   // false: must wait for a later frame

    std::vector<Change> changes;
    std::vector<std::string> keysDown, keysPressed;    // `keysPressed`: in this frame
    Vec2 pointer{0};
    int first = None;
    Touch thumb{None};                   // ended by another finger; Resume may begin it again
    Vec2 picture{0};                     // size of the screen in the last frame, pixels
    static constexpr int None = -1;
};

extern Input input;

}  // namespace engine
