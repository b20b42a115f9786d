/*
 * Plays the monitor case one step at a time. Detective tests which control can be touched now, in
 * the order of start button, tape and knob, and otherwise lets Writer trace the digit. Progress is
 * read from the scene on each call; only the knob's direction is remembered.
 */
#include "stage/Bots.h"

#include "monitor/Monitor.h"
#include "monitor/NumberDrawing.h"
#include "monitor/Recordings.h"
#include "monitor/Tape.h"
#include "monitor/Timeline.h"
#include "parts/LineRenderer.h"
#include "stage/Sight.h"
#include "ui/Canvas.h"

namespace stage {

void Writer(Program& program, Hand& hand) {
    program.Run(0.2f);
    Ref<police::MonitorScene::DraggingArrowController> arrow = Find<police::MonitorScene::DraggingArrowController>();
    // A scale of 0 means that the arrow is hidden, so there is nothing to trace.
    if (!arrow || arrow->object->LocalScale().x == 0) return;
    const Vec2 start(arrow->object->Position());
    std::vector<Vec2> way;
    float least = 1e9f;
    for (Ref<police::LineRenderer> line : FindAll<police::LineRenderer>()) {
        if (!line->object->name.starts_with("IndicationLine") || line->object->Parent()->LocalScale().x == 0) continue;
        std::vector<Vec2> points;
        for (Ref<Object> point : line->pathPoints) points.push_back(Vec2(point->Position()));
        for (size_t next = 1; next < points.size(); next++) {
            // The arrow is between the two points with the smallest detour.
            const Vec2 from = points[next - 1], to = points[next];
            // Near 0 if the arrow lies on the segment. From (0, 0) to (8, 0) with the arrow at (4,
            // 3), it is 5 + 5 - 8 = 2.
            const float detour = glm::distance(from, start) + glm::distance(start, to) - glm::distance(from, to);
            if (detour >= least) continue;
            least = detour;
            // Keeps only the points ahead of the arrow, so that the finger does not go back.
            way.assign(points.begin() + std::ptrdiff_t(next), points.end());
        }
    }
    // The finger must go down on the arrow itself to drag it.
    way.insert(way.begin(), start);
    const Ref<Canvas> board = arrow->object->GetAbove<Canvas>();
    for (Vec2& point : way) point = Vec2(board->ToScreen(Vec3(point, 0)));
    hand.Move(1.5f, Along(way));
}

void Detective(Program& program, Hand& hand) {
    using namespace police::MonitorScene;
    auto finger = [](const auto& thing) { return thing ? FindTouchable(*thing->object).point : std::nullopt; };
    if (auto button = finger(MonitorStartButtonController::Instance())) hand.Tap(*button);
    else if (auto tape = finger(TapeController::Instance()))
        hand.Drag(*tape, OnScreen(MonitorTapeSlotController::Instance()->object));
    else if (auto knob = finger(MonitorScreenPanelProgressBarIndicatorController::Instance());
             knob && !MonitorScreenControllerV2::Instance()->walkers.at(DogClip)->object->IsActive()) {
        static float way = 1;    // direction, reversed at each end
        hand.Drag(*knob, *knob + Vec2(way * Fingertip() * 2, 0));
        // A knob that is still in the same place after the drag has reached an end.
        if (finger(MonitorScreenPanelProgressBarIndicatorController::Instance()) == knob) way = -way;
    } else Writer(program, hand);
    program.Run(1);
}

}  // namespace stage
