#pragma once

#include <functional>

namespace engine {

// True on the thread of main(). Only this thread may use scene objects and their components. Any thread may use the log,
// files, JSON, XML and digests.
bool OnMainThread();

// Runs an action on a worker thread. There are at most four workers: further actions wait for a free one. RunOnWorker and
// RunAside log an exception that the action throws.
void RunOnWorker(std::function<void()> action);

// Runs an action that mostly waits, such as a download, on a thread of its own, so that it occupies no worker.
void RunAside(std::function<void()> action);

// Waits until all workers are idle; with `andAside`, also for the actions of RunAside.
void FinishWorkers(bool andAside = false);

// After this call, RunOnWorker blocks the main thread until the action has ended. For plays (test scripts): the frame in which
// an action ends must not depend on the machine's speed.
void AwaitWorkers();

}  // namespace engine
