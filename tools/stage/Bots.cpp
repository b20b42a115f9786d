#include "stage/Bots.h"

#include <algorithm>

#include "base/Random.h"
#include "chase/ParkourGameController.h"
#include "chase/ParkourInputManager.h"
#include "citymap/AStarMap.h"
#include "citymap/ControlMap.h"
#include "citymap/PlayerMoveMap.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/TeacherMap.h"
#include "cookie/CluesBox.h"
#include "cookie/CookieController.h"
#include "jigsaw/PuzzleScenePuzzlePieceController.h"
#include "jigsaw/PuzzleSceneUICameraController.h"
#include "lostway/CarDrag.h"
#include "lostway/DragBlock.h"
#include "lostway/NumTags.h"
#include "lostway/dragtestred.h"
#include "monitor/Monitor.h"
#include "monitor/NumberDrawing.h"
#include "monitor/Recordings.h"
#include "monitor/Tape.h"
#include "monitor/Timeline.h"
#include "parts/LineRenderer.h"
#include "securitycheck/Belt.h"
#include "securitycheck/ClickLeftRightButton.h"
#include "securitycheck/CluesUICheck.h"
#include "securitycheck/SecurityCheckControl.h"
#include "securitycheck/Suitcase.h"
#include "securitycheck/SwitchCheck.h"
#include "stage/Sight.h"
#include "traffic/TrafficGameControl.h"
#include "ui/Canvas.h"

namespace stage {
namespace {

// Touches whatever answers to a finger, and sometimes drags it somewhere else.
void Curious(Program& program, Hand& hand) {
    static Random mood(1);
    std::vector<Vec2> inviting = FindInviting();
    if (inviting.empty()) return program.Run(0.5f);
    auto any = [&] { return inviting[size_t(mood.Range(0, int(inviting.size())))]; };
    if (mood.Range(0, 4) > 0) hand.Tap(any());
    else hand.Drag(any(), mood.Range(0, 2) ? any() : ToPixels({mood.Value(), mood.Value()}));
    program.Run(0.4f);
}

// Where on the screen a place in space is, or where the screen ends on the way there, short of the buttons in its corners.
Vec2 Towards(Vec3 place) {
    Vec2 middle = ToPixels({0.5f, 0.5f}), at = OnScreen(place), room = ToPixels({0.38f, 0.42f});
    Vec2 way = at - middle;
    return middle + way / std::max({1.0f, std::abs(way.x) / room.x, std::abs(way.y) / room.y});
}

// Where the map's guide explains its button, that is tapped first.
bool MayDrive(Hand& hand) {
    if (police::TeacherMap::Instance()->uiShouZhi->object->IsActive())
        if (auto button = FindTouchable(*police::RoadTipsMap::Instance()->button->object).point) hand.Tap(*button);
    return police::ControlMap::mapState == police::MapState::Idle;
}

// The finger stays well ahead of the car, which would hide the road from it.
void DriveTo(Vec3 goal, const Object& car, Hand& hand) {
    hand.Move(glm::distance(goal, car.Position()) / 5 + 0.4f, [&](float) {
        const Vec3 here = car.Position();
        return Towards(here + Normalized(goal - here) * std::max(glm::distance(goal, here), 4.0f));
    });
}

// Knows the town as a child does after some days, and steers the officer's car to whoever has called: always to the next
// corner, with one finger.
void Driver(Program& program, Hand& hand) {
    Ref<police::AStarMap> map = Find<police::AStarMap>();
    if (!map || !MayDrive(hand)) return program.Run(0.5f);
    police::AStarMap::Roads way;
    map->GetRoad([&way](auto roads) { way = std::move(roads); });
    program.Run(0.1f);
    std::ranges::reverse(way);
    size_t corner = 1;
    auto isStraight = [&](size_t i) {
        Vec3 first = way[0]->Position(), there = way[i]->Position();
        return std::abs(first.x - there.x) < 0.1f || std::abs(first.z - there.z) < 0.1f;
    };
    while (corner < way.size() && isStraight(corner)) corner++;
    Vec3 goal = corner < way.size() ? way[corner - 1]->Position() : police::ReporterMap::OfVisit()->endPoint->Position();
    DriveTo(goal, *map->Tavik, hand);
}

// Runs after the robber: swipes as the tutorial's finger does, else towards gifts and over, under or around what comes next.
void Runner(Program& program, Hand& hand) {
    using namespace police::chase;
    using enum DragDirectionEnum;
    auto swipe = [&](DragDirectionEnum way) {
        const Vec2 ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}}, from = ToPixels({0.5f, 0.4f});
        hand.Drag(from, from + ways[int(way)] * 120.0f, 0.05f);
    };
    Ref<ParkourPlayerController> officer = Find<ParkourPlayerController>();
    program.Run(0.03f);
    if (!Find<ParkourInputManager>()) return;    // he runs by himself
    if (officer->isGuiding) return swipe(officer->guideDirection);

