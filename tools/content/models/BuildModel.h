#pragma once

#include <functional>
#include <string>

namespace content {

// Gives the file of another source by its place and extension: "common/figure.clip".
using FindSource = std::function<std::string(const std::string& place)>;

// Gives the binary glTF file of a *.model source, with its skeleton and clips. Throws a SourceError that names file and line.
std::string BuildModel(const std::string& file, const FindSource& find);

}  // namespace content
