#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "assets/OnWorker.h"

namespace quillo {

// File operations of the bundle system. Files are written under a temporary name and renamed when complete. Two threads must
// not work on the same file, since nothing is locked.
struct FileHelper {
    using Names = std::vector<std::string>;

    // Return false if `src` is missing. If `dest` exists and `overwrite` is false, RenameFile returns false and CopyFile
    // throws.
    static bool RenameFile(const std::string& src, const std::string& dest, bool overwrite);
    static bool CopyFile(const std::string& src, const std::string& dest, bool overwrite);
    // True if the file has one of these extensions. They begin with a dot: ".meta".
    static bool IsIgnoreFile(const std::string& file_name, const Names& ignore_extensions);
    // True if the folder's name, without the path before it, is in the list.
    static bool IsIgnoreFolder(const std::string& full_name, const Names& ignore_folders);
    // Copies the content of a folder, except ignored files and folders. If `is_cover` is false, existing files are not
    // replaced. Calls `notify_callback` after each copied file. Returns false after a failure, which is logged.
    static bool CopyDirectoryAllChildren(const std::string& scr_folder, const std::string& dest_folder,
                                         const Names& ignore_extensions = {}, const Names& ignore_folders = {}, bool is_cover = true,
                                         const std::function<void(const std::string& target)>& notify_callback = nullptr);

    static void WriteTextLineToFile(const std::string& path, std::string_view text);    // appends a line; ignores failures
    static void WriteTextToFile(const std::string& path, std::string_view text) { WriteBytesToFile(path, text); }
    static void WriteBytesToFile(const std::string& path, std::string_view bytes);
    // Writes the first `length` bytes; throws if there are fewer.
    static void WriteBytesToFile(const std::string& path, std::string_view bytes, int length);

    static int GetAllFileSize(const std::string& filePath);    // size of a folder in KiB; each file's size is rounded down
    static int64_t GetFileSize(const std::string& file_path);

    // Copy a file shipped with the application. CopyStreamingAssetsToFile blocks, and takes a path relative to the "assets"
    // folder of the application package. CopyStreamingAssetsToFileAsync takes a full path.
    static void CopyStreamingAssetsToFile(const std::string& src, const std::string& dest);
    static OnWorker<bool> CopyStreamingAssetsToFileAsync(const std::string& src, const std::string& dest);

    // Deletes a file, but never a folder. If the file is missing, nothing happens.
    static void DeleteFile(const std::string& filePath);
    // Deletes the file `name` in the folder `path`, which must end with "/".
    static void DeleteFile(const std::string& path, const std::string& name) { DeleteFile(path + name); }
    // Deletes one file in the folder `path`, which needs no "/" at its end. Returns true if the file was deleted.
    static bool DeleteFiles(const std::string& path, const std::string& filesName);
    enum Attributes { ReadOnly = 1, Hidden = 2, Directory = 16, Normal = 128 };    // Normal: none of the others
    // Deletes all files and folders in `path`, except those with one of the attributes in `filter`.
    static void DeleteAllChild(const std::string& path, int filter = 0);

    static std::string AbsoluteToRelativePath(const std::string& root_path, std::string absolute_path);
    static std::string GetPathWithoutExtension(const std::string& full_name);
    static std::string GetMd5(const std::string& filePath);    // "" if the file cannot be read
    static std::string ToMd5(std::string_view data);

private:
    static void CreateAssetbundleFile(const std::string& path, std::string_view bytes);
};

}  // namespace quillo
