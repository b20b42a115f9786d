#include "data/ObjectStream.h"

#include <gmock/gmock.h>

#include "base/Random.h"
#include "base/Type.h"

using namespace engine;
using Table = ObjectStream::Table;

namespace {

template <class T>
T Back(const T& value) {
    Any table = ObjectStream::Read(ObjectStream::Write(Table{{{"it", value}}}));
    return table.To<Table>().entries.at(0).second.To<T>();
}

TEST(ObjectStream, ValuesKeepTheirExactType) {
    EXPECT_EQ(Back(true), true);
    EXPECT_EQ(Back(uint8_t(200)), 200);
    EXPECT_EQ(Back(int8_t(-2)), -2);
    EXPECT_EQ(Back(u'塔'), u'塔');
    EXPECT_EQ(Back(u'a'), u'a');
    EXPECT_EQ(Back(int16_t(-300)), -300);
    EXPECT_EQ(Back(uint16_t(60000)), 60000);
    EXPECT_EQ(Back(-70000), -70000);
    EXPECT_EQ(Back(4000000000u), 4000000000u);
    EXPECT_EQ(Back(INT64_MIN), INT64_MIN);
    EXPECT_EQ(Back(UINT64_MAX), UINT64_MAX);
    EXPECT_EQ(Back(0.1f), 0.1f);
    EXPECT_EQ(Back(0.1), 0.1);
    EXPECT_EQ(Back(Decimal{"-12.50"}), Decimal{"-12.50"});
    Date date = Back(Date::Of(2024, 6, 1, 8, 30, 0, Date::Utc));
    EXPECT_EQ(date.ToHttp(), "Sat, 01 Jun 2024 08:30:00 GMT");
    EXPECT_EQ(date.kind, Date::Utc);
    EXPECT_EQ(Back(std::string(70000, 'x')).size(), 70000u);
    EXPECT_EQ(Back(ObjectStream::Bytes{1, 0, 255}), (ObjectStream::Bytes{1, 0, 255}));
    EXPECT_EQ(Back(std::vector<int32_t>{}), std::vector<int32_t>{});
    EXPECT_EQ(Back(std::vector<int32_t>{7, -8}), (std::vector<int32_t>{7, -8}));
    EXPECT_EQ(Back(std::vector<float>{0.1f, -2}), (std::vector<float>{0.1f, -2}));
    EXPECT_EQ(Back(std::vector<bool>{true, false}), (std::vector<bool>{true, false}));
    EXPECT_EQ(Back(std::vector<char16_t>{u'塔', u'a'}), (std::vector<char16_t>{u'塔', u'a'}));
    EXPECT_EQ(Back(std::vector<Decimal>{{"-12.50"}}), std::vector<Decimal>{{"-12.50"}});
    EXPECT_EQ(Back(std::vector<std::string>{"塔维", "", "塔维"}), (std::vector<std::string>{"塔维", "", "塔维"}));
    EXPECT_TRUE(Back(Table{}).entries.empty());
    Table nested = Back(Table{{{"b", Table{{{"c", 1}}}}, {"a", Any()}}});
    EXPECT_EQ(nested.entries[0].second.To<Table>().entries[0].second.To<int>(), 1);
    EXPECT_EQ(nested.entries[1].first, "a");
    EXPECT_TRUE(nested.entries[1].second.IsNull());
    EXPECT_THROW(ObjectStream::Write(Table{{{"it", std::vector<Vec3>{Vec3(1)}}}}), NotSupportedException);
}

enum class Mood { Happy, Tired };
struct Hat {
    std::string name;
    float size = 0;
    static void Describe(Type<Hat>& type) {
        type.Field("name", &Hat::name);
        type.Field("size", &Hat::size);
    }
};
struct Friend {
    Mood mood = Mood::Happy;
    std::vector<Hat> hats;
    Hat best;
    std::vector<int> days;
    std::vector<float> times;
    static void Describe(Type<Friend>& type) {
        type.Field("mood", &Friend::mood);
        type.Field("hats", &Friend::hats);
        type.Field("best", &Friend::best);
        type.Field("days", &Friend::days);
        type.Field("times", &Friend::times);
    }
};

TEST(ObjectStream, ReadsOnlyExpectedRecords) {
    using Friends = std::vector<Friend>;
    const std::string stream =
        ObjectStream::Write(Friends{{}, {Mood::Tired, {{"red", 1}, {"塔", 2.5f}}, {"blue", 3}, {7, 8}, {0.5f}}});
    Friend second = ObjectStream::Read(stream, ValueOf<Friends>()).To<Friends>().at(1);
    EXPECT_EQ(second.mood, Mood::Tired);
    EXPECT_EQ(second.hats.at(1).name + second.best.name, "塔blue");
    EXPECT_EQ(second.hats.at(1).size, 2.5f);
    EXPECT_EQ(second.days, (std::vector{7, 8}));
    EXPECT_EQ(second.times, std::vector{0.5f});
    EXPECT_THROW(ObjectStream::Read(stream), FormatException);
    EXPECT_THROW(ObjectStream::Read(stream, ValueOf<std::vector<Hat>>()), FormatException);
}

// Builds streams by hand from the elements of the published format.
class ObjectStreamByHand : public testing::Test {
protected:
    void number(int32_t value) { stream.append(reinterpret_cast<char*>(&value), 4); }
    void text(std::string_view value) { stream += char(value.size()), stream += value; }
    void bytes(std::initializer_list<int> values) {
        for (int value : values) stream += char(value);
    }
    std::string stream;
};

TEST_F(ObjectStreamByHand, WritesThePublishedFormat) {
    bytes({0}), number(1), number(-1), number(1), number(0);    // the header: number of the root, no header object, version 1.0
    // A system class: the names of its members, their declared types, and for each type its number, class or array
    bytes({4}), number(1), text("Table"), number(4);
    for (const char* member : {"Version", "Comparer", "HashSize", "KeyValuePairs"}) text(member);
    bytes({0, 3, 0, 3, 8}), text("Comparer"), bytes({8}), text("Pair[]");
    number(0), bytes({4}), number(2), text("Comparer"), number(0), number(2), bytes({9}), number(3);
    // An array of one dimension with two elements of a system class
    bytes({7}), number(3), bytes({0}), number(1), number(2), bytes({3}), text("Pair");
    bytes({4}), number(4), text("Pair"), number(2), text("key"), text("value"), bytes({1, 2});
    bytes({6}), number(5), text("k1"), bytes({6}), number(6), text("塔维");
    bytes({1}), number(7), number(4), bytes({6}), number(8), text("k2"), bytes({8, 8}), number(7);
    bytes({11});
    EXPECT_EQ(ObjectStream::Write(Table{{{"k1", "塔维"}, {"k2", 7}}}), stream);
}

// Other writers use classes of a library, negative numbers for pairs, any order of objects, and arrays that are longer than
// their lists.
TEST_F(ObjectStreamByHand, ReadsStreamsOfOtherWriters) {
    bytes({0}), number(1), number(-1), number(1), number(0);
    bytes({12}), number(9), text("SomeLibrary, Version=1.0");
    bytes({5}), number(1), text("Some.Dictionary`2[[Key],[Value]]"), number(4);
    for (const char* member : {"Version", "Comparer", "HashSize", "KeyValuePairs"}) text(member);
    bytes({0, 3, 0, 3, 8}), text("Some.Comparer"), bytes({8}), text("Some.Pair[]"), number(9);
    number(5), bytes({9}), number(2), number(3), bytes({9}), number(3);    // version, comparer, size, pairs
    bytes({4}), number(2), text("Some.Comparer"), number(0);
    bytes({7}), number(3), bytes({0}), number(1), number(2), bytes({3}), text("Some.Pair");
    bytes({4}), number(-4), text("Some.Pair"), number(2), text("key"), text("value"), bytes({1, 2});
    bytes({6}), number(5), text("level"), bytes({8, 8}), number(7);
    bytes({1}), number(-6), number(-4), bytes({6}), number(7), text("words"), bytes({9}), number(8);
    bytes({4}), number(8), text("Some.List"), number(3), text("_items"), text("_size"), text("_version");
    bytes({6, 0, 0, 8, 8, 9}), number(10), number(1), number(1);
    bytes({17}), number(10), number(4), bytes({9}), number(5), bytes({13, 3});
    bytes({11});

    auto table = ObjectStream::Read(stream).To<Table>();
    ASSERT_EQ(table.entries.size(), 2u);
    EXPECT_EQ(table.entries[0].first, "level");
    EXPECT_EQ(table.entries[0].second.To<int>(), 7);
    EXPECT_EQ(table.entries[1].second.To<std::vector<std::string>>(), std::vector<std::string>{"level"});
}

// Tables that share their pairs must not grow to fill the memory.
TEST_F(ObjectStreamByHand, RefusesSmallStreamsWithHugeContent) {
    constexpr int count = 10000;
    auto table = [&](int pairs) { number(0), bytes({10}), number(count), bytes({9}), number(pairs); };
    auto array = [&](int which) { bytes({7}), number(which), bytes({0}), number(1), number(count), bytes({2}); };
    bytes({0}), number(1), number(-1), number(1), number(0);
    bytes({4}), number(1), text("Table"), number(4);
    for (const char* member : {"Version", "Comparer", "HashSize", "KeyValuePairs"}) text(member);
    bytes({0, 2, 0, 2, 8, 8}), table(2);
    bytes({6}), number(4), text("");
    array(2), bytes({4}), number(5), text("Pair"), number(2), text("key"), text("value"), bytes({2, 2});
    bytes({9}), number(4), bytes({10});
    for (int i = 1; i < count; i++)
        bytes({1}), number(5 + i), number(5), bytes({9}), number(4), bytes({1}), number(-i), number(1), table(3);
    array(3);
    for (int i = 0; i < count; i++) bytes({1}), number(5 + count + i), number(5), bytes({9}), number(4), bytes({10});
    bytes({11});
    EXPECT_THROW(ObjectStream::Read(stream), FormatException);
}

TEST(ObjectStream, ReadsAllThatItWrites) {
    Any deep = Table{{{"", 1}}};
    int levels = 0;
    try {
        for (;; levels++) ObjectStream::Read(ObjectStream::Write(deep)), deep = Table{{{"", deep}}};
    } catch (const NotSupportedException&) {
    }
    EXPECT_GT(levels, 20);
    EXPECT_EQ(Back(std::string(100'000'000, 'x')).size(), 100'000'000u);
}

TEST(ObjectStream, RefusesDamagedStreams) {
    for (const Any& root : {Any(Table{{{"a", 1}, {"b", std::vector<std::string>{"x", "y"}}, {"c", Table{{{"d", std::vector<int>{1, 2}}}}}}}),
                            Any(Friend{Mood::Tired, {{"red", 1}, {"blue", 2}}, {}, {1, 2}, {0.5f}})}) {
        const std::string good = ObjectStream::Write(root);
        for (size_t length = 0; length < good.size(); length++)
            EXPECT_THROW(ObjectStream::Read(good.substr(0, length), *root.Type()), FormatException);
        Random random(1);
        for (int i = 0; i < 20000; i++) {
            std::string bad = good;
            for (int k = random.Range(1, 4); k > 0; k--)
                bad[size_t(random.Range(0, int(bad.size())))] = char(random.Range(0, 256));
            try {
                ObjectStream::Read(bad, *root.Type());
            } catch (const FormatException&) {
            }
        }
    }
}

}  // namespace
