/*
 * Reads, writes, moves, copies, deletes and lists files and folders on top of std::filesystem. New
 * contents go through Write and moves end in Rename, and both mark the result with
 * SetNoBackupFlag. Folder work starts from List: CopyDirectory filters what it copies, while
 * RecursiveMove and RecursiveCopy share Merge, which adds to what the target already holds. Move,
 * Copy, CopyFile and CopyDirectory log a missing source and return, but let file system errors out
 * as exceptions.
 */
#include "core/QLFileUtil.h"

#include <algorithm>
#include <filesystem>

#include "base/Error.h"
#include "base/FileStream.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "core/AndroidStreamingAssetSyncLoader.h"
#include "core/PathUtil.h"
#include "core/StringExtension.h"
#include "device/Phone.h"

namespace quillo {

using namespace engine;
namespace fs = std::filesystem;

namespace {

using Names = QLFileUtil::Names;
using Filter = QLFileUtil::Filter;

// Returns where the extension of the file name begins. For a hidden file, ".name", that is the whole name.
size_t ExtensionAt(const std::string& path) {
    size_t dot = path.rfind('.');
    // A dot before the last slash belongs to a folder: "a.b/c" has no extension and gives 5, its
    // length. Without a slash, npos + 1 wraps to 0, so a dot anywhere counts.
    return dot == std::string::npos || dot < path.rfind('/') + 1 ? path.size() : dot;
}

std::string Name(const std::string& path) { return fs::path(path).filename().string(); }
std::string Into(const std::string& folder, const std::string& path) { return (fs::path(folder) / Name(path)).string(); }

// A folder that cannot be accessed counts as missing, as files do.
bool IsFolder(const std::string& path) {
    std::error_code missing;
    return fs::is_directory(path, missing);
}
bool CanBeDeleted(const std::string& path) {    // also true for a broken link
    std::error_code missing;
    return fs::exists(fs::symlink_status(path, missing));
}

bool IsSame(const std::string& a, const std::string& b) {
    std::error_code missing;
    // Equal text is enough, even if nothing exists there. Otherwise equivalent() sees through
    // links and other spellings, and gives false if it fails.
    return a == b || fs::equivalent(a, b, missing);
}

// A copy into the folder itself would never end.
void RefuseWithin(const std::string& from, const std::string& to) {
    // The target may not exist yet, which weakly_canonical allows. The loop then tests each parent
    // up to the root: for "/a" into "/a/b/c" it tries "/a/b", then "/a", and throws. The target
    // itself is not compared.
    fs::path folder = fs::weakly_canonical(fs::absolute(to));
    while (folder.has_relative_path())
        if (folder = folder.parent_path(); IsSame(folder, from)) throw IOException("cannot copy a folder into itself: " + to + " is within " + from);
}

void Write(const std::string& path, std::string_view bytes) {
    QLFileUtil::CreateParentDirectory(path);
    if (!WriteFile(path, bytes)) throw IOException("cannot write " + path);
    QLFileUtil::SetNoBackupFlag(path);
}

// Moves to another file system by copying. The copy gets its name when complete, and the source is deleted last.
void Rename(const std::string& from, const std::string& to) {
    std::error_code failed;
    // The error code tells a move between file systems, which can be done by copying, from real
    // failures.
    fs::rename(from, to, failed);
    if (failed == std::errc::cross_device_link) {
        RefuseWithin(from, to);
        // Lies beside the target and so on its file system, where the second rename needs no
        // copying.
        const std::string copy = to + TemporaryEnd;
        try {
            fs::copy(from, copy, fs::copy_options::recursive | fs::copy_options::copy_symlinks);
            fs::rename(copy, to);
        } catch (...) {
            // The source is still whole here, so only the partial copy has to go.
            fs::remove_all(copy);
            throw;
        }
        fs::remove_all(from);
    } else if (failed) {
        throw fs::filesystem_error("cannot move", from, to, failed);
    }
    QLFileUtil::SetNoBackupFlag(to);
}

enum class Kind { Files, Folders };
Names List(const std::string& path, Kind kind, const Filter& filter = nullptr) {
    // Callers that want to tolerate a missing folder must check first, as GetFiles does.
    if (!IsFolder(path)) throw ArgumentException("there is no folder " + path);
    Names found;
    for (const auto& entry : fs::directory_iterator(path)) {
        // Links are followed, so a link to a folder counts as a folder. Whatever is not a folder,
        // even a broken link, counts as a file. The filter gets the path with its folder, not the
        // bare name.
        bool wanted = IsFolder(entry.path()) == (kind == Kind::Folders) && (!filter || filter(entry.path()));
        if (wanted) found.push_back(entry.path());
    }
    // The list is complete before a caller moves or copies anything, so such changes can't disturb
    // the iteration.
    return found;
}

Names Bare(Names paths) {
    for (std::string& path : paths) path = Name(path);
    return paths;
}

using Bring = void (*)(const std::string& file, const std::string& target);

// `bring` moves or copies one file and creates the target's folder when needed. Empty source
// folders therefore don't appear in the target.
void Merge(const std::string& from, const std::string& to, bool overwrite, Bring bring) {
    RefuseWithin(from, to);
    for (const std::string& file : List(from, Kind::Files)) {
        std::string target = Into(to, file);
        // Must be asked before `bring`, which creates the target.
        bool replaces = Exists(target);
        if (replaces && !overwrite) continue;
        try {
            bring(file, target);
        } catch (const std::exception& exception) {
            // A file that can't be replaced is logged and the rest goes on. A file that can't be
            // added ends the merge.
            if (!replaces) throw;
            engineLog.Exception(exception);
        }
    }
    for (const std::string& folder : List(from, Kind::Folders)) Merge(folder, Into(to, folder), overwrite, bring);
}

}  // namespace

Filter::Filter(Names extensions)
    : function([extensions = std::move(extensions)](const std::string& path) {
          // Extensions include the dot and match exactly: "a.tar.gz" matches ".gz" but not
          // ".tar.gz". An empty string in the list matches names without an extension.
          return std::ranges::find(extensions, path.substr(ExtensionAt(path))) != extensions.end();
      }) {}
// With an empty list this lets everything through.
Filter QLFileUtil::AllBut(Names extensions) { return std::not_fn(Filter(std::move(extensions))); }

// --- Reading ---

std::optional<std::string> QLFileUtil::ReadFromStreamingAssets(const std::string& path) {
    bool inPackage;
    std::string file = StreamingAssetsParsePath(PathUtil::Build(phone.AssetsFolder(), path), inPackage);
    // A file inside the package has no path of its own in the file system, so the loader must read
    // it.
    if (inPackage) return AndroidStreamingAssetSyncLoader::LoadFile(file);
    return IsFile(file) ? std::optional(ReadFile(file)) : std::nullopt;
}

std::string QLFileUtil::StreamingAssetsParsePath(const std::string& path, bool& isAndroidStreamingAssets) {
    constexpr std::string_view assets = "!/assets/";
    // Brings both spellings of the package separator into one form. An address ending in
    // "base.apk!/assets/cfg/a.json" then loses everything up to "assets/", which leaves
    // "cfg/a.json", relative to the package's assets. Other addresses only lose the file protocol.
    std::string address = Replace(StringExtension::ToWWWUrl(path), "!assets/", assets);
    size_t at = address.find(assets);
    isAndroidStreamingAssets = at != std::string::npos;
    if (isAndroidStreamingAssets) address.erase(0, at + assets.size());
    return Replace(address, StringExtension::FileProtocol, "");
}

// Unlike ReadAllText, gives an empty text for a missing file, which can't be told from an empty
// file.
std::string QLFileUtil::LoadTextFile(const std::string& path) { return IsFile(path) ? ReadAllText(path) : ""; }
std::string QLFileUtil::ReadAllText(const std::string& path) { return DecodeText(ReadFile(path)); }
std::string QLFileUtil::ReadAllBytes(const std::string& path) { return ReadFile(path); }
int64_t QLFileUtil::GetFileSize(const std::string& path) {
    return IsFile(path) ? int64_t(fs::file_size(path)) : 0;
}

std::string QLFileUtil::GetFullPathWithoutExtension(const std::string& path) {
    // Only a path without a slash gets one in front: "a.txt" gives "/a", but "dir/a.txt" gives
    // "dir/a".
    return (path.find('/') == std::string::npos ? "/" : "") + path.substr(0, ExtensionAt(path));
}

std::optional<std::string> QLFileUtil::GetMD5HashFromFile(const std::string& path) {
    if (!IsFile(path)) return std::nullopt;
    FileStream file(path, FileStream::ToRead);
    return Md5(file, file.Length());
}

// --- Writing ---

void QLFileUtil::CreateParentDirectory(const std::string& path) {
    // A bare file name has no parent, so there is nothing to create.
    if (fs::path folder = fs::path(path).parent_path(); !folder.empty()) fs::create_directories(folder);
}

void QLFileUtil::WriteAllBytes(const std::string& path, std::string_view bytes) {
    if (path.empty()) return;
    try {
        Write(path, bytes);
    } catch (const std::exception& exception) {
        // The caller isn't told of a failure, so use this only where a lost write is acceptable.
        engineLog.Exception(exception);
    }
}

// --- Moving and copying ---

void QLFileUtil::Move(const std::string& src, const std::string& dest) {
    if (IsSame(src, dest)) return;
    if (!Exists(src)) return engineLog.Error("找不到源文件(夹):" + src);
    CreateParentDirectory(dest);
    // Only a folder that replaces a folder needs the steps below. A rename replaces an existing
    // file by itself, but not a folder with contents.
    if (!IsFolder(src) || !IsFolder(dest)) return Rename(src, dest);
    // The canonical path has no slash at the end. Otherwise "b/" would become "b/.old", a place
    // inside the folder to be set aside.
    std::string old = fs::canonical(dest);
    do old += ".old";
    while (Exists(old));
    fs::rename(dest, old);
    try {
        Rename(src, dest);
    } catch (...) {    // also when one of the two lies within the other
        // With src "a/b" and dest "a", setting "a" aside takes "a/b" along, so the move fails and
        // "a" gets its name back.
        fs::rename(old, dest);
        throw;
    }
    // The old folder goes only once the new one is in place.
    fs::remove_all(old);
}

void QLFileUtil::Copy(const std::string& src, const std::string& dest, bool overwrite) {
    if (IsSame(src, dest)) return;
    if (IsFolder(src)) return CopyDirectory(src, dest, overwrite);
    if (!Exists(src)) return engineLog.Error("找不到源文件(夹):" + src);
    CopyFile(src, dest, overwrite);
}

void QLFileUtil::CopyFile(const std::string& sourceFileName, const std::string& destFileName, bool overwrite) {
    if (IsSame(sourceFileName, destFileName)) return;
    if (!IsFile(sourceFileName)) return engineLog.Error("!IsFileExists(" + sourceFileName + ")");
    // This also stops CopyDirectory midway, whereas Merge skips files that exist.
    if (!overwrite && Exists(destFileName)) throw IOException(destFileName + " exists already");
    // The whole file is held in memory while it is copied.
    Write(destFileName, ReadFile(sourceFileName));
}

void QLFileUtil::CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Filter& files,
                               const Filter& directories, bool overwrite) {
    if (!IsFolder(srcPath)) return engineLog.Error(srcPath + " 文件不存在！");
    // Must come before the target is created, or a refused copy would leave a new folder in the
    // source.
    RefuseWithin(srcPath, dstPath);
    fs::create_directories(dstPath);
    for (const std::string& file : List(srcPath, Kind::Files, files)) CopyFile(file, Into(dstPath, file), overwrite);
    for (const std::string& folder : List(srcPath, Kind::Folders, directories)) {
        if (folder.find(".svn") != std::string::npos) continue;
        std::string target = Into(dstPath, folder);
        CopyDirectory(folder, target, files, directories, overwrite);
        // The filters may have let nothing through. Folders that are empty in the source vanish
        // here too, but the topmost dstPath stays.
        if (fs::is_empty(target)) fs::remove(target);
    }
}

