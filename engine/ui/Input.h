#pragma once

#include <string>
#include <vector>

#include "base/Maths.h"

namespace engine {

// A finger on the screen.
struct Touch {
    int id = 0;                          // stays the same from down to up
    Vec2 position{0};                    // pixels from the bottom left
    Vec2 delta{0};                       // movement since the last frame, pixels
    enum Phase { Began, Moved, Still, Ended, Lost } phase = Began;    // Lost: ended although the finger may still be down
    Vec2 start{0};                       // where the finger went down, pixels
    bool isTap = true;                   // false once the finger has been 1/16 of the screen's height away from `start`
    float seconds = 0;                   // how long the finger has been down, in real time
};

// Touches and keys in this frame. They come from the device or from a play (a scripted test).
// Small children hold the screen with a thumb: a touch that has rested at the left or right edge for half a second ends when
// another finger comes down.
class Input {
public:
    std::vector<Touch> touches;          // a pressed mouse button counts as a touch with id 0
    bool multiTouch = true;              // false: while a finger is down, other fingers are ignored

    // The primary finger, for code written for a mouse: the first that goes down. Once it is up, the next finger to go down
    // becomes primary, not one that is already down.
    Vec2 Pointer() const { return pointer; }    // the primary finger's current or last position
    bool Pressed() const;                // the primary finger went down in this frame
    bool Held() const;                   // the primary finger is down
    bool Released() const;               // the primary finger went up in this frame

    // Returns true in the frame in which the key went down. Names of keys: "a", "space", "escape" (the phone's back key),
    // "rightbutton" (of the mouse).
    bool KeyPressed(std::string_view key) const;

    // The device or a play may call these at any time. They take effect at the start of the next frame. A touch that is
    // shorter than a frame begins in one frame and ends in the next.
    void Down(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Began}, ""}); }
    void Move(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Moved}, ""}); }
    void Up(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Ended}, ""}); }
    void Key(const std::string& key, bool down);
    void LoseAll();                      // call when something covers the game: ends all touches and keys
    // Starts a new touch for a thumb whose touch ended because another finger came down, if the thumb is still there. Call it
    // when the other finger is up.
    void Resume();
    void NextFrame();

private:
    struct Change {
        Touch touch;
        std::string key;                 // "": a finger changed, not a key
    };
    Touch* Find(int id);
    const Touch* First() const;
    bool TakeIn(const Change& change);   // false: the change must wait for a later frame

    std::vector<Change> changes;
    std::vector<std::string> keysDown, keysPressed;    // `keysPressed`: went down in this frame
    Vec2 pointer{0};
    int first = None;                    // id of the primary finger
    Touch thumb{None};                   // the resting touch that another finger ended, for Resume
    Vec2 picture{0};                     // size of the screen in the last frame, pixels
    static constexpr int None = -1;
};

extern Input input;

}  // namespace engine
