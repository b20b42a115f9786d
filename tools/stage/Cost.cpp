/*
 * Collects timings while a play runs and prints a summary at the end. AfterFrame records the cost
 * of each frame and, at intervals, looks for things to touch and calls MeasureDrawing. That
 * function draws in a forked Copy, which sends its result back as text on the error output.
 * DrawPicture works in a Copy too, unless the renderer is already open in this process, as after
 * KeepScreen.
 */
#include "stage/Cost.h"

#include <fmt/format.h>
#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "base/Text.h"
#include "device/Engine.h"
#include "device/Window.h"
#include "stage/Copy.h"
#include "stage/Sight.h"
#include "view/Renderer.h"

namespace stage {
namespace {

// Sorts the caller's vector in place, then picks by position: of 8 values, a share of 0.5 gives
// index 4, the fifth smallest. The min keeps a share of 1 within the vector.
float Share(std::vector<float>& sorted, double share) {
    if (sorted.empty()) return 0;
    std::sort(sorted.begin(), sorted.end());
    return sorted[std::min(sorted.size() - 1, size_t(double(sorted.size()) * share))];
}

void OpenScreen(Window& window) {
    if (!window.Open("", screen.width, screen.height, false)) throw PlayError("cannot draw: " + window.Problem());
}

}  // namespace

void KeepScreen() {
    // Static, so the window stays open until the program ends.
    static Window window;
    OpenScreen(window);
    renderer.drawing = false;
}

void DrawPicture(const std::string& file) {
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    auto draw = [&] {
        renderer.quality.tier = Quality::Tier::Full;
        renderer.drawing = true;
        renderer.Frame();
        if (!WritePng(file, screen.width, screen.height, renderer.Picture())) throw PlayError("cannot write " + file);
        renderer.drawing = false;
    };
    if (renderer.IsOpen()) return draw();
    Copy copy([&] {
        Window window;
        OpenScreen(window);
        draw();
    });
    // An exception thrown inside the copy arrives here as text and is thrown again in this
    // process.
    if (!copy.Wait()) throw PlayError(copy.ErrorOutput());
}

float MeasureDrawing() {
    Copy copy([] {
        Window window;
        OpenScreen(window);
        std::vector<float> times;
        for (int i = 0; i < 9; i++) {
            auto before = std::chrono::steady_clock::now();
            renderer.Frame();
            renderer.Picture();    // waits until the frame is drawn
            times.push_back(std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - before).count());
        }
        times.erase(times.begin());    // the first frame also uploads textures and shaders
        // Of the nine frames eight are left. Their median is little affected by a single slow one.
        fmt::print(stderr, "{}", Share(times, 0.5));
    });
    double time = 0;
    // If the copy fails, its message comes through the same stream as the number would, and
    // becomes the error.
    if (!copy.Wait() || !ParseNumber(copy.ErrorOutput(), time)) throw PlayError(copy.ErrorOutput());
    return float(time);
}

void Cost::AfterFrame(const Program& program) {
    if (!program.IsRunning() || IsAway()) return;
    frames.push_back(program.CostOfFrame());
    double now = program.Seconds();
    InScene& here = byScene[scenes.Active()];
    // The first frame after a change of scene includes the loading, so it stays out of the list
    // that gives the median.
    if (scene != scenes.Active()) here.entry = std::max(here.entry, program.CostOfFrame());
    else here.frames.push_back(program.CostOfFrame());
    scene = scenes.Active();
    if (renderer.triangles > here.triangles) here.triangles = renderer.triangles, here.at = now;
    if (now >= nextLook) {
        nextLook = now + 0.25;
        // A wait counts from the last look that found something. If that was at 10 s and a look at
        // 12.5 s still finds nothing, the wait is 2.5 s so far.
        if (!FindInviting().empty()) waitsSince = now;
        else if (now - waitsSince > longestWait) longestWait = now - waitsSince, longestFrom = waitsSince, longestIn = scenes.Active();
    }
    if (now >= nextDrawing) {
        nextDrawing = now + 5;
        drawings.push_back(MeasureDrawing());
        if (drawings.back() > slowest) slowest = drawings.back(), slowestAt = now;
    }
}

void Cost::Print(const Program& program) {
    // Without frames `total` would be 0, and the speed below divides by it.
    if (frames.empty()) return;
    double total = 0;
    for (float frame : frames) total += frame;
    rusage own{}, copies{};
    getrusage(RUSAGE_SELF, &own);
    // Covers only children that have been waited for, and ru_maxrss is that of the largest one,
    // not a sum. Linux gives it in kilobytes.
    getrusage(RUSAGE_CHILDREN, &copies);
    fmt::print("frames          {}\n", frames.size());
    fmt::print("main thread     {:.3f} ms a frame, 99 % below {:.3f} ms\n", Share(frames, 0.5), Share(frames, 0.99));
    fmt::print("drawing         {:.1f} ms a frame, at most {:.1f} ms, after {:.0f} s\n", Share(drawings, 0.5), slowest, slowestAt);
    for (auto& [name, in] : byScene)
        fmt::print("{}: entered in {:.0f} ms, {:.3f} ms a frame, 99 % below {:.2f} ms, at most {} triangles, after {:.1f} s\n", name,
                   in.entry, Share(in.frames, 0.5), Share(in.frames, 0.99), in.triangles, in.at);
    fmt::print("memory          {} MB, drawing {} MB\n", own.ru_maxrss / 1024, copies.ru_maxrss / 1024);
    // `total` is in milliseconds: 60 s of play computed in 3000 ms give 20 times real time.
    fmt::print("speed           {:.0f} times real time\n", program.Seconds() * 1000 / total);
    fmt::print("longest wait    {:.1f} s with nothing to touch", longestWait);
    fmt::print("{}\n", longestWait > 0 ? fmt::format(", after {:.1f} s, in {}", longestFrom, longestIn) : "");
}

}  // namespace stage
