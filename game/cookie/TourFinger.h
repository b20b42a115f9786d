#pragma once

#include "cookie/Cookie.h"

namespace police {

// The finger of the tutorial. Moves from cookie to cookie in a loop, and links them as the child would.
class TourFinger : public Component {
public:
    void Move(const std::array<PiecePtr, 3>& way);
    void Move2(const std::array<PiecePtr, 3>& way) { Move(way); }    // for the tutorial's second chain
    void StopMove();     // hides the finger
    void OnFrame() override;

private:
    void Begin();        // starts a new loop
    void Forget();       // removes the links that this finger has made
    std::vector<Ref<Cookie>> path, cookies;    // `path`: all cookies of the loop; `cookies`: those linked so far
    std::vector<Ref<Object>> objsOfline;
    float time = 0;      // seconds in this loop
    bool isWatching = false;    // true: the child has touched the screen; no cookies are linked until the next loop
};

}  // namespace police
