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

// The framework's files and folders. What is written appears under its name only once it is whole, and what it replaces
// goes last. Failures reach the caller, except where it says otherwise.
struct QLFileUtil {
    using Names = std::vector<std::string>;

    // Takes or leaves an entry of a folder by its full path; an empty one takes all. A list of extensions, Names{".txt"},
    // takes what has one of them, compared exactly.
    struct Filter : std::function<bool(const std::string& path)> {
        using function::function;
        Filter(Names extensions);
    };
    static Filter AllBut(Names extensions);

    // Files that came with the application, by their path below its streaming folder. An address into the package,
    // "jar:file:///….apk!/assets/a", becomes the path there, "a".
    static std::optional<std::string> ReadFromStreamingAssets(const std::string& path);
    static std::string StreamingAssetsParsePath(const std::string& path, bool& isAndroidStreamingAssets);

    static std::string LoadTextFile(const std::string& path);    // "" when there is none
    static std::string ReadAllText(const std::string& path);
    static std::string ReadAllBytes(const std::string& path);
    static std::string GetBytes(std::string_view text) { return std::string(text); }
    static int64_t GetFileSize(const std::string& path);         // 0 when there is none
    static std::string GetFullPathWithoutExtension(const std::string& path);    // of a bare name too: "/name"

    // Make the folders that are missing. A failure is logged, and the old file stays.
    static void WriteAllText(const std::string& path, std::string_view content) { WriteAllBytes(path, content); }
    static void WriteAllBytes(const std::string& path, std::string_view bytes);
    static void CreateParentDirectory(const std::string& path);
    static void SetNoBackupFlag(const std::string&) {}    // for every file written; Android has no such flag

    // A missing source is logged. Move puts a folder in the place of another; the recursive ones merge the two, keep what
    // else is there, and leave the folders of the source behind.
    static void Move(const std::string& src, const std::string& dest);
    static void Copy(const std::string& src, const std::string& dest, bool overwrite);    // of a folder: all but ".meta"
    static void CopyFile(const std::string& sourceFileName, const std::string& destFileName, bool overwrite);
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Filter& files,
                              const Filter& directories = nullptr, bool overwrite = true);
    template <std::same_as<bool> Truth = bool>    // a function is a filter
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, Truth overwrite = true,
                              const std::string& excludeExtension = ".meta") {
        CopyDirectory(srcPath, dstPath, Names{excludeExtension}, Names{excludeExtension}, overwrite);
    }
    // Of two arguments, a list says what is left out.
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Names& excludeFileExtensions,
                              const Names& excludeDirectoryExtensions, bool overwrite = true);
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Names& excludeFileExtensions,
                              const Filter& directories, bool overwrite = true);
    static void CopyDirectory(const std::string& srcPath, const std::string& dstPath, const Filter& files,
                              const Names& excludeDirectoryExtensions, bool overwrite = true);
    static void RecursiveMove(const std::string& from, const std::string& to, bool overwrite);
    static void RecursiveCopy(const std::string& from, const std::string& to, bool overwrite);

    // What is missing is no error.
    static void DeleteFile(const std::string& path);
    static void DeleteDirectory(const std::string& path, bool recursive = false);    // throws when it holds something
    static bool DeleteFileOrDirectory(const std::string& path);                      // false when there was none
    static void CreateOrCleanDirectory(const std::string& directoryName);

    // What lies directly in a folder, in no particular order. Without the folder the full paths are null, and asking for
    // the bare names throws.
    static std::optional<Names> GetFiles(const std::string& path, const Filter& filter = nullptr);
    static std::optional<Names> GetDirectories(const std::string& path, const Filter& filter = nullptr);
    static Names GetFilesName(const std::string& path, const Filter& filter = nullptr);
    static Names GetFilesNameWithoutExtension(const std::string& path, const Filter& filter = nullptr);
    static Names GetDirectoriesName(const std::string& path, const Filter& filter = nullptr);

    static std::string GetMD5Hash(std::string_view buffer) { return engine::Md5(buffer); }
    static std::optional<std::string> GetMD5HashFromFile(const std::string& path);    // null when there is none
};

}  // namespace quillo
