#include "data/BundleArchive.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "base/Files.h"

using namespace engine;

namespace {

struct Picture : Asset {
    std::string bytes;
};

class BundleArchiveTest : public testing::Test {
protected:
    BundleArchiveTest() {
        static bool told = [] {
            resources.ReadsBytes<TextFile>(".txt", [](std::string bytes) {
                auto text = std::make_shared<TextFile>();
                text->text = std::move(bytes);
                return text;
            });
            resources.ReadsBytes<Picture>(".png", [](std::string bytes) {
                if (bytes == "broken") throw FormatException("no picture");
                auto picture = std::make_shared<Picture>();
                picture->bytes = std::move(bytes);
                return picture;
            });
            return true;
        }();
        (void)told;
    }
    std::string file = testing::TempDir() + "bundle";
};

TEST_F(BundleArchiveTest, LoadsAssetsByPathOrNameAndType) {
    ASSERT_TRUE(WriteFile(file, BundleArchive::Pack({{"assets/map/tree.png", "a picture"},
                                                     {"assets/map/tree.txt", "a text"},
                                                     {"assets/map/塔维.png", ""},
                                                     {"assets/map/old.png", "broken"},
                                                     {"assets/none", "x"}})));
    auto bundle = BundleArchive::Open(file);
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->AssetNames().size(), 5u);
    EXPECT_EQ(bundle->Load<Picture>("assets/map/tree.png")->bytes, "a picture");
    EXPECT_EQ(bundle->Load<Picture>("Tree")->name, "tree");
    EXPECT_EQ(bundle->Load<TextFile>("tree")->text, "a text");
    EXPECT_EQ(bundle->Load<Picture>("塔维")->bytes, "");
    EXPECT_FALSE(bundle->Load<TextFile>("assets/map/tree.png"));
    EXPECT_FALSE(bundle->Load<Picture>("old"));
    EXPECT_FALSE(bundle->Load<Picture>("none"));
    EXPECT_FALSE(bundle->Load<Picture>("ree"));

    auto taken = bundle->Load<TextFile>("tree");
    bundle = nullptr;
    std::filesystem::remove(file);
    EXPECT_EQ(taken->text, "a text");
}

TEST_F(BundleArchiveTest, RefusesDamagedFiles) {
    EXPECT_FALSE(BundleArchive::Open(file + "-missing"));
    EXPECT_FALSE(BundleArchive::Open(testing::TempDir()));
    const std::string good = BundleArchive::Pack({{"a.txt", "12345"}, {"b.txt", "678"}});
    for (size_t length = 0; length <= good.size(); length++) {
        ASSERT_TRUE(WriteFile(file, good.substr(0, length)));
        EXPECT_EQ(BundleArchive::Open(file) != nullptr, length == good.size()) << length;
    }
}

}  // namespace
