#include <gmock/gmock.h>

#include "cookie/Cookie.h"
#include "cookie/FallCookies.h"

using namespace police;

namespace {

TEST(FallCookies, FallUntilStopped) {
    Ref<Object> root = Object::Create("scene");
    auto kind = std::make_shared<Template>();
    kind->root = std::make_unique<Object>();
    Ref<Cookie> cookie = kind->root->Add<Cookie>();
    cookie->ice = Object::Create("ice", kind->root.get());
    root->Add<CookieDataManager>()->cookiesPfs = {kind};
    Ref<FallCookies> rain = root->Add<FallCookies>();
    rain->maxItem = 3;
    rain->DropCookies();

    auto heights = [&] {
        std::vector<float> all;
        for (Ref<Cookie> each : root->GetAllBelow<Cookie>(true)) all.push_back(each->object->Position().y);
        return all;
    };
    for (int frame = 0; frame < 600; frame++) {    // long enough to come down, and to begin again
        world.Frame(0.05f);
        for (float height : heights()) ASSERT_TRUE(height > rain->minY && height <= rain->fallY) << height;
    }
    EXPECT_THAT(heights(), testing::SizeIs(3));
    EXPECT_THAT(heights(), testing::Each(testing::Lt(rain->fallY)));
    rain->StopDropCookies();
    const std::vector<float> still = heights();
    world.Frame(0.05f);
    EXPECT_EQ(heights(), still);
    world.Close();
}

}  // namespace
