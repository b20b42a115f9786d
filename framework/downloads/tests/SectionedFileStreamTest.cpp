/*
 * Tests a stream that keeps a partly downloaded file as sections, each in a file of its own named
 * after the target, a plus sign and the start offset. Asking for a range opens or extends a
 * section, writes fill the sections, reads run across them where they touch, and a merge joins
 * them into the target. A section must be requested before it can be written. The last test covers
 * SectionMap, which lays a section out as rectangles in five rows.
 */
#include "downloads/SectionedFileStreamDebugDrawer.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "base/Error.h"
#include "base/Files.h"
#include "base/Log.h"
#include "downloads/tests/SmallDisk.h"

using namespace quillo;
namespace fs = std::filesystem;

namespace {

class SectionedFileStreamTest : public testing::Test {
protected:
    SectionedFileStreamTest() : folder((fs::temp_directory_path() / ("sections-" + std::to_string(::getpid()))).string()) {
        engineLog.printing = false;
        fs::create_directories(folder);
    }
    ~SectionedFileStreamTest() override { fs::remove_all(folder); }

    // Fakes a section left by an earlier run. Resizing an empty file gives it the length without
    // writing megabytes.
    void Put(int64_t start, int64_t length) {
        std::string name = file + "+" + std::to_string(start);
        WriteFile(name, "");
        fs::resize_file(name, uintmax_t(length));
    }
    std::string folder, file = folder + "/a.bin";
};

TEST_F(SectionedFileStreamTest, RequestsMissingRanges) {
    struct Case {
        std::vector<std::pair<int64_t, int64_t>> sections;    // start and length
        int64_t position, from, to, made;                     // the start of the new section; -1: none
    };
    // The end of a range is inclusive and lies just before the next section. A position 100000
    // past a section continues it, one 700000 past gets a new section that begins at the old end,
    // and one 2500000 past begins at the position itself. Where "from" is greater than "to",
    // nothing is missing before the next section or the end of the file.
    for (const Case& c : {Case{{}, 0, 0, 9999999, 0},
                          {{{0, 500000}}, 600000, 500000, 9999999, -1},
                          {{{0, 500000}}, 1200000, 500000, 9999999, 500000},
                          {{{0, 500000}}, 3000000, 3000000, 9999999, 3000000},
                          {{{0, 1500000}, {5000000, 1}}, 2000000, 1500000, 4999999, -1},
                          {{{0, 5000000}, {5000000, 1}}, 2000000, 5000000, 4999999, -1},
                          {{{0, 10000000}}, 9000000, 10000000, 9999999, -1},
                          {{{4000000, 1}}, 7, 7, 3999999, 7}}) {
        for (auto [start, length] : c.sections) Put(start, length);
        {
            // The inner scope closes the stream before Delete removes its sections.
            SectionedFileStream stream(file, 10000000);
            auto range = stream.GenerateRequestRange(c.position);
            EXPECT_EQ(range.from, c.from);
            EXPECT_EQ(range.to, c.to) << c.position;
            EXPECT_EQ(stream.GetDebugInfo().size(), c.sections.size() + (c.made >= 0));
            if (c.made >= 0) EXPECT_TRUE(fs::exists(file + "+" + std::to_string(c.made)));
            EXPECT_THROW(stream.GenerateRequestRange(10000000), ArgumentOutOfRangeException);
        }
        SectionedFileStream::Delete(file);
        EXPECT_TRUE(fs::is_empty(folder));
    }
}

TEST_F(SectionedFileStreamTest, ReadsAndWritesAcrossSections) {
    SectionedFileStream stream(file, 100);
    // The usual gap is far larger than this file of 100 bytes; with 10, position 20 gets a section
    // of its own.
    stream.SmallestSectionGap = 10;
    EXPECT_THROW(stream.Write(0, "x"), IOException);
    stream.GenerateRequestRange(0);
    stream.GenerateRequestRange(20);
    stream.Write(0, "0123456789");
    // The 20 letters fill bytes 5 to 24: "a" to "o" end the first section at 19, and "p" to "t" go
    // into the one that starts at 20.
    stream.Write(5, "abcdefghijklmnopqrst");    // past the end of the section, and into the next
    stream.Write(25, "--uvw--", 2, 3);          // from the end of the section
    EXPECT_THROW(stream.Write(50, "nobody is here"), Exception);

    std::string read(100, '.');
    // Data ends at byte 27 after "uvw", so reading from 3 gives 25 bytes although the buffer has
    // room for 100.
    EXPECT_EQ(stream.Read(3, read), 25);
    EXPECT_EQ(read.substr(0, 26), "34abcdefghijklmnopqrstuvw.");
    EXPECT_TRUE(stream.HasData(27) && !stream.HasData(28));
    EXPECT_EQ(stream.Read(40, read), 0);

    // 100 - 90 is 10, and reading 4 bytes moves the position to 14. Another 87 would lead to 101,
    // past the end.
    EXPECT_EQ(stream.Seek(-90, SectionedFileStream::SeekOrigin::End), 10);
    EXPECT_EQ(stream.Read(read, 0, 4), 4);
    EXPECT_EQ(stream.Position, 14);
    EXPECT_THROW(stream.Seek(87, SectionedFileStream::SeekOrigin::Current), IndexOutOfRangeException);
    EXPECT_THROW(stream.Read(0, read, 0, 101), ArgumentOutOfRangeException);
}

TEST_F(SectionedFileStreamTest, FindsSectionsAfterARestartAndMergesThem) {
    // Bytes 100 to 199 and 250 to 299 stay missing.
    for (int offset : {200, 0}) WriteFile(file + "+" + std::to_string(offset), std::string(offset ? 50 : 100, offset ? 'b' : 'a'));
    WriteFile(file + "+x", "of nobody");
    WriteFile(file, "old");
    SectionedFileStream stream(file, 300);
    EXPECT_FALSE(fs::exists(file + "+x"));
    EXPECT_THROW(SectionedFileStream(file, 300), InvalidOperationException);    // the sections are in use

    // With false as the second argument, missing bytes make the merge fail; with true they are
    // accepted.
    EXPECT_THROW(stream.MergeToDisk(true, false), IOException);
    {
        // The merged file needs 250 bytes, so it does not fit.
        SmallDisk disk(220);
        EXPECT_THROW(stream.MergeToDisk(true, true), IOException);
    }
    EXPECT_EQ(ReadFile(file), "old");    // a full disk damages neither the target nor the sections
    EXPECT_TRUE(stream.HasData(0) && stream.HasData(249));

    stream.MergeToDisk(true, true, 0);
    // The hole in the middle is filled with zeros, but the missing end is not: the file has 250
    // bytes, not 300.
    EXPECT_EQ(ReadFile(file), std::string(100, 'a') + std::string(100, '\0') + std::string(50, 'b'));
    EXPECT_EQ(std::ranges::distance(fs::directory_iterator(folder)), 1);
    EXPECT_TRUE(stream.GetDebugInfo().empty());
}

TEST(SectionMap, SplitsAFileIntoFiveRows) {
    SectionMap map{1000001, {100, 10}};
    struct Case {
        int64_t start, length;
        std::vector<Rectangle> parts;
    };
    // A row stands for about 200000 bytes and a unit of width for about 2000. The range from
    // 150000 to 350000 thus fills the last 25 units of the first row and 75 of the second. A lone
    // last byte is widened to 1 and moved left to 99 to stay inside, while a single byte at the
    // end of a row is dropped if the rest shows in the next.
    for (const Case& c : {Case{150000, 200000, {{75, 0, 25, 10}, {0, 10, 75, 10}}}, Case{0, 0, {}}, Case{1000000, 1, {{99, 40, 1, 10}}},
                          Case{199999, 100001, {{0, 10, 50, 10}}}}) {
        auto parts = map.Place({c.start, c.length});
        ASSERT_EQ(parts.size(), c.parts.size()) << c.start;
        for (size_t i = 0; i < parts.size(); i++) {
            EXPECT_NEAR(parts[i].x, c.parts[i].x, 0.01) << c.start;
            EXPECT_NEAR(parts[i].width, c.parts[i].width, 0.01) << c.start;
            EXPECT_EQ(parts[i].y, c.parts[i].y) << c.start;
        }
    }
    EXPECT_EQ((SectionMap{1, {100, 10}}.Place({0, 1}).size()), 1u);
}

}  // namespace
