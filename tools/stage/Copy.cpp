/*
 * Runs a function in a forked child and reports how it went. The child works in a temporary folder
 * with its own "save", and its error output goes through a pipe to the parent. Wait, which the
 * destructor also calls, reads that pipe to its end and then collects the exit status.
 */
#include "stage/Copy.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <utility>

#include "base/Error.h"

namespace stage {

namespace fs = std::filesystem;

static std::string NewFolder() {
    std::string folder = fs::temp_directory_path() / "play-XXXXXX";
    // mkdtemp replaces the six X in place, so `folder` then holds the real name.
    if (!mkdtemp(folder.data())) throw engine::IOException("cannot make a folder in " + fs::temp_directory_path().string());
    return folder;
}

void EnterOwnFolder() { fs::current_path(NewFolder()); }

void LeaveOwnFolder() {
    fs::path folder = fs::current_path();
    // Steps out of the folder before deleting it. The check for "play-" below keeps an ordinary
    // working directory from being deleted.
    fs::current_path("/");
    std::error_code ignored;
    if (folder.filename().string().starts_with("play-")) fs::remove_all(folder, ignored);
}

Copy::Copy(const std::function<void()>& act) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) throw engine::IOException("cannot open a pipe");
    std::string folder = NewFolder();    // copied now, before this process saves again
    if (fs::exists("save")) fs::copy("save", folder + "/save", fs::copy_options::recursive);
    // Text still in the buffers would otherwise be copied by fork and written by both processes.
    fflush(nullptr);
    process = fork();
    if (process < 0) throw engine::IOException("cannot copy the program");
    if (process > 0) {
        // While the parent held this end open, the read in Wait would never see the end of the
        // pipe.
        close(ends[1]);
        output = ends[0];
        return;
    }
    // The copy exits here: it must neither return to the caller nor run destructors.
    dup2(ends[1], STDERR_FILENO);
    int result = 0;
    try {
        fs::current_path(folder);
        act();
    } catch (const std::exception& exception) {
        fmt::print(stderr, "{}", exception.what());
        result = 1;
    }
    LeaveOwnFolder();
    // _exit does not flush the buffers, so the error text must go out here.
    fflush(nullptr);
    _exit(result);
}

// The source gets -1, so its destructor neither waits for the child nor closes the pipe.
Copy::Copy(Copy&& other) noexcept
    : process(std::exchange(other.process, -1)), output(std::exchange(other.output, -1)), good(other.good), errors(std::move(other.errors)) {}

bool Copy::Wait() {
    if (process < 0) return good;
    char bytes[4096];
    // Reads before waitpid: a child that has filled the pipe blocks until someone reads, and would
    // never exit.
    for (ssize_t count; (count = read(output, bytes, sizeof bytes)) > 0;) errors.append(bytes, size_t(count));
    close(output);
    int status = 0;
    waitpid(std::exchange(process, -1), &status, 0);
    if (WIFSIGNALED(status)) errors += fmt::format("{}it ended by signal {}", errors.empty() ? "" : "\n", WTERMSIG(status));
    return good = WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

}  // namespace stage
