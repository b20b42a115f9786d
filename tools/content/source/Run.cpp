#include "source/Run.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "base/Error.h"
#include "base/Files.h"

namespace content {

TemporaryFolder::TemporaryFolder() {
    path = (std::filesystem::temp_directory_path() / "content-XXXXXX").string();
    if (!mkdtemp(path.data())) throw engine::IOException("cannot make a temporary folder");
}

TemporaryFolder::~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

std::string Run(const std::vector<std::string>& command, const std::string& input) {
    TemporaryFolder folder;
    if (!input.empty()) engine::WriteFile(folder / "in", input);
    std::string in = input.empty() ? "/dev/null" : folder / "in", out = folder / "out", error = folder / "error";
    std::vector<char*> arguments;
    for (const std::string& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
    arguments.push_back(nullptr);
    pid_t child = fork();
    if (child == 0) {
        dup2(open(in.c_str(), O_RDONLY), 0);
        dup2(open(out.c_str(), O_WRONLY | O_CREAT, 0600), 1);
        dup2(open(error.c_str(), O_WRONLY | O_CREAT, 0600), 2);
        execvp(arguments[0], arguments.data());
        _exit(127);
    }
    int status = 0;
    waitpid(child, &status, 0);
    if (status != 0) {
        std::string said = WIFEXITED(status) && WEXITSTATUS(status) == 127 ? "is not installed" : engine::ReadFile(error);
        throw engine::Exception(command[0] + ": " + said);
    }
    return engine::ReadFile(out);
}

}  // namespace content
