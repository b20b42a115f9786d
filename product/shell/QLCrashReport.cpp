#include "shell/QLCrashReport.h"

#include "bridge/OpenProtocol.h"
#include "core/TimerSystem.h"

namespace quillo {

void QLCrashReport::Initialize() {
    if (std::exchange(_initialized, true)) return;
    listener = engineLog.Listen([](const LogLine& line) {
        if (line.type != LogType::Exception) return;
        if (_exceptions.size() > 10) _exceptions.pop_front();
        _exceptions.push_back(line.text + "\n" + line.stack);
    });
    ULog::Info("QLCrashReport Initialized.");
}

void QLCrashReport::UnInitialize() {
    if (_initialized) engineLog.StopListening(listener);
}

void QLCrashReport::Report() {
    if (_exceptions.empty()) return;
    std::string text = std::move(_exceptions.front());
    _exceptions.pop_front();
    OpenProtocol::Invoke("analysis/caughtu3dError", Data::Map{{"error", text}});
}

void QLCrashReportScript::OnCreated() {
    QLCrashReport::Initialize();
    TimerSystem::Interval(this, 1, [](int) { QLCrashReport::Report(); });
}

void QLCrashReportScript::OnDestroyed() {
    TimerSystem::RemoveTimer(this);
    QLCrashReport::UnInitialize();
}

}  // namespace quillo
