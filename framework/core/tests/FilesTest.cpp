/*
 * Tests path joining, file operations, shipped files and loading of the configuration against the
 * real file system. The fixture makes a temporary folder the current directory, so the tests can
 * use short relative paths. Make writes each file's own name into it, and Tree lists paths with
 * contents, which shows both where a file ended up and where it came from. Log lines are gathered
 * in `lines`, since several functions report failures there instead of throwing.
 */
#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>

#include "base/Log.h"
#include "core/PathUtil.h"
#include "core/QLFileUtil.h"
#include "core/VelmoCfg.h"
#include "data/Resources.h"
#include "device/PlatformSystem.h"

using namespace quillo;
using engine::engineLog;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Optional;
using testing::UnorderedElementsAre;
namespace fs = std::filesystem;

namespace {

// Works in a temporary folder.
class FilesTest : public testing::Test {
protected:
    // The process id keeps test programs that run at the same time apart. The old directory is
    // read before the change, so that the destructor can return to it.
    FilesTest() : before(fs::current_path()), folder(fs::temp_directory_path() / ("files-" + std::to_string(getpid()))) {
        engineLog.printing = false;
        fs::create_directories(folder);
        fs::current_path(folder);
        listener = engineLog.Listen([this](const engine::LogLine& line) { lines.push_back(line.text); });
    }
    ~FilesTest() override {
        // The listener captures `this`, so it must go before the object does. The current
        // directory is left before it is deleted.
        engineLog.StopListening(listener);
        fs::current_path(before);
        fs::remove_all(folder);
    }

    static void Make(std::initializer_list<const char*> files) {    // each holds its own name
        // Relies on WriteAllText to create missing parent folders, as for "a/b/y".
        for (const char* file : files) QLFileUtil::WriteAllText(file, file);
    }
    // Every file with what it holds, "a/b=a/b".
    static std::vector<std::string> Tree() {
        std::vector<std::string> files;
        // The order of iteration is unspecified, so tests that expect several files compare
        // without order. Folders are not listed, and links to folders are not entered.
        for (const auto& entry : fs::recursive_directory_iterator("."))
            if (entry.is_regular_file())
                files.push_back(entry.path().lexically_normal().string() + "=" + QLFileUtil::ReadAllText(entry.path()));
        return files;
    }

