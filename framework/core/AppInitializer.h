#pragma once

#include "core/ExecutionOrder.h"
#include "core/ThreadHelper.h"

namespace quillo {

// A step of the start-up. AppInitializer finds all subclasses, creates each once and runs them in the order of their
// VelmoExecutionOrderAttribute.
class IAppInitializer {
public:
    virtual ~IAppInitializer() = default;
    virtual void Initialize() = 0;
};

// A step of the start-up that takes a while. The application counts as initialised once all these steps are done.
class IAppAsyncInitializer {
public:
    virtual ~IAppAsyncInitializer() = default;
    virtual bool Done() const = 0;       // finished, successfully or not
    virtual void Initialize() = 0;       // starts the work and returns at once
};

// Runs the start-up, once.
class AppInitializer {
public:
    enum class State { NotInitialized, Initalizing, Initialized };

    static void Initialize();    // only the first call has an effect
    static bool Initialized() { return currentState == State::Initialized; }
    static State CurrentState() { return currentState; }

private:
    friend struct AsyncStart;
    inline static State currentState = State::NotInitialized;
};

class ThreadHelperInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<ThreadHelperInitializer>& type);
};

// Boot() logs that the engine sends no usage statistics. The program calls Boot() before the first scene loads.
struct DisableEngineAnalytics {
    static void Boot();
};

}  // namespace quillo
