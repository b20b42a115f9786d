#pragma once

#include <string>

#include "base/Data.h"
#include "base/Error.h"

namespace content {

using namespace engine;

// An error in a content file. The message begins with the file and the line number.
struct SourceError : Exception {
    SourceError(const std::string& file, int line, const std::string& what)
        : Exception(file + ":" + std::to_string(line) + ": " + what) {}
};

// Returns the content of a YAML file as a tree of values with their line numbers. Quoted values are always texts, never
// numbers.
Data ReadYaml(const std::string& file);
Data ParseYaml(const std::string& text, const std::string& file);    // parses a YAML text; error messages name `file`

}  // namespace content
