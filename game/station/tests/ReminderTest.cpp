/*
 * Checks that ControlWarn::Show can build its panel from a template file and that repeated calls
 * still run it once. The test writes a minimal template into a temporary resources folder, asks
 * for the panel twice, lets three frames pass and asks again. A log listener collects the lines,
 * and the count of the finishing message tells how often the panel ran.
 */
#include <gtest/gtest.h>

#include <unistd.h>

#include <algorithm>
#include <filesystem>

#include "base/Files.h"
#include "base/Threads.h"
#include "device/Phone.h"
#include "memory/CaseState.h"
#include "station/ControlWarn.h"
#include "world/Start.h"

using namespace police;

namespace {

class ReminderTest : public testing::Test {
protected:
    ReminderTest() {
        engineLog.printing = false;
        types.Add<Button>();
        types.Add<ControlWarn>();
        StartWorld();
        listener = engineLog.Listen([this](const LogLine& line) { lines.push_back(line.text); });
    }
    // The listener captures this, so it has to be removed before the vector it writes to is
    // destroyed.
    ~ReminderTest() override { engineLog.StopListening(listener); }
    std::vector<std::string> lines;
    int listener;
};

// The scene has no panel and asks for it twice: it is loaded and runs once.
TEST_F(ReminderTest, ShowLoadsThePanelAndRunsItOnce) {
    resources.folder = (std::filesystem::temp_directory_path() / ("reminder-" + std::to_string(::getpid()))).string();
    std::filesystem::create_directories(resources.folder + "/resources/Common");
    WriteFile(resources.folder + "/resources/Common/警察叮嘱.template.json", R"({"objects": [
        {"name": "panel", "components": [{"type": "ControlWarn", "fields": {"MainImage": [1], "button": [1, 0]}}]},
        {"name": "picture", "parent": 0, "components": [{"type": "Button"}]}]})");
    phone.SetFolder(resources.folder);
    DataManage::Instance().NowCaseType = CaseType::Traffic;
    DataManage::Instance().isLoseGame = true;
    ControlWarn::Show(MedalType::Bronze);
    ControlWarn::Show(MedalType::Silver);
    // The two requests alone must not clear the flag; it is expected to be false only after the
    // frames and the third request.
    EXPECT_TRUE(DataManage::Instance().isLoseGame);
    for (int i = 0; i < 3; i++) world.Frame(0.02f);
    ControlWarn::Show(MedalType::Silver);
    EXPECT_FALSE(DataManage::Instance().isLoseGame);
    EXPECT_EQ(DataManage::GetMedalType(CaseType::Traffic), MedalType::Gold);
    EXPECT_EQ(std::count(lines.begin(), lines.end(), "完成叮嘱,加载返回场景"), 1);
    FinishWorkers();    // the preferences are being saved
    std::filesystem::remove_all(resources.folder);
}

}  // namespace
