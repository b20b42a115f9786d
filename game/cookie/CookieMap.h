#pragma once

#include <map>
#include <optional>

#include "cookie/Cookie.h"
#include "cookie/Oven.h"

namespace police {

// Shows the board as cookies on the tray: they drop in, sink into gaps, and are removed. During the tutorial, a dark layer
// covers the shop. The cookies that the child should link are in front of the dark layer.
// A cookie may carry a prop: a bonus such as more time or a blast.
class CookieMap : public Component {
public:
    Board board;
    std::optional<Oven> oven;            // not set until the game begins
    std::array<PiecePtr, 3> threeCookies;    // the tutorial's cookies, in front of the dark layer
    Ref<Object> kaoXiang;                // the awning from which cookies fall; it stretches briefly when new ones drop
    Ref<Object> successMask;             // a festive light during the blasts after a win
    int count = 0;                       // number of times that the tray was filled

    Ref<Cookie> Get(const PiecePtr& cookie) const;    // returns the visible cookie; null if not on the tray
    void Set(const PiecePtr& cookie, int i, int j);   // puts the cookie on the board; destroys any cookie that was there
    Ref<Cookie> Show(const PiecePtr& cookie);         // creates the visible cookie in its cell
    // Takes the cookie off the tray and returns it; null if not found. The caller must destroy it.
    Ref<Cookie> Remove(const PiecePtr& cookie);
    void Take(const PiecePtr& cookie);                // takes the cookie off the tray and destroys it

    void FillBoard();                    // drops cookies into all gaps; replaces all cookies if the full tray has no chain
    Routine FillCookie();                // calls FillBoard after half a second, so that the child sees the gaps
    void ShakeCookies();
    bool IsEffectiveMap(bool isTishi);   // true if a chain is possible; isTishi: also shakes the chain's cookies, as a hint
    bool isGenerate() const { return !line.empty(); }    // true while lines show a possible chain, as a hint
    void HideHintLines();

    void ForceRemoveOtherCookies() {}

    void GenerateThreeCookies();         // for the tutorial's first chain: creates three cookies that the customer wants
    void GenerateThreeVerticalCookies(); // like GenerateThreeCookies, but in a column
    void GenerateThreeCookies2();        // for the tutorial's second chain: creates three purple cookies in an L shape
    void LightLesson(const Pieces& linked);    // shows threeCookies and `linked` in front of the dark layer
    void LowerThreeCookies();            // puts threeCookies behind the dark layer again
    void Thaw();                         // after a win: melts all ice
    Routine GetPosition();               // after a win: puts blasts on ten cookies and triggers them one by one

    static void Describe(Type<CookieMap>& type);

private:
    void SortAndGetMissing();
    void MoveToEmpty();
    void FillEmptySpots();
    void Fill();                         // moves cookies into the gaps, and creates new cookies for the remaining gaps
    void Clear();
    void Generate(CookieType type, std::array<std::pair<int, int>, 3> cells);
    Routine GenerateRowAndColumnEffect();

    std::map<PiecePtr, Ref<Cookie>> cookies;
    std::array<int, Board::Size> missing{};
    Pieces MoveCookies;                  // cookies that have sunk on the board, but not yet on the screen
    std::vector<Ref<Object>> line;       // lines that show a possible chain, as a hint
};

}  // namespace police
