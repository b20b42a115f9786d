/*
 * Turns the movement of a finger into a chain of cookies and, when it is lifted, serves the chain
 * and refills the tray. StillDown passes the cookie under each sampled point to `chain` and shows
 * the result by size, glow and sound. ButtonUp restores the looks; a long enough chain goes on to
 * AfterUp, which starts the clearing and Fill. While `isFilling` is set, input is ignored.
 */
#include "trials/EventListener.h"

#include "core/ObjectExtensions.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"
#include "view/Camera.h"

namespace police {

void EventListener::OnFrame() {
    if (isFilling || !Controller::Instance()->isBegin) return;
    if (input.Pressed()) {
        isDown = true;
        last = input.Pointer();
    }
    if (!isDown) return;
    if (!input.Held()) return ButtonUp();
    // A quick finger jumps from frame to frame: also check the points between.
    const Vec2 from = std::exchange(last, input.Pointer());
    // One sample per 2% of the screen height: at height 1000, a jump of 50 pixels gives 3 steps. A
    // resting finger still gives 1.
    const int steps = int(glm::distance(from, last) / (float(screen.height) * 0.02f)) + 1;
    for (int step = 1; step <= steps; step++) StillDown(from + (last - from) * (float(step) / float(steps)));
}

Ref<Cookie> EventListener::CookieAt(Vec2 screenPoint) const {
    const Ref<Controller> board = Controller::Instance();
    const Ray ray = Camera::Main()->RayThrough(screenPoint);
    // Where the ray meets the plane of the tray.
    const Vec3 finger = ray.At((board->Cube->Position().z - ray.from.z) / ray.direction.z);
    const Vec3 first = Controller::PlaceOf(0, 0), cell = Controller::PlaceOf(1, 1) - first;
    const Vec3 at = board->Cube->ToLocal(finger) - first;
    // Rounds to the nearest cell: the local point (2.3, 1.5) is (1.6, 0.95) from the first centre,
    // which gives column 1, row 1.
    const int X = int(std::lround(at.x / cell.x)), Y = int(std::lround(at.y / cell.y));
    if (X < 0 || Y < 0 || X >= Controller::Size || Y >= Controller::Size) return nullptr;
    const Ref<Cookie> cookie = board->Cubes[size_t(X)][size_t(Y)];
    return cookie && !cookie->isMoving ? cookie : nullptr;
}

void EventListener::StillDown(Vec2 screenPoint) {
    const Ref<Cookie> target = CookieAt(screenPoint);
    if (!target) return;
    // Must be read before Enter, which can change the chain. Null means that this cookie starts
    // it.
    const PiecePtr end = chain.Length() ? chain.Cookies().back() : nullptr;
    const Chain::Step step = chain.Enter(target->piece, chance);
    if (step == Chain::Step::None) return;

    const Ref<Controller> board = Controller::Instance();
    const bool isLinked = step == Chain::Step::Linked;
    // A linked step changes the cookie under the finger, any other step the former end of the
    // chain.
    const Ref<Cookie> changed = isLinked ? target : board->Cubes[size_t(end->i)][size_t(end->j)];
    ScaleTo(changed->object, Vec3(isLinked ? 1.2f : 1), 0.5f);
    changed->Get<Glow>()->SetEnabled(isLinked);
    // Seven sounds in turn: length 7 plays number 7, length 8 number 1 again.
    Sounds().PlaySceneSound("CJ05_01糖果连接-" + std::to_string((chain.Length() - 1) % 7 + 1));
    if (end) return;
    // Needs a cookie in every slot.
    for (const auto& column : board->Cubes)
        for (const Ref<Cookie>& cookie : column)
            if (cookie->type != target->type) otherCookies.emplace_back(cookie)->Darken();
}

void EventListener::ButtonUp() {
    isDown = false;
    const Ref<Controller> board = Controller::Instance();
    for (const Ref<Cookie>& cookie : std::exchange(otherCookies, {})) cookie->Resume();
    for (const PiecePtr& piece : chain.Cookies()) {
        const Ref<Cookie> cookie = board->Cubes[size_t(piece->i)][size_t(piece->j)];
        cookie->Resume();
        // The cookies of a long chain get their scale from Serve instead.
        if (!chain.IsLongEnough()) ScaleTo(cookie->object, Vec3(1), 0.5f);
    }
    if (chain.IsLongEnough()) AfterUp();
    // Last, because AfterUp still reads the chain.
    chain.Clear();
}

void EventListener::AfterUp() {
    const Ref<Controller> board = Controller::Instance();
    for (const PiecePtr& piece : chain.Cookies())
        board->Cubes[size_t(piece->i)][size_t(piece->j)]->object->SetParent(finalCubes.Get());
    board->Serve(chain.Cookies());
    Start(DestroyChild());
    Start(Fill());
}

Routine EventListener::DestroyChild() {
    // As long as the flight that Serve starts.
    co_await GameSeconds(0.3);
    DestroyChildren(*finalCubes);
}

// Fills the gaps, column by column from below. The next cookie above falls into a gap; the oven drops the missing ones.
Routine EventListener::Fill() {
    isFilling = true;
    co_await GameSeconds(0.3);
    const Ref<Controller> board = Controller::Instance();
    board->kaoXiang->SetBool("begin", true);
    for (int X = 0; X < Controller::Size; X++) {
        auto& column = board->Cubes[size_t(X)];
        for (int m = 0; m < Controller::Size; m++) {
            if (column[size_t(m)]) continue;
            const auto above = std::find_if(column.begin() + m, column.end(), [](const auto& cookie) { return bool(cookie); });
            if (above == column.end()) {
                // Nothing is left above, so this fills the rest of the column.
                co_await board->CreateCookies(Controller::Size - m, X, m);
                break;
            }
            // The slot above becomes a gap for a later m: if row 1 is empty, the cookie of row 2
            // goes there, and row 2 is filled next.
            const Ref<Cookie> old = std::exchange(*above, nullptr);
            old->object->Destroy();
            // The cookie doesn't slide down: a new one of its type drops from the top.
            const Ref<Cookie> fresh = board->Drop(old->type, X, m, 0.3f);
            co_await Until([fresh] { return !fresh->isMoving; });
        }
    }
    board->kaoXiang->SetBool("begin", false);
    isFilling = false;
}

}  // namespace police
