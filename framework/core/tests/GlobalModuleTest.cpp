/*
 * Tests how classes and their members are reached by name at run time. The first tests call the
 * program's real modules. The others use the small hierarchy Animal, Cat and Lion, whose Describe
 * functions decide what can be found and under which name. Optional flags and type lists then
 * determine whether a failed lookup returns null or throws, and which overload runs.
 */
#include "core/GlobalModule.h"

#include <gmock/gmock.h>

#include "core/BasicEntry.h"
#include "core/VelmoCfg.h"

using namespace quillo;

namespace rooms { void core(engine::TypeList& types); }

namespace {

TEST(GlobalModuleTest, IsReachedByName) {
    ReflectionExtensionsObject module = ReflectionExtensions::Reflection(InfoOf<GlobalModule>());
    EXPECT_TRUE(module.Invoke<bool>("IsInMainThread"));
    auto value = module.Invoke<QLJsonObject>("FromJson", {"[1,2.5]"});
    EXPECT_EQ(module.Invoke<std::string>("ToJson", {value}), "[1,2.5]");
    // Broken JSON gives a null object instead of an exception.
    EXPECT_TRUE(GlobalModule::FromJson("{\"a").Raw().IsNull());
    EXPECT_EQ(GlobalModule::FromJson<std::vector<int>>("[1,2]"), std::vector({1, 2}));
}

TEST(GlobalModuleTest, ConfigurationAndBuildAreReachedByName) {
    // Registers the modules, without which FindType would not find the classes below.
    rooms::core(types);
    auto call = [](const char* module, const char* type, const char* method, const Values& args = {}) {
        const TypeInfo* found = ReflectionUtil::FindType(module, std::string("Quillo.Velmo.") + type);
        // The flag true makes a missing method throw, so a misspelt name cannot pass for an empty
        // result.
        return found ? ReflectionExtensions::Reflection(*found).InvokeEx(method, true, args).Text() : "no such class";
    };
    EXPECT_EQ(call("ql-velmo", "VelmoCfgAppModuleClass", "GetInt", {"absent"}), "0");
    EXPECT_EQ(call("ql-velmo", "VelmoCfgModuleClass", "RawContent"), "{}");
    EXPECT_EQ(call("ql-velmo", "VelmoCfgModuleClass", "GetInt", {VelmoCfg::App(), "absent"}), "0");
    EXPECT_EQ(call("ql-velmo", "VelmoCfgBuildModuleClass", "Has", {"key"}), "false");
    // No section is passed, although the function takes one. A function pointer does not carry
    // default arguments, so the registration has to provide this one.
    EXPECT_EQ(call("ql-velmo", "VelmoCfgAppIntiailzierExt", "ManualInitialize"), "false");
    EXPECT_EQ(call("ql-velmo", "VelmoCfgExtVelmoSceneLoaderEntry", "LoadingSceneName"), "loading");
    EXPECT_EQ(call("ql-velmo", "VelmoCfgAudioMasterExt", "DisplayAudioSubtitles"), "false");
    EXPECT_EQ(call("ql-velmo-internal", "VelmoConfExtQuilloEntry", "IsCodeNameValid"), "false");
    EXPECT_EQ(call("ql-velmo-internal", "BasicEntryInternalExt", "Channel"), "A018");
    EXPECT_EQ(int(QuibChannel::A018), 15);
}

class Animal {
public:
    int legs = 4;
    Ref<Thing> companion;
    Ref<Object> home;
    Animal() = default;
    explicit Animal(int legs) : legs(legs) {}
    static void Describe(Type<Animal>& type) {
        type.Field("legs", &Animal::legs);
        // The registered name may differ from the member's; "friend" is a C++ keyword and could
        // not be a member's name.
        type.Field("friend", &Animal::companion);
        type.Field("home", &Animal::home);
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
        // Two methods share the name "Hear", so the arguments decide which one runs. "Meet" is
        // likewise registered for a number and for a thing.
        type.Method<&Cat::HearText>("Hear");
        type.Method<&Cat::HearNumber>("Hear");
        type.Method<&Cat::HearNumber>("Meet");
        type.Method<&Cat::MeetThing>("Meet");
    }

private:
    void HearText(std::string text) { heard = text; }
    // Adds 1 so that the tests can tell this overload from the one for text: 7 becomes "8", while
    // a text stays as it is.
    void HearNumber(int number) { heard = std::to_string(number + 1); }
    void MeetThing(Ref<Thing> thing) { heard = dynamic_cast<Object&>(*thing).name; }
};

class Lion : public Cat {
public:
    static void Describe(Type<Lion>& type) { type.Base<Cat>(); }
};

TEST(ReflectionTest, ClassesAreFoundByModule) {
    // Classes added from here on belong to "zoo", until the next call of Module.
    types.Module("zoo");
    types.Add<Animal>();
    types.Add<Cat>();
    types.Module("circus");
    types.Add<Lion>();
    using Found = std::vector<const TypeInfo*>;
    EXPECT_EQ(ReflectionUtil::FindSubTypesInAllAssemblies<Animal>(), Found({&InfoOf<Cat>(), &InfoOf<Lion>()}));
    EXPECT_EQ(ReflectionUtil::FindSubTypesInTypeAssembly<Animal>(), Found{&InfoOf<Cat>()});
    // The second list holds patterns of modules to leave out: "^z" removes "zoo", so just Lion
    // from "circus" remains.
    EXPECT_EQ(ReflectionUtil::FindSubTypesInAssemblies<Animal>({"zoo", "circus"}, {"^z"}), Found{&InfoOf<Lion>()});
    // Lion derives from Cat but belongs to "circus", not to Cat's own module.
    EXPECT_EQ(ReflectionUtil::FindSubClassesInTypeAssembly<Cat>().size(), 0u);
}

TEST(ReflectionTest, MembersAreReachedByName) {
    Cat cat;
    ReflectionExtensionsObject members = ReflectionExtensions::Reflection(cat);
    // The field belongs to the base Animal; unlike properties, fields and methods of a base are
    // found.
    members.SetFieldValue("legs", 3);
    EXPECT_EQ(members.Invoke<int>("Count"), 3);    // a base's private one
    members.Invoke("Hear", {7});
    EXPECT_EQ(members.GetPropertyValue("Heard").To<std::string>(), "8");
    members.Invoke("Hear", {"psst"});
    EXPECT_EQ(cat.heard, "psst");
    // A null fits both the text and the number. The calls below that name the parameter type avoid
    // this.
    EXPECT_THROW(members.Invoke("Hear", {Any()}), ArgumentException);    // ambiguous

    EXPECT_TRUE(members.GetPropertyValue("Name").IsNull());              // its base's
    EXPECT_TRUE(members.Invoke("Fly").IsNull());
    EXPECT_THROW(members.InvokeEx("Fly", true), NullReferenceException);
    EXPECT_THROW(members.GetFieldValue("wings", true), NullReferenceException);
    EXPECT_THROW(members.SetFieldValue("legs", "three"), InvalidCastException);

    members.Invoke("Hear", {&ValueOf<std::string>()}, {"hey"});
    EXPECT_EQ(members.GetPropertyValue<std::string>("Heard", true), "hey");
    // An empty reference still reports its declared type.
    EXPECT_EQ(members.GetFieldValue("friend").Type(), &ValueOf<Ref<Thing>>());
    EXPECT_FALSE(members.GetFieldValue<Ref<Thing>>("friend"));
    EXPECT_THROW(members.GetFieldValue<Ref<Thing>>("friend", true), NullReferenceException);    // refers to nothing

    cat.home = Object::Create("home");
    // A field may be read as a reference to a base type. Reading it as a Component throws, since
    // the object is not one.
    EXPECT_TRUE(members.GetFieldValue<Ref<Thing>>("home") == cat.home);
    EXPECT_THROW(members.GetFieldValue<Ref<Component>>("home"), InvalidCastException);
    members.SetFieldValue("friend", cat.home);    // an object is a thing
    EXPECT_TRUE(cat.companion == cat.home);
    members.Invoke("Meet", {cat.home});
    EXPECT_EQ(cat.heard, "home");
    members.SetFieldValue("home", Any());
    EXPECT_TRUE(cat.home.IsNull());
    members.Invoke("Hear", {&ValueOf<int>()}, {Any()});
    // The 0 goes through HearNumber, which adds 1.
    EXPECT_EQ(cat.heard, "1");    // null converts to 0

    using Make = ReflectionExtensions;
    const Make::Types number = {&ValueOf<int>()}, text = {&ValueOf<std::string>()};
    EXPECT_EQ(Make::InvokeConstructor<Animal>(InfoOf<Animal>(), number, {6})->legs, 6);
    EXPECT_EQ(Make::InvokeConstructor<Animal>(InfoOf<Animal>(), number)->legs, 4);    // types without values are ignored
    // Two values for one listed type do not match up.
    EXPECT_THROW(Make::InvokeConstructor(InfoOf<Animal>(), number, {6, 7}), ArgumentException);
    EXPECT_EQ(Make::InvokeConstructor<Animal>(InfoOf<Cat>())->legs, 4);
    // An Animal was made, but it is not a Cat.
    EXPECT_THROW(Make::InvokeConstructor<Cat>(InfoOf<Animal>()), InvalidCastException);
    // There is no constructor for text. By default this gives null; with the flag true, as in the
    // next line, it throws.
    EXPECT_EQ(Make::InvokeConstructor(InfoOf<Animal>(), text, {"six"}), nullptr);
    EXPECT_THROW(Make::InvokeConstructor(InfoOf<Animal>(), true, text, {"six"}), NullReferenceException);
}

}  // namespace
