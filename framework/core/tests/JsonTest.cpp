#include <gmock/gmock.h>

#include "core/QLJson.h"
#include "core/QLJsonSerializers.h"
#include "core/ReflectionUtil.h"
#include "data/ObjectStream.h"

using namespace quillo;
using testing::ElementsAre;

namespace {

class JsonTest : public testing::Test {
protected:
    JsonTest() { engineLog.printing = false; }
    int faults = engineLog.Faults();
    int NewFaults() const { return engineLog.Faults() - faults; }
};

TEST_F(JsonTest, ReadsTolerantly) {
    struct Case { const char *text, *read; };
    for (const Case& c : {
             Case{" [ 1 , 2.0 , \"a\" , true , null ] ", "[1,2.0,\"a\",true,null]"},
             {R"({"a":1,"b":3,"a":2})", R"({"a":2,"b":3})"},
             {R"([1,,2,])", "[1,2]"},
             {R"({,"a":1 "b":2,})", R"({"a":1,"b":2})"},
             {R"({"a":1} and more)", R"({"a":1})"},
             {"[-0,1.50,-,1.2.3]", "[0,1.5,0,0.0]"},
             {"[18446744073709551615,18446744073709551616]", "[18446744073709551615,1.8446744073709552e+19]"},
             {"[1e5,-12345678901234567890,1.5e-7,1e999,-inf]", "[100000.0,-1.2345678901234567e+19,1.5e-07,0,0]"},
             {R"("a\/b\u0041\x")", R"("a/bA")"},
             {R"("\ud83d\ude00\ud83dx")", R"("\ud83d\ude00\ufffdx")"},
             {"\u3000[\u00A01\u2028]", "[1]"},
             {"[1,tru]", "null"},
             {R"({"a":tru,"b":1})", R"({"a":null,"b":1})"},
             {R"({"a" 1})", "null"},
             {"[:]", "null"},
             {"[1, ", "null"},
             {" \n", "null"},
             {"", "null"},
             {"]", "null"},
         })
        EXPECT_EQ(QLJson::Serialize(QLJson::Deserialize(c.text)), c.read) << c.text;
}

TEST_F(JsonTest, DamagedTextFails) {
    for (std::string text : {"[1,", "{\"a\":", "[\"a", "{\"a", "{true", "\"\\u12", "\"\\u00g0\""})
        EXPECT_THROW(QLJson::Deserialize(text), Exception) << text;
    EXPECT_THROW(QLJson::Deserialize(std::string(100000, '[')), FormatException);
    EXPECT_EQ(QLJson::Deserialize(std::string(512, '[') + std::string(512, ']')).AsList().size(), 1u);
}

enum class Mood { Happy = 1, Tired = 2 };

struct Pet {
    int count = 7;
    std::string name = "none";
    Mood mood = Mood::Tired;
    std::vector<uint8_t> toys;
    std::map<std::string, bool> likes;
    Vec3 place{0};
    int secret = 0;
    std::string title;

    static void Describe(Type<Pet>& type) {
        type.Property("Title", &Pet::title, [](Pet& pet, const std::string& title) { pet.title = title; });
        type.Field("count", &Pet::count);
        type.Field("name", &Pet::name);
        type.Field("mood", &Pet::mood);
        type.Field("toys", &Pet::toys);
        type.Field("likes", &Pet::likes);
        type.Field("place", &Pet::place);
        type.Field("secret", &Pet::secret).Mark(QLJsonIgnoreAttribute());
        type.Property("Length", [](const Pet& pet) { return pet.title.size(); });
        type.Property("count", [](const Pet&) { return 0; }, [](Pet&, int) {});
        type.Property("Broken", [](const Pet&) -> int { throw FormatException("broken"); }, [](Pet&, int) {});
    }
};

TEST_F(JsonTest, RecordsAreWrittenAndFilled) {
    Pet pet{3, "é\"/", Mood::Happy, {1, 2}, {{"rain", false}}, {1, 2.5f, -3}, 5, "b"};
    std::string text = QLJson::Serialize(pet);
    EXPECT_EQ(text, R"({"count":3,"name":"\u00e9\"/","mood":1,"toys":[1,2],"likes":{"rain":false},)"
                    R"("place":{"x":1.0,"y":2.5,"z":-3.0},"Title":"b"})");
    EXPECT_EQ(NewFaults(), 2);    // the property that cannot be read, and the second "count"
    Pet back = QLJson::Deserialize(text).To<Pet>();
    EXPECT_EQ(QLJson::Serialize(back), text);
    EXPECT_EQ(back.secret, 0);

    Pet filled = QLJson::Deserialize(R"({"Count":1,"count":"4","title":"c","mood":"Happy","toys":[1,300],"more":1})").To<Pet>();
    EXPECT_EQ(filled.count, 4);
    EXPECT_EQ(filled.name, "none");
    EXPECT_EQ(filled.title, "c");
    EXPECT_EQ(filled.mood, Mood::Happy);
    EXPECT_THAT(filled.toys, ElementsAre());    // one item is out of range
}

TEST_F(JsonTest, CollectionsSurviveARoundTrip) {
    auto comesBack = [](const auto& all, const char* text) {
        EXPECT_EQ(QLJson::Serialize(all), text);
        EXPECT_EQ(QLJson::Deserialize(text).To<std::decay_t<decltype(all)>>(), all) << text;
    };
    comesBack(std::map<Mood, int>{{Mood::Tired, 2}}, R"({"Tired":2})");
    comesBack(std::map<int, std::string>{{-5, "five"}}, R"({"-5":"five"})");
    comesBack(std::set<std::string>{"b", "a"}, R"(["a","b"])");
    comesBack(std::vector<Colour>{{0.1f, 0.5f, 2, 1}}, R"([{"r":0.1,"g":0.5,"b":2.0,"a":1.0}])");
    comesBack(std::deque<Decimal>{{"12.5"}, {"3"}}, "[12.5,3.0]");
    EXPECT_TRUE((QLJson::Deserialize(R"({"1":1,"01":2})").To<std::map<int, int>>().empty())) << "one key twice";
    EXPECT_TRUE(ReflectionUtil::IsNumber(ValueOf<Decimal>()));
}

