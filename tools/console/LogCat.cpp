/*
 * Sends the engine's log to the phone's console and offers the game's marked methods there as
 * commands. OnCreated registers the commands and then starts to listen; AddLog hands each line on
 * with a level from handleLogType. A command comes back as a call of the wrapped function, which
 * queues the action for the main thread.
 */
#include "console/LogCat.h"

#include "bridge/QuibAndroid.h"
#include "core/ThreadHelper.h"

namespace console {

LogFuncListener::LogFuncListener(std::function<void()> action) {
    if (phone.inEditor || BasicEntry::IsIOSPlatform()) return;
    _logFunction = [action = std::move(action)] { ThreadHelper::QueueOnMainThread(action); };
}

void LogCat::OnCreated() {
    // Leaves before it listens, so a second instance does not send the lines twice.
    if (!BasicEntry::IsDebugBuild() || instance) return object->Destroy();
    instance = this;
    InitFunc();
    listener = engineLog.Listen(AddLog);
    object->KeepAcrossScenes();
}

void LogCat::OnDestroyed() { engineLog.StopListening(listener); }

void LogCat::InitFunc() {
    // The entries hold static methods only, hence the null object in the call.
    for (const auto& [attribute, method] : MethodEntryAttribute::MethodEntrys())
        AddFunction(attribute.Description, LogFuncListener([method, args = attribute.Args] { method->call(nullptr, args); }));
}

void LogCat::AddFunction(const std::string& name, const LogFuncListener& listener) {
    QuibAndroid::CallStatic("addLogFunction", name, listener.GetLogFunction());
}

// Called on the main thread. Lines that are logged in here do not come back.
void LogCat::AddLog(const LogLine& line) {
    QuibAndroid::CallStatic("addGameLog", line.text + "\n" + line.stack, "Engine", int(handleLogType(line.type)));
}

// Exceptions count as errors here, unlike in the filter of AutoAddLogMessage. Plain lines and
// types without a case become VERBOSE.
NLogType LogCat::handleLogType(LogType type) {
    switch (type) {
        case LogType::Error:
        case LogType::Exception: return NLogType::ERROR;
        case LogType::Assert: return NLogType::ASSERT;
        case LogType::Warning: return NLogType::WARN;
        default: return NLogType::VERBOSE;
    }
}

}  // namespace console
