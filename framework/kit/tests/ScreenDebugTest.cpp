#include "kit/ScreenDebug.h"

#include <gmock/gmock.h>

#include "device/Phone.h"

using namespace quillo;

namespace {

TEST(ScreenDebugTest, LastMessagesStayOnTheScreen) {
    engineLog.printing = false;
    ScreenDebug::Log("unseen by the child");
    Ref<Text> label = Find<Text>();
    EXPECT_EQ(label->text, "");

    phone.debugBuild = true;
    for (const char* message : {"1", "2", "3", "4", "5", "6"}) ScreenDebug::Log(message);
    EXPECT_EQ(label->text, "2\n3\n4\n5\n6\n");
    ScreenDebug::GetIns()->SetMaximumMessageCount(0);
    ScreenDebug::Log("7");
    EXPECT_EQ(label->text, "7\n");
}

TEST(CustomLogTest, ErrorsNameTheirPlace) {
    std::string told;
    int listener = engineLog.Listen([&](const LogLine& line) { told = line.text; });
    CustomLog::LogErrorType("boom", nullptr, 12);
    EXPECT_EQ(told, "boom");
    CustomLog::LogErrorType("boom", &InfoOf<ScreenDebug>(), 12);
    EXPECT_EQ(told, "boom\nVELMOMARKPATH..(at ScreenDebug:12)");
    engineLog.StopListening(listener);
}

}  // namespace
