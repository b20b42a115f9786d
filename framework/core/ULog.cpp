#include "core/ULog.h"

#include "base/Log.h"
#include "core/TimerSystem.h"

namespace quillo {

// --- EngineULogger ---

void EngineULogger::Initialize() {
    if (!ThreadHelper::IsMainThread() || inited) return;
    inited = true;    // first: the timer system may log while it comes up
    TimerSystem::FrameLoop(this, [this] { Flush(); });
}

void EngineULogger::Write(LogType type, const Values& objs) {
    if (!inited) Initialize();
    std::string line = ULog::Join(objs);    // here and now: the values may change before the flush
    if (ThreadHelper::IsMainThread()) engineLog.Write({std::move(line), "", type});
    else Delay([type, line] { engineLog.Write({line, "", type}); });
}

void EngineULogger::Exception(const Values& objs) {
    if (!inited) Initialize();
    for (const Any& value : objs) {
        auto exception = value.As<std::exception_ptr>();
        if (!exception || !*exception) continue;
        auto write = [exception = *exception] {
            try {
                std::rethrow_exception(exception);
            } catch (const std::exception& thrown) {
                engineLog.Exception(thrown);
            }
        };
        if (ThreadHelper::IsMainThread()) write();
        else Delay(write);
    }
}

void EngineULogger::Delay(std::function<void()> write) {
    std::lock_guard guard(lock);
    delayLogDataList.push_back(std::move(write));
}

void EngineULogger::Flush() {
    for (;;) {
        std::function<void()> write;
        {
            std::lock_guard guard(lock);
            if (delayLogDataList.empty()) return;
            write = std::move(delayLogDataList.front());
            delayLogDataList.pop_front();
        }
        write();
    }
}

// --- ULog ---

namespace {

std::mutex loggerLock;
std::shared_ptr<IULog> logger;

}  // namespace

IULog& ULog::Logger() {
    {
        std::lock_guard guard(loggerLock);
        if (logger) return *logger;
    }
    SetLogger(std::make_shared<EngineULogger>());    // outside of the lock: it may log while it is made
    return *logger;
}

void ULog::SetLogger(std::shared_ptr<IULog> other) {
    std::lock_guard guard(loggerLock);
    logger = std::move(other);
}

Any ULog::Box(const std::exception& exception) {
    if (auto thrown = std::current_exception()) try {    // the one being handled keeps its own kind and trace
        std::rethrow_exception(thrown);
    } catch (const std::exception& handled) {
        if (&handled == &exception) return Any(thrown);
    } catch (...) {
    }
    return Any(std::make_exception_ptr(engine::Exception(exception.what())));
}

std::string ULog::Join(const Values& objs) {
    std::string line;
    for (size_t i = 0; i < objs.size(); i++) {
        if (i) line += ' ';
        if (auto truth = objs[i].As<bool>()) line += *truth ? "True" : "False";
        else line += objs[i].Text();
    }
    return line;
}

}  // namespace quillo
