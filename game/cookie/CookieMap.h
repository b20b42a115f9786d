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
    std::optional<Oven> oven;            // once the game has begun
    std::array<PiecePtr, 3> threeCookies;    // of the lesson, before the shade
    Ref<Object> kaoXiang;                // what cookies fall from; jumps when they come
    Ref<Object> successMask;
    int count = 0;                       // how often it was filled

    Ref<Cookie> Get(const PiecePtr& cookie) const;    // missing when it isn't on the tray
    void Set(const PiecePtr& cookie, int i, int j);   // what lies there is gone
    Ref<Cookie> Show(const PiecePtr& cookie);         // a new one, in its cell
    Ref<Cookie> Remove(const PiecePtr& cookie);       // whoever calls has it now; missing when it isn't on the tray
    void Take(const PiecePtr& cookie);                // and it is gone

    void FillBoard();                    // anew if need be, until a chain is possible
    Routine FillCookie();                // closes the gaps first, and lets the child see it
    void ShakeCookies();                 // all of them
    bool IsEffectiveMap(bool isTishi);   // whether a chain is possible; as a hint its cookies shake
    bool isGenerate() const { return !line.empty(); }    // hint lines are drawn, after three releases in vain
    void HideHintLines();

    void ForceRemoveOtherCookies() {}

    void GenerateThreeCookies();         // for the lesson, of the kind that is wanted: aslant
    void GenerateThreeVerticalCookies();
    void GenerateThreeCookies2();        // round a corner
    void LightLesson(const Pieces& linked);    // they are before the shade, and what the child links with them
    void LowerThreeCookies();            // they are like the others again
    void Thaw();                         // the game is won: all can be eaten
    Routine GetPosition();               // the game is won: ten cookies get props, which fire one after another

    static void Describe(Type<CookieMap>& type);

private:
    void SortAndGetMissing();
    void MoveToEmpty();
    void FillEmptySpots();
    void Fill();                         // all three
    void Clear();
    void Generate(CookieType type, std::array<std::pair<int, int>, 3> cells);
    Routine GenerateRowAndColumnEffect();

    std::map<PiecePtr, Ref<Cookie>> cookies;
    std::array<int, Board::Size> missing{};
    Pieces MoveCookies;                  // have sunk, and are yet to be seen sinking
    std::vector<Ref<Object>> line;       // of the hint
};

}  // namespace police
