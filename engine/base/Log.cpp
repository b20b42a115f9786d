#include "base/Log.h"

#include <atomic>
#include <cstdio>
#include <map>
#include <mutex>
#include <utility>
#include <vector>

#include "base/Error.h"
#include "base/Threads.h"

namespace engine {

EngineLog engineLog;

namespace {

struct State {
    std::mutex lock;
    std::vector<LogLine> waiting;    // written on other threads since the last Flush
    std::map<int, std::function<void(const LogLine&)>> listeners;
    int nextListener = 1;
    bool telling = false;
    std::atomic<int> faults = 0;
};

State& Shared() {
    static State& state = *new State;    // workers may outlive everything else at the program's end
    return state;
}

std::vector<LogLine> TakeWaiting() {
    std::lock_guard guard(Shared().lock);
    return std::exchange(Shared().waiting, {});
}

void Tell(const LogLine& line) {
    State& state = Shared();
    if (state.telling) return;
    state.telling = true;
    auto listeners = state.listeners;
    for (auto& [id, listener] : listeners) {
        try {
            listener(line);
        } catch (const std::exception& exception) {
            std::fprintf(stderr, "a log listener failed: %s\n", exception.what());
        }
    }
    state.telling = false;
}

const char* Label(LogType type) {
    switch (type) {
        case LogType::Error: return "error: ";
        case LogType::Assert: return "assert: ";
        case LogType::Warning: return "warning: ";
        case LogType::Exception: return "exception: ";
        default: return "";
    }
}

void Print(const LogLine& line) {
    if (engineLog.printing && (!engineLog.brief || line.forPlayer || line.unhandled))
        std::fprintf(line.type == LogType::Log ? stdout : stderr, "%s%s\n", Label(line.type), line.text.c_str());
}

}  // namespace

EngineLog::~EngineLog() {
    for (const LogLine& line : TakeWaiting()) Print(line);
}

void EngineLog::Write(LogLine line) {
    State& state = Shared();
    if (OnMainThread()) {
        Print(line);
        if (!state.listeners.empty()) Tell(line);
        return;
    }
    std::lock_guard guard(state.lock);
    state.waiting.push_back(std::move(line));
}

void EngineLog::Exception(const std::exception& exception) {
    Shared().faults++;
    auto own = dynamic_cast<const engine::Exception*>(&exception);
    Write({exception.what(), own ? own->Trace() : "", LogType::Exception});
}

void EngineLog::Fault(std::string_view text) {
    Shared().faults++;
    Write({std::string(text), StackTrace(1), LogType::Exception, true});
}

void EngineLog::Fault(std::string_view where, const std::exception& exception) {
    Shared().faults++;
    auto own = dynamic_cast<const engine::Exception*>(&exception);
    Write({fmt::format("{}: {}", where, exception.what()), own ? own->Trace() : "", LogType::Exception, true});
}

int EngineLog::Faults() const { return Shared().faults; }

int EngineLog::Listen(std::function<void(const LogLine&)> listener) {
    State& state = Shared();
    state.listeners[state.nextListener] = std::move(listener);
    return state.nextListener++;
}

void EngineLog::StopListening(int listener) { Shared().listeners.erase(listener); }

void EngineLog::Flush() {
    for (const LogLine& line : TakeWaiting()) {
        Print(line);
        Tell(line);
    }
}

}  // namespace engine
