#pragma once

#include <map>
#include <optional>

#include "cookie/Cookie.h"
#include "cookie/Oven.h"

namespace police {

// Shows the board: cookies drop onto the tray, sink into gaps, and are taken off.
class CookieMap : public Component {
public:
    Board board;
    std::optional<Oven> oven;            // empty until the game begins
    std::array<PiecePtr, 3> threeCookies;    // the tutorial's cookies, in front of the dark layer
    Ref<Object> kaoXiang;                // cookies fall from it; it jumps when they do
    Ref<Object> successMask;
    int count = 0;                       // how often the tray was filled

    Ref<Cookie> Get(const PiecePtr& cookie) const;    // null if not on the tray
    void Set(const PiecePtr& cookie, int i, int j);   // removes the old cookie there
    Ref<Cookie> Show(const PiecePtr& cookie);         // creates the visible cookie in its cell
    Ref<Cookie> Remove(const PiecePtr& cookie);       // the caller now owns it; null if not on the tray
    void Take(const PiecePtr& cookie);                // removes and destroys it

    void FillBoard();                    // repeats until a chain is possible
    Routine FillCookie();                // FillBoard, after the gaps were visible for a moment
    void ShakeCookies();
    bool IsEffectiveMap(bool isTishi);   // true if a chain is possible; isTishi: also shakes it as a hint
    bool isGenerate() const { return !line.empty(); }    // hint lines are visible, after three failed chains
    void HideHintLines();

    void ForceRemoveOtherCookies() {}

    void GenerateThreeCookies();         // for the tutorial, of the wanted type: a diagonal
    void GenerateThreeVerticalCookies();
    void GenerateThreeCookies2();        // around a corner
    void LightLesson(const Pieces& linked);    // shows threeCookies and `linked` in front of the dark layer
    void LowerThreeCookies();            // moves threeCookies back to the normal layer
    void Thaw();                         // after a win: melts all ice
    Routine GetPosition();               // after a win: ten cookies get props, which fire one after another

    static void Describe(Type<CookieMap>& type);

private:
    void SortAndGetMissing();
    void MoveToEmpty();
    void FillEmptySpots();
    void Fill();                         // does the three steps above
    void Clear();
    void Generate(CookieType type, std::array<std::pair<int, int>, 3> cells);
    Routine GenerateRowAndColumnEffect();

    std::map<PiecePtr, Ref<Cookie>> cookies;
    std::array<int, Board::Size> missing{};
    Pieces MoveCookies;                  // have sunk on the board, but not yet on the screen
    std::vector<Ref<Object>> line;       // lines of the hint
};

}  // namespace police
