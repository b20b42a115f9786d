#pragma once

#include "memory/Prelude.h"

namespace console {

using namespace police;

class AutoScrollController;
class ManualScrollController;

enum class LogStyle { None, Umeng, Error };    // which lines are shown: all, those for the statistics, errors

// A line as the console on the screen keeps it.
struct AutoLog {
    static constexpr LogType Umeng{5};    // for the statistics: not from the engine's log
    std::string LogString, StackTrace;
    LogType type = LogType::Log;
    Date time;                            // local
    Colour color;
    std::string ToString() const;
};

// The root of the console on the screen: keeps every line of the log since it came, and shows them in a list, which is its first
// child. The template console/console brings it into any scene.
class AutoAddLogMessage : public Component {
public:
    using Logs = std::vector<std::shared_ptr<const AutoLog>>;

    inline static Ref<AutoAddLogMessage> Instance;    // the last one made
    console::LogStyle LogStyle{};

    void Init();    // forgets all lines, and shows every kind again
    void AddLog(const std::string& text, const std::string& stack, LogType type);    // from any thread
    void AddLogOnMainThread(const std::string& text, const std::string& stack, LogType type);
    Logs GetAllLogs() const { return GetLogsForType(LogStyle); }                     // that are shown, in their order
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
