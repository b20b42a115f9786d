#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

struct LogLine {
    std::string text;
    std::string stack;    // the call stack, one function per line; may be empty
    LogType type = LogType::Log;
    bool unhandled = false;    // true: an exception or other error of the program itself that the game has not caught
    bool forPlayer = false;    // a problem that the player can solve, such as a full disk
};

// The engine's log. Any thread may write. The main thread prints the lines and passes them to the listeners: its own lines at
// once, lines of other threads at the next Flush().
//
// A fault is an error of the program itself: an exception, a missing reference, an unresolved name, a failed load. Text that
// the game writes at error level is not a fault.
class EngineLog {
public:
    ~EngineLog();    // prints the lines that other threads have written since the last Flush
    void Info(std::string_view text) { Write({std::string(text), "", LogType::Log}); }
    void Warning(std::string_view text) { Write({std::string(text), "", LogType::Warning}); }
    void Error(std::string_view text) { Write({std::string(text), "", LogType::Error}); }
    void Exception(const std::exception& exception);    // for exceptions that the game has caught; counts as a fault
    // Logs a problem that the player can solve, such as a full disk.
    void Trouble(std::string_view text) { Write({std::string(text), "", LogType::Error, false, true}); }
    void Write(LogLine line);

    // Log a fault that the game has not caught. The first function adds the current call stack. The second function adds the
    // call stack of the exception, and puts `where` before the exception's message.
    void Fault(std::string_view text);
    void Fault(std::string_view where, const std::exception& exception);
    int Faults() const;    // number of faults since the program started

    // The listener receives every line, except for lines that listeners write. Returns a number for StopListening.
    int Listen(std::function<void(const LogLine&)> listener);
    void StopListening(int listener);

    void Flush();    // prints the lines of other threads and passes them to the listeners; called once a frame

    bool printing = true;    // writes lines to the terminal: type Log to stdout, others to stderr
    bool brief = false;      // writes only lines with `forPlayer` or `unhandled` to the terminal
};

extern EngineLog engineLog;

}  // namespace engine
