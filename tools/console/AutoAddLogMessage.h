#pragma once

#include "memory/Prelude.h"

namespace console {

using namespace police;

class AutoScrollController;
class ManualScrollController;

// Filter of the log console. None: shows all lines; Umeng: only analytics events; Error: only errors.
enum class LogStyle { None, Umeng, Error };

// A line of the log console, a developer's view of the log on the screen.
struct AutoLog {
    static constexpr LogType Umeng{5};    // type of analytics events, which don't come from the engine's log
    std::string LogString, StackTrace;
    LogType type = LogType::Log;
    Date time;                            // local time of the line
    Colour color;
    std::string ToString() const;
};

// The log console. Stores all log lines since its creation and shows them in a list, which must be the first child of the
// console's object. To add the console to a scene, use the template console/console.
class AutoAddLogMessage : public Component {
public:
    using Logs = std::vector<std::shared_ptr<const AutoLog>>;

    inline static Ref<AutoAddLogMessage> Instance;    // the console that was created last
    console::LogStyle LogStyle{};    // the lines that the console shows

    void Init();    // deletes all lines and removes the filter
    void AddLog(const std::string& text, const std::string& stack, LogType type);    // adds a line; can be called on any thread
    // Adds a line immediately. Call this function only on the main thread.
    void AddLogOnMainThread(const std::string& text, const std::string& stack, LogType type);
    Logs GetAllLogs() const { return GetLogsForType(LogStyle); }    // the lines that LogStyle selects, oldest first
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
