#pragma once

#include "core/Singletons.h"
#include "promotion/SelfADServices.h"

namespace quillo {

// Measures how long the child plays, from the start of the program on.
class SelfADWatchDog : public Component, public ISelfADWatchDog {
public:
    inline static float DebugUpTime = 0;      // what a debug build configured for it says instead
    float UpTime() const override;
    Date CurrentTime() const override;

    void OnCreated() override;
    void OnFirstFrame() override { Start(ListenToBackKey()); }
    void OnFrame() override { uptime += clocks.realFrame; }

private:
    Routine ListenToBackKey();                // which may be the last that is heard of the child
    float uptime = 0;
};

}  // namespace quillo