    std::vector<std::string> lines;

private:
    fs::path before, folder;
    int listener;
};

TEST_F(FilesTest, PathsAreJoinedWithOneSlash) {
    EXPECT_EQ(PathUtil::Build("a", "b", "c"), "a/b/c");
    EXPECT_EQ(PathUtil::Build("a/", "b"), "a/b");
    // A later part that starts with a slash discards what came before it.
    EXPECT_EQ(PathUtil::Build("a", "/b"), "/b");
    EXPECT_EQ(PathUtil::Build("", "b", ""), "b");
    // The backslash turns into a slash and the join adds another. A single part, as in the next
    // line, comes back unchanged.
    EXPECT_EQ(PathUtil::Build("a\\", "b"), "a//b");
    EXPECT_EQ(PathUtil::Build("a\\b"), "a\\b");
    EXPECT_EQ(PathUtil::Build("a", std::vector<std::string>{"b", "c"}), "a/b/c");
    // The explicit length 6 keeps the null character and what follows; a plain literal would end
    // after "b".
    EXPECT_THROW(PathUtil::Build("a", std::string("b\0.png", 6)), engine::ArgumentException);
}

TEST_F(FilesTest, MovingReplacesAFolder) {
    Make({"new/x", "old/x", "old/y"});
    QLFileUtil::Move("new", "old/");
    // The old folder is replaced, not merged: "old/y" is gone and "old/x" holds the text of
    // "new/x".
    EXPECT_THAT(Tree(), ElementsAre("old/x=new/x"));
    EXPECT_FALSE(fs::exists("new"));
}

TEST_F(FilesTest, MovingToAnotherDiskCopiesFirst) {
    // Usually a file system in memory, to which a plain rename from the temporary folder cannot
    // reach.
    const std::string disk = "/dev/shm/files-" + std::to_string(getpid());
    if (!fs::exists("/dev/shm")) GTEST_SKIP() << "there is no other disk";
    Make({"a/x", "a/b/y", "c"});
    QLFileUtil::Move("a", disk + "/a");
    // Replaces a file that the line before put there, which is why "back/x" holds "c" below.
    QLFileUtil::Move("c", disk + "/a/x");
    EXPECT_THAT(Tree(), IsEmpty());
    QLFileUtil::Move(disk + "/a", "back");
    EXPECT_THAT(Tree(), UnorderedElementsAre("back/x=c", "back/b/y=a/b/y"));
    // Empty because moving away also removed the source. fs::remove depends on it, as it does not
    // delete a folder with contents.
    EXPECT_TRUE(fs::is_empty(disk));
    fs::remove(disk);
}

TEST_F(FilesTest, CopyingOntoItselfLosesNothing) {
    Make({"a/b/x", "a/y"});
    fs::create_directory_symlink("a", "link");
    // Four spellings of one folder, the last through a symbolic link, so comparing the path texts
    // would not be enough to notice that source and destination are the same.
    for (const char* same : {"a", "./a", "a/b/..", "link"}) {
        QLFileUtil::Move("a", same);
        QLFileUtil::Copy("a", same, true);
        QLFileUtil::RecursiveMove("a", same, true);
    }
    for (auto [from, to] : {std::pair("a", "a/b"), {"a/b", "a"}, {"a", "a/b/c"}})
        EXPECT_ANY_THROW(QLFileUtil::Move(from, to)) << from;
    // These lie inside the source. "a/c/d" does not exist yet and "link/c" is inside only once the
    // link is resolved. The Tree check below also shows that the refused copies left no files
    // behind.
    for (const char* within : {"a/b", "a/c/d", "link/c"}) {
        EXPECT_THROW(QLFileUtil::Copy("a", within, true), engine::IOException) << within;
        EXPECT_THROW(QLFileUtil::RecursiveCopy("a", within, true), engine::IOException) << within;
        EXPECT_THROW(QLFileUtil::RecursiveMove("a", within, true), engine::IOException) << within;
    }
    QLFileUtil::CopyFile("a/y", "./a/y", true);
    EXPECT_THAT(Tree(), UnorderedElementsAre("a/b/x=a/b/x", "a/y=a/y"));
    EXPECT_THAT(lines, IsEmpty());
}

TEST_F(FilesTest, CopySkipsTheEditorsFiles) {
    // Files ending in ".meta", and folders named ".svn" or ending in ".meta", are left out.
    Make({"a/x", "a/x.meta", "a/.meta", "a/b.meta/x", "a/only/x.meta", "a/.svn/x", "a/deep/er/x"});
    QLFileUtil::Copy("a", "to/b", true);
    fs::remove_all("a");
    EXPECT_THAT(Tree(), UnorderedElementsAre("to/b/x=a/x", "to/b/deep/er/x=a/deep/er/x"));
    // Tree does not show folders, so this checks that "only", which held nothing but a skipped
    // file, was not created empty.
    EXPECT_THAT(QLFileUtil::GetDirectoriesName("to/b"), ElementsAre("deep"));

    Make({"a/x.txt", "a/x.png", "a/x.TXT"});
    using Names = QLFileUtil::Names;
    // The extension is compared with its case, so "x.TXT" stays behind.
    QLFileUtil::CopyDirectory("a", "texts", Names{".txt"});
    EXPECT_THAT(QLFileUtil::GetFilesName("texts"), ElementsAre("x.txt"));
    EXPECT_THAT(QLFileUtil::GetFilesNameWithoutExtension("a", Names{".png"}), ElementsAre("x"));
    // "texts" is still there from the copy above, and the last argument is false.
    EXPECT_THROW(QLFileUtil::CopyDirectory("a", "texts", nullptr, nullptr, false), engine::IOException);
    QLFileUtil::CopyDirectory("a", "pictures", [](const std::string& path) { return path.ends_with("g"); });
    EXPECT_THAT(QLFileUtil::GetFilesName("pictures"), ElementsAre("x.png"));
}

TEST_F(FilesTest, FoldersAreMerged) {
    // The first pass keeps existing files, the second replaces them. Files found only in the
    // destination, such as "to/b/z", survive both.
    for (bool overwrite : {false, true}) {
        Make({"a/x", "a/b/y", "to/x", "to/b/z"});
        QLFileUtil::RecursiveCopy("a", "to", overwrite);
        std::string x = overwrite ? "to/x=a/x" : "to/x=to/x";
        EXPECT_THAT(Tree(), UnorderedElementsAre("a/x=a/x", "a/b/y=a/b/y", x, "to/b/y=a/b/y", "to/b/z=to/b/z"));
        QLFileUtil::RecursiveMove("a", "to", overwrite);
        // Without overwriting, "a/x" cannot move because "to/x" exists, so it stays in the source.
        // The source's folders remain in both passes, even when emptied.
        EXPECT_EQ(fs::exists("a/x"), !overwrite);
        EXPECT_TRUE(fs::exists("a/b"));
        // Also gives the second pass an empty destination.
        QLFileUtil::CreateOrCleanDirectory("to");
        EXPECT_THAT(QLFileUtil::GetDirectories("to"), Optional(IsEmpty()));
    }
}

TEST_F(FilesTest, MissingFilesAreLoggedOrSkipped) {
    Make({"a/x"});
    QLFileUtil::Move("no", "a");
    QLFileUtil::Copy("no", "a", true);
    QLFileUtil::CopyFile("no", "a/x", true);
    QLFileUtil::CopyDirectory("no", "a", nullptr);
    const char* missing = "找不到源文件(夹):no";
    EXPECT_THAT(lines, ElementsAre(missing, missing, "!IsFileExists(no)", "no 文件不存在！"));
    lines.clear();

    fs::create_symlink("loop", "loop");    // cannot be opened, even by root
    // Four reasons why a path cannot be reached: it is absent, lies below a file, runs into a
    // looping link, or has a name longer than the usual limit of 255 bytes.
    for (const std::string& no : {std::string("no"), std::string("a/x/no"), std::string("loop/no"), std::string(300, 'n')}) {
        QLFileUtil::DeleteFile(no);
        QLFileUtil::DeleteDirectory(no);
        EXPECT_FALSE(QLFileUtil::DeleteFileOrDirectory(no));
        EXPECT_EQ(QLFileUtil::GetFiles(no), std::nullopt);
        EXPECT_THROW(QLFileUtil::GetFilesName(no), engine::ArgumentException);
        EXPECT_EQ(QLFileUtil::GetMD5HashFromFile(no), std::nullopt);
        // Checks two results at once: an empty text followed by the size 0.
        EXPECT_EQ(QLFileUtil::LoadTextFile(no) + std::to_string(QLFileUtil::GetFileSize(no)), "0");
        EXPECT_THROW(QLFileUtil::ReadAllText(no), engine::IOException);
    }
    // Deletes the link itself, without following it.
    EXPECT_TRUE(QLFileUtil::DeleteFileOrDirectory("loop"));
    // The folder still holds "x", and DeleteDirectory does not remove contents.
    EXPECT_ANY_THROW(QLFileUtil::DeleteDirectory("a"));
    QLFileUtil::WriteAllText("", "x");
    EXPECT_THAT(lines, IsEmpty());
    // "a/x" is a file, so nothing can be created below it. The failure is logged once and not
    // thrown; the empty path above is ignored without a log line.
    QLFileUtil::WriteAllText("a/x/y", "x");
    EXPECT_EQ(lines.size(), 1u);
    EXPECT_THAT(Tree(), ElementsAre("a/x=a/x"));
}

TEST_F(FilesTest, NamesLoseTheirLastExtension) {
    Make({"a.b/x.y.txt"});
    EXPECT_THAT(QLFileUtil::GetFilesNameWithoutExtension("a.b"), ElementsAre("x.y"));
    EXPECT_EQ(QLFileUtil::GetFullPathWithoutExtension("a.b/x.y.txt"), "a.b/x.y");
    // The dot in the folder's name does not count as the start of an extension.
    EXPECT_EQ(QLFileUtil::GetFullPathWithoutExtension("a.b/x"), "a.b/x");
    EXPECT_EQ(QLFileUtil::GetFullPathWithoutExtension("x.txt"), "/x");
}

TEST_F(FilesTest, ShippedFilesComeFromTheFolderOrThePackage) {
    engine::resources.folder = fs::current_path();
    engine::ProvidePlatformSystem();
    Make({"streaming/audio/x", "streaming/in/package"});
    EXPECT_THAT(QLFileUtil::ReadFromStreamingAssets("audio/x"), Optional(std::string("streaming/audio/x")));
    // A folder is not a readable file, so it yields nothing.
    EXPECT_EQ(QLFileUtil::ReadFromStreamingAssets("audio"), std::nullopt);
    lines.clear();
    // What follows "!" and "assets/" is the path within the package, with either kind of slash.
    for (const char* address : {"jar:file:///app.apk!/assets/in/package", "app.apk!assets/in\\package"})
        EXPECT_THAT(QLFileUtil::ReadFromStreamingAssets(address), Optional(std::string("streaming/in/package"))) << address;
    EXPECT_EQ(QLFileUtil::ReadFromStreamingAssets("x!/assets/in/none"), std::nullopt);
    const char* failed = "加载assets资源的时候 LoadFile Error";
    EXPECT_THAT(lines, testing::Not(Contains(failed)));    // a missing file is no failure
    // A path that climbs out of the assets with ".." yields nothing and, unlike a missing file, is
    // logged as a failure.
    EXPECT_EQ(QLFileUtil::ReadFromStreamingAssets("x!/assets/../../etc/hostname"), std::nullopt);
    EXPECT_THAT(lines, Contains(failed));

    // Starts as true, so that the check below proves the function sets it to false.
    bool inPackage = true;
    EXPECT_EQ(QLFileUtil::StreamingAssetsParsePath("C:\\data\\x", inPackage), "C:/data/x");
    EXPECT_FALSE(inPackage);
}

TEST_F(FilesTest, ReadsTheConfigurationFromThePackage) {
    engine::resources.folder = fs::current_path();
    engine::ProvidePlatformSystem();
    engine::types.Module("ql-velmo");
    // Both loaders are registered to show that the default one gives way to the other.
    engine::types.Add<DefaultVelmoCfgLoader>();
    engine::types.Add<VelmoCfgLoaderInternal>();
    // The text starts with a UTF-8 byte order mark, which has to be skipped for "[app]" to be
    // recognised as a section.
    QLFileUtil::WriteAllText("streaming/velmo.cfg", "\xEF\xBB\xBF[app]\ncode_name=police");
    VelmoCfg::Reload();
    EXPECT_EQ(VelmoCfgKeys::CodeName(), "police");
    // App returns a copy; binding it to a const reference keeps that copy alive. It shares
    // ownership of the old file, as `file` does, so both still show the old values after the
    // second Reload.
    const auto& app = VelmoCfg::App();
    const auto file = VelmoCfg::RawFile();
    fs::remove("streaming/velmo.cfg");
    VelmoCfg::Reload();
    EXPECT_EQ(VelmoCfgKeys::CodeName(), std::nullopt);
    EXPECT_EQ(app["code_name"], "police");
    EXPECT_EQ(file->sections.size(), 1u);
    EXPECT_THAT(lines, Contains("无法读取velmo.cfg"));
    EXPECT_EQ(lines.back(), "no entries");
}

}  // namespace
