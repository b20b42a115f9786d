#include "data/Xml.h"

#include "base/Collections.h"
#include "data/Asset.h"
#include "data/ObjectStream.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

enum class Weather { Sun, Rain };

struct Day {
    std::string title = "none";
    Weather weather = Weather::Sun;
    float warmth = 0;
    bool school = false;
    std::vector<int> hours;
    std::vector<std::string> friends;
    int Guests() const { return int(friends.size()); }
    void SetGuests(int count) { friends.resize(size_t(count)); }
    static void Describe(Type<Day>& type) {
        type.Field("title", &Day::title);
        type.Field("weather", &Day::weather);
        type.Field("warmth", &Day::warmth);
        type.Field("school", &Day::school);
        type.Field("hours", &Day::hours);
        type.Field("friends", &Day::friends);
        type.Property("guests", &Day::Guests, &Day::SetGuests);
        type.Property("count", &Day::Guests);    // read-only, so not written
    }
};

TEST(Xml, RecordsReadBackEqual) {
    Day day{"塔维 & <friends>\n \"x\" ", Weather::Rain, 0.1f, true, {8, -12}, {"a", "", " b "}};
    std::string xml = WriteXml(std::vector<Day>{day, {}});
    EXPECT_THAT(xml,
                testing::StartsWith("<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<ArrayOfDay>\n  <Day>\n    <title>"));
    auto days = ReadXml<std::vector<Day>>(xml);
    ASSERT_EQ(days.size(), 2u);
    EXPECT_EQ(WriteXml(days), xml);
    EXPECT_EQ(days[0].title, day.title);
    EXPECT_EQ(days[0].warmth, 0.1f);
    for (const char* element : {"<warmth>0.1</warmth>", "<guests>3</guests>"}) EXPECT_THAT(xml, testing::HasSubstr(element));
    EXPECT_THAT(xml, testing::Not(testing::HasSubstr("count")));
    EXPECT_EQ(days[0].friends, day.friends);
}

template <class T> void ComesBack(const T& value) { EXPECT_EQ(ReadXml<T>(WriteXml(value)), value) << WriteXml(value); }

TEST(Xml, ValuesReadBackEqualOrAreRefused) {
    ComesBack(Date{638528274001234567, Date::Utc});
    ComesBack(Vec3(1, 0.1f, -3));
    ComesBack(std::vector{Rectangle{1, 2, 3, 4.5f}});
    ComesBack(Colour{0.123f, 0, 1, 0.5f});
    ComesBack(std::map<std::string, int>{{"塔维 <1>", 1}, {" ", -2}});
    ComesBack(std::map<int, std::vector<bool>>{{1, {true, false}}, {2, {}}});
    ComesBack(UINT64_MAX);
    ComesBack(std::string(" a\r\nb\t\x01 "));
    ComesBack(Decimal{"12345678901234567890.50"});
    EXPECT_THROW(WriteXml(std::string(1, '\0')), NotSupportedException);
    EXPECT_THROW(WriteXml(std::shared_ptr<TextFile>()), NotSupportedException);
}

TEST(Xml, SkipsUnknownElementsAndRefusesWrongValues) {
    Day day = ReadXml<Day>(
        "\xEF\xBB\xBF<?xml version='1.0'?><!-- mine --><Day "
        "a='1'><other><title>no</title></other><school> 1 </school><count>5</count><guests>2</guests></Day>");
    EXPECT_EQ(day.title, "none");
    EXPECT_TRUE(day.school);
    EXPECT_EQ(day.Guests(), 2);
    EXPECT_EQ(ReadXml<Day>("<Day><title>a<!-- mine -->b<![CDATA[<c>]]></title></Day>").title, "ab<c>");
    // An entity that the document declares is not expanded.
    day = ReadXml<Day>("<!DOCTYPE Day [<!ENTITY e SYSTEM 'file:///etc/passwd'>]><Day><title>&e;</title></Day>");
    EXPECT_EQ(day.title, "&e;");
    for (const char* wrong : {"", "<Day>", "<Night/>", "<Day><warmth>hot</warmth></Day>",
                              "<Day><weather>Fog</weather></Day>", "<Day><school>1.5</school></Day>"})
        EXPECT_THROW(ReadXml<Day>(wrong), FormatException) << wrong;
}

}  // namespace
