#pragma once

#include <string>
#include <vector>

#include "base/Maths.h"

namespace engine {

// Fingers and keys as they are in this frame. The device fills it, or a play does; nothing else knows the difference.
// Small children hold the glass with a thumb: a finger at the left or right edge is let go once another one comes.
struct Touch {
    int id = 0;                          // stays the same from down to up
    Vec2 position{0};                    // pixels from the bottom left
    Vec2 delta{0};                       // since the last frame
    enum Phase { Began, Moved, Still, Ended, Lost } phase = Began;
};

class Input {
public:
    std::vector<Touch> touches;          // the mouse is a touch, id 0
    bool multiTouch = true;              // false: while a finger is down, others are not felt

    // The first finger, as code for a mouse asks: the one that came when there was none such. Others never take its place
    // while they are down.
    Vec2 Pointer() const { return pointer; }    // where it is or last was
    bool Pressed() const;                // went down in this frame
    bool Held() const;
    bool Released() const;

    // Keys by name: "escape" is the phone's back key, "a", "space"; "rightbutton" is the mouse's.
    bool KeyPressed(std::string_view key) const;

    // From the device or a play, at any time; the frame loop takes them in at the start of the next frame. However long the
    // frames, each finger is seen going down where it did, for one frame at least, and then going up.
    void Down(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Began}, ""}); }
    void Move(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Moved}, ""}); }
    void Up(int id, Vec2 at) { changes.push_back({{id, at, Vec2(0), Touch::Ended}, ""}); }
    void Key(const std::string& key, bool down);
    void LoseAll();                      // the phone shows something else
    void NextFrame();

private:
    struct Change {
        Touch touch;
        std::string key;                 // "" for a finger
    };
    Touch* Find(int id);
    const Touch* First() const;
    bool TakeIn(const Change& change);   // false: its turn comes in a later frame

    std::vector<Change> changes;
    std::vector<std::string> keysDown, keysPressed;    // the latter in this frame
    Vec2 pointer{0};
    int first = None;
    static constexpr int None = -1;
};

extern Input input;

}  // namespace engine
