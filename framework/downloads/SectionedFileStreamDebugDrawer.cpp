#include "downloads/SectionedFileStreamDebugDrawer.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "core/TimerSystem.h"
#include "ui/Painter.h"
#include "view/Camera.h"

namespace quillo {

std::vector<Rectangle> SectionMap::Place(const DebugBaseInfo& stretch) const {
    std::vector<Rectangle> parts;
    if (stretch.length <= 0) return parts;
    double rowBytes = double(std::max<int64_t>(fileLength - 1, 1)) / Rows;
    double from = double(stretch.startPos) / rowBytes, to = double(stretch.startPos + stretch.length - 1) / rowBytes;
    if ((std::floor(from) + 1 - from) * row.x < 1) from = std::floor(from) + 1;    // too narrow to be visible in this row
    for (int i = std::min(int(from), Rows - 1); i < Rows && i <= to; i++) {
        float left = float(std::clamp(from - i, 0.0, 1.0)) * row.x, right = float(std::min(to - i, 1.0)) * row.x;
        parts.push_back({std::min(left, row.x - 1), float(i) * row.y, std::max(right - left, 1.0f), row.y});
    }
    return parts;
}

// Draws on the panel. Positions are measured from its upper left corner, y down.
struct SectionedFileStreamDebugDrawer::Page {
    Painter& painter;
    Rectangle area;
    Vec2 inner;    // where the map begins

