#include <gtest/gtest.h>

#include <algorithm>
#include <unistd.h>

#include <filesystem>

#include "base/Files.h"
#include "station/ControlWarn.h"
#include "station/CountryTextData.h"

using namespace police;

namespace {

class ReminderTest : public testing::Test {
protected:
    ReminderTest() {
        engineLog.printing = false;
        listener = engineLog.Listen([this](const LogLine& line) { lines.push_back(line.text); });
    }
    ~ReminderTest() override { engineLog.StopListening(listener); }
    std::vector<std::string> lines;
    int listener;
};

TEST_F(ReminderTest, TextsAreReadAsTheyStand) {
    auto read = CountryTextData::Read("\xEF\xBB\xBF<?xml version=\"1.0\"?>"
        "<ArrayOfCountryTextData xmlns:xsi=\"http://www.w3.org/2001/XMLSchema-instance\"><CountryTextData><countryID>ar</countryID>"
        "<caseTypeText><CaseTypeText><text>مرحبا &amp; b</text><caseType>LostPet</caseType></CaseTypeText><CaseTypeText/>"
        "</caseTypeText></CountryTextData><CountryTextData/></ArrayOfCountryTextData>");
    ASSERT_EQ(read.size(), 2u);
    ASSERT_EQ(read[0].caseTypeText.size(), 2u);
    EXPECT_EQ(read[0].caseTypeText[0].text, "مرحبا & b");
    EXPECT_EQ(read[0].caseTypeText[0].caseType, CaseType::LostPet);
    EXPECT_EQ(read[0].caseTypeText[1].caseType, CaseType::Steal);
    EXPECT_EQ(read[1].countryID, "");
    EXPECT_TRUE(CountryTextData::Read("<ArrayOf").empty());
}

// A panel without steps, asked for by a scene that has none, twice: it comes, and runs once.
TEST_F(ReminderTest, ShowWaitsForThePanelAndRunsOnce) {
    resources.folder = (std::filesystem::temp_directory_path() / ("reminder-" + std::to_string(::getpid()))).string();
    std::filesystem::create_directories(resources.folder + "/resources/Common");
    WriteFile(resources.folder + "/resources/Common/警察叮嘱.template.json", R"({"objects": [
        {"name": "panel", "components": [{"type": "ControlWarn", "fields": {"MainImage": [1], "button": [1, 0]}}]},
        {"name": "picture", "parent": 0, "components": [{"type": "Button"}]}]})");
    DataManage::Instance().NowCaseType = CaseType::Traffic;
    DataManage::Instance().isLoseGame = true;
    ControlWarn::Show(MedalType::Bronze);
    ControlWarn::Show(MedalType::Silver);
    EXPECT_TRUE(DataManage::Instance().isLoseGame);
    for (int i = 0; i < 3; i++) world.Frame(0.02f);
    ControlWarn::Show(MedalType::Silver);
    EXPECT_FALSE(DataManage::Instance().isLoseGame);
    EXPECT_EQ(DataManage::GetMedalType(CaseType::Traffic), MedalType::Gold);
    EXPECT_EQ(std::count(lines.begin(), lines.end(), "完成叮嘱,加载返回场景"), 1);
    std::filesystem::remove_all(resources.folder);
}

}  // namespace
