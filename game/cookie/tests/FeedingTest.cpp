#include <gtest/gtest.h>

#include "cookie/CluesBox.h"
#include "cookie/CookieController.h"
#include "motion/AnimatorGraph.h"

using namespace police;

namespace {

std::shared_ptr<Template> Thing() {
    auto thing = std::make_shared<Template>();
    thing->root = std::make_unique<Object>();
    return thing;
}

// A customer who is fed by hand, without tray and clock.
class Feeding : public testing::Test {
protected:
    Feeding() {
        data->cookiesPfs = {Thing()};
        Object* sweet = data->cookiesPfs[0]->root.get();
        sweet->Add<Cookie>()->body = Object::Create("body", sweet);
        sweet->Get<Cookie>()->ice = Object::Create("ice", sweet);
        sweet->Get<Cookie>()->ice->SetActive(false);
        data->numberPfs.assign(13, Thing());
        data->eaten = Thing();
        data->star = Thing();
        data->star->root->Add<ParticleSystem>();
        Ref<Object> hidden = Object::Create("game", root.Get());
        hidden->SetActive(false);
        Ref<CookieController> game = hidden->Add<CookieController>();
        game->unactiveStar.assign(8, root);
        CookieController::Instance(game);

        root->Add<Animator>()->graph = std::make_shared<AnimatorGraph>();
        root->Get<Animator>()->graph->states.resize(1);
        for (const char* mood : {"wait", "expect", "happy", "full"})
            root->Get<Animator>()->graph->parameters.push_back({mood, AnimatorGraph::Kind::Trigger});
        customer = root->Add<Character>();
        customer->cookieTypeSeq = {CookieType::Red};
        customer->bubbleTrans = Object::Create("thought", root.Get());
        customer->cookie = Object::Create("picture", customer->bubbleTrans.Get());
        customer->mouth = root;
        customer->qqParticle = root->Add<ParticleSystem>();
        customer->NextCookieType();
    }
    ~Feeding() override { world.Close(); }

    void Eat(int count) {
        std::vector<Ref<Cookie>> cookies;
        while (int(cookies.size()) < count) cookies.push_back(data->cookiesPfs[0]->Make()->Get<Cookie>());
        customer->EatCookies(cookies);
    }
    static void Wait(float seconds) {
        for (; seconds > 0; seconds -= 0.1f) world.Frame(0.1f);
    }

    Ref<Object> root = Object::Create("scene");
    Ref<CookieDataManager> data = root->Add<CookieDataManager>();
    Ref<Character> customer;
};

TEST_F(Feeding, CustomerIsFullAfterEightGrowingWishes) {
    for (int wish : {3, 3, 6, 6, 9, 9, 12, 12}) {
        ASSERT_TRUE(customer->IsFedWith(CookieType::Red));
        EXPECT_FALSE(customer->IsFedWith(CookieType::Blue));
        EXPECT_EQ(customer->needCookieCount, wish);
        Eat(wish + 1);
        EXPECT_FALSE(customer->IsFedWith(CookieType::Red));    // not before the next wish
        Wait(6);
    }
    EXPECT_EQ(customer->needCount, 8);
    EXPECT_FALSE(customer->IsFedWith(CookieType::Red));
    EXPECT_FALSE(customer->bubbleTrans->ActiveSelf());
}

TEST_F(Feeding, ChainsAddUpWhileCookiesAreFlying) {
    customer->needCount = 4;
    customer->NextCookieType();
    Eat(3);
    Wait(0.5f);
    customer->Count(CookieType::Red, 2);
    EXPECT_EQ(customer->needCookieCount, 4);
    customer->PlayNanGuo(CookieType::Red);    // that chain was too short
    EXPECT_EQ(customer->needCookieCount, 6);
    Eat(4);
    Wait(3);
    EXPECT_EQ(customer->needCookieCount, 2);
    EXPECT_EQ(customer->needCount, 5);
    Eat(3);
    Wait(6);
    EXPECT_EQ(customer->needCookieCount, 9);
    EXPECT_EQ(customer->needCount, 6);
}

// They take off a moment later, when the time may have run out.
TEST_F(Feeding, LastClueCookiesCountAtOnce) {
    Ref<Object> hidden = root->Child("game");
    Ref<CluesBox> boxes = hidden->Add<CluesBox>();
    boxes->boxIndexes = {hidden->Add<BoxIndex>()};
    EXPECT_FALSE(boxes->isComplete());
    const auto clue = std::make_shared<Piece>(Piece{CookieType::ClueBox});
    boxes->Check({{clue, clue, clue}, CookieType::ClueBox});
    EXPECT_TRUE(boxes->isComplete());
}

// The bomb hits the cookie twice where its two lines cross.
TEST_F(Feeding, FrozenCookieSurvivesTwoBlasts) {
    data->iceBreak = Thing();
    Ref<Cookie> frozen = data->cookiesPfs[0]->Make()->Get<Cookie>();
    frozen->piece = std::make_shared<Piece>(Piece{.isIceEffect = true});
    frozen->ice->SetActive(true);
    for (int blast = 0; blast < 2; blast++) frozen->BoomEffect();
    EXPECT_FALSE(frozen->ice->ActiveSelf());
    EXPECT_TRUE(frozen->body->ActiveSelf());
}

}  // namespace
