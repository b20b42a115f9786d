#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

struct LogLine {
    std::string text;
    std::string stack;    // may be empty
    LogType type = LogType::Log;
    bool unhandled = false;    // it came to the engine, since nobody in the game dealt with it
    bool forPlayer = false;    // whoever started the game can mend it
};

// The engine's log. Any thread may write; terminal and listeners get every line on the main thread, in the same order: lines
// of other threads follow when the main thread next calls Flush.
//
// A fault is something that went wrong in the program itself: an exception, a missing reference, an unresolved name,
// a failed load. The text that the game writes at error level is not one.
class EngineLog {
public:
    ~EngineLog();    // at the program's end the terminal gets what is left
    void Info(std::string_view text) { Write({std::string(text), "", LogType::Log}); }
    void Warning(std::string_view text) { Write({std::string(text), "", LogType::Warning}); }
    void Error(std::string_view text) { Write({std::string(text), "", LogType::Error}); }
    void Exception(const std::exception& exception);    // counts as a fault
    void Trouble(std::string_view text) { Write({std::string(text), "", LogType::Error, false, true}); }
    void Write(LogLine line);

    // Reports a fault, with the stack of this place or of the exception.
    void Fault(std::string_view text);
    void Fault(std::string_view where, const std::exception& exception);
    int Faults() const;

    // Hears every line. A line that a listener writes is not sent back to the listeners.
    int Listen(std::function<void(const LogLine&)> listener);
    void StopListening(int listener);

    void Flush();    // the frame loop calls it

    bool printing = true;    // lines go to the terminal, errors to its error side
    bool brief = false;      // of these only troubles, and what nobody dealt with
};

extern EngineLog engineLog;

}  // namespace engine
