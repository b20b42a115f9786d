/*
 * Makes one move in the cookie game for each call. Once the boxes have moved, it taps one that is
 * still closed; otherwise it builds a chain from each piece on the board and slides the finger
 * along the best one.
 */
#include "stage/Bots.h"

#include <algorithm>

#include "cookie/CluesBox.h"
#include "cookie/CookieController.h"
#include "stage/Sight.h"

namespace stage {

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
        // Greedy: appends the first unused neighbour of the same type and starts the search again.
        // It never steps back, so a longer chain can be missed.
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
            // Three ClueBox cookies without the ice effect score 103, so they beat a plain chain
            // of ten, which scores 10.
            auto eaten = std::ranges::count_if(chain, [](const PiecePtr& cookie) { return !cookie->isIceEffect; });
            return int(chain.size()) + (eaten >= 3 && chain[0]->type == CookieType::ClueBox ? 100 : 0);
        };
        if (best.empty() || worth(way) > worth(best)) best = way;
    }
    if (best.size() < 3) return program.Run(0.3f);
    std::vector<Vec2> way;
    for (const PiecePtr& cookie : best) way.push_back(OnScreen(Cookie::PlaceOf(cookie->i, cookie->j)));
    hand.Move(0.3f * float(way.size()), Along(way));
    program.Run(1.2f);
}

}  // namespace stage
