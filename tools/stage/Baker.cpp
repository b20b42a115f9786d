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

}  // namespace stage
