#pragma once

#include <string>
#include <vector>

namespace content {

// Runs a program without a shell and returns its output. If the program fails, throws an exception with its error output.
std::string Run(const std::vector<std::string>& command, const std::string& input = "");

// A folder that is deleted at the end of its scope.
class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    std::string operator/(const std::string& name) const { return path + "/" + name; }

private:
    std::string path;
};

}  // namespace content
