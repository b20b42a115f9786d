#pragma once

#include <atomic>
#include <memory>

#include "base/Log.h"
#include "base/Threads.h"
#include "world/Routine.h"

namespace quillo {

using namespace engine;

// Runs a function on a worker thread. A routine can wait for its result:
//
//     std::string text = co_await OnWorker([file] { return ReadFile(file); });
//
// If the function throws, the exception is logged and the result is empty.
template <class T> class OnWorker : public Wait {
public:
    template <class Work> explicit OnWorker(Work work) {
        RunOnWorker([state = state, work = std::move(work)] {
            try {
                state->result = work();
            } catch (const std::exception& exception) {
                engineLog.Fault("on a worker", exception);
            }
            state->done = true;
        });
    }
    bool IsDone() const { return state->done; }
    T Result() const { return state->result; }    // empty until IsDone() is true
    bool Over() override { return IsDone(); }

private:
    struct State {
        T result{};
        std::atomic<bool> done = false;
    };
    std::shared_ptr<State> state = std::make_shared<State>();
};
template <class Work> OnWorker(Work) -> OnWorker<std::invoke_result_t<Work>>;

}  // namespace quillo
