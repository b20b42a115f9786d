#pragma once

#include <memory>
#include <string>
#include <vector>

namespace stage {

// One line of a play, cut into words; quotes keep words together. `each` has lines of its own.
struct Line {
    std::string file, text;
    int number = 0;
    std::vector<std::string> words;
    std::vector<Line> inner;

    // The words behind a word such as "within", and the line without them.
    bool Take(const std::string& word, std::vector<std::string>& rest);
};

struct PlayError {
    std::string text;
};

std::vector<Line> ReadPlay(const std::string& file);

}  // namespace stage
