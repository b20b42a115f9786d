#pragma once

#include <string>
#include <string_view>

namespace engine {

// Read and write whole files. ReadFile throws IOException. WriteFile creates missing folders, and replaces an old file only
// when the new one is safely on disk. If WriteFile fails, it keeps the old file, returns false and stores the reason in
// `problem`.
std::string ReadFile(const std::string& path);
bool IsFile(const std::string& path);
bool Exists(const std::string& path);    // true for a file or folder; false if the path is unreadable or invalid
bool WriteFile(const std::string& path, std::string_view bytes, std::string* problem = nullptr);

// The extension of files that are still being written. They get their final name when they are complete.
constexpr const char* TemporaryEnd = ".tmp";
void RemoveTemporaryFiles(const std::string& folder);    // deletes all *.tmp files in the folder and its subfolders

// Locks a folder until the program ends, so that the game can't run twice with the same saved data. Returns false if the
// folder is already locked.
bool ClaimFolder(const std::string& folder);

// Returns folder/name, or "" if the name leads out of the folder, as "../x" does. Makes untrusted names safe.
std::string FileWithin(const std::string& folder, const std::string& name);

}  // namespace engine
