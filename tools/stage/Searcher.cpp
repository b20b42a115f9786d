/*
 * Searches the furniture of a cabin, with at most one tap or opening gesture per call of Searcher.
 * While the cabin is idle, it taps the first unfinished piece within reach, or else an arrow that
 * changes the view. While a piece is being handled, Opening tries one kind of mechanism after
 * another until a gesture is made. The caller repeats this, since a piece may need several
 * gestures.
 */
#include "stage/Bots.h"
#include "stage/Sight.h"
#include "woodcabin/CurtainWood.h"
#include "woodcabin/KaoXiangWood.h"
#include "woodcabin/RubbishWood.h"
#include "woodcabin/ShuGuiWood.h"
#include "woodcabin/WeiBoLuWood.h"
#include "woodcabin/YiGuiWood.h"

namespace stage {
namespace {

using namespace police;

// Opens a piece of furniture, with the gesture for the first part that a finger can reach.
class Opening {
public:
    Opening(Object& piece, Hand& hand) : piece(piece), hand(hand) {}

    // Returns false if no part can be reached.
    bool Try() {
        // The chain stops at the first method that made a gesture, so one call makes one gesture
        // at most. Finished doors give nullptr as their handle and are passed over.
        return Press() || Pull<DragOpenWood>([](DragOpenWood& door) { return door.boxCollider->object; }, WayOfDoor) ||
               Pull<OpenShuGuiWood>([](OpenShuGuiWood& door) { return door.isComplete ? nullptr : door.object; },
                                    [](OpenShuGuiWood& door) { return Vec2(door.isLeft ? -1 : 1, 0); }) ||
               TurnPictures() || Unzip() || FitGear() || TurnCrank() || TidyUp();
    }

private:
    // `handle` picks the part to touch; nullptr or an inactive object rules the thing out. On
    // success `at` is the pixel to touch, otherwise it keeps its old value.
    template <class T> Ref<T> Reachable(const std::function<Object*(T&)>& handle, Vec2& at) {
        for (Ref<T> thing : piece.GetAllBelow<T>()) {
            Object* taken = handle(*thing);
            if (!taken || !taken->IsActive()) continue;
            if (Sight sight = FindTouchable(*taken); sight.point) return at = *sight.point, thing;
        }
        return nullptr;
    }
    template <class T> Ref<T> Reachable(Vec2& at) {
        return Reachable<T>([](T& thing) { return thing.object; }, at);
    }
    template <class T> bool Pull(const std::function<Object*(T&)>& handle, const std::function<Vec2(T&)>& way) {
        Ref<T> thing = Reachable<T>(handle, at);
        // At 1280x720 the full way is 448 pixels across or 324 up or down, so a door that opens to
        // the left is dragged by -448, 0.
        if (thing) hand.Drag(at, at + way(*thing) * ToPixels({0.35f, 0.45f}));    // doors open after a third of the screen
        return bool(thing);
    }
    static Vec2 WayOfDoor(DragOpenWood& door) {
        static constexpr Vec2 ways[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}};    // by DragType
        return ways[int(door.dragType)];
    }

    bool Press() {
        Ref<WeiBoLuWood> microwave = Reachable<WeiBoLuWood>([](WeiBoLuWood& m) { return m.button.Get(); }, at);
        if (microwave) hand.Tap(at);
        return bool(microwave);
    }
    bool TurnPictures() {
        // Pictures more than 1 degree from upright come first; the lock is tapped once none of
        // them is left within reach.
        for (Ref<RotaLockWood> picture : piece.GetAllBelow<RotaLockWood>())
            if (std::abs(FindAngle(*picture->object)) > 1 && FindTouchable(*picture->object).point) {
                hand.Turn(*picture->object, 0, 1);
                return true;
            }
        Ref<LockWood> lock = Reachable<LockWood>(at);
        if (lock) hand.Tap(at);
        return bool(lock);
    }
    bool Unzip() {
        auto pull = [](DragZipperWood& zipper) { return zipper.CurrentPrecentage < 1 ? zipper.meshCollider.Get() : nullptr; };
        Ref<DragZipperWood> zipper = Reachable<DragZipperWood>(pull, at);
        if (!zipper) return false;
        std::vector<Vec2> way;
        // Shifts the whole path so that it begins under the finger: if the finger is 10 pixels
        // right of the first stop, it stays 10 pixels right of them all.
        for (const auto& stop : zipper->movePath) way.push_back(at + OnScreen(stop) - OnScreen(zipper->movePath[0]));
        hand.Move(2, Along(way));
        return true;
    }
    bool FitGear() {
        Ref<CurtainWood> curtain = piece.Get<CurtainWood>();
        auto fits = [&](DragGearWood& gear) { return gear.gearType == curtain->gearType ? gear.object : nullptr; };
        // The curtain is tested first because `fits` reads its gear type.
        if (!curtain || !Reachable<DragGearWood>(fits, at)) return false;
        hand.Drag(at, OnScreen(curtain->gearObjs[size_t(curtain->gearType)]));
        return true;
    }
    bool TurnCrank() {
        auto handle = [](RotaGearWood& crank) { return crank.colliderObjs[0].Get(); };
        Ref<RotaGearWood> crank = Reachable<RotaGearWood>(handle, at);
        if (!crank) return false;
        Vec2 middle = OnScreen(crank->object);
        // One full circle around the middle of the crank, starting at 0, +radius. The radius is
        // half a fingertip, 36 pixels at 1280x720.
        hand.Move(2, [&](float share) {
            return middle + Vec2(std::sin(share * 2 * Pi), std::cos(share * 2 * Pi)) * (Fingertip() / 2);
        });
        return true;
    }
    bool TidyUp() {
        Ref<DragRibbshWood> rubbish = Reachable<DragRibbshWood>(at);
        if (!rubbish) return false;
        hand.Drag(at, OnScreen(piece.Get<DragRibbishTeachWood>()->endObj[size_t(rubbish->ribbishType)]) + Vec2(0, Fingertip() / 2));
        return true;
    }

    Object& piece;
    Hand& hand;
    // The pixel that Reachable found last. A gesture has to use it before the next search
    // overwrites it.
    Vec2 at{0};
};

}  // namespace

void Searcher(Program& program, Hand& hand) {
    Ref<InteractWood> cabin = InteractWood::Instance();
    std::vector<Ref<Object>> goals;    // the first one that a finger can reach is tapped
    for (Ref<BaseFurniture> piece : cabin->furnitureScrite) {
        // When all pieces are finished, goals stays empty, and the arrows are not tapped either.
        if (piece->isOncomplete) continue;
        if (cabin->State == WoodHouseState::idle) goals.push_back(piece->object);
        else if (piece->isOnInteract && Opening(*piece->object, hand).Try()) break;
    }
    if (!goals.empty()) {
        Ref<LeftRightButtonWood> arrows = cabin->cameraWood->leftRightButton;
        // At the end of the list, so an arrow is tapped only if no piece can be reached.
        goals.insert(goals.end(), {arrows->leftButton, arrows->rightButton});    // the other pieces are out of view
    }
    for (Ref<Object> goal : goals)
        if (Sight sight = FindTouchable(*goal); sight.point) {
            hand.Tap(*sight.point);
            break;
        }
    // Time passes even when no gesture was possible, so that animations can end before the next
    // call.
    program.Run(0.5f);
}

}  // namespace stage
