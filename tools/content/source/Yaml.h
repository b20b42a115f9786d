#pragma once

#include <string>

#include "base/Data.h"
#include "base/Error.h"

namespace content {

using namespace engine;

// What is wrong with a source file, and where.
struct SourceError : Exception {
    SourceError(const std::string& file, int line, const std::string& what)
        : Exception(file + ":" + std::to_string(line) + ": " + what) {}
};

// A YAML file as a tree that knows its lines. Numbers, true and false are read as such unless they are quoted.
Data ReadYaml(const std::string& file);
Data ParseYaml(const std::string& text, const std::string& file);

}  // namespace content
