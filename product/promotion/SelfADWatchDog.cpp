/*
 * Feeds SelfAD with the engine's pause and quit events and with play time added up frame by frame.
 */
#include "promotion/SelfADWatchDog.h"

#include "core/BasicEntry.h"
#include "core/VelmoCfg.h"
#include "promotion/SelfAD.h"
#include "ui/Input.h"

namespace quillo {

void SelfADWatchDog::OnCreated() {
    world.onPause.Add(this, [this](bool paused) { AppPause.Raise(paused); });
    world.onQuit.Add(this, [this] { AppQuit.Raise(); });
}

float SelfADWatchDog::UpTime() const {
    // Release builds ignore the setting and return the measured time.
    bool isSet = BasicEntry::IsDebugBuild() && VelmoCfg::App().GetInt("pavilo_debug_selfad") == 2;
    return isSet ? DebugUpTime : uptime;
}
Date SelfADWatchDog::CurrentTime() const { return Date::FromUnixMilliseconds(clocks.milliseconds).ToLocal(); }

void SelfADWatchDog::OnFrame() {
    uptime += clocks.realFrame;
    // Runs after the addition, so the recorded time includes this frame.
    if (input.KeyPressed("escape")) SelfAD::Ins()->RecordPlayTime();    // the back key may end the game
}

}  // namespace quillo
