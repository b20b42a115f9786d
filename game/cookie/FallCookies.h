#pragma once

#include "memory/Prelude.h"

namespace police {

// One of the cookies that rain.
struct FallingData {
    Ref<Object> item;
    float delay = 0;             // seconds until it sets out
    float fallSpeed = 0;         // metres a second
};

// Lets cookies rain, for a scene that wants them to. Those that are down begin again at the top.
class FallCookies : public Component {
public:
    int maxItem = 12;
    Vec2 dropDelayRange{0, 4}, dropSpeedRange{1, 2};    // as in FallingData: from, to
    Vec2 xPositionRange{-2, 7};
    float fallY = 8, minY = -3;  // the top, the bottom

    void GenerateCookies();      // they are there, hidden
    void DropCookies();          // they set out, also while the game is halted
    void StopDropCookies();      // and stay where they are

    void OnFrame() override;
    static void Describe(Type<FallCookies>& type);

private:
    Vec3 Top() const;
    std::vector<FallingData> arr;
    bool isDropping = false;
};

}  // namespace police
