#pragma once

#include "core/Singletons.h"
#include "promotion/SelfADServices.h"

namespace quillo {

// Measures how long the child plays, from the start of the program on.
class SelfADWatchDog : public Component, public ISelfADWatchDog {
public:
    inline static float DebugUpTime = 0;      // returned by UpTime in debug builds with the setting pavilo_debug_selfad=2
    float UpTime() const override;
    Date CurrentTime() const override;

    void OnCreated() override;
    void OnFrame() override;

private:
    float uptime = 0;
};

}  // namespace quillo
