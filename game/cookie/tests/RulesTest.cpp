#include <gmock/gmock.h>

#include <algorithm>

#include "base/Text.h"
#include "cookie/Chain.h"
#include "memory/CaseState.h"

using namespace police;
using enum CookieEffectType;

namespace {

const std::vector<CookieType> All{CookieType::Blue, CookieType::Green, CookieType::Purple, CookieType::ClueBox,
                                  CookieType::Yellow};

using Cells = std::vector<std::pair<int, int>>;

// A tray as it is seen, the highest row first: b g p c y are cookies, capital ones frozen, "." is a gap.
Board Tray(const std::vector<std::string>& rows) {
    static const std::string letters = "bgpcy";
    Board board;
    for (int j = 0; j < Board::Size; j++)
        for (int i = 0; i < Board::Size; i++) {
            char letter = rows[size_t(Board::Size - 1 - j)][size_t(i)];
            if (letter == '.') continue;
            bool isFrozen = letter < 'a';
            CookieType type = All[letters.find(isFrozen ? char(letter + 32) : letter)];
            board.Set(std::make_shared<Piece>(Piece{type, isFrozen}), i, j);
        }
    return board;
}

Chain Linked(const Board& board, const Cells& cells, Random& chance) {
    Chain chain;
    for (auto [i, j] : cells) chain.Enter(board.Get(i, j), chance);
    return chain;
}

class CookieRules : public testing::Test {
protected:
    Random chance{7};
    Oven oven{All, CookieType::Purple, LevelType::Easy, chance};
    // A snake through the whole tray, from its lower left corner.
    Cells Snake(size_t length) {
        Cells cells;
        for (int n = 0; n < int(length); n++) cells.push_back({n / 5 % 2 ? 4 - n % 5 : n % 5, n / 5});
        return cells;
    }
    const std::vector<std::string> blue = std::vector<std::string>(5, "bbbbb");
};

TEST_F(CookieRules, CookiesSinkIntoGapsInTheirOrder) {
    Board board = Tray({"b....", "..b..",    //
                        "g.b..", ".....", "p.b.."});
    PiecePtr top = board.Get(0, 4);
    Pieces moved;
    EXPECT_EQ(board.SortAndGetMissing(moved), (std::array<int, 5>{2, 5, 2, 5, 5}));
    EXPECT_EQ(board.Get(0, 1)->type, CookieType::Green);
    EXPECT_EQ(board.Get(0, 2), top);
    EXPECT_EQ(top->j, 2);
    EXPECT_EQ(moved.size(), 4u);
}

TEST_F(CookieRules, FindsDiagonalChains) {
    EXPECT_EQ(Tray({"b....", ".b...", "..b..", ".....", "....."}).FindChain(All).size(), 3u);
    EXPECT_TRUE(Tray({"bb.b.", "..g..", "b.g.b", ".....", "gg..."}).FindChain(All).empty());
}

TEST_F(CookieRules, FingerLinksNeighboursAndUndoesTheLast) {
    Board board = Tray({"bbbbb", "bgbbb", "bbbbb", "bbbbb", "bbbbb"});
    Chain chain = Linked(board, {{0, 4}, {1, 3}, {0, 3}, {3, 3}, {0, 2}}, chance);    // green, and one too far away
    EXPECT_EQ(chain.Length(), 3u);
    EXPECT_EQ(chain.Enter(board.Get(0, 4), chance), Chain::Step::None);
    EXPECT_EQ(chain.Enter(board.Get(0, 3), chance), Chain::Step::TakenBack);
    EXPECT_FALSE(chain.Has(board.Get(0, 2)));
}

TEST_F(CookieRules, LongChainsEarnProps) {
    Board board = Tray(blue);
    struct Case {
        size_t length, place;                   // of the prop, from 0
        std::vector<CookieEffectType> props;    // any of these
    };
    for (const Case& test : {Case{4, 3, {NoEfeect}}, Case{5, 4, {AddTime}}, Case{6, 4, {AddTime}}, Case{7, 4, {NoEfeect}},
                             Case{7, 6, {RowDelete, ColumnDelete}}, Case{10, 9, {NoEfeect}}, Case{11, 10, {Bomb}},
                             Case{12, 10, {NoEfeect}}, Case{12, 11, {Bomb}}}) {
        Chain chain = Linked(board, Snake(test.length), chance);
        EXPECT_THAT(test.props, testing::Contains(chain.EarnedAt(test.place))) << test.length;
    }
}

TEST_F(CookieRules, EatenChainLeavesItsPropAndFrozenCookies) {
    for (int place : {1, 4}) {    // of the frozen cookie; the prop lies on the last one
        std::vector<std::string> rows = blue;
        rows[4][size_t(place)] = 'B';
        Board board = Tray(rows);
        PiecePtr frozen = board.Get(place, 0);
        Meal meal = Linked(board, Snake(5), chance).Eat(board, oven);
        ASSERT_EQ(meal.bites.size(), 1u);
        EXPECT_EQ(meal.bites[0].cookies.size(), 4u);
        EXPECT_EQ(board.Get(place, 0), frozen);
        EXPECT_FALSE(frozen->isIceEffect);
        EXPECT_EQ(board.Get(4, 0)->Daoju, AddTime);
        EXPECT_FALSE(board.Get(0, 0));
    }
}

TEST_F(CookieRules, BlastFiresThePropsThatItHits) {
    Board board = Tray({"ggggg", "ggggg", "gGggg", "ggggg", "ggggg"});
    board.Get(0, 2)->Daoju = RowDelete;
    board.Get(3, 2)->Daoju = ColumnDelete;
    board.Get(3, 4)->Daoju = AddTime;
    Meal meal;
    board.Fire(board.Get(0, 2), meal);
    ASSERT_EQ(meal.bites.size(), 1u);
    EXPECT_EQ(meal.bites[0].cookies.size(), 8u);    // a row and a column without the frozen one
    EXPECT_EQ(meal.melted.size(), 1u);
    EXPECT_EQ(meal.clocks.size(), 1u);
    EXPECT_EQ(board.All().size(), 17u);
}

TEST_F(CookieRules, ChainWithABombFiresOnlyTheBomb) {
    Board board = Tray(blue);
    board.Get(0, 0)->Daoju = AddTime;
    Chain chain = Linked(board, Snake(11), chance);
    Meal meal = chain.Eat(board, oven);
    EXPECT_TRUE(meal.clocks.empty());
    EXPECT_TRUE(meal.left.empty());
    EXPECT_EQ(board.All().size(), 14u);
    PiecePtr last = chain.LastSelectedCookie();
    last->Daoju = Bomb;
    board.Fire(last, meal);
    EXPECT_EQ(board.All().size(), 11u);    // what was left of the column
}

TEST_F(CookieRules, OvenFollowsItsChancesAndLimitsFrozenCookies) {
    struct Case {
        LevelType level;
        float need;
        int frozen;
    };
    for (const Case& test : {Case{LevelType::Easy, 20, 0}, Case{LevelType::Normal, 25, 9}, Case{LevelType::Hard, 20, 14}}) {
        Oven baker(All, CookieType::Purple, test.level, chance);
        EXPECT_FLOAT_EQ(baker.cookieChanceTable[0].chance, test.need);
        EXPECT_FLOAT_EQ(baker.cookieChanceTable[4].chance, (100 - test.need) / 4);
        int frozen = 0, purple = 0;
        for (int n = 0; n < 4000; n++) {
            PiecePtr cookie = baker.CreateCookie();
            frozen += cookie->isIceEffect;
            purple += cookie->type == CookieType::Purple;
        }
        EXPECT_EQ(frozen, test.frozen);
        EXPECT_NEAR(float(purple) / 40, test.need, 3);
    }
}

}  // namespace
