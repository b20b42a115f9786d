// Checks that each operation of the call facade exists in some module.

#include <gmock/gmock.h>

#include "facade/OMNI.h"

using namespace quillo;

void ListAllTypes(engine::TypeList& types);

TEST(Modules, ImplementEveryOperationOfTheFacade) {
    ListAllTypes(types);
    std::vector<std::string> missing;
    OMNI::VisitAll([&](const OmniApi::Target& target) {
        if (!target.method) missing.push_back(target.key);
    });
    // The phone shows the splash screen before the game runs: no module can start it again.
    EXPECT_THAT(missing, testing::ElementsAre("game|Quillo.Product.WelcomeSceneOmniApi|StartSplashScreen|()"));
}