    Rectangle Place(const Rectangle& at) const {
        return {area.x + at.x, area.y + area.height - at.y - at.height, at.width, at.height};
    }
    void Fill(const Rectangle& at, Colour colour) { painter.Paint(Place(at), {}, colour, nullptr); }
    void FillOnMap(Rectangle at, Colour colour) {
        at.x += inner.x, at.y += inner.y;
        Fill(at, colour);
    }
    void Write(const std::string& text, const Rectangle& at, float size, TextStyle::Align align) {
        TextStyle style{.size = size, .align = align};
        Rectangle place = Place(at);
        Text::Paint(painter, TextLayout(text, style, {at.width, at.height}), {place.x, place.y}, {0, 0, 0});
    }
};

void SectionedFileStreamDebugDrawer::Describe(Type<SectionedFileStreamDebugDrawer>& type) {
    using Self = SectionedFileStreamDebugDrawer;
    type.FullName("Quillo.Velmo.Downloading.SectionedFileStreamDebugDrawer");
    type.Base<Graphic>();
    type.Base<PointerListener>();
    type.Requires<Rect>();
    type.Field("viewPortAnchor", &Self::viewPortAnchor);
    type.Field("scale", &Self::scale);
    type.Field("widthSize", &Self::widthSize);
    type.Field("textMode", &Self::textMode);
    type.Field("textModeShuffle", &Self::textModeShuffle);
    type.Field("shuffleInterval", &Self::shuffleInterval);
    type.Field("readWriteFadeTime", &Self::readWriteFadeTime);
    type.Field("extraInfo", &Self::extraInfo);
}

void SectionedFileStreamDebugDrawer::OnAction(const DebugActionInfo& action) {
    std::lock_guard guard(lock);
    heard.push_back(action);
}

float SectionedFileStreamDebugDrawer::Pix(float size) const { return float(screen.height) / REF_HEIGHT * size * scale; }

void SectionedFileStreamDebugDrawer::OnCreated() {
    TimerSystem::Interval(shuffleInterval, [this](int) { if (textModeShuffle) StepMode(1); }, this);
}

void SectionedFileStreamDebugDrawer::StepMode(int by) {
    constexpr int modes = int(TextMode::SizePercent) + 1;
    textMode = TextMode((int(textMode) + by + modes) % modes);
}

// Its Rect is only as large as the panel, so that touches beside it reach the game.
void SectionedFileStreamDebugDrawer::OnLateFrame() {
    Vec2 size(Pix(8 + widthSize * 375), Pix(158));
    TextStyle style{.size = RowHeight() / 2, .align = TextStyle::Align::UpperLeft};
    extraHeight = extraInfo.empty() ? 0 : TextLayout(extraInfo, style, {size.x - Pix(8), 0}).extent.y;
    auto rect = Get<Rect>();
    rect->anchorMin = rect->anchorMax = rect->pivot = {0, 1};
    rect->position = Vec2(moveOffset.x, -moveOffset.y) + float(screen.height) * Vec2(viewPortAnchor.x, -viewPortAnchor.y);
    rect->size = size + Vec2(0, extraInfo.empty() ? 4 : extraHeight);

    std::lock_guard guard(lock);
    for (const DebugActionInfo& action : heard) actions.push_back({action, clocks.real});
    heard.clear();
    while (actions.size() >= 2 && std::floor(Age(actions.front())) > readWriteFadeTime) actions.pop_front();
}

float SectionedFileStreamDebugDrawer::Age(const Action& action) { return float(clocks.real - action.seen); }

// --- Drawing ---

void SectionedFileStreamDebugDrawer::Draw(Painter& painter, const Rectangle& area) {
    Page page{painter, area, Vec2(Pix(5))};
    page.Fill({0, 0, area.width, area.height}, {1, 1, 1, 0.5f});
    float h = RowHeight(), width = area.width - Pix(8);
    if (!target) return page.Write("请设置target", {page.inner.x, page.inner.y, width, h}, h * 2 / 3, TextStyle::Align::MiddleLeft);

    SectionMap map{target->Length(), {width, h}};
    DrawSections(page, map);
    DrawActions(page, map);
    page.Write(extraInfo, {page.inner.x, page.inner.y + h * SectionMap::Rows, width, extraHeight}, h / 2, TextStyle::Align::UpperLeft);
    for (const Box& box : Controls()) {
        page.Fill(box.area, {1, 1, 1, 0.8f});
        page.Write(box.text, box.area, h / 2, TextStyle::Align::MiddleCentre);
    }
}

void SectionedFileStreamDebugDrawer::DrawSections(Page& page, const SectionMap& map) {
    std::vector<DebugSectionInfo> sections = target->GetDebugInfo();
    Vec2 finger = OnPanel(mouse) - page.inner;
    std::string label;
    for (bool overflowed : {false, true})
        for (size_t i = sections.size(); i-- > 0;) {
            const DebugSectionInfo& section = sections[i];
            if (section.overflowed != overflowed) continue;
            for (const Rectangle& part : map.Place(section)) {
                page.FillOnMap(part, overflowed ? Colour(1, 0, 0) : Colour(0, 1, 0));
                if (part.Contains(finger)) label = Label(sections, i);
            }
            for (Rectangle mark : map.Place({section.startPos + section.curPos - 1, 1})) {
                mark.width = 2;
                page.FillOnMap(mark, {0, 0, 0, 0.2f});
            }
        }
    float h = RowHeight();
    page.Write(label, {page.inner.x + finger.x, page.inner.y + finger.y - h, Pix(BOX_SIZE), h}, h * 2 / 3, TextStyle::Align::MiddleLeft);
}

std::string SectionedFileStreamDebugDrawer::Label(const std::vector<DebugSectionInfo>& sections, size_t index) const {
    const DebugSectionInfo& section = sections[index];
    auto percent = [&](int64_t bytes) { return double(bytes) * 100 / double(target->Length()); };
    switch (textMode) {
        case TextMode::Index: return fmt::format("#{}", index);
        case TextMode::Start: return fmt::format("<{}", section.startPos);
        case TextMode::StartPercent: return fmt::format("<{:.1f}%", percent(section.startPos));
        case TextMode::Size: return fmt::format("[{}]", section.length);
        case TextMode::SizePercent: return fmt::format("[{:.1f}%]", percent(section.length));
    }
    return "";
}

void SectionedFileStreamDebugDrawer::DrawActions(Page& page, const SectionMap& map) {
    for (size_t i = actions.size(); i-- > 0;) {
        const Action& action = actions[i];
        bool newest = i + 1 == actions.size();
        Colour colour = action.info.action == SectionDebugFlag::Read ? Colour(1, 0.92f, 0.016f) : Colour(0, 0, 1);
        colour.a = std::max(1 - Age(action) / readWriteFadeTime, newest ? 0.1f : 0.0f);
        for (const Rectangle& part : map.Place(action.info)) page.FillOnMap(part, colour);
    }
}

// --- Fingers ---

std::vector<SectionedFileStreamDebugDrawer::Box> SectionedFileStreamDebugDrawer::Controls() const {
    float h = RowHeight(), left = Pix(5), top = Pix(5) + h * SectionMap::Rows + extraHeight;
    std::vector<Box> boxes;
    for (auto [control, text, width] : {std::tuple(Control::Previous, "<", 1.0f), {Control::Shuffle, textModeShuffle ? "SH:Y" : "SH:N", 1.5f},
                                        {Control::Next, ">", 1.0f}, {Control::Scale, "SCL", 1.5f}, {Control::Move, "MOV", 1.5f},
                                        {Control::Off, "X", 1.0f}}) {
        boxes.push_back({control, text, {left, top, width * h, h}});
        left += width * h + Pix(4);
    }
    return boxes;
}

Vec2 SectionedFileStreamDebugDrawer::OnPanel(Vec2 screenPoint) const {
    Vec2 local(0);
    Get<Rect>()->ToLocal(screenPoint, local);
    return {local.x, -local.y};
}

SectionedFileStreamDebugDrawer::Control SectionedFileStreamDebugDrawer::At(Vec2 screenPoint) const {
    for (const Box& box : Controls())
        if (box.area.Contains(OnPanel(screenPoint))) return box.control;
    return Control::None;
}

void SectionedFileStreamDebugDrawer::OnPointerUp(const PointerEvent& event) {
    Control over = At(event.position);
    if (over != Control::Previous && over != Control::Shuffle) mouse = event.position;
}

void SectionedFileStreamDebugDrawer::OnPointerClick(const PointerEvent& event) {
    const Control over = At(event.position);
    switch (event.dragging && over != drag ? Control::None : over) {    // a drag may end on another box
        case Control::Previous: return StepMode(-1);
        case Control::Next: return StepMode(1);
        case Control::Shuffle: textModeShuffle = !textModeShuffle; return;
        case Control::Off: return SetEnabled(false);
        default: return;
    }
}

void SectionedFileStreamDebugDrawer::OnDragStart(const PointerEvent& event) {
    drag = At(event.pressedAt);
    dragFrom = event.pressedAt;
    offsetBefore = moveOffset;
    scaleBefore = scale;
}

void SectionedFileStreamDebugDrawer::OnDrag(const PointerEvent& event) {
    constexpr float smallest = 0.3f;    // still large enough to touch
    Vec2 way = event.position - dragFrom;
    mouse = event.position;
    if (drag == Control::Move) moveOffset = offsetBefore + Vec2(way.x, -way.y);
    if (drag != Control::Scale) return;
    float growth = glm::length(way) * 1.5f / glm::length(Vec2(screen.width, screen.height));
    scale = std::max(scaleBefore + (way.x < 0 ? -growth : growth), smallest);
}

}  // namespace quillo
