#include "source/Run.h"

#include <fcntl.h>
#include <spawn.h>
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
    posix_spawn_file_actions_t files;    // unlike fork(), posix_spawnp() doesn't copy this program's memory
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, 0, in.c_str(), O_RDONLY, 0);
    posix_spawn_file_actions_addopen(&files, 1, out.c_str(), O_WRONLY | O_CREAT, 0600);
    posix_spawn_file_actions_addopen(&files, 2, error.c_str(), O_WRONLY | O_CREAT, 0600);
    pid_t child;
    bool started = posix_spawnp(&child, arguments[0], &files, nullptr, arguments.data(), environ) == 0;
    posix_spawn_file_actions_destroy(&files);
    if (!started) throw engine::Exception(command[0] + ": is not installed");
    int status = 0;
    waitpid(child, &status, 0);
    if (status != 0) throw engine::Exception(command[0] + ": " + engine::ReadFile(error));
    return engine::ReadFile(out);
}

}  // namespace content
