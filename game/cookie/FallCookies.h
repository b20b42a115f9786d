#pragma once

#include "memory/Prelude.h"

namespace police {

// One falling cookie.
struct FallingData {
    Ref<Object> item;
    float delay = 0;             // seconds until the cookie starts to fall
    float fallSpeed = 0;         // metres a second
};

// Makes cookies rain. A cookie that reaches the bottom starts again at the top.
class FallCookies : public Component {
public:
    int maxItem = 12;
    // Each cookie gets a random delay before its first fall (seconds) and a random speed (metres a second) from these ranges.
    Vec2 dropDelayRange{0, 4}, dropSpeedRange{1, 2};
    Vec2 xPositionRange{-2, 7};
    float fallY = 8, minY = -3;  // cookies fall from height fallY to minY, then start again

    void GenerateCookies();      // creates the cookies, hidden
    void DropCookies();          // starts the rain; the cookies fall even while the game is paused
    void StopDropCookies();      // stops the cookies where they are

    void OnFrame() override;
    static void Describe(Type<FallCookies>& type);

private:
    Vec3 Top() const;
    std::vector<FallingData> arr;
    bool isDropping = false;
};

}  // namespace police
