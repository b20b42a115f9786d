/*
 * Reads, writes, copies and deletes files for the bundle system. Copies go through
 * WriteBytesToFile, which creates the parent folders and throws if the write fails. RenameFile and
 * CopyFile let such exceptions out, while the folder copy, the copies of shipped files and GetMd5
 * catch and log them. A caller of CopyStreamingAssetsToFile therefore learns of a failure only
 * from the log or the missing file.
 */
#include "assets/FileHelper.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "base/Error.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "core/QLFileUtil.h"

namespace quillo {
namespace fs = std::filesystem;
using namespace engine;

namespace {

// The comparison is exact, so ".meta" does not match ".META".
bool Holds(const FileHelper::Names& names, const std::string& name) { return std::ranges::find(names, name) != names.end(); }

// The last part of a path, with or without a "/" after it.
std::string LastPart(const fs::path& path) {
    // "a/b/" has an empty file name, so its parent path "a/b" supplies the "b".
    return path.has_filename() ? path.filename().string() : path.parent_path().filename().string();
}

// Builds the attribute bits from the permissions, the entry's type and its name. A writable folder
// ".cache" gives Directory | Hidden = 16 + 2 = 18.
int AttributesOf(const fs::directory_entry& entry) {
    bool readOnly = (entry.status().permissions() & fs::perms::owner_write) == fs::perms::none;
    int all = (readOnly ? FileHelper::ReadOnly : 0) | (entry.is_directory() ? FileHelper::Directory : 0) |
              (entry.path().filename().string().starts_with('.') ? FileHelper::Hidden : 0);
    // Normal stands alone, so a filter with Normal matches just the entries that have no other
    // attribute.
    return all ? all : FileHelper::Normal;
}

}  // namespace

bool FileHelper::RenameFile(const std::string& src, const std::string& dest, bool overwrite) {
    if (dest.empty() || !fs::exists(src)) return false;
    if (fs::exists(dest)) {
        if (!overwrite) return engineLog.Error(dest + "文件已存在,移动文件 " + src + "失败"), false;
        engineLog.Info("重命名：" + src + ", 文件 " + dest + " 被覆盖!");
    }
    QLFileUtil::Move(src, dest);    // replaces an old file in one step
    return true;
}

bool FileHelper::CopyFile(const std::string& src, const std::string& dest, bool overwrite) {
    if (!fs::exists(src)) return false;
    if (!overwrite && fs::exists(dest)) throw IOException(dest + " exists already");
    // The whole source is held in memory before the target is written.
    WriteBytesToFile(dest, ReadFile(src));
    return true;
}

bool FileHelper::IsIgnoreFile(const std::string& file_name, const Names& ignore_extensions) {
    return Holds(ignore_extensions, fs::path(file_name).extension().string());
}
bool FileHelper::IsIgnoreFolder(const std::string& full_name, const Names& ignore_folders) {
    return Holds(ignore_folders, LastPart(full_name));
}

// Walks the tree recursively. Folders are created only when a file is written into them, so empty
// source folders do not appear in the target.
bool FileHelper::CopyDirectoryAllChildren(const std::string& scr_folder, const std::string& dest_folder,
                                          const Names& ignore_extensions, const Names& ignore_folders, bool is_cover,
                                          const std::function<void(const std::string&)>& notify_callback) {
    // An ignored folder counts as success. The recursive calls make the same test for each
    // subfolder.
    if (IsIgnoreFolder(scr_folder, ignore_folders)) return true;
    // Each level of the recursion catches its own exceptions. A failure ends the copying of that
    // folder, but its parent goes on with the next entry and returns false at the end. An
    // exception from the callback counts as a failure too.
    try {
        bool whole = true;
        for (const auto& entry : fs::directory_iterator(scr_folder)) {
            std::string target = fs::path(dest_folder) / entry.path().filename();
            if (entry.is_directory()) {
                // The call stands on the right of &=, so it runs even after an earlier subfolder
                // has failed.
                whole &= CopyDirectoryAllChildren(entry.path().string(), target, ignore_extensions, ignore_folders, is_cover,
                                                  notify_callback);
            } else if (!IsIgnoreFile(target, ignore_extensions) && (is_cover || !fs::exists(target))) {
                // Overwriting is allowed here because the condition above has already applied
                // `is_cover`.
                CopyFile(entry.path().string(), target, true);
                if (notify_callback) notify_callback(target);
            }
        }
        return whole;
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        return false;
    }
}

void FileHelper::WriteTextLineToFile(const std::string& path, std::string_view text) {
    std::error_code ignored;
    fs::create_directories(fs::path(path).parent_path(), ignored);
    // Appends directly to the file and creates it if needed. A stream that fails to open drops the
    // text without an exception.
    std::ofstream(path, std::ios::app) << text << '\n';
}

void FileHelper::WriteBytesToFile(const std::string& path, std::string_view bytes) {
    QLFileUtil::CreateParentDirectory(path);
    CreateAssetbundleFile(path, bytes);
}
void FileHelper::WriteBytesToFile(const std::string& path, std::string_view bytes, int length) {
    // A plain comparison would convert a negative length to a huge unsigned number. Here -1 passes
    // the check, and the next line turns it into 0, which writes an empty file.
    if (std::cmp_greater(length, bytes.size())) throw ArgumentException("too few bytes for " + path);
    WriteBytesToFile(path, bytes.substr(0, size_t(std::max(length, 0))));
}
void FileHelper::CreateAssetbundleFile(const std::string& path, std::string_view bytes) {
    if (!WriteFile(path, bytes)) throw IOException("cannot write " + path);
}

int FileHelper::GetAllFileSize(const std::string& filePath) {
    if (!fs::is_directory(filePath)) return 0;
    int64_t all = 0;
    // The division comes before the sum: a file of 1500 bytes counts as 1, and ten files of 1000
    // bytes count as 0.
    for (const auto& entry : fs::recursive_directory_iterator(filePath))
        if (entry.is_regular_file()) all += int64_t(entry.file_size()) / 1024;
    // The sum is kept in 64 bits, so a total that does not fit into int is noticed instead of
    // wrapping.
    if (all != int(all)) throw OverflowException(filePath + " is too large");
    return int(all);
}
int64_t FileHelper::GetFileSize(const std::string& file_path) { return QLFileUtil::GetFileSize(file_path); }

void FileHelper::CopyStreamingAssetsToFile(const std::string& src, const std::string& dest) {
    try {
        // Missing or empty content leaves an existing target untouched.
        if (auto content = QLFileUtil::ReadFromStreamingAssets(src); content && !content->empty())
            WriteBytesToFile(dest, *content);
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
    }
}

OnWorker<bool> FileHelper::CopyStreamingAssetsToFileAsync(const std::string& src, const std::string& dest) {
    // The paths are captured by value, since the caller's strings may be gone when the worker
    // runs.
    return OnWorker([src, dest] {
        try {
            WriteBytesToFile(dest, ReadFile(src));
            return true;
        } catch (const std::exception& exception) {
            engineLog.Error(src + "\n" + exception.what());
            return false;
        }
    });
}

void FileHelper::DeleteFile(const std::string& filePath) { QLFileUtil::DeleteFile(filePath); }
bool FileHelper::DeleteFiles(const std::string& path, const std::string& filesName) {
    std::error_code failed;
    const std::string file = path + "/" + filesName;
    // fs::remove would also delete an empty folder, so folders are ruled out first. With the error
    // code, failures give false instead of an exception.
    return !fs::is_directory(file, failed) && fs::remove(file, failed);
}
void FileHelper::DeleteAllChild(const std::string& path, int filter) {
    if (!fs::is_directory(path)) return;
    // Only direct children are tested. A folder that is not kept goes with its whole content,
    // whatever attributes the files in it have.
    for (const auto& entry : fs::directory_iterator(path))
        if (!(AttributesOf(entry) & filter)) fs::remove_all(entry);
}

std::string FileHelper::AbsoluteToRelativePath(const std::string& root_path, std::string absolute_path) {
    absolute_path = Replace(absolute_path, "\\", "/");
    // Searches for the last occurrence. `root_path` must use "/", because only the other path was
    // converted. With the root "/data/app", "/data/app/x/a.txt" gives "x/a.txt"; without a match
    // the whole path is returned.
    size_t root = absolute_path.rfind(root_path);
    if (root == std::string::npos) return absolute_path;
    std::string rest = absolute_path.substr(root + root_path.size());
    return rest.starts_with('/') ? rest.substr(1) : rest;
}
std::string FileHelper::GetPathWithoutExtension(const std::string& full_name) {
    // Cuts at the last dot: "a/b.tar.gz" gives "a/b.tar". Without a dot, rfind returns npos and
    // the name stays whole.
    return full_name.substr(0, full_name.rfind('.'));
}

std::string FileHelper::GetMd5(const std::string& filePath) {
    try {
        // An empty result means that the file is missing, which is logged only as information;
        // other failures arrive as exceptions.
        if (auto md5 = QLFileUtil::GetMD5HashFromFile(filePath)) return *md5;
        engineLog.Info("文件不存在,MD5值无法计算.");
    } catch (const std::exception& exception) {
        engineLog.Error(filePath + "md5Log:" + exception.what());
    }
    return "";
}
std::string FileHelper::ToMd5(std::string_view data) { return Md5(data); }

}  // namespace quillo
