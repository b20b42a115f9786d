#pragma once

#include "console/MethodEntryAttribute.h"

namespace console {

// Log levels of the phone's console.
enum class NLogType { VERBOSE, DEBUG, INFO, WARN, ERROR, ASSERT };

// A command in the phone's console. Empty in the editor and on iOS.
class LogFuncListener {
public:
    using LogFunction = std::function<void()>;    // called on a native thread
    explicit LogFuncListener(std::function<void()> action);
    const LogFunction& GetLogFunction() const { return _logFunction; }

private:
    LogFunction _logFunction;
};

// In debug builds, sends all log lines and the game's commands to the console of the phone's plug-in. The first instance stays
// through all scenes; later ones destroy themselves.
class LogCat : public Component {
public:
    static void AddFunction(const std::string& name, const LogFuncListener& listener);

    void OnCreated() override;
    void OnDestroyed() override;
    static void Describe(Type<LogCat>& type) { type.Order(-1001); }    // before others, to receive what they log in OnCreated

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
