#pragma once

#include <memory>
#include <vector>

#include "base/Log.h"
#include "base/Value.h"

namespace quillo {

using namespace engine;

using Values = std::vector<Any>;

// A destination for log lines.
class IULog {
public:
    virtual ~IULog() = default;
    virtual void Info(const Values& objs) = 0;
    virtual void Debug(const Values& objs) = 0;
    virtual void Warning(const Values& objs) = 0;
    virtual void Error(const Values& objs) = 0;
    virtual void Exception(const Values& objs) = 0;    // logs only the exceptions among the values
};

// Writes to the engine's log.
class EngineULogger : public IULog {
public:
    void Info(const Values& objs) override { Write(LogType::Log, objs); }
    void Debug(const Values& objs) override { Write(LogType::Log, objs); }
    void Warning(const Values& objs) override { Write(LogType::Warning, objs); }
    void Error(const Values& objs) override { Write(LogType::Error, objs); }
    void Exception(const Values& objs) override;

private:
    static void Write(LogType type, const Values& objs);
};

// Marks classes that write to the log. The mark has no effect.
struct ICustomLog {};

// Logs values of any type, joined with single spaces. Usable on any thread.
//
// Which log to use: engine/ uses engineLog, product/ ULog, game/ DebugBuild, which forwards to ULog. framework/ uses
// engineLog, except for lines that an app's own logger must receive.
class ULog : public ICustomLog {
public:
    template <class... T> static void Info(const T&... objs) { Logger()->Info({Box(objs)...}); }
    template <class... T> static void Debug(const T&... objs) { Logger()->Debug({Box(objs)...}); }
    template <class... T> static void Warning(const T&... objs) { Logger()->Warning({Box(objs)...}); }
    template <class... T> static void Error(const T&... objs) { Logger()->Error({Box(objs)...}); }
    template <class... T> static void Exception(const T&... objs) { Logger()->Exception({Box(objs)...}); }

    static std::shared_ptr<IULog> Logger();
    static void SetLogger(std::shared_ptr<IULog> logger);

    static std::string Join(const Values& objs);

private:
    static Any Box(std::nullptr_t) { return {}; }
    static Any Box(const std::exception& exception);
    static Any Box(const std::exception_ptr& exception) { return Any(exception); }
    static Any Box(std::string_view text) { return Any(std::string(text)); }
    template <size_t N> static Any Box(const char (&text)[N]) { return Any(std::string(text)); }
    template <class T> static Any Box(const T& value) requires(!std::derived_from<T, std::exception>) { return Any(value); }
};

}  // namespace quillo
