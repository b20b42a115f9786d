#pragma once

#include <functional>
#include <string>

namespace content {

// Returns the file path of a source. `place` names the source, such as "common/figure.clip".
using FindSource = std::function<std::string(const std::string& place)>;

// Builds a *.model source. Returns a binary glTF file with its meshes, skeleton and clips. Throws a SourceError with file and
// line.
std::string BuildModel(const std::string& file, const FindSource& find);

// Converts a binary glTF file from another program to the form that the game reads: adds vertex colours, indices and unique
// node names, and splits matrices into position, rotation and scale. A material that the game doesn't have is replaced by its
// base colour. Throws if the game could not show everything in the file.
std::string TidyGlb(const std::string& bytes, const std::function<bool(const std::string& name)>& isMaterial);

}  // namespace content
