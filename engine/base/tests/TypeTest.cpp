#include "base/Type.h"

#include <gmock/gmock.h>

#include <chrono>
#include <thread>

#include "base/Threads.h"

using namespace engine;

namespace {

struct Branch {
    std::string name;
    std::vector<Branch> branches;
    static void Describe(Type<Branch>& type) {
        type.Field("name", &Branch::name);
        type.Field("branches", &Branch::branches);
    }
};

TEST(Type, RecordsMayContainTheirOwnType) {
    Branch tree{"a", {{"b", {{"c", {}}}}, {"d", {}}}}, copy;
    Data data = ValueOf<Branch>().write(&tree);
    ValueOf<Branch>().read(data, &copy, nullptr);
    EXPECT_EQ(copy.branches[0].branches[0].name, "c");
    EXPECT_EQ(ValueOf<std::vector<Branch>>().name, "list of Branch");
}

struct Left {
    int left = 0;
    static void Describe(Type<Left>& type) { type.Field("left", &Left::left); }
};
struct Right {
    int right = 0;
    static void Describe(Type<Right>& type) { type.Field("right", &Right::right); }
};
struct Both : Left, Right {
    static void Describe(Type<Both>& type) { type.Base<Left>(), type.Base<Right>(); }
};

TEST(Type, RecordHoldsTheFieldsOfAllBases) {
    Both both{{3}, {4}}, copy;
    Data data = ValueOf<Both>().write(&both);
    ValueOf<Both>().read(data, &copy, nullptr);
    EXPECT_EQ(copy.left * 10 + copy.right, 34);
}

enum class Medal { Bronze, Gold = 5, Special = 1000 };
void Describe(EnumType<Medal>& type) {
    type.NamesFrom<0>();
    type.NamesFrom<1000>();
}

TEST(Type, EnumerationsTakeTheirNamesFromTheCode) {
    std::vector<std::string> names;
    for (int value : {0, 3, 5, 1000}) names.push_back(InfoOf<Medal>().NameOf(value));
    EXPECT_THAT(names, testing::ElementsAre("Bronze", "3", "Gold", "Special"));
}

struct Slow {
    int a = 0;
    static void Describe(Type<Slow>& type) {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        type.Field("a", &Slow::a);
    }
};

TEST(Type, OtherThreadsWaitForTheDescription) {
    size_t fields[3] = {};
    for (size_t& seen : fields) RunOnWorker([&seen] { seen = InfoOf<Slow>().fields.size(); });
    FinishWorkers();
    EXPECT_THAT(fields, testing::Each(1u));
}

}  // namespace
