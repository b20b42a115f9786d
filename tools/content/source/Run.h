#pragma once

#include <string>
#include <vector>

namespace content {

// Runs a program with these arguments, without a shell. Gives what it prints; throws with its complaints when it fails.
std::string Run(const std::vector<std::string>& command, const std::string& input = "");

// A folder that goes with the end of its scope.
class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    std::string operator/(const std::string& name) const { return path + "/" + name; }

private:
    std::string path;
};

}  // namespace content
