#pragma once

#include "memory/CaseMemory.h"
#include "memory/CaseState.h"

namespace police {

// Difficulty of the cookie game: a win makes the next game harder, a loss easier. Also limits how many cookies are frozen
// at the same time.
class CreateIce : public CookieMemory {
public:
    explicit CreateIce(LevelType level = levelType()) : iceCount(IceCountOfLevel(level)) {}

    int NowIceCount = 0;                 // frozen cookies on the board
    bool isCanCreateIce() const { return iceCount > 0 && NowIceCount <= iceCount; }
    void AddNowIceCount() { NowIceCount++; }
    void MinusNowIceCount(int co) { NowIceCount -= co; }

    static int IceCountOfLevel(LevelType level);
    static int IceCount() { return IceCountOfLevel(levelType()); }
    static void SetIceLevel(LevelType level);
    static void SetLevel(bool isSuccess);    // call after a game: one level up after a win, else one down

private:
    int iceCount;
};

}  // namespace police