TEST_F(JsonTest, WritesNumbersInOneFormat) {
    struct Case { QLJsonObject value; const char* text; };
    for (const Case& c : {Case{1.0f, "1.0"}, {10, "10"}, {0.1f, "0.1"}, {0.1 + 0.2, "0.30000000000000004"}, {0.3f * 3, "0.900000036"},
                          {16777216.0f, "16777216.0"}, {1e300, "1.0e+300"}, {INFINITY, "null"}, {u'x', "\"x\""}, {uint8_t(7), "7"},
                          {uint64_t(1) << 63, "9223372036854775808"}, {Date::FromUnix(10), "10"},
                          {Data::Map{{"b", 1}, {"a", "x"}}, R"({"b":1,"a":"x"})"}})
        EXPECT_EQ(QLJson::Serialize(c.value), c.text);
}

TEST_F(JsonTest, ValuesConvert) {
    EXPECT_EQ(QLJsonObject(2.5).AsInt(), 2);
    EXPECT_EQ(QLJsonObject(3.5).AsInt(), 4);
    EXPECT_EQ(QLJsonObject(" +12 ").AsInt(), 12);
    EXPECT_EQ(QLJsonObject(5).To<float>(), 5);
    EXPECT_EQ(QLJsonObject(true).AsString(), "True");
    EXPECT_TRUE(QLJsonObject("tRUE ").AsBool());
    EXPECT_EQ(QLJsonObject("2").To<Mood>(), Mood::Tired);
    EXPECT_EQ(QLJsonObject().To<int>() + QLJsonObject().AsInt(), 0);
    EXPECT_EQ(QLJsonObject().AsString(), "");
    EXPECT_EQ(NewFaults(), 0);

    EXPECT_THROW(QLJsonObject("abc").AsInt(), FormatException);
    EXPECT_THROW(QLJsonObject("2.5").AsInt(), FormatException);
    for (const char* endless : {"nan", "inf"}) EXPECT_THROW(QLJsonObject(endless).AsFloat(), FormatException);
    EXPECT_THROW(QLJsonObject(int64_t(1) << 40).AsInt(), OverflowException);
    EXPECT_THROW(QLJsonObject(uint64_t(1) << 63).To(ValueOf<int64_t>()), OverflowException);
    EXPECT_THROW(QLJsonObject("99999999999999999999").AsInt(), OverflowException);
    EXPECT_THROW(QLJsonObject(Data::List()).AsInt(), InvalidCastException);
    EXPECT_THROW(QLJsonObject(true).To(ValueOf<char16_t>()), InvalidCastException);
    EXPECT_THROW(QLJsonObject("happy").To(ValueOf<Mood>()), ArgumentException);
    EXPECT_THROW(QLJsonObject((int64_t(1) << 32) + 2).To(ValueOf<Mood>()), OverflowException);
    EXPECT_THROW(QLJsonObject(1799999999999900).To(ValueOf<Date>()), Exception);
    EXPECT_THROW(QLJsonObject("text").AsList<int>(), Exception);
    EXPECT_EQ(QLJson::Deserialize("9223372036854775808").To<uint64_t>(), uint64_t(1) << 63);
    EXPECT_THROW(QLJsonObject("text").AsArray(), Exception);
    EXPECT_EQ(QLJson::Deserialize(R"([1,"2"])").AsArray(ValueOf<int>())[1].To<int>(), 2);
    EXPECT_THAT(QLJson::Deserialize(R"(["1","x"])").AsList<int>(), ElementsAre(1, 0));
    EXPECT_EQ(NewFaults(), 1);
}

TEST_F(JsonTest, UsesCustomSerializers) {
    const BoundsInt box{{1, 2, 3}, {4, 5, 6}};
    for (const auto& [value, text] : {std::pair<QLJsonObject, const char*>{Quat(1, 0, 0, 0), R"({"x":0.0,"y":0.0,"z":0.0,"w":1.0})"},
                                      {Rectangle{1, 2, 3, 4.5f}, R"({"x":1.0,"y":2.0,"width":3.0,"height":4.5})"},
                                      {box, R"({"position":{"x":1,"y":2,"z":3},"size":{"x":4,"y":5,"z":6}})"},
                                      {Bounds{{0, 1, 0}, {2, 2, 2}},
                                       R"({"center":{"x":0.0,"y":1.0,"z":0.0},"size":{"x":2.0,"y":2.0,"z":2.0}})"}})
        EXPECT_EQ(QLJson::Serialize(value), text);
    EXPECT_EQ(QLJson::Deserialize(QLJson::Serialize(box)).To<BoundsInt>().size.y, 5);

    struct MoodSerializer : IQLJsonCustomSerializer {
        const ValueType& TargetType() const override { return ValueOf<Mood>(); }
        std::string Serialize(const Any& value) const override { return " \"" + value.Text() + "\" "; }
    };
    QLJsonSerializer::CustomSerializers().push_back(std::make_shared<MoodSerializer>());
    EXPECT_EQ(QLJson::Serialize(std::vector{Mood::Tired}), R"([ "Tired" ])");
    EXPECT_EQ(QLJsonObject(Mood::Tired).To<Mood>(), Mood::Tired);
    QLJsonSerializer::CustomSerializers().pop_back();
}

}  // namespace
