#pragma once

#include <functional>

namespace engine {

// Whether the caller runs on the thread of main(). Scene objects and everything that hangs on them belong to that thread;
// log, files, JSON, XML and digests may be used from any.
bool OnMainThread();

// Runs an action on a worker. Workers end when they have been idle for a moment, so that a quiet game has one thread.
void RunOnWorker(std::function<void()> action);

// For an action that mostly waits, as for a download: it has a thread of its own and takes no worker from the others. On
// scripted time too it takes the time that it takes.
void RunAside(std::function<void()> action);

// Waits until every action given to the workers so far, and all that these have started, is done; if told so, also those aside.
void FinishWorkers(bool andAside = false);

// From now on the main thread waits for each action that it gives to a worker. On scripted time it does: whether something
// is done in this frame or the next one must not depend on the machine.
void AwaitWorkers();

}  // namespace engine
