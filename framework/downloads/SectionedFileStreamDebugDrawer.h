#pragma once

#include <deque>

#include "downloads/SectionedFileStream.h"
#include "ui/Pointer.h"
#include "ui/Text.h"

namespace quillo {

// Places ranges of a file on a map with five rows. Each row shows a fifth of the file.
struct SectionMap {
    static constexpr int Rows = 5;
    int64_t fileLength;
    Vec2 row;    // the size of a row
    std::vector<Rectangle> Place(const DebugBaseInfo& stretch) const;    // relative to the map's upper left corner, y down
};

// For developers: shows the sections of a file, and its last reads and writes. Green sections have room to grow, red ones
// overlap the next. Needs a canvas whose unit is a pixel. A tap on a section shows its number, start or size; the boxes MOV and
// SCL move and scale the panel. To use a drawer, pass it to the stream's SetDebugger, on the main thread.
class SectionedFileStreamDebugDrawer : public Graphic, public PointerListener, public ISectionedFileStreamDebugger {
public:
    // Sizes to pass to Pix(): REF_HEIGHT is the height of the screen, BOX_SIZE the width of a label.
    static constexpr float REF_HEIGHT = 720, BOX_SIZE = 300;
    enum class TextMode { Index, Start, StartPercent, Size, SizePercent };

    Vec2 viewPortAnchor{0.1f, 0.1f};    // the panel's upper left corner, in screen heights
    float scale = 1, widthSize = 1;     // factors; `widthSize` changes only the panel's width
    TextMode textMode = TextMode::Index;
    bool textModeShuffle = true;        // true: changes textMode regularly
    float shuffleInterval = 3;          // seconds
    float readWriteFadeTime = 3;        // seconds that a read or write stays visible
    std::string extraInfo;              // shown below the map

    void SetTarget(SectionedFileStream* stream) override { target = stream; }    // called by the stream's SetDebugger
    void OnAction(const DebugActionInfo& action) override;
    float Pix(float size) const;        // converts a size to pixels; Pix(REF_HEIGHT) is the screen's height times `scale`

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
        double seen;                    // real time of the frame that first shows it
    };
    struct Page;
    static float Age(const Action& action);    // seconds since `seen`
    void StepMode(int by);
    float RowHeight() const { return Pix(150) / 6; }
    std::vector<Box> Controls() const;
    Control At(Vec2 screenPoint) const;
    Vec2 OnPanel(Vec2 screenPoint) const;
    std::string Label(const std::vector<DebugSectionInfo>& sections, size_t index) const;
    void DrawSections(Page& page, const SectionMap& map);
    void DrawActions(Page& page, const SectionMap& map);

    SectionedFileStream* target = nullptr;
    std::mutex lock;                    // guards `heard`
    std::vector<DebugActionInfo> heard;
    std::deque<Action> actions;         // the oldest first
    Vec2 mouse{-1}, moveOffset{0};      // pixels
    Control drag = Control::None;
    Vec2 dragFrom{0}, offsetBefore{0};
    float scaleBefore = 1, extraHeight = 0;
};

}  // namespace quillo
