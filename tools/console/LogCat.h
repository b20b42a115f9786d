#pragma once

#include "console/MethodEntryAttribute.h"

namespace console {

// How the phone's console marks a line.
enum class NLogType { VERBOSE, DEBUG, INFO, WARN, ERROR, ASSERT };

// A command of the phone's console, as the native side holds it: nothing in the editor and on iOS.
class LogFuncListener {
public:
    using LogFunction = std::function<void()>;    // its click, which comes on a thread of the native side
    explicit LogFuncListener(std::function<void()> action);
    const LogFunction& GetLogFunction() const { return _logFunction; }

private:
    LogFunction _logFunction;
};

// In debug builds, hands every line of the log to the console that the phone's plug-in keeps, and offers it the game's
// commands. It hears for the whole run, whatever scene is there; a second one is not needed.
class LogCat : public Component {
public:
    static void AddFunction(const std::string& name, const LogFuncListener& listener);

    void OnCreated() override;
    void OnDestroyed() override;
    static void Describe(Type<LogCat>& type) { type.Order(-1001); }    // it hears what others say when they are created

private:
    static void InitFunc();
    static void AddLog(const LogLine& line);
    static NLogType handleLogType(LogType type);

    int listener = 0;
    inline static Ref<LogCat> hearing;
};

// The place for a log kept by the maker's cloud: nothing is sent there.
class AVOSCloud : public Component {
public:
    void AddLogToAVOSCloud(const std::string&, const std::string&, LogType) {}
};

}  // namespace console
