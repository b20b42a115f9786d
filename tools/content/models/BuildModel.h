#pragma once

#include <functional>
#include <string>
#include <vector>

namespace content {

// Gives the file of another source by its place and extension: "common/figure.clip".
using FindSource = std::function<std::string(const std::string& place)>;

struct BuiltGlb {
    std::string bytes;                  // a binary glTF file
    std::vector<std::string> uses;      // the places of all other sources that went into it
};

// Builds a *.model source with its skeleton and clips. Throws a SourceError that names file and line.
BuiltGlb BuildModel(const std::string& file, const FindSource& find);

}  // namespace content
