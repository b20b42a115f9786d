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

TEST(Type, RecordsMayHoldTheirOwnKind) {
    Branch tree{"a", {{"b", {{"c", {}}}}, {"d", {}}}}, copy;
    Data data = ValueOf<Branch>().write(&tree);
    ValueOf<Branch>().read(data, &copy, nullptr);
    EXPECT_EQ(copy.branches[0].branches[0].name, "c");
    EXPECT_EQ(ValueOf<std::vector<Branch>>().name, "list of Branch");
}

struct Slow {
    int a = 0;
    static void Describe(Type<Slow>& type) {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        type.Field("a", &Slow::a);
    }
};

TEST(Type, NobodySeesOneThatIsHalfDescribed) {
    size_t fields[3] = {};
    for (size_t& seen : fields) RunOnWorker([&seen] { seen = InfoOf<Slow>().fields.size(); });
    FinishWorkers();
    EXPECT_THAT(fields, testing::Each(1u));
}

}  // namespace
