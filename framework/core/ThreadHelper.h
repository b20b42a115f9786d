#pragma once

#include <functional>

#include "world/Object.h"

namespace quillo {

using namespace engine;

// Runs on the main thread what other threads hand to it, once a frame.
class ThreadHelper : public Component {
public:
    static bool IsMainThread();    // true on every thread until the first ThreadHelper is there
    static void QueueOnMainThread(std::function<void()> action);    // at once when called on the main thread
    static void QueueOnThreadPool(std::function<void(const Any&)> callBack, Any state = {});

    void OnCreated() override;
    void OnFrame() override;
};

}  // namespace quillo
