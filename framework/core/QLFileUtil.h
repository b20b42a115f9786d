#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/Bytes.h"

namespace quillo {

// File and folder functions. An existing file is replaced only when the new one is complete. Failures throw, unless stated
// otherwise.
struct QLFileUtil {
    using Names = std::vector<std::string>;

    // Selects folder entries by full path; an empty filter selects all. A list of extensions, Names{".txt"}, selects entries
    // with one of them (case-sensitive).
    struct Filter : std::function<bool(const std::string& path)> {
        using function::function;
        Filter(Names extensions);
    };
    static Filter AllBut(Names extensions);    // selects entries with none of these extensions

    // Reads a file from the "assets" folder of the application package. `path` is relative to that folder. Null if missing.
    static std::optional<std::string> ReadFromStreamingAssets(const std::string& path);
    // Converts a file's address (URL) to a path. For a file in the package, "jar:file:///….apk!/assets/a", returns "a" and
    // sets `isAndroidStreamingAssets` to true.
    static std::string StreamingAssetsParsePath(const std::string& path, bool& isAndroidStreamingAssets);

    static std::string LoadTextFile(const std::string& path);    // "" if missing
    static std::string ReadAllText(const std::string& path);
    static std::string ReadAllBytes(const std::string& path);
    static std::string GetBytes(std::string_view text) { return std::string(text); }
    static int64_t GetFileSize(const std::string& path);         // 0 if missing
    static std::string GetFullPathWithoutExtension(const std::string& path);    // "a/b.txt" gives "a/b", but "b.txt" gives "/b"

    // Write a file, and create missing folders for it. A failure is logged and the old file stays.
    static void WriteAllText(const std::string& path, std::string_view content) { WriteAllBytes(path, content); }
    static void WriteAllBytes(const std::string& path, std::string_view bytes);
    static void CreateParentDirectory(const std::string& path);
    static void SetNoBackupFlag(const std::string&) {}    // does nothing: only iOS can exclude a file from backups

    // Move and copy files and folders. If the source is missing, nothing happens. Copying throws if a file exists already at
    // the target and `overwrite` is false.
    static void Move(const std::string& src, const std::string& dest);    // replaces an existing `dest`
    static void Copy(const std::string& src, const std::string& dest, bool overwrite);    // skips a folder's ".meta" files
    static void CopyFile(const std::string& sourceFileName, const std::string& destFileName, bool overwrite);
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Filter& files,
                              const Filter& directories = nullptr, bool overwrite = true);
    template <std::same_as<bool> Truth = bool>    // a template: a plain bool would also accept a lambda meant as Filter
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, Truth overwrite = true,
                              const std::string& excludeExtension = ".meta") {
        CopyDirectory(srcPath, dstPath, Names{excludeExtension}, Names{excludeExtension}, overwrite);
    }
    // A list of extensions says which entries to leave out. A Filter says which entries to copy.
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Names& excludeFileExtensions,
                              const Names& excludeDirectoryExtensions, bool overwrite = true);
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Names& excludeFileExtensions,
                              const Filter& directories, bool overwrite = true);
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Filter& files,
                              const Names& excludeDirectoryExtensions, bool overwrite = true);
    // Merge the folder `from` into the folder `to`, which keeps its other files. If `overwrite` is false, files that exist in
    // both folders are skipped. RecursiveMove moves only files: the folders in `from` stay.
    static void RecursiveMove(const std::string& from, const std::string& to, bool overwrite);
    static void RecursiveCopy(const std::string& from, const std::string& to, bool overwrite);

    // Delete files and folders. If they are missing, nothing happens.
    static void DeleteFile(const std::string& path);
    static void DeleteDirectory(const std::string& path, bool recursive = false);    // throws if not empty, unless `recursive`
    static bool DeleteFileOrDirectory(const std::string& path);                      // false if missing
    static void CreateOrCleanDirectory(const std::string& directoryName);

    // List a folder's direct entries, unsorted. If the folder is missing, GetFiles and GetDirectories return null; the
    // others throw.
    static std::optional<Names> GetFiles(const std::string& path, const Filter& filter = nullptr);
    static std::optional<Names> GetDirectories(const std::string& path, const Filter& filter = nullptr);
    static Names GetFilesName(const std::string& path, const Filter& filter = nullptr);
    static Names GetFilesNameWithoutExtension(const std::string& path, const Filter& filter = nullptr);
    static Names GetDirectoriesName(const std::string& path, const Filter& filter = nullptr);

    static std::string GetMD5Hash(std::string_view buffer) { return engine::Md5(buffer); }
    static std::optional<std::string> GetMD5HashFromFile(const std::string& path);    // null if missing
};

}  // namespace quillo
