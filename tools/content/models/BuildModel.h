#pragma once

#include <functional>
#include <string>

namespace content {

// Gives the file of another source by its place and extension: "common/figure.clip".
using FindSource = std::function<std::string(const std::string& place)>;

// Gives the binary glTF file of a *.model source, with its skeleton and clips. Throws a SourceError that names file and line.
std::string BuildModel(const std::string& file, const FindSource& find);

// Gives a binary glTF file of another program as the game reads it: every corner has its colour, every triangle its corners,
// every node a name and its place in parts. Materials that the game lacks are no more than the colour that they name. Throws
// when something in it could not be shown.
std::string TidyGlb(const std::string& bytes, const std::function<bool(const std::string& name)>& isMaterial);

}  // namespace content
