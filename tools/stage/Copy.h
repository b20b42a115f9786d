#pragma once

#include <functional>
#include <string>

namespace stage {

// A copy of the running program that does something on its own and then ends, while this one goes on. It has a working
// directory of its own, with the saves as they were.
class Copy {
public:
    explicit Copy(const std::function<void()>& act);
    Copy(Copy&& other) noexcept;
    ~Copy() { Wait(); }

    bool Wait();                  // until it ends; false when something went wrong
    const std::string& Told() const { return told; }    // what it wrote to its error output, after the wait

private:
    int process = -1, output = -1;
    bool good = false;
    std::string told;
};

// Makes a fresh directory for this process the working one; Leave removes it.
void EnterOwnFolder();
void LeaveOwnFolder();

}  // namespace stage
