#include "core/GlobalModule.h"

#include <gmock/gmock.h>

#include "core/ReflectionUtil.h"

using namespace quillo;

namespace {

TEST(GlobalModuleTest, IsReachedByName) {
    ReflectionExtensionsObject module = ReflectionExtensions::Reflection(InfoOf<GlobalModule>());
    EXPECT_TRUE(module.Invoke<bool>("IsInMainThread"));
    auto value = module.Invoke<QLJsonObject>("FromJson", {"[1,2.5]"});
    EXPECT_EQ(module.Invoke<std::string>("ToJson", {value}), "[1,2.5]");
    EXPECT_TRUE(GlobalModule::FromJson("{\"a").Raw().IsNull());
    EXPECT_EQ(GlobalModule::FromJson<std::vector<int>>("[1,2]"), std::vector({1, 2}));
}

class Animal {
public:
    int legs = 4;
    Animal() = default;
    explicit Animal(int legs) : legs(legs) {}
    static void Describe(Type<Animal>& type) {
        type.Field("legs", &Animal::legs);
        type.Property("Name", [](const Animal&) { return std::string("animal"); });
        type.Method<&Animal::Count>("Count");
        type.Constructor<int>();
    }

private:
    int Count() { return legs; }
};
class Cat : public Animal {
public:
    std::string heard;
    static void Describe(Type<Cat>& type) {
        type.Base<Animal>();
        type.Property("Heard", &Cat::heard, [](Cat& cat, const std::string& word) { cat.heard = word; });
        type.Method<&Cat::HearText>("Hear");
        type.Method<&Cat::HearNumber>("Hear");
    }

private:
    void HearText(std::string text) { heard = text; }
    void HearNumber(int number) { heard = std::to_string(number + 1); }
};

TEST(ReflectionTest, MembersAreReachedByName) {
    Cat cat;
    ReflectionExtensionsObject members = ReflectionExtensions::Reflection(cat);
    members.SetFieldValue("legs", 3);
    EXPECT_EQ(members.Invoke<int>("Count"), 3);    // a base's private one
    members.Invoke("Hear", {7});
    EXPECT_EQ(members.GetPropertyValue("Heard").To<std::string>(), "8");
    members.Invoke("Hear", {"psst"});
    EXPECT_EQ(cat.heard, "psst");
    EXPECT_THROW(members.Invoke("Hear", {Any()}), ArgumentException);    // which of the two?

    EXPECT_TRUE(members.GetPropertyValue("Name").IsNull());              // its base's
    EXPECT_TRUE(members.Invoke("Fly").IsNull());
    EXPECT_THROW(members.InvokeEx("Fly", true), NullReferenceException);
    EXPECT_THROW(members.GetFieldValue("wings", true), NullReferenceException);
    EXPECT_THROW(members.SetFieldValue("legs", "three"), InvalidCastException);

    auto made = ReflectionExtensions::InvokeConstructor(InfoOf<Animal>(), {6});
    EXPECT_EQ(static_cast<Animal*>(made.get())->legs, 6);
    EXPECT_EQ(ReflectionExtensions::InvokeConstructor(InfoOf<Animal>(), {"six"}), nullptr);
}

}  // namespace
