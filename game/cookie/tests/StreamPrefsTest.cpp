#include "cookie/StreamPrefs.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "base/Files.h"
#include "memory/CaseState.h"

using namespace police;
using testing::ElementsAre;

namespace {

TEST(StreamPrefs, SavesOnlyToABoundFile) {
    engineLog.printing = false;
    std::string file = std::filesystem::temp_directory_path() / ("prefs-test-" + std::to_string(getpid()));
    StreamPrefs::SetBool("THREE", true);
    StreamPrefs::Save();    // not bound to a file: stays in memory
    EXPECT_TRUE(StreamPrefs::HasKey("THREE"));

    EXPECT_TRUE(StreamPrefs::Load(file));
    StreamPrefs::SetEnum("case", CaseType::Traffic);
    StreamPrefs::SetDateTime("day", Date::Of(2024, 6, 1, 8, 30, 5));
    StreamPrefs::Set<int16_t>("small", 5);
    StreamPrefs::Save();
    StreamPrefs::DeleteAll();
    EXPECT_FALSE(StreamPrefs::Load(file));
    EXPECT_EQ(StreamPrefs::GetKeyCount(), 0);
    EXPECT_TRUE(StreamPrefs::Load(file, true));
    EXPECT_TRUE(StreamPrefs::GetBool("THREE"));
    EXPECT_EQ(StreamPrefs::GetEnum("case", CaseType::Rob), CaseType::Traffic);
    EXPECT_EQ(StreamPrefs::GetEnum("day", CaseType::Rob), CaseType::Rob);
    EXPECT_EQ(StreamPrefs::GetDateTime("day"), Date::Of(2024, 6, 1, 8, 30, 5));
    EXPECT_EQ(StreamPrefs::GetDateTime("case", Date::Of(2000, 1, 1)), Date());
    EXPECT_EQ(StreamPrefs::GetInt32("small", 7), 7);    // another type
    EXPECT_EQ(StreamPrefs::GetObject("small").To<int16_t>(), 5);
    EXPECT_TRUE(StreamPrefs::GetObject("none").IsNull());
    StreamPrefs::ReplaceKey("small", "large");
    EXPECT_EQ(StreamPrefs::Get<int16_t>("large"), 5);
    EXPECT_THAT(StreamPrefs::Keys(), ElementsAre("THREE", "case", "day", "large"));

    StreamPrefs::DeleteAll();
    StreamPrefs::SetByte("byte", 200);
    StreamPrefs::SetSByte("signed", -100);
    StreamPrefs::SetChar("sign", u'塔');
    StreamPrefs::SetUInt64("huge", 18446744073709551615u);
    StreamPrefs::SetDouble("double", 0.1);
    StreamPrefs::SetDecimal("decimal", {"12345678901234567890.123456789"});
    StreamPrefs::SetBytes("bytes", {1, 0, 255});
    StreamPrefs::Save();
    StreamPrefs::Load(file, true);
    EXPECT_EQ(StreamPrefs::GetByte("byte"), 200);
    EXPECT_EQ(StreamPrefs::GetSByte("signed"), -100);
    EXPECT_EQ(StreamPrefs::GetChar("sign"), u'塔');
    EXPECT_EQ(StreamPrefs::GetUInt64("huge"), 18446744073709551615u);
    EXPECT_EQ(StreamPrefs::GetDouble("double"), 0.1);
    EXPECT_EQ(StreamPrefs::GetDecimal("decimal").digits, "12345678901234567890.123456789");
    EXPECT_THAT(StreamPrefs::GetBytes("bytes"), ElementsAre(1, 0, 255));

    StreamPrefs::SetObject("odd", std::vector<Vec3>{Vec3(1)});    // cannot be written: the old file stays
    StreamPrefs::Save();
    StreamPrefs::Load(file, true);
    EXPECT_EQ(StreamPrefs::GetByte("byte"), 200);

    WriteFile(file, "damaged");
    StreamPrefs::Load(file, true);
    EXPECT_EQ(StreamPrefs::GetKeyCount(), 0);
    StreamPrefs::Save();
    EXPECT_EQ(ReadFile(file + ".damaged"), "damaged");
    std::filesystem::remove(file);
    std::filesystem::remove(file + ".damaged");
}

}  // namespace
