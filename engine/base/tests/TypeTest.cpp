#include "base/Type.h"

#include <gmock/gmock.h>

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

}  // namespace
