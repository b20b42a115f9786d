#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "assets/OnWorker.h"

namespace quillo {

// The bundle system's files and folders. What is written appears under its name only once it is whole. Nothing here takes
// a lock: two threads must not work on the same file.
struct FileHelper {
    using Names = std::vector<std::string>;

    static bool RenameFile(const std::string& src, const std::string& dest, bool overwrite);
    static bool CopyFile(const std::string& src, const std::string& dest, bool overwrite);
    static bool IsIgnoreFile(const std::string& file_name, const Names& ignore_extensions);    // ".meta"
    static bool IsIgnoreFolder(const std::string& full_name, const Names& ignore_folders);
    static bool CopyDirectoryAllChildren(const std::string& scr_folder, const std::string& dest_folder,
                                         const Names& ignore_extensions = {}, const Names& ignore_folders = {}, bool is_cover = true,
                                         const std::function<void(const std::string& target)>& notify_callback = nullptr);

    static void WriteTextLineToFile(const std::string& path, std::string_view text);    // adds a line; never fails aloud
    static void WriteTextToFile(const std::string& path, std::string_view text) { WriteBytesToFile(path, text); }
    static void WriteBytesToFile(const std::string& path, std::string_view bytes);
    static void WriteBytesToFile(const std::string& path, std::string_view bytes, int length) {    // the first ones alone
        WriteBytesToFile(path, bytes.substr(0, size_t(std::max(length, 0))));
    }

    static int GetAllFileSize(const std::string& filePath);    // of a folder, each file in whole KiB
    static int64_t GetFileSize(const std::string& file_path);

    // One takes a path below the streaming folder and waits; the other takes a full path.
    static void CopyStreamingAssetsToFile(const std::string& src, const std::string& dest);
    static OnWorker<bool> CopyStreamingAssetsToFileAsync(const std::string& src, const std::string& dest);

    // None of the first three takes a folder.
    static void DeleteFile(const std::string& filePath);
    static void DeleteFile(const std::string& path, const std::string& name) { DeleteFile(path + name); }    // as they stand
    static bool DeleteFiles(const std::string& path, const std::string& filesName);
    enum Attributes { ReadOnly = 1, Hidden = 2, Directory = 16, Normal = 128 };    // a normal one has none of the others
    static void DeleteAllChild(const std::string& path, int filter = 0);    // but what has an attribute of the filter

    static std::string AbsoluteToRelativePath(const std::string& root_path, std::string absolute_path);
    static std::string GetPathWithoutExtension(const std::string& full_name);
    static std::string GetMd5(const std::string& filePath);    // "" when it cannot be read
    static std::string ToMd5(std::string_view data);

private:
    static void CreateAssetbundleFile(const std::string& path, std::string_view bytes);
};

}  // namespace quillo
