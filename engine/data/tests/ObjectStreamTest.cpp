#include "data/ObjectStream.h"

#include <gmock/gmock.h>

#include "base/Random.h"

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
    EXPECT_EQ(Back(std::vector<std::string>{"塔维", "", "塔维"}), (std::vector<std::string>{"塔维", "", "塔维"}));
    EXPECT_TRUE(Back(Table{}).entries.empty());
    Table nested = Back(Table{{{"b", Table{{{"c", 1}}}}, {"a", Any()}}});
    EXPECT_EQ(nested.entries[0].second.To<Table>().entries[0].second.To<int>(), 1);
    EXPECT_EQ(nested.entries[1].first, "a");
    EXPECT_TRUE(nested.entries[1].second.IsNull());
    EXPECT_THROW(ObjectStream::Write(Table{{{"it", std::vector<float>{1}}}}), NotSupportedException);
}

// As others write the format: classes of a library, pairs as values with numbers below 0, objects in any order, room to
// spare in lists.
TEST(ObjectStream, ReadsWhatOthersWrite) {
    std::string stream;
    auto number = [&](int32_t value) { stream.append(reinterpret_cast<char*>(&value), 4); };
    auto text = [&](std::string_view value) { stream += char(value.size()), stream += value; };
    auto bytes = [&](std::initializer_list<int> values) {
        for (int value : values) stream += char(value);
    };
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

TEST(ObjectStream, DamagedStreamsAreRefused) {
    const std::string good = ObjectStream::Write(
        Table{{{"a", 1}, {"b", std::vector<std::string>{"x", "y"}}, {"c", Table{{{"d", std::vector<int>{1, 2}}}}}}});
    for (size_t length = 0; length < good.size(); length++)
        EXPECT_THROW(ObjectStream::Read(good.substr(0, length)), FormatException);
    Random random(1);
    for (int i = 0; i < 20000; i++) {
        std::string bad = good;
        for (int k = random.Range(1, 4); k > 0; k--)
            bad[size_t(random.Range(0, int(bad.size())))] = char(random.Range(0, 256));
        try {
            ObjectStream::Read(bad);
        } catch (const FormatException&) {
        }
    }
}

}    // namespace
