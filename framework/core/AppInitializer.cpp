/*
 * Runs the program's start-up steps. AppInitializer::Initialize() runs the synchronous steps one
 * after another, then hands the asynchronous ones to a coroutine of AsyncStart, which starts them
 * and asks each frame whether they are done. The state becomes Initialized only when none is left,
 * or at once if there are none. A step that throws is logged and does not stop the others.
 */
#include "core/AppInitializer.h"

#include <algorithm>
#include <chrono>

#include "core/EasyCoroutine.h"
#include "core/ReflectionUtil.h"

namespace quillo {
namespace {

using Clock = std::chrono::steady_clock;

std::string Since(Clock::time_point start) {
    return ToText(std::chrono::duration<double, std::milli>(Clock::now() - start).count()) + "ms";
}

constexpr const char* Banner = "━━━━━━━━━━━━━━━项目初始化完毕━━━━━━━━━━━━━━━";

}  // namespace

// The asynchronous steps under way, and the routine that watches them.
struct AsyncStart : Thing {
    std::vector<Found<IAppAsyncInitializer>> running;

    Routine StartAsyncInitializing() {
        for (const auto& initializer : running) {
            // A step that throws here stays in `running`, so the start-up still waits until its
            // Done() returns true.
            try {
                initializer->Initialize();
            } catch (const std::exception& exception) {
                engineLog.Exception(exception);
            }
        }
        Clock::time_point start = Clock::now();
        double began = clocks.real;
        int warned = 0;        // last warning: at 5, 10 and 15 seconds, then about once a second
        float overtime = 1;    // seconds until the next warning
        // The wait is in the loop's last clause, so steps are first checked without waiting, and
        // one more frame passes after the last has finished.
        for (bool goesOn = true; goesOn; co_await NextFrame()) {
            // Until `warned` reaches 15 the real time decides: warnings come after 5, 10 and 15
            // seconds. From then on `overtime` counts down by the frame time, and the messages
            // keep saying 15.
            bool warns = warned < 15 ? clocks.real - began > warned + 5 : (overtime -= clocks.frame) <= 0;
            if (warns) warned = std::min(warned + 5, 15), overtime = 1;
            // Runs backwards so that erasing an item does not shift those still to be checked.
            for (size_t i = running.size(); i-- > 0;) {
                // A copy, because the log line below still needs it after the item is erased.
                const auto initializer = running[i];
                if (IsDone(initializer)) {
                    running.erase(running.begin() + int(i));
                    ULog::Info("项目初始化AysncInit：", initializer.type->name, "花费：", Since(start));
                } else if (warns) {
                    ULog::Error("AppAysncIntializer:", initializer.type->fullName, "took over ", warned, "and didn't finished yet!");
                }
            }
            goesOn = !running.empty();
        }
        ULog::Info("项目初始化Async Initialzing总花费：", Since(start));
        AppInitializer::currentState = AppInitializer::State::Initialized;
        ULog::Info(Banner);
    }

    static bool IsDone(const Found<IAppAsyncInitializer>& initializer) {
        try {
            return initializer->Done();
        } catch (const std::exception& exception) {
            engineLog.Exception(exception);
            // An exception counts as not done yet; the step is asked again in the next frame.
            return false;
        }
    }
};

void AppInitializer::Initialize() {
    if (currentState != State::NotInitialized) return;
    // Set before any step runs, so a call of Initialize() from within a step returns at once.
    currentState = State::Initalizing;
    Clock::time_point total = Clock::now();
    for (const auto& initializer : VelmoExecutionOrderUtil::SortItemsByExecutionOrder(
             ReflectionUtil::FindSubClassesInAllAssemblies<IAppInitializer>())) {
        const std::string& name = initializer.type->name;
        ULog::Info("项目初始化Initializer:", name);
        Clock::time_point start = Clock::now();
        try {
            initializer->Initialize();
            ULog::Info("项目初始化Initializer:", name, "，消耗：", Since(start));
        } catch (const std::exception& exception) {
            engineLog.Exception(exception);
        }
    }
    ULog::Info("项目初始化Initialzing总花费：", Since(total));

    // Static because the coroutine goes on using this object after Initialize() has returned.
    static AsyncStart async;
    async.running = VelmoExecutionOrderUtil::SortItemsByExecutionOrder(
        ReflectionUtil::FindSubClassesInAllAssemblies<IAppAsyncInitializer>());
    if (async.running.empty()) {
        currentState = State::Initialized;
        ULog::Info(Banner);
        return;
    }
    EasyCoroutine::Ins()->StartCoroutine(async.StartAsyncInitializing(), &async);
}

void ThreadHelperInitializer::Describe(Type<ThreadHelperInitializer>& type) {
    type.Base<IAppInitializer>();
    type.Attribute(VelmoExecutionOrderAttribute{-990});
}

void ThreadHelperInitializer::Initialize() { Object::Create("{ThreadHelper}")->Add<ThreadHelper>(); }

void DisableEngineAnalytics::Boot() { engineLog.Info("已阻止Engine统计"); }

}  // namespace quillo