    const Vec3 here = officer->Player->object->Position();
    Ref<ParkourObstacle> next;
    float ahead = 8;                              // metres that a child looks ahead
    for (Ref<ParkourObstacle> row : FindAll<ParkourObstacle>()) {
        float distance = row->object->Position().z - here.z;
        if (distance > 0 && distance < ahead && row->Kind() != ObstacleType::none) next = row, ahead = distance;
    }
    if (!next) return;
    bool filled[ChaseRules::Lanes] = {};
    for (const auto& piece : next->ObstacleObject->Children())
        if (piece->IsActive()) filled[ParkourObstacle::GetId(piece->Position())] = true;
    const int lane = ParkourObstacle::GetId(here);
    const bool isGift = next->Kind() == ObstacleType::盾 || next->Kind() == ObstacleType::飞行器;
    if (filled[lane] == isGift || (!isGift && ahead > 1.9f)) return;
    if (isGift) return swipe(filled[0] || (filled[1] && lane == 2) ? Left : Right);
    if (next->Kind() == ObstacleType::箱子)
        return swipe(lane > 0 && !filled[lane - 1] ? Left : lane < 2 && !filled[lane + 1] ? Right : Up);
    swipe(ChaseRules::Clears(next->Kind(), ParkourAnimationStates::Jump) ? Up : Down);
}

// Links all cookies of a kind that touch one after another: golden ones first, as long as there are three. At the end it
// opens the boxes.
void Baker(Program& program, Hand& hand) {
    using namespace police;
    Ref<CookieController> game = CookieController::Instance();
    for (Ref<BoxIndex> box : CluesBox::Instance()->boxIndexes)
        if (CluesBox::Instance()->isBoxMoveOver && !box->isOpen) {
            hand.Tap(OnScreen(box->object->ToWorld({0, 0.4f, 0})));
            return program.Run(0.8f);
        }
    Pieces best;
    for (const PiecePtr& first : game->map->board.All()) {
        Pieces way{first};
        for (bool longer = true; longer;) {
            longer = false;
            for (const PiecePtr& next : game->map->board.All()) {
                if (next->type != first->type || std::ranges::find(way, next) != way.end()) continue;
                if (!Chain::IsCookiesAround(*way.back(), *next)) continue;
                way.push_back(next);
                longer = true;
                break;
            }
        }
        auto worth = [](const Pieces& chain) {
            auto eaten = std::ranges::count_if(chain, [](const PiecePtr& cookie) { return !cookie->isIceEffect; });
            return int(chain.size()) + (eaten >= 3 && chain[0]->type == CookieType::ClueBox ? 100 : 0);
        };
        if (best.empty() || worth(way) > worth(best)) best = way;
    }
    if (best.size() < 3) return program.Run(0.3f);
    hand.Move(0.3f * float(best.size()), [&](float share) {
        float at = share * float(best.size() - 1);
        size_t leg = std::min(size_t(at), best.size() - 2);
        Vec3 from = Cookie::PlaceOf(best[leg]->i, best[leg]->j), to = Cookie::PlaceOf(best[leg + 1]->i, best[leg + 1]->j);
        return OnScreen(engine::Lerp(from, to, at - float(leg)));
    });
    program.Run(1.2f);
}

// Traces the digit on the writing board: takes the arrow where it is and follows the line.
void Writer(Program& program, Hand& hand) {
    program.Run(0.2f);
    Ref<police::MonitorScene::DraggingArrowController> arrow = Find<police::MonitorScene::DraggingArrowController>();
    if (!arrow || arrow->object->LocalScale().x == 0) return;
    const Vec2 start(arrow->object->Position());
    auto fromArrow = [start](Vec2 point) { return glm::distance(point, start); };
    std::vector<Vec2> way;
    for (Ref<police::LineRenderer> line : FindAll<police::LineRenderer>()) {
        if (!line->object->name.starts_with("IndicationLine") || line->object->Parent()->LocalScale().x == 0) continue;
        std::vector<Vec2> points;
        for (Ref<Object> point : line->pathPoints) points.push_back(Vec2(point->Position()));
        if (points.empty()) continue;
        points.erase(points.begin(), std::ranges::min_element(points, {}, fromArrow));
        if (way.empty() || fromArrow(points.front()) < fromArrow(way.front())) way = points;
    }
    way.insert(way.begin(), start);
    const Ref<Canvas> board = arrow->object->GetAbove<Canvas>();
    hand.Move(1.5f, [&](float share) {
        const float place = share * float(way.size() - 1);
        const size_t last = std::min(size_t(place), way.size() - 2);
        return Vec2(board->ToScreen(Vec3(glm::mix(way[last], way[last + 1], place - float(last)), 0)));
    });
}