void QLFileUtil::CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Names& excludeFileExtensions,
                               const Names& excludeDirectoryExtensions, bool overwrite) {
    // The overloads with lists turn each into a filter that rejects those extensions, then use the
    // overload above.
    CopyDirectory(srcPath, dstPath, AllBut(excludeFileExtensions), AllBut(excludeDirectoryExtensions), overwrite);
}
void QLFileUtil::CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Names& excludeFileExtensions,
                               const Filter& directories, bool overwrite) {
    CopyDirectory(srcPath, dstPath, AllBut(excludeFileExtensions), directories, overwrite);
}
void QLFileUtil::CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Filter& files,
                               const Names& excludeDirectoryExtensions, bool overwrite) {
    CopyDirectory(srcPath, dstPath, files, AllBut(excludeDirectoryExtensions), overwrite);
}

void QLFileUtil::RecursiveMove(const std::string& from, const std::string& to, bool overwrite) {
    if (IsFolder(from)) Merge(from, to, overwrite, Move);
    else if (Exists(from)) Move(from, to);
}

void QLFileUtil::RecursiveCopy(const std::string& from, const std::string& to, bool overwrite) {
    // Passing true is right even without `overwrite`, because Merge has by then skipped the files
    // that exist.
    if (IsFolder(from))
        Merge(from, to, overwrite, [](const std::string& file, const std::string& target) { CopyFile(file, target, true); });
    else if (Exists(from)) Copy(from, to, overwrite);
}

