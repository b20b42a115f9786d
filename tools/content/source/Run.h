#pragma once

#include <string>
#include <vector>

namespace content {

// Runs a program, without a shell, and returns its output. `input` is the program's standard input. If the program fails,
// throws an exception with its error output.
std::string Run(const std::vector<std::string>& command, const std::string& input = "");

// A new temporary folder. It is deleted at the end of this object's scope.
class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    std::string operator/(const std::string& name) const { return path + "/" + name; }

private:
    std::string path;
};

}  // namespace content
