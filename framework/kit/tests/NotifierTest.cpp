#include "kit/Notifier.h"

#include <gmock/gmock.h>

using namespace quillo;
using testing::ElementsAre;

namespace {

std::vector<std::string> heard;
Notifier notifier;

struct Neighbour : Thing {
    std::string name;
    std::function<void()> then;
    explicit Neighbour(std::string name, std::function<void()> then = nullptr) : name(std::move(name)), then(std::move(then)) {}

    void OnBell() {
        heard.push_back(name);
        if (then) then();
    }
    void OnLetter(const Notifier::Args& args) { heard.push_back(name + " " + args.key + " " + args.data.Text()); }
};

class NotifierTest : public testing::Test {
protected:
    NotifierTest() { heard.clear(), notifier.Purge(); }
};

TEST_F(NotifierTest, NewestWatcherGetsMessagesFirst) {
    Neighbour a("a"), b("b");
    notifier.Watch<&Neighbour::OnLetter>("letter", &a);
    notifier.Watch<&Neighbour::OnBell>("letter", &b);
    notifier.Watch<&Neighbour::OnBell>("bell", &a);
    notifier.Send("letter", nullptr, 5);
    notifier.Unwatch<&Neighbour::OnBell>("letter", &b);
    notifier.Send("letter", nullptr);
    notifier.Send("nobody", nullptr);
    EXPECT_THAT(heard, ElementsAre("b", "a letter 5", "a letter null"));
    EXPECT_THROW(notifier.Send("", nullptr), ArgumentNullException);
}

TEST_F(NotifierTest, OneTimeWatcherMaySendAgain) {
    Neighbour a("a"), b("b", [] { notifier.Send("bell", nullptr); });
    notifier.Watch<&Neighbour::OnBell>("bell", &a);
    notifier.Watch<&Neighbour::OnBell>("bell", &b);
    notifier.Watch<&Neighbour::OnBell>("bell", &b, true);
    notifier.Send("bell", nullptr);
    EXPECT_THAT(heard, ElementsAre("b", "a", "a"));
}

TEST_F(NotifierTest, WatcherRemovedDuringAMessageDoesNotGetIt) {
    auto gone = std::make_unique<Neighbour>("gone");
    Neighbour a("a"), b("b"), last("last", [&] {
        gone = nullptr;
        notifier.Unwatch<&Neighbour::OnBell>("bell", &a);
    });
    for (Neighbour* each : {gone.get(), &a, &b, &last}) notifier.Watch<&Neighbour::OnBell>("bell", each);
    notifier.Send("bell", nullptr);
    EXPECT_THAT(heard, ElementsAre("last", "b"));
}

TEST_F(NotifierTest, AnyFunctionCanWatch) {
    auto owner = std::make_unique<Neighbour>("owner");
    notifier.Watch("bell", owner.get(), [] { heard.push_back("once"); }, true);
    notifier.Watch("bell", owner.get(), [](const Notifier::Args& args) { heard.push_back(args.key); });
    notifier.Watch<&Neighbour::OnBell>("bell", owner.get());
    notifier.Send("bell", nullptr);
    notifier.Unwatch("bell", owner.get());
    notifier.Send("bell", nullptr);
    EXPECT_THAT(heard, ElementsAre("owner", "bell", "once", "owner"));
    notifier.Watch("bell", owner.get(), [] { heard.push_back("too late"); });
    owner = nullptr;
    notifier.Watch("bell", nullptr, [] { heard.push_back("nobody's"); });
    notifier.Send("bell", nullptr);
    EXPECT_THAT(heard, ElementsAre("owner", "bell", "once", "owner", "nobody's"));
}

}  // namespace