// Looks for the lost puppy: does what can be done, and stops to look once the dog is there.
void Detective(Program& program, Hand& hand) {
    using namespace police::MonitorScene;
    auto finger = [](const auto& thing) { return FindTouchable(*thing->object).point; };
    if (auto button = finger(MonitorStartButtonController::Instance())) hand.Tap(*button);
    else if (auto tape = finger(TapeController::Instance()))
        hand.Drag(*tape, OnScreen(MonitorTapeSlotController::Instance()->object));
    else if (auto knob = finger(MonitorScreenPanelProgressBarIndicatorController::Instance());
             knob && !MonitorScreenControllerV2::Instance()->walkers.at(DogClip)->object->IsActive()) {
        static float way = 1;    // and back again from the end
        hand.Drag(*knob, *knob + Vec2(way * Fingertip() * 2, 0));
        if (finger(MonitorScreenPanelProgressBarIndicatorController::Instance()) == knob) way = -way;
    } else Writer(program, hand);
    program.Run(1);
}

// Pulls the lever, and looks through one suitcase after the other for what the board shows.
void Inspector(Program& program, Hand& hand) {
    using namespace police;
    Ref<SwitchCheck> lever = SwitchCheck::Instance();
    Ref<ClickLeftRightButton> strip = ClickLeftRightButton::Instance();
    auto finger = [](Ref<Object> thing) { return FindTouchable(*thing).point; };
    auto isSought = [](Ref<SpriteButtonCheck> thing) {
        auto shows = [thing](Ref<ClueCheck> clue) { return clue->old->sprite == thing->spriteRender->sprite; };
        return !thing->isComplete && std::ranges::any_of(CluesUICheck::Instance()->cluesUIs, shows);
    };
    if (strip->isStart && !SecurityCheckControl::Instance()->isGameOver) {
        auto things = strip->centerObj->GetAllBelow<SpriteButtonCheck>();
        auto sought = std::ranges::find_if(things, isSought);
        static bool goesLeft = true;    // and back again from the last one
        if (auto place = finger(sought != things.end() ? (*sought)->object : goesLeft ? strip->leftButton : strip->rightButton))
            hand.Tap(*place);
        else if (sought == things.end()) goesLeft = !goesLeft;
    } else if (lever->isStart && !LuggageCheck::Instance()->isComplete) {
        if (auto handle = finger(lever->meshCollider)) hand.Drag(*handle, *handle + Vec2(Fingertip() * 2, 0));
    }
    program.Run(0.8f);
}

// Draws the way of each waiting car to the road that has its colour, somewhere between the gate and the sign.
void Dispatcher(Program& program, Hand& hand) {
    static Random mood(1);
    Ref<police::TrafficGameControl> game = Find<police::TrafficGameControl>();
    for (Ref<police::DragCarTraffic> car : game->carList) {
        if (car->carState != police::CarState::TriggerStart || car->isTriggerOther) continue;
        std::optional<Vec2> held = FindTouchable(*car->object).point;
        auto sign = std::ranges::find(game->pathEndTraffic, car->carDataConfig.carColor,
                                      [](const auto& each) { return each->colorType; });
        Vec3 goal = (*sign)->endPoint->Position();
        goal.x = mood.Range(-4.0f, goal.x);
        if (held) hand.Drag(*held, OnScreen(goal), mood.Range(0.3f, 1.0f));
        break;
    }
    program.Run(mood.Range(0.1f, 0.8f));
}

// Carries the crates that fell off the fruit truck to where the same fruit is painted.
void Loader(Program& program, Hand& hand) {
    using namespace police;
    for (Ref<DragBlock> crate : FindAll<DragBlock>())
        for (Ref<Tag> place : FindAll<Tag>()) {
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
        auto held = piece->isComplete ? std::nullopt : FindTouchable(*piece->object).point;
        if (!held) continue;
        const Vec3 slot = piece->targetBaseCollider->object->Position();
        hand.Drag(*held, Vec2(PuzzleSceneUICameraController::Instance()->mCamera->ToScreen(slot)));
        break;
    }
    program.Run(0.5f);
}

