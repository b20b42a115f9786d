#pragma once

#include "cookie/Cookie.h"

namespace police {

// The finger of the first lesson: goes from cookie to cookie again and again, and links them as the child would.
class TourFinger : public Component {
public:
    void Move(const std::array<PiecePtr, 3>& way);
    void Move2(const std::array<PiecePtr, 3>& way) { Move(way); }    // the second time
    void StopMove();
    void OnFrame() override;

private:
    void Begin();        // a new round
    void Forget();       // what it has linked
    std::vector<Ref<Cookie>> path, cookies;    // all; those linked so far
    std::vector<Ref<Object>> objsOfline;
    float time = 0;      // seconds of this round
    bool isWatching = false;    // the child's own finger is at it
};

}  // namespace police
