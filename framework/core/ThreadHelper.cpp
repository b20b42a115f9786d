#include "core/ThreadHelper.h"

#include <atomic>
#include <mutex>

#include "base/Log.h"
#include "base/Threads.h"

namespace quillo {
namespace {

std::atomic<bool> started = false;
std::mutex actionsLock;
std::vector<std::function<void()>> actions;

}  // namespace

bool ThreadHelper::IsMainThread() { return !started || OnMainThread(); }

void ThreadHelper::QueueOnMainThread(std::function<void()> action) {
    if (!action) return;
    if (IsMainThread()) return action();
    std::lock_guard guard(actionsLock);
    actions.push_back(std::move(action));
}

void ThreadHelper::QueueOnThreadPool(std::function<void(const Any&)> callBack, Any state) {
    if (callBack) RunOnWorker([callBack = std::move(callBack), state = std::move(state)] { callBack(state); });
}

void ThreadHelper::OnCreated() {
    if (started.exchange(true)) return Destroy(*this);
    object->KeepAcrossScenes();
}

void ThreadHelper::OnFrame() {
    std::vector<std::function<void()>> now;
    {
        std::lock_guard guard(actionsLock);
        now.swap(actions);
    }
    for (const auto& action : now) {
        try {
            action();
        } catch (const std::exception& exception) {    // the other actions still run
            engineLog.Exception(exception);
        }
    }
}

}  // namespace quillo
