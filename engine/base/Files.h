#pragma once

#include <string>
#include <string_view>

namespace engine {

// Whole files. Reading throws IOException when there is none. Writing goes to a temporary file that takes the old one's
// place once it is safely on disk, so that a file is always either the old or the new one; false when that failed, with the
// reason for whoever asks. A folder that is missing is made.
std::string ReadFile(const std::string& path);
bool IsFile(const std::string& path);
bool Exists(const std::string& path);    // a folder, too. What nobody may look for is missing, and so is what no name can be
bool WriteFile(const std::string& path, std::string_view bytes, std::string* problem = nullptr);

// What is being written beside its place has a name that ends so.
constexpr const char* TemporaryEnd = ".tmp";
void RemoveTemporaryFiles(const std::string& folder);    // below it, too: a program that was killed has left them

// Keeps a folder for this program alone until it ends. False when another one has it.
bool ClaimFolder(const std::string& folder);

// The file that a name from outside stands for within a folder, "" when the name would lead out of it.
std::string FileWithin(const std::string& folder, const std::string& name);

}  // namespace engine