// --- Deleting ---

void QLFileUtil::DeleteFile(const std::string& path) {
    // A broken link is removed, but a link to a folder counts as a folder and stays.
    if (CanBeDeleted(path) && !IsFolder(path)) fs::remove(path);
}
void QLFileUtil::DeleteDirectory(const std::string& path, bool recursive) {
    if (!IsFolder(path)) return;
    // Without `recursive`, a folder that still has contents makes the removal throw.
    if (recursive) fs::remove_all(path);
    else fs::remove(path);
}
bool QLFileUtil::DeleteFileOrDirectory(const std::string& path) {
    return CanBeDeleted(path) && fs::remove_all(path) > 0;
}

void QLFileUtil::CreateOrCleanDirectory(const std::string& directoryName) {
    fs::create_directories(directoryName);
    // Empties the folder but keeps it. A link inside is removed without touching what it points
    // to.
    for (const auto& entry : fs::directory_iterator(directoryName)) fs::remove_all(entry);
}

// --- Listing ---

std::optional<Names> QLFileUtil::GetFiles(const std::string& path, const Filter& filter) {
    // A missing folder gives nullopt and an empty one an empty list. The functions below that
    // return bare names throw for a missing folder instead.
    return IsFolder(path) ? std::optional(List(path, Kind::Files, filter)) : std::nullopt;
}
std::optional<Names> QLFileUtil::GetDirectories(const std::string& path, const Filter& filter) {
    return IsFolder(path) ? std::optional(List(path, Kind::Folders, filter)) : std::nullopt;
}
Names QLFileUtil::GetFilesName(const std::string& path, const Filter& filter) {
    return Bare(List(path, Kind::Files, filter));
}
Names QLFileUtil::GetDirectoriesName(const std::string& path, const Filter& filter) {
    return Bare(List(path, Kind::Folders, filter));
}
Names QLFileUtil::GetFilesNameWithoutExtension(const std::string& path, const Filter& filter) {
    Names names = GetFilesName(path, filter);
    // Cuts the last extension only: "a.tar.gz" becomes "a.tar", and a hidden file such as ".name"
    // becomes an empty string.
    for (std::string& name : names) name.resize(ExtensionAt(name));
    return names;
}

}  // namespace quillo
