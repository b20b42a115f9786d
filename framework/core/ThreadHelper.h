#pragma once

#include <functional>

#include "world/Object.h"

namespace quillo {

using namespace engine;

// Lets other threads run functions on the main thread, in the next frame.
class ThreadHelper : public Component {
public:
    static bool IsMainThread();    // always true before the first ThreadHelper exists
    static void QueueOnMainThread(std::function<void()> action);    // a call from the main thread runs `action` at once
    static void QueueOnThreadPool(std::function<void(const Any&)> callBack, Any state = {});

    void OnCreated() override;
    void OnFrame() override;
};

}  // namespace quillo
