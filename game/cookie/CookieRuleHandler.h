#pragma once

#include "cookie/Chain.h"
#include "cookie/CookieMap.h"
#include "ui/Pointer.h"

namespace police {

// The child's finger on the tray: links cookies into a chain, and lets go to have them eaten.
class CookieRuleHandler : public Component, public PointerListener {
public:
    Ref<CookieMap> map;
    Chain chain;
    int count = 0;                       // releases in a row with too short a chain

    void LetGo();                        // drops the chain as if it had never been
    void GenerateEfeect(const PiecePtr& cookie);    // fires its prop
    static Ref<Object> LineEffect(const Piece& from, const Piece& to);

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
    void AddEffect(const PiecePtr& cookie, size_t index);    // shows what the chain has earned there
    void EatChain(const Chain& eaten);
    void UnNeedCookie(const Meal& meal);
    void OnEatUnNeedComplete(const Pieces& cookies);    // they are gone
    void HideIceCookie(const PiecePtr& cookie);
    void RowAndColumnEffect(const Bite& bite);
    void AddTime(const PiecePtr& cookie);
    Routine BombEffect(PiecePtr cookie);
    void AfterBomb(const PiecePtr& cookie);
    Routine Boom();

    std::vector<Ref<Object>> lines;
    int finger = None;
    Vec2 last{0};                        // where it was, pixels
    bool bombActivated = false;          // no finger counts until it has gone off
    static constexpr int None = -1;

    inline static bool isTishi = false;  // the tutorial was understood: idle hints from now on
    inline static int successCount = 0;
};

}  // namespace police
