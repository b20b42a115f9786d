#pragma once

#include <functional>
#include <string>

namespace stage {

// A copy of the running program. The constructor forks the process: the copy calls `act` and exits, while this process goes on.
// The copy has its own working directory and its own copy of the saved data.
class Copy {
public:
    explicit Copy(const std::function<void()>& act);
    Copy(Copy&& other) noexcept;
    ~Copy() { Wait(); }

    bool Wait();                  // blocks until the copy exits; false if it failed
    // What the copy has written to its error output; complete after Wait.
    const std::string& ErrorOutput() const { return errors; }

private:
    int process = -1, output = -1;
    bool good = false;
    std::string errors;
};

// Gives this process a new, temporary working directory. LeaveOwnFolder deletes it.
void EnterOwnFolder();
void LeaveOwnFolder();

}  // namespace stage
