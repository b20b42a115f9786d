/*
 * Collects unhandled errors from the engine's log and sends them to the phone. The component
 * starts the listener and a timer; the listener fills the queue, and Report takes one error per
 * call from its front. The flag reporting keeps errors raised during a report out of the queue.
 */
#include "shell/QLCrashReport.h"

#include "bridge/OpenProtocol.h"
#include "core/TimerSystem.h"

namespace quillo {

void QLCrashReport::Initialize() {
    if (std::exchange(_initialized, true)) return;
    listener = engineLog.Listen(OnUnHandledException);
    ULog::Info("QLCrashReport Initialized.");
}

void QLCrashReport::OnUnHandledException(const LogLine& line) {
    if (!line.unhandled || reporting) return;
    // With 11 entries the oldest goes before the new one comes, so the queue holds at most 11.
    if (_exceptions.size() > 10) _exceptions.pop_front();
    _exceptions.push_back(line.text + "\n" + line.stack);
    ULog::Error("UnhandledException added:" + std::to_string(_exceptions.size()));
}

void QLCrashReport::UnInitialize() {
    if (_initialized) engineLog.StopListening(listener);
}

void QLCrashReport::Report() {
    if (_exceptions.empty()) return;
    // Taken out before sending: an error that cannot be sent is not tried again.
    std::string text = std::move(_exceptions.front());
    _exceptions.pop_front();
    reporting = true;
    try {
        ULog::Error(text);
        OpenProtocol::Invoke("analysis/caughtu3dError", Data::Map{{"error", text}});
    } catch (const std::exception& exception) {
        ULog::Error("QLCrashReport: unable to send data");
        ULog::Exception(exception);
    }
    reporting = false;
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
