/*
 * Plays the luggage check, one action per call. While the strip is started, it taps a thing whose
 * sprite is among the clues, or else a side button; otherwise, if the lever is started, it drags
 * the lever's handle to the right. The game then runs for 0.8 seconds, even if there was nothing
 * to do.
 */
#include "stage/Bots.h"

#include <algorithm>

#include "securitycheck/Belt.h"
#include "securitycheck/ClickLeftRightButton.h"
#include "securitycheck/CluesUICheck.h"
#include "securitycheck/SecurityCheckControl.h"
#include "securitycheck/Suitcase.h"
#include "securitycheck/SwitchCheck.h"
#include "stage/Sight.h"

namespace stage {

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
        static bool goesLeft = true;    // reversed at each end
        // A sought thing that cannot be touched is not tapped, and the direction stays. Only an
        // untouchable side button reverses it.
        if (auto place = finger(sought != things.end() ? (*sought)->object : goesLeft ? strip->leftButton : strip->rightButton))
            hand.Tap(*place);
        else if (sought == things.end()) goesLeft = !goesLeft;
    } else if (lever->isStart && !LuggageCheck::Instance()->isComplete) {
        if (auto handle = finger(lever->meshCollider)) hand.Drag(*handle, *handle + Vec2(Fingertip() * 2, 0));
    }
    program.Run(0.8f);
}

}  // namespace stage
