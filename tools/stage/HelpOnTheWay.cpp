/*
 * Plays four dragging games, one move per call. HelpOnTheWay recognises the game by a component
 * that exists in the scene and hands over to its player, which looks for something that can be
 * moved, drags it to its goal and runs the game for a short while. Nothing is remembered between
 * calls: the state is read from the scene again each time.
 */
#include "stage/Bots.h"

#include <algorithm>

#include "jigsaw/PuzzleScenePuzzlePieceController.h"
#include "jigsaw/PuzzleSceneUICameraController.h"
#include "lostway/CarDrag.h"
#include "lostway/DragBlock.h"
#include "lostway/NumTags.h"
#include "lostway/dragtestred.h"
#include "parts/LineRenderer.h"
#include "stage/Sight.h"

namespace stage {
namespace {

// Drags the crates that fell off the fruit truck to the places with the same fruit.
void Loader(Program& program, Hand& hand) {
    using namespace police;
    for (Ref<DragBlock> crate : FindAll<DragBlock>())
        for (Ref<Tag> place : FindAll<Tag>()) {
            // A place counts as free while its MeshRenderer is disabled, and a crate as movable
            // while its collider is enabled.
            bool fits = place->m_type == crate->Get<Tag>()->m_type && !place->Get<MeshRenderer>()->Enabled();
            if (!fits || !crate->Get<Collider>()->Enabled()) continue;
            hand.Drag(OnScreen(crate->object), OnScreen(place->object));
            return program.Run(0.8f);
        }
    program.Run(0.5f);
}

// Takes one piece of the jigsaw after the other to its slot.
void Puzzler(Program& program, Hand& hand) {
    using namespace police::PuzzleScene;
    for (Ref<PuzzleScenePuzzlePieceController> piece : FindAll<PuzzleScenePuzzlePieceController>()) {
        // Completed pieces and pieces that cannot be touched are skipped; the first of the others
        // is moved.
        auto held = piece->isComplete ? std::nullopt : FindTouchable(*piece->object).point;
        if (!held) continue;
        const Vec3 slot = piece->targetBaseCollider->object->Position();
        hand.Drag(*held, Vec2(PuzzleSceneUICameraController::Instance()->mCamera->ToScreen(slot)));
        break;
    }
    program.Run(0.5f);
}

// Parks the cars of the jam, each at its number.
void Attendant(Program& program, Hand& hand) {
    using police::NumTags;
    for (Ref<police::CarDrag> car : FindAll<police::CarDrag>()) {
        std::optional<Vec2> held = FindTouchable(*car->object).point;
        if (!held || !car->m_isCanClick) continue;
        for (Ref<NumTags> spot : FindAll<NumTags>())
            if (spot->object->tag == "road" && spot->m_tagNum == car->Get<NumTags>()->m_tagNum)
                hand.Drag(*held, OnScreen(spot->object), 0.6f);
        // Reached after the first car that can be touched and clicked, so one call moves no other
        // car.
        break;
    }
    program.Run(0.8f);
}

// Slides the knob of the traffic light along its groove to the green lamp, if necessary out of the wrong branch first.
void Switchman(Program& program, Hand& hand) {
    Ref<police::dragtestred> knob = Find<police::dragtestred>();
    auto away = [&](const Ref<Object>& corner) { return glm::distance(corner->Position(), knob->object->Position()); };
    auto right = std::ranges::min_element(knob->movePath, {}, away), wrong = std::ranges::min_element(knob->movePath2, {}, away);
    std::vector<Ref<Object>> corners{knob->object};
    if (away(*wrong) < away(*right)) {
        // The knob is nearer to the wrong branch, so it first goes back to that branch's start and
        // then along the whole of movePath. If the nearest corner has index 2, the corners are 2,
        // 1, 0 and then all of movePath; reverse_iterator(wrong + 1) refers to wrong itself.
        corners.insert(corners.end(), std::reverse_iterator(wrong + 1), knob->movePath2.rend());
        right = knob->movePath.begin();
    }
    corners.insert(corners.end(), right, knob->movePath.end());
    std::vector<Vec3> places;
    for (const Ref<Object>& corner : corners) places.push_back(knob->m_camera->ToScreen(corner->Position()));
    const police::ZRKTPath way = police::ZRKTPath::Through(places);
    if (knob->isCanMove) hand.Move(1.2f, [&](float share) { return Vec2(way.Evaluate(share)); });
    program.Run(0.5f);
}

}  // namespace

// The first match decides. Without a match no frame runs, and false tells the caller so.
bool HelpOnTheWay(Program& program, Hand& hand) {
    if (Find<police::PuzzleScene::PuzzleScenePuzzlePieceController>()) Puzzler(program, hand);
    else if (Find<police::CarDrag>()) Attendant(program, hand);
    else if (Find<police::DragBlock>()) Loader(program, hand);
    else if (Find<police::dragtestred>()) Switchman(program, hand);
    else return false;
    return true;
}

}  // namespace stage
