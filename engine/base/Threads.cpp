/*
 * Runs actions on a small pool of detached threads or on threads of their own, and lets callers
 * wait for them. RunOnWorker queues an action and starts a worker if the present ones cannot take
 * it; Work takes actions until none has come for a while. The queue and the counters change under
 * the pool's lock, and each drop of a counter signals `quiet`, on which FinishWorkers waits.
 */
#include "base/Threads.h"

#include <pthread.h>
#include <unistd.h>

#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "base/Log.h"

namespace engine {
namespace {

constexpr int MostWorkers = 4;
constexpr auto Patience = std::chrono::milliseconds(200);
bool awaited = false;

// Never destroyed, because workers may outlive everything else at the program's end.
struct Pool {
    std::mutex lock;
    std::condition_variable work, quiet;
    std::deque<std::function<void()>> actions;
    // Running workers, those performing an action, and unfinished actions of RunAside.
    int workers = 0, busy = 0, aside = 0;
};

Pool& Workers() {
    // The new pool is built in the old one's place, so references stay valid and a lock that was
    // held during the fork is fresh again.
    static Pool& pool = [&]() -> Pool& {
        // A forked copy of the program has no workers, and so needs a new pool.
        pthread_atfork(nullptr, nullptr, [] { new (&Workers()) Pool; });
        return *new Pool;
    }();
    return pool;
}

// Takes the action by value, to destroy what it holds before it counts as done.
void Perform(std::function<void()> action) {
    // An action may throw only types derived from std::exception: others would end the program.
    try {
        action();
    } catch (const std::exception& exception) {
        engineLog.Fault("on a worker thread", exception);
    }
}

void Work() {
    Pool& pool = Workers();
    std::unique_lock guard(pool.lock);
    // A worker that gives up still holds the lock until it has left the count, so RunOnWorker
    // cannot rely on one that is leaving.
    while (pool.work.wait_for(guard, Patience, [&] { return !pool.actions.empty(); })) {
        auto action = std::move(pool.actions.front());
        pool.actions.pop_front();
        // Counted before unlocking, or FinishWorkers could see an empty queue and no busy worker
        // while the action is still to run.
        pool.busy++;
        guard.unlock();
        Perform(std::move(action));
        guard.lock();
        pool.busy--;
        pool.quiet.notify_all();
    }
    pool.workers--;
    pool.quiet.notify_all();
}

}  // namespace

// On Linux the first thread's id equals the process id.
bool OnMainThread() { return gettid() == getpid(); }

void RunOnWorker(std::function<void()> action) {
    Pool& pool = Workers();
    {
        std::lock_guard guard(pool.lock);
        pool.actions.push_back(std::move(action));
        // With two workers, one of them busy, a single queued action gives 2 > 2 and starts no
        // thread; with both busy, 3 > 2 does.
        if (pool.busy + int(pool.actions.size()) > pool.workers && pool.workers < MostWorkers) {
            pool.workers++;
            std::thread(Work).detach();
        }
        pool.work.notify_one();
    }
    // Outside the block above, because FinishWorkers takes the same lock.
    if (awaited && OnMainThread()) FinishWorkers();
}

void AwaitWorkers() { awaited = true; }

void RunAside(std::function<void()> action) {
    Pool& pool = Workers();
    // Held until `aside` has been raised, so even an action that ends at once lowers it
    // afterwards.
    std::lock_guard guard(pool.lock);
    std::thread([&pool, action = std::move(action)]() mutable {
        Perform(std::move(action));
        std::lock_guard done(pool.lock);
        pool.aside--;
        pool.quiet.notify_all();
    }).detach();
    pool.aside++;
}

// Must not be called from a pool action, which would wait for itself.
void FinishWorkers(bool andAside) {
    Pool& pool = Workers();
    std::unique_lock guard(pool.lock);
    pool.quiet.wait(guard, [&] { return pool.actions.empty() && pool.busy == 0 && (pool.aside == 0 || !andAside); });
}

}  // namespace engine
