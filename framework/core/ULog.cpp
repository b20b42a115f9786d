#include "core/ULog.h"

#include <mutex>

namespace quillo {

void EngineULogger::Write(LogType type, const Values& objs) { engineLog.Write({ULog::Join(objs), "", type}); }

void EngineULogger::Exception(const Values& objs) {
    for (const Any& value : objs) {
        auto exception = value.As<std::exception_ptr>();
        if (exception && *exception) try {
            std::rethrow_exception(*exception);
        } catch (const std::exception& thrown) {
            engineLog.Exception(thrown);
        }
    }
}

namespace {

std::mutex loggerLock;
std::shared_ptr<IULog> logger;

}  // namespace

std::shared_ptr<IULog> ULog::Logger() {
    std::lock_guard guard(loggerLock);
    if (!logger) logger = std::make_shared<EngineULogger>();
    return logger;
}

void ULog::SetLogger(std::shared_ptr<IULog> other) {
    std::lock_guard guard(loggerLock);
    logger = std::move(other);
}

Any ULog::Box(const std::exception& exception) {
    if (auto thrown = std::current_exception()) try {    // the exception being handled keeps its type and trace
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
        auto exception = objs[i].As<std::exception_ptr>();
        if (auto truth = objs[i].As<bool>()) line += *truth ? "True" : "False";
        else if (exception && *exception) try {
            std::rethrow_exception(*exception);
        } catch (const std::exception& thrown) {
            line += thrown.what();
        }
        else line += objs[i].Text();
    }
    return line;
}

}  // namespace quillo
