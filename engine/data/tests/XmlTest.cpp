#include "data/Xml.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

enum class Weather { Sun, Rain };
void Describe(EnumType<Weather>& type) {
    type.Value("Sun", Weather::Sun);
    type.Value("Rain", Weather::Rain);
}

struct Day {
    std::string title = "none";
    Weather weather = Weather::Sun;
    float warmth = 0;
    bool school = false;
    std::vector<int> hours;
    std::vector<std::string> friends;
    static void Describe(Type<Day>& type) {
        type.Field("title", &Day::title);
        type.Field("weather", &Day::weather);
        type.Field("warmth", &Day::warmth);
        type.Field("school", &Day::school);
        type.Field("hours", &Day::hours);
        type.Field("friends", &Day::friends);
    }
};

TEST(Xml, RecordsComeBackAsTheyWere) {
    Day day{"塔维 & <friends>\n \"x\" ", Weather::Rain, 0.1f, true, {8, -12}, {"a", "", " b "}};
    std::string xml = WriteXml(std::vector<Day>{day, {}});
    EXPECT_THAT(xml,
                testing::StartsWith("<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<ArrayOfDay>\n  <Day>\n    <title>"));
    auto days = ReadXml<std::vector<Day>>(xml);
    ASSERT_EQ(days.size(), 2u);
    EXPECT_EQ(WriteXml(days), xml);
    EXPECT_EQ(days[0].title, day.title);
    EXPECT_EQ(days[0].warmth, 0.1f);
    EXPECT_THAT(xml, testing::HasSubstr("<warmth>0.1</warmth>"));
    EXPECT_EQ(days[0].friends, day.friends);
}

TEST(Xml, OtherFilesAreReadOrRefused) {
    Day day = ReadXml<Day>(
        "\xEF\xBB\xBF<?xml version='1.0'?><!-- mine --><Day "
        "a='1'><other><title>no</title></other><school>true</school></Day>");
    EXPECT_EQ(day.title, "none");
    EXPECT_TRUE(day.school);
    // An entity that a document declares for itself stands for nothing.
    day = ReadXml<Day>("<!DOCTYPE Day [<!ENTITY e SYSTEM 'file:///etc/passwd'>]><Day><title>&e;</title></Day>");
    EXPECT_EQ(day.title, "&e;");
    for (const char* wrong : {"", "<Day>", "<Night/>", "<Day><warmth>hot</warmth></Day>",
                              "<Day><weather>Fog</weather></Day>", "<Day><school>1.5</school></Day>"})
        EXPECT_THROW(ReadXml<Day>(wrong), FormatException) << wrong;
}

}    // namespace
