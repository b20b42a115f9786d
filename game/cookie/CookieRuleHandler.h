#pragma once

#include "cookie/Chain.h"
#include "cookie/CookieMap.h"
#include "ui/Pointer.h"

namespace police {

// Handles the finger on the tray: it links cookies into a chain, which is eaten on release.
// Some cookies carry a prop: a bonus such as more time or a blast. Long chains earn new props.
class CookieRuleHandler : public Component, public PointerListener {
public:
    Ref<CookieMap> map;
    Chain chain;
    int count = 0;                       // number of successive chains that were too short

    void LetGo();                        // cancels the chain: nothing is eaten
    void GenerateEfeect(const PiecePtr& cookie);    // triggers the cookie's prop and shows the result
    static Ref<Object> LineEffect(const Piece& from, const Piece& to);    // creates the line between two linked cookies

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    static void Describe(Type<CookieRuleHandler>& type);

private:
    PiecePtr RayCast(Vec2 position) const;    // the cookie under the finger
    bool IsBlocked() const;
    void MouseDownHandler(Vec2 position);
    void MouseEnterHandler(Vec2 position);
    void MouseUpHandler();

    void ShowChain();
    // Shows one prop on a cookie of the chain. A bomb that the chain has earned comes first, then the prop that the cookie
    // already had, then any other prop that the chain has earned.
    void AddEffect(const PiecePtr& cookie, size_t index);
    void EatChain(const Chain& eaten);
    void UnNeedCookie(const Meal& meal);    // shows the effects of an eaten chain or a triggered prop
    void OnEatUnNeedComplete(const Pieces& cookies);    // removes the eaten cookies
    void HideIceCookie(const PiecePtr& cookie);
    void RowAndColumnEffect(const Bite& bite);
    void AddTime(const PiecePtr& cookie);
    Routine BombEffect(PiecePtr cookie);
    void AfterBomb(const PiecePtr& cookie);
    Routine Boom();

    std::vector<Ref<Object>> lines;
    int finger = None;
    Vec2 last{0};                        // the finger's last position, pixels
    bool bombActivated = false;          // touches are ignored until the bomb has exploded
    static constexpr int None = -1;

    inline static bool isTishi = false;  // true after the tutorial (not saved): a child who does nothing gets hints
    inline static int successCount = 0;
};

}  // namespace police
