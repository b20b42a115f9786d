#pragma once

#include <string>
#include <vector>

namespace content {

// Runs a program, without a shell, and returns its standard output. `input` is sent to its standard input. If the program
// fails, throws an exception that contains the program's error output.
std::string Run(const std::vector<std::string>& command, const std::string& input = "");

// Creates a temporary folder. The destructor deletes it with its content.
class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    std::string operator/(const std::string& name) const { return path + "/" + name; }

private:
    std::string path;
};

}  // namespace content
