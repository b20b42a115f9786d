#pragma once

#include <functional>
#include <string>

namespace content {

// Builds a *.model source into a binary glTF file. Other sources that it uses are asked for by their path and extension,
// "common/figure.clip", and given as the names of their files.
using FindSource = std::function<std::string(const std::string& path)>;
std::string BuildModel(const std::string& file, const FindSource& find);

}  // namespace content