// Parks the cars of the jam, each where its number stands.
void Attendant(Program& program, Hand& hand) {
    using police::NumTags;
    for (Ref<police::CarDrag> car : FindAll<police::CarDrag>()) {
        std::optional<Vec2> held = FindTouchable(*car->object).point;
        if (!held || !car->m_isCanClick) continue;
        for (Ref<NumTags> spot : FindAll<NumTags>())
            if (spot->object->tag == "road" && spot->m_tagNum == car->Get<NumTags>()->m_tagNum)
                hand.Drag(*held, OnScreen(spot->object), 0.6f);
        break;
    }
    program.Run(0.8f);
}

// Slides the knob of the traffic light along its groove to the green lamp, from wherever it is: out of the wrong fork first.
void Switchman(Program& program, Hand& hand) {
    Ref<police::dragtestred> knob = Find<police::dragtestred>();
    auto away = [&](const Ref<Object>& corner) { return glm::distance(corner->Position(), knob->object->Position()); };
    auto right = std::ranges::min_element(knob->movePath, {}, away), wrong = std::ranges::min_element(knob->movePath2, {}, away);
    std::vector<Ref<Object>> corners{knob->object};
    if (away(*wrong) < away(*right)) {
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

// Whatever the ride with the little hedgehog asks for; false while there is only the road.
bool HelpOnTheWay(Program& program, Hand& hand) {
    if (Find<police::PuzzleScene::PuzzleScenePuzzlePieceController>()) Puzzler(program, hand);
    else if (Find<police::CarDrag>()) Attendant(program, hand);
    else if (Find<police::DragBlock>()) Loader(program, hand);
    else if (Find<police::dragtestred>()) Switchman(program, hand);
    else return false;
    return true;
}

void Townsman(Program& program, Hand& hand) {
    if (!HelpOnTheWay(program, hand)) Driver(program, hand);
}

// Drives only where the map shows it: as the hand slides along the road, then along the trails. At the end of one it asks the
// button for the next.
void Follower(Program& program, Hand& hand) {
    if (HelpOnTheWay(program, hand)) return;
    if (!MayDrive(hand)) return program.Run(0.3f);
    const police::ShowTipsByAStarMap& hints = *police::ShowTipsByAStarMap::Instance();
    const Object& car = *hints.aStar->Tavik;
    Vec3 goal;
    if (Ref<Animator> shown = police::TeacherMap::Instance()->anima; shown && shown->object->IsActive()) {
        const Vec3 start = shown->object->Position();
        do {
            goal = shown->object->Position();
            program.Run(0.1f);
        } while (glm::distance(shown->object->Position(), start) > glm::distance(goal, start));
        if (goal == start) return;
    } else {
        static Ref<Object> followed;
        const Ref<Object> last = hints.pathEffectList.empty() ? nullptr : hints.pathEffectList.back();
        if (last == followed) {
            if (auto button = FindTouchable(*police::RoadTipsMap::Instance()->button->object).point) hand.Tap(*button);
            return program.Run(0.5f);
        }
        followed = last;
        goal = last->Position() - last->Forward() * 3.0f;    // it looks back
    }
    DriveTo(goal, car, hand);
    program.Run(0.3f);
}

// Knows nothing of streets, and points straight at whoever has called. Who gets nowhere so follows the trails instead.
void Pointer(Program& program, Hand& hand) {
    static bool isLost = false;
    if (isLost) return Follower(program, hand);
    if (HelpOnTheWay(program, hand)) return;
    if (!MayDrive(hand)) return program.Run(0.3f);
    const Object& car = *police::ShowTipsByAStarMap::Instance()->aStar->Tavik;
    const Vec3 before = car.Position();
    hand.Move(1.5f, [](float) { return Towards(police::ReporterMap::OfVisit()->NPC->Position()); });
    isLost = glm::distance(car.Position(), before) < 1;
    program.Run(0.3f);
}

// Plays the game of whichever case it is.
void Player(Program& program, Hand& hand) {
    static const std::map<std::string, Bot> games = {
        {"查看监控场景", Detective},
        {"chibinggan", Baker},
        {"抢劫案", Runner},
        {"地铁安监场景", Inspector},
        {"小木屋", Searcher},
        {"交通堵塞案简单", Dispatcher},
        {"交通堵塞案中等", Dispatcher},
        {"交通堵塞案高级", Dispatcher},
    };
    auto game = games.find(scenes.Active());
    (game == games.end() ? Townsman : game->second)(program, hand);
}

}  // namespace

const std::map<std::string, Bot>& Bots() {
    static const std::map<std::string, Bot> bots = {{"curious", Curious}, {"driver", Driver}, {"follower", Follower},
                                                     {"player", Player}, {"pointer", Pointer}, {"writer", Writer}};
    return bots;
}

}  // namespace stage
