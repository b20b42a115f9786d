#pragma once

#include <functional>
#include <string>

namespace content {

// Returns the file of another source, such as "common/figure.clip".
using FindSource = std::function<std::string(const std::string& place)>;

// Returns the binary glTF file of a *.model source, with its skeleton and clips. Throws a SourceError with file and line.
std::string BuildModel(const std::string& file, const FindSource& find);

// Converts a binary glTF file of another program to what the game reads: adds vertex colours, indices and unique node names, and
// splits matrices. Of a material that the game doesn't have, only the base colour remains. Throws if the game would not show
// everything in the file.
std::string TidyGlb(const std::string& bytes, const std::function<bool(const std::string& name)>& isMaterial);

}  // namespace content
