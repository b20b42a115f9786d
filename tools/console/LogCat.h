#pragma once

#include "console/MethodEntryAttribute.h"

namespace console {

// Log levels of the phone's console. The native plug-in for Android shows this console, with the game's log and its commands.
enum class NLogType { VERBOSE, DEBUG, INFO, WARN, ERROR, ASSERT };

// The function behind a command in the phone's console. It is empty in the company's editor and on iOS, which have no such
// console.
class LogFuncListener {
public:
    using LogFunction = std::function<void()>;    // called by the plug-in; the action then runs on the main thread
    explicit LogFuncListener(std::function<void()> action);
    const LogFunction& GetLogFunction() const { return _logFunction; }

private:
    LogFunction _logFunction;
};

// In debug builds, sends all log lines and the game's commands to the phone's console. The first instance stays through all
// scenes; later ones destroy themselves.
class LogCat : public Component {
public:
    static void AddFunction(const std::string& name, const LogFuncListener& listener);    // adds a command of this name

    void OnCreated() override;
    void OnDestroyed() override;
    // Is created before other components, to receive what they log in OnCreated.
    static void Describe(Type<LogCat>& type) { type.Order(-1001); }

private:
    static void InitFunc();
    static void AddLog(const LogLine& line);
    static NLogType handleLogType(LogType type);

    int listener = 0;
    inline static Ref<LogCat> instance;
};

// The company's cloud log. It does nothing: the game sends no data there.
class AVOSCloud : public Component {
public:
    void AddLogToAVOSCloud(const std::string&, const std::string&, LogType) {}
};

}  // namespace console
