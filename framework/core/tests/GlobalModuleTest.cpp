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

}  // namespace
