#pragma once

#include <string>
#include <vector>

#include "core/Singletons.h"
#include "ui/Text.h"

namespace quillo {

// Shows the last few messages over the game, in debug builds only.
class ScreenDebug : public MonoSingleton<ScreenDebug> {
public:
    static Ref<ScreenDebug> GetIns();    // created on first use
    static void Log(const std::string& s) { GetIns()->PrintInfo(s); }

    void PrintInfo(const std::string& s);    // also writes to the engine's log
    void SetGuiStyle(const TextStyle& gs, Colour colour = {1, 0, 0});
    void SetMaximumMessageCount(int value);  // values below 1 count as 1

    static void Describe(Type<ScreenDebug>& type);

protected:
    void OnAwake() override;

private:
    size_t count = 5;
    std::vector<std::string> debugList;    // the oldest first
    Ref<Text> label;
};

// Shortcuts to the engine's log.
struct CustomLog : ICustomLog {
    static void Log(const std::string& info) { engineLog.Info(info); }
    static void LogWarning(const std::string& info) { engineLog.Warning(info); }
    static void LogError(const std::string& info) { engineLog.Error(info); }
    // Logs an error, followed by the type's name and the line number. If `type` is null, both are left out.
    static void LogErrorType(const std::string& info, const TypeInfo* type, int line);
};
struct ICustomLogEndPoint {};
struct CustomLogCommon {
    static constexpr const char* LogMark = "VELMOMARKPATH..";    // marks the source position in a log line, for tools
    static std::string FormatContent(const std::string& content, const std::string& classFileNameOrFilePath, int line);
};

}  // namespace quillo
