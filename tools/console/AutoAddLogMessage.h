#pragma once

#include "memory/Prelude.h"

namespace console {

using namespace police;

class AutoScrollController;
class ManualScrollController;

enum class LogStyle { None, Umeng, Error };    // filter: all lines, analytics events, errors

// A line in the console on the screen.
struct AutoLog {
    static constexpr LogType Umeng{5};    // analytics event: does not come from the engine's log
    std::string LogString, StackTrace;
    LogType type = LogType::Log;
    Date time;                            // local
    Colour color;
    std::string ToString() const;
};

// Stores all log lines since its creation and shows them on the screen, in a list that is its first child. To add the console
// to a scene, use the template console/console.
class AutoAddLogMessage : public Component {
public:
    using Logs = std::vector<std::shared_ptr<const AutoLog>>;

    inline static Ref<AutoAddLogMessage> Instance;    // the newest one
    console::LogStyle LogStyle{};

    void Init();    // deletes all lines and resets the filter
    void AddLog(const std::string& text, const std::string& stack, LogType type);    // from any thread
    void AddLogOnMainThread(const std::string& text, const std::string& stack, LogType type);
    Logs GetAllLogs() const { return GetLogsForType(LogStyle); }                     // that pass the filter, oldest first
    Logs GetLogsForType(console::LogStyle style) const;

    void OnCreated() override;
    void OnDestroyed() override;
    static void Describe(Type<AutoAddLogMessage>& type);

private:
    Ref<AutoScrollController> autoScroll;
    Ref<ManualScrollController> manualScroll;
    Logs allLogs;
    int listener = 0;
};

}  // namespace console
