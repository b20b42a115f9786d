/*
 * Fixes the edge cases of the helpers for lists, dictionaries, text, tuples and enumerations. The
 * tests share no state; each builds its own input and compares the result with literal values.
 */
#include <gmock/gmock.h>

#include <map>

#include "core/ArrayExtension.h"
#include "core/StringExtension.h"
#include "core/Tuple.h"

using namespace quillo;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

using Numbers = std::vector<int>;

TEST(ExtensionsTest, PicksOnlyItemsThatAreNotExcluded) {
    const Numbers list = {1, 2, 2, 3, 4};
    // Without 1, the candidates are 2, 2, 3 and 4, yet the three picks are always 2, 3 and 4, so
    // equal items count once. Asking for nine returns just what is left.
    EXPECT_THAT(ArrayExtension::GetRandomArray(list, 3, {1}), UnorderedElementsAre(2, 3, 4));
    EXPECT_THAT(ArrayExtension::GetRandomArray(list, 9, {1, 4}), UnorderedElementsAre(2, 3));
    EXPECT_EQ(ArrayExtension::GetRandom(list, {1, 2, 3}), 4);
    // With nothing left to pick, the result is the default value of the item type.
    EXPECT_EQ(ArrayExtension::GetRandom(list, list), 0);
    EXPECT_EQ(ArrayExtension::GetRandom(Numbers()), 0);
}

TEST(ExtensionsTest, SubArrayStaysWithinTheList) {
    const Numbers list = {1, 2, 3, 4, 5};
    EXPECT_THAT(ArrayExtension::SubArray(list, 3), ElementsAre(4, 5));
    EXPECT_THAT(ArrayExtension::SubArray(list, 3, 1), ElementsAre(4));
    EXPECT_THAT(ArrayExtension::SubArray(list, 7), IsEmpty());
    // A negative start moves to 0 and the length still counts from there, so two items come back.
    EXPECT_THAT(ArrayExtension::SubArray(list, -2, 2), ElementsAre(1, 2));
    EXPECT_THAT(ArrayExtension::SubArray(list, 1, -2), IsEmpty());
    EXPECT_EQ(ArrayExtension::ToString(list), "1 2 3 4 5");
    EXPECT_EQ(ArrayExtension::ToString(std::vector<std::string>{"a", "", "b"}, ", "), "a, , b");
    EXPECT_EQ(ArrayExtension::ToString(std::vector{true, false}), "True False");
}

TEST(ExtensionsTest, ReadingAMissingKeyAddsIt) {
    std::map<std::string, int> dict;
    EXPECT_EQ(DictionaryExtensions::Get(dict, "a", 1), 1);
    // The first read stored its default 1, so the default 2 is ignored here.
    EXPECT_EQ(DictionaryExtensions::Get(dict, "a", 2), 1);
    DictionaryExtensions::Set(dict, "a", 3);
    EXPECT_EQ(DictionaryExtensions::Get(dict, "a"), 3);
}

TEST(ExtensionsTest, SplitsReplacesAndFindsText) {
    // A character that follows a space gets no space behind it: "efg" after a space becomes "ef
    // g". The last case shows that characters are split, not bytes.
    for (auto [text, split] : {std::pair("abc", "a b c"), {"ab cd", "a b cd"}, {"abcd efg h", "a b c d ef g h"}, {"a", "a"},
                               {"  ", "  "}, {"", ""}, {"塔维😀", "塔 维 😀"}})
        EXPECT_EQ(StringExtension::AddSplit(text), split);

    // Positions count characters, although each of these takes three bytes in UTF-8. A start equal
    // to the length appends; a range that passes the end throws.
    EXPECT_EQ(StringExtension::Replace("塔维来了", 1, 2, "-"), "塔-了");
    EXPECT_EQ(StringExtension::Replace("ab", 2, 0, "c"), "abc");
    for (auto [start, length] : {std::pair(3, 0), {1, 2}, {-1, 1}, {1, -1}})
        EXPECT_THROW(StringExtension::Replace("ab", start, length, ""), engine::ArgumentOutOfRangeException);

    EXPECT_EQ(StringExtension::ToWWWUrl("C:\\data\\x"), "file://C:/data/x");
    EXPECT_EQ(StringExtension::ToWWWUrl("jar:file://a\\b"), "jar:file://a/b");

    using enum StringComparison;
    // The first text holds É as one code point, the second an "e" with a combining accent. Ordinal
    // rules see different code points; the invariant culture treats both forms as equal.
    // CurrentCulture fails here because it still respects case.
    const char *composed = "CAF\u00C9", *parts = "e\u0301";
    for (auto [value, rule, found] : {std::tuple("AF", Ordinal, true), {"af", Ordinal, false}, {"af", OrdinalIgnoreCase, true},
                                      {"f\u00E9", OrdinalIgnoreCase, true}, {parts, OrdinalIgnoreCase, false},
                                      {parts, CurrentCulture, false}, {parts, InvariantCultureIgnoreCase, true}, {"", Ordinal, true}})
        EXPECT_EQ(StringExtension::Contains(composed, value, rule), found) << value << int(rule);
}

TEST(ExtensionsTest, LongerTuplesConvertToShorterOnes) {
    Tuple range(1, 2, std::string("c"), 4.5);
    const Tuple<int, int>& pair = range;
    EXPECT_EQ(pair.A + pair.B, 3);
    EXPECT_EQ(range.C + std::to_string(int(range.D)), "c4");
}

// None is deliberately left out of Describe below, so its description falls back to the number
// "-1" and the length is 2.
enum class Medal { None = -1, Bronze, Gold = 5 };
void Describe(engine::EnumType<Medal>& type) {
    type.Value("Bronze", Medal::Bronze);
    type.Value("Gold", Medal::Gold, "the best");
}

TEST(ExtensionsTest, EnumerationsAreReadByExactName) {
    EXPECT_EQ(StringExtension::ToEnum("Gold", Medal::None), Medal::Gold);
    for (const char* unknown : {"gold", "5", ""}) EXPECT_EQ(StringExtension::ToEnum(unknown, Medal::None), Medal::None);
    EXPECT_EQ(EnumExtension::GetDescription(Medal::Gold), "the best");
    EXPECT_EQ(EnumExtension::GetDescription(Medal::Bronze), "Bronze");
    EXPECT_EQ(EnumExtension::GetDescription(Medal::None), "-1");
    EXPECT_EQ(EnumExtension::GetLength(Medal::Gold), 2);
}

}  // namespace
