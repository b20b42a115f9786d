#pragma once

#include <deque>

#include "downloads/SectionedFileStream.h"
#include "ui/Pointer.h"
#include "ui/Text.h"

namespace quillo {

// Where stretches of a file lie on a map of five rows, each a fifth of it.
struct SectionMap {
    static constexpr int Rows = 5;
    int64_t fileLength;
    Vec2 row;    // the size of one
    std::vector<Rectangle> Place(const DebugBaseInfo& stretch) const;    // from the map's upper left corner, downwards
};

// For developers: a live map of a sectioned file, with its sections and what was lately read and written. Green sections have
// room to grow, red ones run into the next. Stands on a canvas that counts pixels. A tap on a section tells about it; the panel
// is moved and scaled by its two boxes.
class SectionedFileStreamDebugDrawer : public Graphic, public PointerListener, public ISectionedFileStreamDebugger {
public:
    static constexpr float REF_HEIGHT = 720, BOX_SIZE = 300;    // of the screen that the lengths below are meant for; of a label
    enum class TextMode { Index, Start, StartPercent, Size, SizePercent };

    Vec2 viewPortAnchor{0.1f, 0.1f};    // its upper left corner, in heights of the screen
    float scale = 1, widthSize = 1;
    TextMode textMode = TextMode::Index;
    bool textModeShuffle = true;        // the next mode comes by itself
    float shuffleInterval = 3;          // seconds
    float readWriteFadeTime = 3;        // seconds that a read or a write can be seen
    std::string extraInfo;              // stands below the map

    void SetTarget(SectionedFileStream* stream) override { target = stream; }    // on the main thread, as the stream's end
    void OnAction(const DebugActionInfo& action) override;
    float Pix(float size) const;        // pixels

    void Draw(Painter& painter, const Rectangle& area) override;
    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override { if (target) target->SetDebugger(nullptr); }
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnDragStart(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent&) override { drag = Control::None; }
    static void Describe(Type<SectionedFileStreamDebugDrawer>& type);

private:
    enum class Control { None, Previous, Shuffle, Next, Scale, Move, Off };
    struct Box {
        Control control;
        std::string text;
        Rectangle area;
    };
    struct Action {
        DebugActionInfo info;
        double seen;                    // in which frame, by the game's real clock
    };
    struct Page;
    static float Age(const Action& action);    // seconds
    void StepMode(int by);
    float RowHeight() const { return Pix(150) / 6; }
    std::vector<Box> Controls() const;
    Control At(Vec2 screenPoint) const;
    Vec2 OnPanel(Vec2 screenPoint) const;
    std::string Label(const std::vector<DebugSectionInfo>& sections, size_t index) const;
    void DrawSections(Page& page, const SectionMap& map);
    void DrawActions(Page& page, const SectionMap& map);

    SectionedFileStream* target = nullptr;
    std::mutex lock;                    // what comes from other threads
    std::vector<DebugActionInfo> heard;
    std::deque<Action> actions;         // the oldest first
    Vec2 mouse{-1}, moveOffset{0};      // pixels
    Control drag = Control::None;
    Vec2 dragFrom{0}, offsetBefore{0};
    float scaleBefore = 1, extraHeight = 0;
};

}  // namespace quillo
